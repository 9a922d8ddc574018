# Pictures of the client, for tools/picture.
add_executable(picture tools/picture.cpp tools/screens.cpp)
target_link_libraries(picture PRIVATE walks ${PRODUCT})
add_dependencies(picture quarvo-standin)
