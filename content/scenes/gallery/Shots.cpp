// Builds a stand where a beam runs from a block to a mark on a wall, next to a marker and a
// trigger zone. The blocks come first, because the beam takes two of them as its ends.
#define CONTENT_PACK WORKSHOP_PACK
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/scenes/gallery/Stand.h"
#include "engine/physics/Collider.h"
#include "foundation/GameLayers.h"
#include "weapons/aiming/AIMWatcher.h"
#include "weapons/effects/Impact.h"
#include "weapons/effects/TriggerEffectBuffer.h"
#include "weapons/projectiles/OnChargeBullet.h"

/// A beam, the hole that it leaves for a minute, a marker that looks at the visitor, and a zone that pulses.
GALLERY_STAND(85, "Shots") {
  SceneObject& gun = Add(stand, {{-2, 1.5f, -1}, {0.6f, 0.3f, 0.3f}, Palette::DarkStone}).object;
  Add(stand, {{1, 1.5f, 2}, {3, 3, 0.2f}, Palette::Plaster});
  // The wall's front is at 2 - 0.1 = 1.9, so the mark at 1.89 lies just before it; in the same
  // plane the two would flicker.
  SceneObject& hole = Add(stand, {{1, 1.5f, 1.89f}, {0.4f, 0.4f, 1}, Palette::Ink, "Square"}).object;
  hole.Add<HoleScript>().liveTime = 60;
  Add(stand, {{1, 3.6f, 2}, {0.6f, 0.6f, 0.05f}, Palette::Red}).object.Add<AimRotation>().speed = 5;
  SceneObject& zone = Add(stand, {{1, 0.05f, 0}, {2, 0.1f, 2}, Palette::Orange}).object;
  zone.SetLayer(GameLayers::DontUseAim);
  zone.Add<BoxCollider>().SetTrigger(true);
  zone.Add<TriggerEffectBuffer>().isAOEScene = true;

  OnChargeContinuous& beam = SceneObject::Create("beam", &stand).Add<OnChargeContinuous>();
  beam.source = gun;
  beam.target = hole;
  beam.ChangeLine(AddLine(beam.object, 0.08f, Palette::Orange));
}
