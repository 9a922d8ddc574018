# The program finds its parts beside itself; a link leads to it from where programs are looked for.
install(TARGETS quarvo kit-media kit-net kit-sound kit-film quarvo-darkroom DESTINATION lib/quarvo)
install(CODE [[
  set(bin "$ENV{DESTDIR}${CMAKE_INSTALL_PREFIX}/bin")
  file(MAKE_DIRECTORY "${bin}")
  file(CREATE_LINK ../lib/quarvo/quarvo "${bin}/quarvo" SYMBOLIC)
]])
install(FILES packaging/quarvo.desktop DESTINATION share/applications)
install(FILES packaging/quarvo.svg DESTINATION share/icons/hicolor/scalable/apps)
