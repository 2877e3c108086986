#pragma once

#include "content/Contribution.h"
#include "engine/core/SceneObject.h"

/// A manager that knows what the player owns or earns. GameStart makes them all on one object, which stays for the
/// whole run; those with lower numbers wake first. The products have 0.
///
///   POSSESSION(100) { root.Add<FriendsManager>(); }
#define POSSESSION(order) CONTRIBUTE(Possession, order, SceneObject& root)
using Possession = Contribution<int, SceneObject>;
