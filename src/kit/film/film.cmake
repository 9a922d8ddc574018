# Loaded when the first film is taken, see kit/film.h.
pkg_check_modules(FILM_CODECS REQUIRED IMPORTED_TARGET libavcodec libavformat libavutil libswscale)
add_library(quarvo-film MODULE src/kit/film/film_codec.cpp)
set_target_properties(quarvo-film PROPERTIES PREFIX "")
target_link_libraries(quarvo-film PRIVATE house_rules Qt6::Gui PkgConfig::FILM_CODECS)
add_dependencies(kit quarvo-film)
