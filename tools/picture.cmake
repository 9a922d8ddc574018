# README's picture; only tools/picture builds it.
add_executable(picture EXCLUDE_FROM_ALL tools/picture.cpp)
target_link_libraries(picture PRIVATE walks)
add_dependencies(picture quarvo-standin)
