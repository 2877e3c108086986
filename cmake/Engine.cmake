add_library(engine OBJECT)
add_sources(engine src/engine)
target_include_directories(engine PUBLIC ${CMAKE_SOURCE_DIR}/src)
pkg_check_modules(ENET REQUIRED IMPORTED_TARGET libenet)
target_link_libraries(engine PUBLIC Threads::Threads PkgConfig::ENET)
target_precompile_headers(engine PRIVATE <engine/Precompiled.h>)  # no path: checkouts share their compiler cache
