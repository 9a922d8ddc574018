# A client without a screen that only sends what its queue holds, for tests that end it at any moment.
add_executable(queue-client tests/posting/queue/main.cpp)
target_link_libraries(queue-client PRIVATE ${PRODUCT} house_rules)
add_dependencies(test_posting queue-client)
