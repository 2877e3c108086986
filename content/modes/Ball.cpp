/*
 * Describes the mode in which cars push a ball into goals, and builds what its level needs.
 * AddBallGame makes the ball first, since both its shadow and the controller refer to it, then
 * gives the controller its kick-off place, the goal's blast and the looks of both teams. The rule,
 * texts and icon of the mode follow below and are found by their names.
 */
#include "content/modes/Ball.h"

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/modes/Mode.h"
#include "content/picture/Build.h"
#include "content/ui/icons/Icons.h"
#include "content/ui/icons/Motifs.h"
#include "content/vehicles/CarModels.h"
#include "engine/network/NetView.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/Material.h"
#include "engine/picture/Texture.h"
#include "engine/sound/AudioSource.h"
#include "foundation/GameLayers.h"
#include "match/objectives/GameTypeRulesController.h"
#include "modes/boostball/BoostballBall.h"
#include "modes/boostball/BoostballCotroller.h"
#include "weapons/effects/ExplosionEffects.h"

MODE(TypeGame::Boostball) {
  mode.place = 55;
  mode.title = {"Bumper ball", "Автобол"};
  mode.about = {"Ram the ball into their goal.", "Забейте мяч в чужие ворота."};
  mode.card = {"ball1_stadium", {-22, 12, -34}, {{"ShopGuns/_car_muscle_Race", {-0.9f, -1.25f, 3.4f}, 145, 0.42f}}};
  mode.arenas = {"ball1_stadium"};
  mode.mostPlayers = 8;

  mode.windows = {"TwoListsStart", "Ball"};
  mode.roundSeconds = 240;
  mode.killsToWin = 5;  // goals
  // Names the template GameTypeRules/Ball below.
  mode.rules = {"Ball"};
}

namespace {

constexpr float radius = 2.6f;

// Collider, body, looks and network parts all sit on one object, with references between them set
// here. The place is one radius up, so that the ball touches the ground at height 0.
BoostballBall& AddBall(SceneObject& parent) {
  SceneObject& object = AddPlace(parent, "ball", {0, radius, 0});
  object.tag = "BoostballBall";
  object.SetLayer(GameLayers::DontUseAim);
  SphereCollider& skin = object.Add<SphereCollider>();
  skin.SetRadius(radius);
  skin.bounce = 0.65f;
  skin.friction = 0.15f;
  RigidBody& body = object.Add<RigidBody>();
  body.mass = 50;
  body.isSmoothed = true;

  // A size is a diameter, hence twice the radius: 5.2.
  Add(object, {{}, Vector3::One * 2 * radius, Palette::White, "Ball", "PlayBall"});
  for (const Vector3 way : {Vector3::Right, Vector3::Up, Vector3::Forward})
    for (const float side : {-1.0f, 1.0f}) {
      const Vector3 size = Vector3::One * radius * 0.9f;
      // Six smaller balls show through the white one as patches. Their middle is 1.56 out and
      // their own radius 1.17, so they reach 2.73 and stand out 0.13 beyond the white 2.6. Below a
      // factor of 0.4 for the offset or so they would vanish inside.
      Add(object, {way * side * radius * 0.6f, size, Palette::Orange, "Ball", "PlayBall"});
    }

  BoostballBall& ball = object.Add<BoostballBall>();
  ball.ballRigidbody = body;
  ball.collisionForce = 1.67f;
  NetView& view = object.Add<NetView>();
  view.number = 30;
  view.canBeTakenOver = true;
  ball.ballView = view;
  BoostballBallSync& sync = object.Add<BoostballBallSync>();
  sync.boostballBall = ball;
  view.streamed = {sync};
  return ball;
}

// The shadow stands beside the ball and not below it in the tree, or it would roll with it. It is
// as wide as the ball and casts no shadow of its own.
void AddShadow(SceneObject& parent, const BoostballBall& ball) {
  SceneObject& object = AddPlace(parent, "shadow of the ball");
  Add(object, {{}, {2 * radius, 0.02f, 2 * radius}, Palette::Ink.WithAlpha(0.45f), "Cylinder", "Glass"}).castsShadow =
      false;
  BoostballBallShadow& shadow = object.Add<BoostballBallShadow>();
  shadow.ballTransform = ball.object;
  shadow.pos = 0.08f;
  // The ball is on the layer DontUseAim, which this mask leaves out.
  shadow.mask = GameLayers::Of(GameLayers::Default);
}

}  // namespace

BoostballCotroller& AddBallGame(SceneObject& level, Vector3 space) {
  SceneObject& holder = AddPlace(level, "ball game");
  BoostballBall& ball = AddBall(holder);
  AddShadow(holder, ball);
  BoostballCotroller& game = holder.Add<BoostballCotroller>();
  game.boostballBall = ball;
  // Higher than the ball's radius of 2.6, so that it starts above the ground and drops in.
  game.boostballBallSpawnPoint = AddPlace(holder, "kick-off", {0, 5, 0});
  game.ballSpace = space;
  game.explosionTemplate = Resources::Load<SceneObject>("Effects/Goal");
  game.explosionRadius = 40;
  game.explosionForce = 9000;
  game.explosionUp = 4500;
  const CarModel& car = FindCarModel("_car_muscle_Race");
  game.mateColor = Palette::Cyan;
  game.enemyColor = Palette::Orange;
  // The teams differ by the first two liveries of this car, so it must keep at least two.
  game.mateSkin = Resources::Load<Texture>("Cars/Skins/" + car.SkinName(car.liveries[0]));
  game.enemySkin = Resources::Load<Texture>("Cars/Skins/" + car.SkinName(car.liveries[1]));
  return game;
}

/// Looks like a blast, and is heard all over the stadium.
TEMPLATE("Effects/Goal") {
  SceneObject& blast = Copy(*Resources::Load<SceneObject>("Effects/BlastLarge"), {.parent = &root});
  // Both finds are used unchecked: BlastLarge has to contain an ExplosionAudio and an AudioSource.
  blast.Find<ExplosionAudio>()->explosionAudioClip = Resources::Load<AudioClip>("Sounds/World/Goal");
  blast.Find<AudioSource>()->isPlaced = false;
}

ASSET(Material, "Materials/PlayBall") { asset.switches = {"LEAVES"}; }  // the eye may come into it

/// Only goals count.
TEMPLATE("GameTypeRules/Ball") {
  root.Add<NetView>();
  GameTypeRulesBase& rule = root.Add<GameTypeRulesBase>();
  // With kills worth nothing, the five of `killsToWin` can't be reached by wrecking cars.
  rule.settings.victoryPointForKill = 0;
  rule.goal = "Ball/Task";
}

TEXTS("Ball") {
  text("Task", "Ram the ball into the other team's goal", "Забейте мяч машиной в чужие ворота");
  text("Goals", "Goals", "Голы");
  text("Goal", "Goal!", "Гол!");
  text("OwnGoal", "Own goal!", "Автогол!");
}

ICONS() {
  using namespace Figures;
  // The four small discs lie 14 from {24, 24}. With a radius of 4 they begin at 10, which leaves a
  // gap of 3 around the middle disc of radius 7.
  icon("ball_icon", (Disc(iconMiddle, 21) - Disc(iconMiddle, 17)) | Disc({24, 24}, 7) | Disc({24, 38}, 4) |
                        Disc({24, 10}, 4) | Disc({10, 24}, 4) | Disc({38, 24}, 4));
}
