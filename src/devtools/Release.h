#pragma once

#include <map>
#include <string>

/// Makes the release folder of the content server: to the bundles come the files that tell the game about them. Files
/// by name.
std::map<std::string, std::string> MakeRelease(std::map<std::string, std::string> bundles);
