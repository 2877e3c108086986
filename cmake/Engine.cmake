add_library(engine OBJECT)
add_sources(engine src/engine)
target_include_directories(engine PUBLIC ${CMAKE_SOURCE_DIR}/src)
pkg_check_modules(GRAPHICS REQUIRED IMPORTED_TARGET epoxy egl sdl2 stb freetype2)
target_link_libraries(engine PUBLIC Threads::Threads PkgConfig::GRAPHICS)
target_precompile_headers(engine PRIVATE <engine/Precompiled.h>)  # no path: checkouts share their compiler cache
