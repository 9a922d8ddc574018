# What ./bench runs.
option(MEASURES "Build the measures" OFF)
if(MEASURES)
  pkg_check_modules(JPEG REQUIRED IMPORTED_TARGET libjpeg)

  file(GLOB measures CONFIGURE_DEPENDS measures/*.cpp)
  list(REMOVE_ITEM measures ${CMAKE_SOURCE_DIR}/measures/empty_window.cpp)
  add_executable(measures ${measures} tests/support/standin.cpp)
  target_compile_definitions(measures PRIVATE BUILD_FOLDER="${CMAKE_BINARY_DIR}")
  target_include_directories(measures SYSTEM PRIVATE ${OPENCV_HEADERS})
  target_link_libraries(measures PRIVATE ${PRODUCT} house_rules PkgConfig::CURL PkgConfig::JPEG opencv_core opencv_imgproc)

  add_executable(empty-window measures/empty_window.cpp)
  target_link_libraries(empty-window PRIVATE Qt6::Quick)
  add_dependencies(measures empty-window quarvo quarvo-standin)
endif()
