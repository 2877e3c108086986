/*
 * Builds the bodies of people whom the computer moves and registers them as templates: street
 * enemies, a practice dummy, decoys and scripted gunmen. The visible figure comes first, from
 * AddFigureIn; behaviour, hit shapes and sounds then go on the root and are handed references to
 * it. The order within a builder matters, since later steps look up or pass on what earlier ones
 * have added. Outfits.cpp supplies the meshes and voice numbers, Movements.cpp the animation sets
 * for the street and for zombies.
 */
#include "content/npc/Bodies.h"

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/health/RagdollController.h"
#include "combatants/looks/PlayerSounds.h"
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/combatants/Hurt.h"
#include "content/combatants/Voice.h"
#include "content/combatants/Wardrobe.h"
#include "content/figures/human/Human.h"
#include "content/figures/human/Looks.h"
#include "content/npc/Outfits.h"
#include "content/picture/Build.h"
#include "content/weapons/Hands.h"
#include "content/world/Audio.h"
#include "content/world/Shadows.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Material.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "engine/picture/renderers/WorldText.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/GameLayers.h"
#include "foundation/MapTypes.h"
#include "npc/mobs/DummyController.h"
#include "npc/mobs/FakeZombie.h"
#include "npc/mobs/MobBehavior.h"
#include "npc/navigation/LoockAt.h"
#include "npc/navigation/MobNavigationController.h"
#include "npc/navigation/Mover.h"
#include "npc/street/EnemyAreaBehavior.h"
#include "npc/street/EnemyBehavior.h"
#include "npc/street/HumanoidAnimatorWrapper.h"
#include "npc/traffic/StreetDriver.h"
#include "weapons/equipping/EquipmentWeaponManager.h"
#include "world/audio/SfxManager.h"
#include "world/objects/Walkers.h"

namespace {

/// Its mesh is on the child "Body".
SceneObject& AddFigureIn(SceneObject& root, std::string_view outfit, const char* animations) {
  SceneObject& figure = human::AddPerson(root, "player_animator", animations);
  // The mesh that comes with "Sporty" gives way at once to the outfit's. Outfit throws for a name
  // that is not in its table.
  looks::Dress(figure, "Sporty").mesh = Outfit(outfit);
  AddRoundShadow(root, *figure.Child("Body"));
  return figure;
}

/// Triggers, so that nobody is ever pushed into a wall by them. Two shapes that follow no bones are cheap to move.
void AddHitShapes(SceneObject& holder) {
  // The holder itself carries the trunk, so its own layer changes here. Where the root needs
  // another layer, a child has to be passed instead, as AddDecoy does.
  holder.SetLayer(GameLayers::OtherPlayer);
  CapsuleCollider& trunk = holder.Add<CapsuleCollider>();
  trunk.SetTrigger(true);
  // With half of the height either way the trunk reaches from -0.01 to 1.49. The head box spans
  // 1.63 - 0.2 = 1.43 to 1.83, so the two overlap and leave no gap at the neck.
  trunk.SetCenter({0, 0.74f, 0});
  trunk.SetHeight(1.5f);
  trunk.SetRadius(0.33f);

  // An object of its own, because a tag marks a whole object and the trunk must not count as a
  // head.
  SceneObject& head = SceneObject::Create("head", &holder);
  head.tag = "ShootHead";
  AddBox(head, {0, 1.63f, 0.02f}, {0.4f, 0.4f, 0.42f}).SetTrigger(true);
}

// Shared by street enemies, decoys and gunmen.
constexpr float criesHeardTo = 40;

// What the four street bodies and the dummy have in common. Skins, voices, the doll, map icons and
// legs are left to the caller, and the dummy does without them.
EnemyBehavior& AddStreetEnemy(SceneObject& root, BehaviorModel model, std::string_view outfit) {
  SceneObject& figure = AddFigureIn(root, outfit, "Street/Fists");
  EnemyBehavior& enemy = root.Add<EnemyBehavior>();
  enemy.behaviorModel = model;
  enemy.collisionLayer = GameLayers::EnemyShotMask;
  enemy.rotSpeed = 60;  // he turns only when he fires, and then most of the way
  enemy.spread = 2;
  enemy.prefabPlayer = figure;
  // Both fields refer to one renderer. The street bodies pass it on to their clothes, so it has to
  // be set before this returns.
  enemy._mainRender = enemy.meshInCam = figure.Child("Body")->Find<SkinnedRenderer>();
  // Civilians go without a holder, and so does the dummy, which is built as one. Whoever uses
  // weaponHolder has to reckon with that.
  if (model != BehaviorModel::Civilian) enemy.weaponHolder = figure.Descendant("Weapon");
  root.Add<PlayerAnimatorWrapper>()._animator = figure.Find<Animator>();
  root.Add<EnemyAreaBehavior>();
  AddHurt(enemy);
  AddHitShapes(root);
  AddCarHitShape(root);
  return enemy;
}

/// A doll falls in his place when he dies.
RagdollInfo& AddDollFigure(SceneObject& figure, WearableGraphicManager& clothes) {
  RagdollInfo& info = figure.Add<RagdollInfo>();
  info.wearableGraphicManager = clothes;
  // In the order of human::parts, so that a bone has the same index here as there.
  for (int bone = 0; bone < human::BoneCount; ++bone) info.bones.push_back(figure.Descendant(human::parts[bone].name));
  return info;
}

void AddMapIcons(EnemyBehavior& enemy) {
  MapItem& icon = enemy.object.Add<MapItem>();
  icon.iconScale = 0.6f;  // a dot among many
  icon.SetEnabled(false);
  // On a child, since the enemy's own object already carries the MapItem of the dot. At 3 against
  // 0.6 the zone has five times the dot's scale. Both start disabled.
  MapItem& zone = SceneObject::Create("attack zone", &enemy.object).Add<MapItem>();
  zone.type = MapTypes::Aggressive;
  zone.hasCustomColor = true;
  zone.color = Palette::Red.WithAlpha(0.3f);
  zone.iconScale = 3;
  zone.depth = -1;
  zone.SetEnabled(false);
  enemy.iconAgroZoneMiniMap = zone;
}

/// He walks around cars, the player and his like, and they around him.
void AddLegs(SceneObject& root) {
  MobNavigationController& legs = root.Add<MobNavigationController>();
  legs.rotSpeed = 7;
  // The second part is the layer of the box below, which is how he notices others of his like.
  legs.navigationMask = GameLayers::EnemyShotMask | GameLayers::Of(GameLayers::Walker);

  // Around the height from which the others look ahead and down, so that none takes it for ground.
  SceneObject& room = SceneObject::Create("elbow room", &root);
  room.SetLayer(GameLayers::Walker);
  AddBox(room, Vector3::Up, {1.1f, 0.8f, 0.6f});

  NavigationObstacle& obstacle = root.Add<NavigationObstacle>();
  // With the size below, the obstacle stands from the ground to 1.8 and covers z from -0.05 to
  // 1.25, so nearly the whole of it lies before him.
  obstacle.center = {0, 0.9f, 0.6f};  // where he is about to be
  obstacle.size = {1.3f, 1.8f, 1.3f};
  obstacle.isRound = true;
  obstacle.SetEnabled(false);
}

/// Who is only there to be seen, shot and run over.
template <typename T = FakeZombie>
T& AddDecoy(SceneObject& root, SceneObject& figure) {
  // T has to offer the fields of FakeZombie that are filled in here. StreetDriver is used as well.
  T& decoy = root.Add<T>();
  decoy._health = decoy._maxHealth = 45;
  decoy.fakeZombieAnimator = figure.Find<Animator>();
  decoy.audioSource = AddWorldSound(root, criesHeardTo);
  // The shapes for shots sit on a child because an object has one layer: AddHitShapes puts its
  // holder on OtherPlayer, while the root needs CarHit for the box below.
  decoy.colliders = SceneObject::Create("colliders", &root);
  AddHitShapes(*decoy.colliders);
  root.SetLayer(GameLayers::CarHit);
  AddBox(root, {0, 0.95f, 0}, {0.8f, 1.7f, 0.8f}).SetTrigger(true);
  return decoy;
}

}  // namespace

/// One body for each character; a kind of Kinds.cpp dresses and arms it.
CONTENT_GROUP() {
  using enum BehaviorModel;
  // The model is captured by value, so that the builder does not depend on the loop variable. The
  // street kinds in Kinds.cpp carry the text of the same model as their poolName.
  for (const BehaviorModel model : {Aggressive, Passive, Civilian, Police})
    content.AddTemplate(Join("Enemies/Bodies/", model), [model](SceneObject& root) {
      EnemyBehavior& enemy = AddStreetEnemy(root, model, "Clerk");
      // Skins and voices run parallel: both follow the rows of Outfits.cpp, so one index picks a
      // mesh and the voice that goes with it. A kind's skinList holds such indices.
      enemy.skins = AllOutfits();
      enemy.voices = VoicesInAllOutfits();
      WearableGraphicManager& outfit = enemy.prefabPlayer->Add<WearableGraphicManager>();
      outfit.config = {{.type = WearableGraphicType::clothesBoby, .skinnedMeshRenderer = enemy.meshInCam}};
      // The doll keeps a reference to the clothes, which therefore have to be there first.
      AddDollFigure(*enemy.prefabPlayer, outfit);
      AddMapIcons(enemy);
      AddLegs(root);
      root.Add<SfxManager>();
      root.Add<PlayerSounds>().audioFastSound = AddWorldSound(root, criesHeardTo);
    });
}

TEMPLATE("Enemies/Dummy") {
  DummyController& dummy = root.Add<DummyController>();
  dummy.enemyBehavior = AddStreetEnemy(root, BehaviorModel::Civilian, "Dummy");
  // AddStreetEnemy has just put this wrapper on the root, so the line cannot move above that call.
  dummy.animatorWrapper = root.Find<PlayerAnimatorWrapper>();
  WorldText& health = AddWorldText(SceneObject::Create("health", &root), 0.45f);
  health.object.SetLayer(GameLayers::Default);
  // Clear of the head, whose hit box ends at 1.83.
  health.object.SetPose({0, 2.25f, 0}, Quaternion::Euler(0, 180, 0));
  health.castsShadow = false;
  dummy.textHP = health;
}

// The figure is made while the arguments are worked out, so AddDecoy can already find its
// Animator.
TEMPLATE("Enemies/FakeZombie") {
  FakeZombie& zombie = AddDecoy(root, AddFigureIn(root, "Zombie", "Zombie"));
  zombie.getDamageClips = {Cry("Zombie1", "Hurt")};
  zombie.killClips = {Cry("Zombie1", "Die")};
}

/// As fast as that, of a run.
template <typename T = FakeZombie>
T& AddWalker(SceneObject& root, float speed) {
  // The walk comes from the set "Street/Stroll" of Movements.cpp, and the speed goes on the
  // figure, beside what is animated, not on the root.
  SceneObject& figure = AddFigureIn(root, "Clerk", "Street/Stroll");
  figure.Add<AnimatorWalkEnabler>().speed = speed;
  return AddDecoy<T>(root, figure);
}

// He gets no clips for pain or death, unlike the zombie and the driver.
TEMPLATE("Enemies/Stroller") { AddWalker(root, 0.4f); }

TEMPLATE("Enemies/Driver") {
  // The type is spelled out so that the root gets a StreetDriver in place of a plain FakeZombie.
  // Speed 1 is a full run.
  StreetDriver& driver = AddWalker<StreetDriver>(root, 1);
  driver.getDamageClips = {Cry(PersonsVoice(VoiceIn("Clerk")), "Hurt")};
  driver.killClips = {Cry(PersonsVoice(VoiceIn("Clerk")), "Die")};
}

// The outfit also decides movement and voice: "Zombie" brings the zombie's set and the voice
// "Zombie2", while the others move with "Fists", not "Street/Fists", and cry with the voice that
// VoiceIn gives for them. An unknown outfit throws while the figure is being dressed, before
// MobBehavior is added.
MobBehavior& AddGunman(SceneObject& root, std::string_view outfit) {
  SceneObject& figure = AddFigureIn(root, outfit, outfit == "Zombie" ? "Zombie" : "Fists");
  MobBehavior& mob = root.Add<MobBehavior>();
  mob.groundLayers = GameLayers::GroundMask;
  mob.equipmentWeaponManager = AddHands(root, figure);
  mob.mover = root.Add<Mover>();
  mob.loockAtDirecion = root.Add<LoockAtDirecion>();
  mob.loockAtDirecion->lerpParam = 20;  // what it turns to is as long as a tenth of a second's walk
  mob.loockAtTarget = root.Add<LoockAtTarget>();
  mob.loockAtTarget->lerpParam = 6;
  mob.headPoint = SceneObject::Create("over his head", &root);
  mob.headPoint->SetLocalPosition({0, 2.1f, 0});
  mob.colliders = SceneObject::Create("colliders", &root);
  AddHitShapes(*mob.colliders);
  mob.audioSource = AddWorldSound(root, criesHeardTo);
  const std::string voice = outfit == "Zombie" ? "Zombie2" : PersonsVoice(VoiceIn(outfit));
  mob.getDamageClips = {Cry(voice, "Hurt")};
  mob.killClips = {Cry(voice, "Die")};

  HumanoidAnimatorWrapper& movements = root.Add<HumanoidAnimatorWrapper>();
  movements.animator = figure.Find<Animator>();
  movements.maxSpeedStraigh = movements.maxSpeedSide = 0.25f;  // a walk of 2.5 m/s
  mob.animatorWrapper = movements;

  // The wardrobe is made first, as the argument, and the doll then refers to it.
  mob.ragdollInfo = AddDollFigure(figure, AddWardrobe(figure));

  MobMaterialController& colors = figure.Add<MobMaterialController>();
  colors._skinnedMeshRendererParent = figure.Child("Body");
  colors.rimLightColor = Palette::Red;
  colors.throughWallsColor = Palette::Red.WithAlpha(0);  // like the enemies of a match
  return mob;
}

TEMPLATE("Enemies/Gunman") { AddGunman(root); }
