add_library(engine OBJECT)
add_sources(engine src/engine)
target_include_directories(engine PUBLIC ${CMAKE_SOURCE_DIR}/src)
pkg_check_modules(GRAPHICS REQUIRED IMPORTED_TARGET epoxy egl sdl2 stb freetype2)
pkg_check_modules(BULLET REQUIRED IMPORTED_TARGET bullet)
pkg_check_modules(ENET REQUIRED IMPORTED_TARGET libenet)
pkg_check_modules(HTTP REQUIRED IMPORTED_TARGET libcurl nlohmann_json)
pkg_check_modules(CRYPTO REQUIRED IMPORTED_TARGET libcrypto)
pkg_check_modules(SOUND REQUIRED IMPORTED_TARGET openal sndfile)
target_link_libraries(engine PUBLIC
  Threads::Threads
  PkgConfig::GRAPHICS
  PkgConfig::BULLET
  PkgConfig::ENET
  PkgConfig::HTTP
  PkgConfig::CRYPTO
  PkgConfig::SOUND)
target_precompile_headers(engine PRIVATE <engine/Precompiled.h>)  # no path: checkouts share their compiler cache
