# Loaded when the first film is taken, see kit/film.h.
pkg_check_modules(FILM_CODECS REQUIRED IMPORTED_TARGET libavcodec libavformat libavutil libswscale)
add_library(kit-film MODULE src/kit/film/film_codec.cpp)
set_target_properties(kit-film PROPERTIES PREFIX "")
target_link_libraries(kit-film PRIVATE house_rules Qt6::Gui PkgConfig::FILM_CODECS)
add_dependencies(kit kit-film)
