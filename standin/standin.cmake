pkg_check_modules(STANDIN REQUIRED IMPORTED_TARGET
  cpp-httplib sqlite3 openssl libwebp minizip libavcodec libavformat libavutil)

file(GLOB_RECURSE standin_files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/standin/*.cpp)
# The market shows its filters as the client does.
add_executable(quarvo-standin ${standin_files} src/effects/filter_text.cpp src/effects/tone.cpp src/core/reply.cpp
                              src/kit/part.cpp src/kit/picture.cpp src/kit/text_table.cpp)
add_dependencies(quarvo-standin quarvo-darkroom)
target_link_libraries(quarvo-standin PRIVATE house_rules Qt6::Core Qt6::Gui PkgConfig::STANDIN)

# Clients encipher passwords with the key of their settings; the server opens them with the same.
file(READ ${CMAKE_SOURCE_DIR}/resources/settings.json client_settings)
string(JSON password_key GET ${client_settings} passwordKey)
set_source_files_properties(${CMAKE_SOURCE_DIR}/standin/main.cpp PROPERTIES
  COMPILE_DEFINITIONS PASSWORD_KEY="${password_key}")

# Posts tell the names of the filters that every client has.
qt_add_resources(quarvo-standin client PREFIX /client BASE resources FILES resources/filters.json)
