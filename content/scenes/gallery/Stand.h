#pragma once

#include <string_view>
#include <utility>

#include "content/Builder.h"
#include "content/Contribution.h"

/// A stand of the scene "Gallery". Whoever has something new to show adds a file here:
///
///   GALLERY_STAND(20, "Trails") { … }     // builds below `stand`, on a plate of 8 x 8 metres
///
/// Stands are lined up by their number; their z axis points away from the visitor.
#define GALLERY_STAND(place, title) CONTRIBUTE(GalleryStand, std::pair(place, title), SceneObject& stand)
using GalleryStand = Contribution<std::pair<int, std::string_view>, SceneObject>;
