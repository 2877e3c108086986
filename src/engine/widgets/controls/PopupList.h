#pragma once

#include "engine/core/Component.h"

/// A list that pops up. Nothing opens one yet; the language chooser only refers to it.
class PopupList : public Component {};
