pkg_check_modules(GRAPHICS REQUIRED IMPORTED_TARGET epoxy egl sdl2 x11 stb freetype2 libpng)
pkg_check_modules(BULLET REQUIRED IMPORTED_TARGET bullet)
pkg_check_modules(ENET REQUIRED IMPORTED_TARGET libenet)
pkg_check_modules(HTTP REQUIRED IMPORTED_TARGET libcurl nlohmann_json)
pkg_check_modules(CRYPTO REQUIRED IMPORTED_TARGET libcrypto)
pkg_check_modules(SOUND REQUIRED IMPORTED_TARGET openal sndfile)
# The navigation libraries bring no file for pkg-config.
foreach(name Recast Detour DetourTileCache)
  find_library(${name}_LIBRARY ${name} REQUIRED)
  list(APPEND NAVIGATION ${${name}_LIBRARY})
endforeach()
add_library(libraries INTERFACE)
target_link_libraries(libraries INTERFACE
  Threads::Threads
  PkgConfig::GRAPHICS
  PkgConfig::BULLET
  ${NAVIGATION}
  PkgConfig::ENET
  PkgConfig::HTTP
  PkgConfig::CRYPTO
  PkgConfig::SOUND)

add_precompiled(for_engine ${ENGINE_OPTIMISATION} <cmake/precompiled/Core.h>)
if(TESSERGRAD_SANITIZE)  # it alone reads bytes as numbers; in all other code this check costs a fifth of the build
  target_compile_options(for_engine PUBLIC -fsanitize=alignment)
endif()
add_library(engine OBJECT)
add_sources(engine src/engine)
use_precompiled(engine for_engine)
