# Loaded when a server is first asked, see kit/http.h.
pkg_check_modules(CURL REQUIRED IMPORTED_TARGET libcurl)
add_library(quarvo-net MODULE src/kit/curl/curl_client.cpp)
set_target_properties(quarvo-net PROPERTIES PREFIX "")
target_link_libraries(quarvo-net PRIVATE house_rules Qt6::Core PkgConfig::CURL)
add_dependencies(kit quarvo-net)
