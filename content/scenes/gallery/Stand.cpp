/*
 * Gathers stands in a linked list as their constructors run, and returns them sorted by place.
 */
#include "content/scenes/gallery/Stand.h"

#include <algorithm>

namespace {
// Constant initialisation sets this before the constructor of any static stand runs, so stands in
// other files may register in any order.
constinit const GalleryStand* firstStand = nullptr;
}

GalleryStand::GalleryStand(int place, const char* title, void (*build)(SceneObject&))
    : place(place), title(title), build(build), _next(firstStand) {
  firstStand = this;
}

std::vector<const GalleryStand*> GalleryStand::All() {
  std::vector<const GalleryStand*> all;
  for (const GalleryStand* stand = firstStand; stand; stand = stand->_next) all.push_back(stand);
  std::ranges::sort(all, {}, &GalleryStand::place);
  return all;
}
