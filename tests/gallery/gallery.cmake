# A program that shows every control of kit: ./gallery, or ./gallery --pictures FOLDER.
file(GLOB gallery_files CONFIGURE_DEPENDS tests/gallery/*.cpp)
add_executable(gallery ${gallery_files})
target_include_directories(gallery PRIVATE tests)
target_link_libraries(gallery PRIVATE ${PRODUCT} house_rules)
