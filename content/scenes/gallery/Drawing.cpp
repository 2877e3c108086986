// Fills six gallery stands with samples of drawing: solid shapes, particles, lines, glass, trails
// and fills. The stands for trails and fills also load assets that are declared here with ASSET,
// so a name must read the same where it is declared and where it is loaded.
#define CONTENT_PACK WORKSHOP_PACK
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/picture/Emitters.h"
#include "content/scenes/gallery/Stand.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/picture/renderers/Line.h"
#include "engine/picture/renderers/Trail.h"

GALLERY_STAND(10, "Shapes") {
  Add(stand, {{-1.2f, 1, 0.8f}, {1.6f, 1.6f, 1.6f}, Palette::Orange, "Box", "Plain", {0, 25, 0}});
  Add(stand, {{1.2f, 1.1f, 0.9f}, {1.4f, 1.8f, 1.4f}, Palette::Blue, "Cylinder"});
  Add(stand, {{0, 0.85f, -1}, {1.3f, 1.3f, 1.3f}, Palette::Red, "Ball"});
  Add(stand, {{0, 2.5f, 1}, {1.6f, 1, 1.6f}, Palette::Yellow, "Ramp", "Plain", {0, 200, 0}});
}

GALLERY_STAND(20, "Fire") {
  // Three logs crossed at 0, 60 and 120 degrees make a star with six ends.
  for (int i = 0; i < 3; ++i)
    Add(stand, {{0, 0.35f, 0}, {2, 0.35f, 0.35f}, Palette::DarkWood, "Box", "Plain", {0, i * 60.0f, 0}});
  Particles& flames = AddRising(stand, "flames", "Glow");
  flames.object.SetLocalPosition({0, 0.5f, 0});
  flames.rate = 45;
  flames.lifetime = {0.7f, 1.2f};
  flames.speed = {1.4f, 2.6f};
  flames.size = {0.7f, 1.2f};
  flames.sizeAtEnd = 0.2f;
  flames.radius = 0.4f;
  flames.spread = 12;
  // The last colour has alpha 0, so a flame fades out instead of vanishing at the end of its life.
  flames.colorOverLife = {Palette::Yellow, Palette::Orange, Palette::Red.WithAlpha(0)};
  Particles& sparks = AddRising(stand, "sparks", "Bright");
  sparks.object.SetLocalPosition({0, 0.8f, 0});
  sparks.mesh = Resources::Load<Mesh>("Shapes/Box");
  sparks.rate = 9;
  sparks.lifetime = {1, 1.8f};
  sparks.speed = {2.5f, 4};
  sparks.size = {0.07f, 0.12f};
  sparks.turn = {-400, 400};
  sparks.gravity = {0, -2.5f, 0};
  sparks.color = Palette::Orange;
  Particles& smoke = AddRising(stand, "smoke", "Smoke");
  smoke.object.SetLocalPosition({0, 2.2f, 0});
  smoke.rate = 8;
  smoke.lifetime = {2.5f, 3.5f};
  smoke.speed = {1, 1.5f};
  smoke.size = {0.9f, 1.4f};
  smoke.sizeAtEnd = 2;
  // Smoke has alpha 0 at both ends and is thickest midway, at 0.35, so it does not pop into view
  // above the flames.
  smoke.colorOverLife = {Palette::DarkStone.WithAlpha(0), Palette::DarkStone.WithAlpha(0.35f),
                         Palette::Stone.WithAlpha(0)};
}

GALLERY_STAND(30, "Lines") {
  const Color colors[] = {Palette::Red, Palette::Yellow, Palette::Green, Palette::Cyan, Palette::Violet};
  for (int i = 0; i < 5; ++i) {
    Line& line = AddLine(SceneObject::Create("line", &stand), 0.24f, colors[i]);
    line.isInWorld = false;
    for (int step = 0; step <= 24; ++step) {
      // Angles from 0 to Pi in 24 steps give 25 points, an arch from left to right. The radius
      // falls by 0.26 per line while a line is 0.24 wide, which leaves a slit of about 0.02 at the
      // feet.
      const float angle = Pi * step / 24, radius = 2.3f - i * 0.26f;
      line.points.push_back({-std::cos(angle) * radius, 0.25f + std::sin(angle) * radius * 1.1f, 0.6f});
    }
  }
}

GALLERY_STAND(40, "Glass") {
  const Color colors[] = {Palette::Cyan, Palette::Pink, Palette::Yellow};
  // Panes 1.6 wide stand 1.3 apart and one behind another, so from the front their edges overlap
  // and the colours mix.
  for (int i = 0; i < 3; ++i)
    Add(stand, {{i * 1.3f - 1.3f, 1.5f, i * 1.1f - 1},
                {1.6f, 2.4f, 0.3f},
                colors[i].WithAlpha(0.45f),
                "Box",
                "Glass",
                {0, 20, 0}});
}

// A skeleton of a single bone is enough for a clip that moves a lone object; the clip below has
// one track to go with it.
ASSET(Skeleton, "Gallery/One") { asset.bones.emplace_back(); }
ASSET(AnimationClip, "Gallery/Loop") {
  asset.skeleton = Resources::Load<Skeleton>("Gallery/One");
  asset.length = 3;
  asset.isLooping = true;
  AnimationClip::Track& track = asset.tracks.emplace_back();
  // There are 61 keys for 60 steps: the last, after a full turn, equals the first but for
  // rounding, so the loop closes without a jump. The doubled angle makes the path rise and dip
  // twice a round.
  for (int i = 0; i <= 60; ++i) {
    const float angle = 2 * Pi * i / 60;
    track.shifts.push_back({std::sin(angle) * 1.9f, std::sin(2 * angle) * 0.8f, std::cos(angle) * 1.2f});
  }
}

GALLERY_STAND(50, "Trails") {
  MeshRenderer& bird = Add(stand, {{0, 1.7f, 0}, Vector3::One * 0.35f, Palette::Yellow});
  ClipPlayer& player = bird.object.Add<ClipPlayer>();
  player.clip = Resources::Load<AnimationClip>("Gallery/Loop");
  player.playsOnStart = true;
  Trail& trail = bird.object.Add<Trail>();
  trail.materials = {Resources::Load<Material>("Materials/Line")};
  // Little more than half of the 3 second loop, so the bird does not run into its own tail.
  trail.duration = 1.6f;
  trail.width = 0.4f;
  trail.color = Palette::Orange;
  trail.endColor = Palette::Pink.WithAlpha(0);
}

ASSET(Material, "Gallery/Bar") {
  asset.shader = "Fill";
  asset.floats["_Cutoff"] = 0.7f;
}
// Same shader and cutoff as the bar; the RADIAL switch alone sets the two apart.
ASSET(Material, "Gallery/Ring") {
  asset.shader = "Fill";
  asset.switches = {"RADIAL"};
  asset.floats["_Cutoff"] = 0.7f;
}

GALLERY_STAND(60, "Fills") {
  Add(stand, {{0, 2.6f, 0}, {3, 0.4f, 1}, Palette::Green, "Square"}).materials = {
      Resources::Load<Material>("Gallery/Bar")};
  Add(stand, {{0, 1.3f, 0}, {1.9f, 1.9f, 1}, Palette::Cyan, "Square"}).materials = {
      Resources::Load<Material>("Gallery/Ring")};
}
