# One folder per subsystem, in the order in which headers may include each other.
set(SUBSYSTEMS foundation backend net catalogue combatants controls weapons buffs match hud lobby vehicles modes inventory
    npc market progression missions social tutorial world store devtools)

add_precompiled(for_game ${GAME_OPTIMISATION} <cmake/precompiled/Engine.h>)

add_library(game OBJECT)
foreach(subsystem ${SUBSYSTEMS})
  add_sources(game src/${subsystem})
endforeach()
use_precompiled(game for_game)

add_library(services OBJECT)
add_sources(services src/services)
pkg_check_modules(WEB REQUIRED IMPORTED_TARGET cpp-httplib sqlite3)
target_link_libraries(services PUBLIC PkgConfig::WEB)
use_precompiled(services for_game)

# Content is built by a program of its own and ships as packs.
# Baking follows every change, so the folders that compute pixels, samples and poses are always optimised.
file(GLOB_RECURSE builders CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} content/*.cpp)
set(computing ${builders})
set(is_computing "^content/(picture|ui|sounds|figures)/[^/]*$")
list(FILTER computing INCLUDE REGEX ${is_computing})
list(FILTER builders EXCLUDE REGEX ${is_computing})
add_library(computing OBJECT)
add_units(computing ${computing})
use_precompiled(computing for_engine)

# All other builders run once: optimising them takes longer.
add_precompiled(for_builders -O0 <cmake/precompiled/Engine.h>)
add_executable(bake)
add_units(bake ${builders})
target_link_libraries(bake PRIVATE engine computing game)
use_precompiled(bake for_builders)

# The letters of the whole game, baked into the content.
find_file(GAME_FONT Play-Bold.ttf PATHS /usr/share/fonts PATH_SUFFIXES truetype/play REQUIRED)
target_compile_definitions(computing PRIVATE GAME_FONT="${GAME_FONT}")

set(CONTENT_FOLDER ${CMAKE_BINARY_DIR}/content)
file(GLOB_RECURSE CONTENT_FILES CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/sounds/files/*)
add_custom_command(OUTPUT ${CONTENT_FOLDER}/baked COMMAND bake ${CONTENT_FOLDER}
                   COMMAND ${CMAKE_COMMAND} -E touch ${CONTENT_FOLDER}/baked
                   DEPENDS bake ${CONTENT_FILES} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMENT "Baking the content")
add_custom_target(content ALL DEPENDS ${CONTENT_FOLDER}/baked)

# Tours start a game as its program does.
file(GLOB starting CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} src/client/*.cpp)
list(REMOVE_ITEM starting src/client/main.cpp)
add_library(client OBJECT)
add_units(client ${starting})
use_precompiled(client for_game)

add_executable(tessergrad src/client/main.cpp)
target_link_libraries(tessergrad PRIVATE client engine game services)
use_precompiled(tessergrad for_game)

add_executable(serve)
add_sources(serve src/serve)
target_sources(serve PRIVATE src/net/properties/PropertyTable.cpp)  # the room server keeps to its rules
target_link_libraries(serve PRIVATE engine services)
use_precompiled(serve for_game)
