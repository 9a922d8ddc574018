# Loaded when the first sound is recorded or played, see kit/aac.h.
pkg_check_modules(CODECS REQUIRED IMPORTED_TARGET libavcodec libavformat libavutil libswresample)
add_library(kit-sound MODULE src/kit/aac/aac_codec.cpp)
set_target_properties(kit-sound PROPERTIES PREFIX "")
target_link_libraries(kit-sound PRIVATE house_rules Qt6::Core PkgConfig::CODECS)
add_dependencies(kit kit-sound)
