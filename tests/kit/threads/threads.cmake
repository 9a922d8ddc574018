# What several threads share, without Qt Quick, so that it can run under thread checking (SANITIZE=thread).
set(shared tasks events files sqlite_file store crypto http part)
list(TRANSFORM shared PREPEND src/kit/)
list(TRANSFORM shared APPEND .cpp)
add_executable(test_threads ${shared} tests/kit/services_tasks_test.cpp tests/kit/services_files_test.cpp
                            tests/kit/services_http_test.cpp tests/kit/threads/main.cpp)
target_link_libraries(test_threads PRIVATE house_rules Qt6::Core PkgConfig::NATIVE GTest::gmock)
add_dependencies(test_threads kit-net)
gtest_discover_tests(test_threads TEST_PREFIX "threads." DISCOVERY_MODE PRE_TEST PROPERTIES LABELS threads TIMEOUT 120)
