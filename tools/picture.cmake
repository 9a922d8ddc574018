# Pictures of the client; only tools/picture builds it.
add_executable(picture EXCLUDE_FROM_ALL tools/picture.cpp tools/screens.cpp)
target_link_libraries(picture PRIVATE walks)
add_dependencies(picture quarvo-standin)
