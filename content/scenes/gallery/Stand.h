#pragma once

#include "content/Builder.h"

/// A stand of the scene "Gallery". Whoever has something new to show adds a file here:
///
///   GALLERY_STAND(20, "Trails") { … }     // builds below `stand`, on a plate of 8 x 8 metres
///
/// Stands are lined up by their number; their z axis points away from the visitor.
struct GalleryStand {
  GalleryStand(int place, const char* title, void (*build)(SceneObject& stand));

  int place;
  const char* title;
  void (*build)(SceneObject& stand);

  static std::vector<const GalleryStand*> All();

 private:
  const GalleryStand* _next;
};

#define GALLERY_STAND(place, title) GALLERY_STAND_AS(place, title, __COUNTER__)
#define GALLERY_STAND_AS(place, title, n)                                                       \
  static void CONTENT_NAME(BuildStand, n)(SceneObject & stand);                                 \
  static const GalleryStand CONTENT_NAME(stand, n)(place, title, &CONTENT_NAME(BuildStand, n)); \
  static void CONTENT_NAME(BuildStand, n)(SceneObject & stand)
