// Shows three see-through bodies, each carrying a form component whose size is set to match it.
#define CONTENT_PACK WORKSHOP_PACK
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/scenes/gallery/Stand.h"
#include "match/objectives/ControllablePointForm.h"

/// The forms that a control point may have.
GALLERY_STAND(85, "Areas") {
  const Color glass = Palette::Blue.WithAlpha(0.5f);
  // The form takes a distance from the centre, so 1 fits a ball 2 across.
  Add(stand, {{-2.6f, 1, 0}, {2, 2, 2}, glass, "Ball", "Glass"})
      .object.Add<ControllablePointFormCircle>()
      ._maxDistance = 1;
  Add(stand, {{0, 0.05f, 0}, {2, 0.05f, 2}, glass, "Box", "Glass"})
      .object.Add<ControllablePointFormSquare>()
      .Init(2, 2);
  auto& cube = Add(stand, {{2.6f, 1, 0}, {2, 2, 2}, glass, "Box", "Glass"}).object.Add<ControllablePointFromCube>();
  cube._widthX = cube._widthY = cube._widthZ = 2;
}
