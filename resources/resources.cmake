# Texts, the picture catalogue and the icons it names travel inside the program.
find_path(ICONS heart.svg PATHS /usr/share/bootstrap-icons/svg /usr/local/share/bootstrap-icons/svg REQUIRED
          DOC "Folder with the svg files of bootstrap-icons")
file(GLOB shipped CONFIGURE_DEPENDS resources/*.json resources/strings/*.json resources/pictures/*.json
     resources/terms/*.html)
set(embedded ${CMAKE_BINARY_DIR}/embedded)
add_custom_command(
  OUTPUT ${embedded}.cpp
  COMMAND ${CMAKE_COMMAND} -DFOLDER=${CMAKE_CURRENT_SOURCE_DIR}/resources -DICONS=${ICONS} -DLIST=${embedded}.qrc
          -P ${CMAKE_CURRENT_SOURCE_DIR}/resources/embed.cmake
  COMMAND Qt6::rcc --name embedded --output ${embedded}.cpp ${embedded}.qrc
  DEPENDS ${shipped} resources/embed.cmake
  VERBATIM)
target_sources(resources PRIVATE ${embedded}.cpp)
