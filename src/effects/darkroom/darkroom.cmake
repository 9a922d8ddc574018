# Loaded with the first picture that gets an effect, see effects/darkroom.h.
find_path(OPENCV_HEADERS opencv2/imgproc.hpp PATH_SUFFIXES opencv4 REQUIRED)
add_library(quarvo-darkroom MODULE src/effects/darkroom/darkroom.cpp)
set_target_properties(quarvo-darkroom PROPERTIES PREFIX "")
target_include_directories(quarvo-darkroom SYSTEM PRIVATE ${OPENCV_HEADERS})
target_link_libraries(quarvo-darkroom PRIVATE house_rules Qt6::Gui opencv_core opencv_imgproc)
add_dependencies(effects quarvo-darkroom)
