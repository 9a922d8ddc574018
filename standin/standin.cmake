pkg_check_modules(STANDIN REQUIRED IMPORTED_TARGET cpp-httplib sqlite3 openssl libwebp libavcodec libavformat libavutil)

file(GLOB_RECURSE standin_files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/standin/*.cpp)
add_executable(quarvo-standin ${standin_files})
target_link_libraries(quarvo-standin PRIVATE settings Qt6::Core Qt6::Gui PkgConfig::STANDIN)
