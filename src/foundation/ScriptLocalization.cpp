#include "foundation/ScriptLocalization.h"

std::string ScriptLocalization::Get(std::string_view, bool) { return {}; }
