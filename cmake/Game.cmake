# One folder per subsystem, in the order in which headers may include each other.
set(SUBSYSTEMS foundation backend net catalogue combatants controls weapons buffs match hud lobby vehicles modes inventory
    npc market progression missions social tutorial world store devtools)

add_library(game OBJECT)
foreach(subsystem ${SUBSYSTEMS})
  add_sources(game src/${subsystem})
endforeach()
target_link_libraries(game PUBLIC engine)
target_precompile_headers(game REUSE_FROM engine)

add_library(services OBJECT)
add_sources(services src/services)
pkg_check_modules(WEB REQUIRED IMPORTED_TARGET cpp-httplib sqlite3)
target_link_libraries(services PUBLIC engine PkgConfig::WEB)
target_precompile_headers(services REUSE_FROM engine)

# Content is built by a program of its own and ships as packs.
add_executable(bake)
add_sources(bake content)
target_include_directories(bake PRIVATE ${CMAKE_SOURCE_DIR})
target_link_libraries(bake PRIVATE game engine)
target_precompile_headers(bake REUSE_FROM engine)

# The letters of the whole game, baked into the content.
find_file(GAME_FONT Play-Bold.ttf PATHS /usr/share/fonts PATH_SUFFIXES truetype/play REQUIRED)
target_compile_definitions(bake PRIVATE GAME_FONT="${GAME_FONT}")

set(CONTENT_FOLDER ${CMAKE_BINARY_DIR}/content)
file(GLOB_RECURSE CONTENT_FILES CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/sounds/files/*)
add_custom_command(OUTPUT ${CONTENT_FOLDER}/baked COMMAND bake ${CONTENT_FOLDER}
                   COMMAND ${CMAKE_COMMAND} -E touch ${CONTENT_FOLDER}/baked
                   DEPENDS bake ${CONTENT_FILES} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMENT "Baking the content")
add_custom_target(content ALL DEPENDS ${CONTENT_FOLDER}/baked)

add_executable(tessergrad)
add_sources(tessergrad src/client)
target_link_libraries(tessergrad PRIVATE game services engine)
target_precompile_headers(tessergrad REUSE_FROM engine)
add_dependencies(tessergrad content)

add_executable(serve)
add_sources(serve src/serve)
target_link_libraries(serve PRIVATE services engine)
target_precompile_headers(serve REUSE_FROM engine)
add_dependencies(serve content)
