#pragma once

#include <string>
#include <vector>

class SceneObject;

/// The list of the maps that are played online, for the whole run. It takes over the server's game settings when it
/// starts, so those should be there by then.
SceneObject& AddMaps();
/// The scenes of that list.
std::vector<std::string> MapScenes();
