# Loaded when a server is first asked, see kit/http.h.
pkg_check_modules(CURL REQUIRED IMPORTED_TARGET libcurl)
add_library(kit-net MODULE src/kit/curl/curl_client.cpp)
set_target_properties(kit-net PROPERTIES PREFIX "")
target_link_libraries(kit-net PRIVATE house_rules Qt6::Core PkgConfig::CURL)
add_dependencies(kit kit-net)
