#pragma once

#include <string>
#include <vector>

class SceneObject;
enum class TypeGame : int;

/// The list of the maps that are played online, for the whole run. It takes over the server's game settings when it
/// starts, so those should be there by then.
SceneObject& AddMaps();
/// The scenes on which that is played.
std::vector<std::string> ArenaScenes(TypeGame type);
