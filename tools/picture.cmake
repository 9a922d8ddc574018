# README's picture; only tools/picture builds it.
add_executable(picture EXCLUDE_FROM_ALL tools/picture.cpp tests/support/standin.cpp tests/support/walk.cpp)
target_compile_definitions(picture PRIVATE BUILD_FOLDER="${CMAKE_BINARY_DIR}")
target_link_libraries(picture PRIVATE ${PRODUCT} house_rules GTest::gmock)
add_dependencies(picture quarvo-standin)
