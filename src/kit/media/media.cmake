# Loaded when something is first heard, recorded, filmed or watched, see kit/media.h.
find_package(Qt6 REQUIRED COMPONENTS Multimedia)
add_library(kit-media MODULE src/kit/media/cameras.cpp src/kit/media/devices.cpp src/kit/media/films.cpp
                                src/kit/media/sounds.cpp)
set_target_properties(kit-media PROPERTIES PREFIX "")
target_link_libraries(kit-media PRIVATE house_rules Qt6::Multimedia)
add_dependencies(kit kit-media)
