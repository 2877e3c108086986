#pragma once

#include <map>
#include <string>

#include "content/ui/Figure.h"

/// White pictures for buttons and signs, by name. A new one is a line in Icons.cpp.
const std::map<std::string, Figure>& Icons();
