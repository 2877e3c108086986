/*
 * Puts together the template of a player's character. The figure with its bones comes first, since
 * most later steps look bones up by name; then PlayerBehavior is added and its fields are filled
 * while the helpers make hit boxes, clothes, aim bounds and network states. The order matters,
 * because several steps read fields that an earlier one has set: the flags need the chest, and the
 * shadow and the animator wrapper need the mesh. The layer is given last, to the whole tree at
 * once.
 */
#include "combatants/animation/IKControl.h"
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/looks/EquipmentItem.h"
#include "combatants/looks/PlayerNick.h"
#include "combatants/looks/PlayerOutlineShader.h"
#include "combatants/looks/WearableGraphicSynchronize.h"
#include "combatants/player/PlayerAimBounds.h"
#include "combatants/player/PlayerAreaBehavior.h"
#include "combatants/player/PlayerBehavior.h"
#include "combatants/player/PlayerTransformNet.h"
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/combatants/Drop.h"
#include "content/combatants/Gear.h"
#include "content/combatants/Hurt.h"
#include "content/combatants/NamePlate.h"
#include "content/combatants/OnFoot.h"
#include "content/combatants/Voice.h"
#include "content/combatants/Wardrobe.h"
#include "content/figures/human/Human.h"
#include "content/inventory/Mounts.h"
#include "content/picture/Build.h"
#include "content/weapons/Hands.h"
#include "content/world/Shadows.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/network/NetView.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/GameLayers.h"
#include "inventory/pickup/LootMountManager.h"
#include "inventory/pickup/PlayerDropManager.h"
#include "match/objectives/VictoryPointSource.h"
#include "match/teams/PlayerSpawnPointsManager.h"
#include "net/sync/CommonTransformNet.h"
#include "net/sync/SubscribeObjectOnGroup.h"
#include "weapons/aiming/EnemyWatcher.h"

/// The character of a player, as his own device has it. The copies of the others move themselves to their layer.
namespace {

/// But for the parts that have one of their own.
void SetLayerOfAll(SceneObject& part, int layer) {
  if (part.Layer() == GameLayers::Default) part.SetLayer(layer);
  // The walk goes on below a part that keeps its own layer, so a Default child of such a part is
  // still changed.
  for (const Ref<SceneObject>& child : part.Children()) SetLayerOfAll(*child, layer);
}

SceneObject& AddHitBox(SceneObject& body, human::Bone bone, const char* tag) {
  // Hung on the bone, the box follows the animation. It takes the place and size of the bone's own
  // box unless the caller changes them afterwards.
  SceneObject& box = SceneObject::Create(tag, body.Descendant(human::parts[bone].name).Get());
  box.tag = tag;
  AddBox(box, human::parts[bone].box.center, human::parts[bone].box.Size());
  return box;
}

void AddHitBoxes(PlayerBehavior& player, SceneObject& body) {
  player.headCollider = AddHitBox(body, human::Head, "ShootHead");
  BoxCollider& torso = *AddHitBox(body, human::Chest, "ShootTors").Find<BoxCollider>();
  // From -0.17 to 0.45 about the chest, and 0.6 wide: one box in place of several that would
  // overlap. No box is made here for the lower arms.
  torso.SetCenter({0, 0.14f, 0});  // with hips and upper arms
  torso.SetSize({0.6f, 0.62f, 0.28f});
  player.bodyCollider = player.mainCollider = torso;
  // The legs carry the tag of the torso, so whoever goes by the tag takes a hit on a leg for one
  // on the body.
  for (const human::Bone leg : {human::LeftUpperLeg, human::LeftLowerLeg, human::RightUpperLeg, human::RightLowerLeg})
    AddHitBox(body, leg, "ShootTors");

  player.CarHitCollider = player.carHitCollider = AddCarHitShape(player.object);
}

/// Aiming is helped from a little beside him; the weapon fires by itself only on him.
PlayerAimBounds& AddAimBounds(SceneObject& character) {
  PlayerAimBounds& bounds = SceneObject::Create("aim bounds", &character).Add<PlayerAimBounds>();
  const std::pair<PlayerState, Vector3> sizes[] = {{PlayerState::Stand, {0.6f, 1.8f, 0.6f}},
                                                   {PlayerState::Crouch, {0.7f, 1.3f, 0.7f}},
                                                   {PlayerState::Liedown, {0.6f, 0.5f, 1.7f}},
                                                   {PlayerState::Grabble, {0.6f, 0.9f, 1.2f}},
                                                   {PlayerState::Swimming, {0.7f, 1.5f, 0.9f}}};
  // Each stance gets two boxes with the same centre. Standing, the one for automatic fire is 0.6
  // by 1.8 by 0.6 and the one that helps aiming 0.9 by 1.9 by 0.9. All are on one object, so they
  // can be told apart only through the two lists, not by looking for a collider.
  for (const auto& [stance, size] : sizes)
    for (const bool isForAutoFire : {false, true}) {
      BoxCollider& box =
          AddBox(bounds.object, {0, size.y / 2, 0}, isForAutoFire ? size : size + Vector3{0.3f, 0.1f, 0.3f});
      // All begin disabled. Left on together, the boxes of the other stances would make him as
      // tall as standing and as long as lying at once.
      box.SetEnabled(false);
      (isForAutoFire ? bounds._coliderStateSettingsForAutoFire : bounds.coliderStateSettings).push_back({stance, box});
    }
  return bounds;
}

/// On his back, while he carries one.
SceneObject& AddCarriedFlag(SceneObject& chest, const char* name, const Color& color) {
  SceneObject& flag = SceneObject::Create(name, &chest);
  Add(flag, {{0, 0.7f, -0.26f}, {0.04f, 1.3f, 0.04f}, Palette::Wood});
  // The cloth reaches from 0.27 to 0.77 behind the chest, so it trails from the pole at 0.26.
  Add(flag, {{0, 1.15f, -0.52f}, {0.03f, 0.36f, 0.5f}, color});
  flag.SetActive(false);
  return flag;
}

void AddLooks(PlayerBehavior& player, SceneObject& body) {
  // This must come before the mesh is looked up, as the wardrobe makes sure that there is a child
  // "Body". The chest must have been set by the caller, since the flags are hung on it.
  player.wearableGraphicManager = AddWardrobe(body);
  player.playerMesh = body.Child("Body");
  WearableGraphicSynchronize& clothes = player.object.Add<WearableGraphicSynchronize>();
  clothes.player = player;
  clothes.wearableGraphicManager = player.wearableGraphicManager;
  PlayerOutlineShader& outline = player.object.Add<PlayerOutlineShader>();
  outline._player = player;
  outline._skinnedMeshRendererParent = body;
  player.playerNickLableScript = AddNamePlate(player.object);
  player._ravloShader = "Text";  // over whatever hides a mate
  AddRoundShadow(player.object, *player.playerMesh);
  player.redFlag = AddCarriedFlag(*player.chestTransform, "red flag", Palette::Red);
  player.blueFlag = AddCarriedFlag(*player.chestTransform, "blue flag", Palette::Blue);
}

/// Everybody hears roughly where he is; the rest only who is near.
void AddStates(PlayerBehavior& player) {
  SceneObject& root = player.object;
  CommonTransformNet& coarse = root.Add<CommonTransformNet>();
  coarse.target = root;
  // Looked up before the second view is added below, so that the coarse state goes to the view the
  // template began with.
  root.Find<NetView>()->streamed = {coarse};

  PlayerTransformNet& details = root.Add<PlayerTransformNet>();
  player.netViewGroup = root.Add<NetView>();
  player.netViewGroup->streamed = {details};
  // How near he is can only be judged by the coarse place, which everybody gets; the details do
  // not reach those who are far.
  SubscribeOnPlayerGroup& nearness = root.Add<SubscribeOnPlayerGroup>();
  nearness.transfromNet = coarse;
  nearness._arrayTarget = {{details, AdditionalConditions::inCar}};
}

}  // namespace

TEMPLATE("RealPlayer") {
  root.tag = "Player";
  root.Add<NetView>().personal = Personal::Character;
  SceneObject& body = human::AddPerson(root, "player_animator", "Fists");
  AddOnFoot(root, body);

  root.Add<MapItem>().SetEnabled(false);
  PlayerBehavior& player = root.Add<PlayerBehavior>();
  player.prefabPlayer = body;
  player.arrGameObjInPlayer = {body};
  player.headTransform = body.Descendant("Head");
  player.chestTransform = body.Descendant("Chest");
  // In the order of bone numbers, as the ragdoll fills its own list, so that the same index means
  // the same bone in both and a pose can be carried over one by one.
  for (int bone = 0; bone < human::BoneCount; ++bone)
    player.arrayBonesForRagdoll.push_back(body.Descendant(human::parts[bone].name));
  AddHitBoxes(player, body);
  AddLooks(player, body);
  // A child of the head, so the view from the eyes moves with the animated head.
  player.fpsCamPivot = SceneObject::Create("eyes", player.headTransform.Get());
  player.fpsCamPivot->SetLocalPosition({0, 0.22f, 0.16f});
  player.checkGroundTypeLayers = GameLayers::GroundMask;
  player.checkHeadInWaterMesh = GameLayers::Of(GameLayers::Water);
  player.canShootHereLayerMask = GameLayers::CameraMask;
  player.collisionLayerForDive = GameLayers::DivingMask;

  PlayerAnimatorWrapper& wrapper = root.Add<PlayerAnimatorWrapper>();
  wrapper._animator = body.Find<Animator>();
  wrapper.torso = player.chestTransform;
  wrapper.head = player.headTransform;
  // AddLooks has set playerMesh by now; before it there would be no renderer to find.
  wrapper.listMeshPlayers = {player.playerMesh->Find<SkinnedRenderer>()};
  player.ikControl = body.Add<IKControl>();

  AddHurt(player);
  AddVoice(root);
  // This copies what TargetHit holds at this moment, so it has to stay after whatever sets that
  // field.
  player._pointerIndicator = player.TargetHit;
  player.aimBounds = AddAimBounds(root);
  SceneObject::Create("enemyCollider", &root).Add<EnemyWatcher>().collisionLayer = GameLayers::ShotMask;
  root.Add<PlayerAreaBehavior>();
  root.Add<PlayerDropManager>();
  player.productMountManager = AddLootMounts(root);
  root.Add<EquipmentManager>();

  AddWeaponManager(root, body);
  AddGear(player);
  AddFreeFall(player);
  AddRevival(player);
  player.weaponLayers = GameLayers::ShotMask;
  root.Add<PlayerSpawnPointsManager>()._maxRadius = 12;  // not at the feet of a mech
  AddStates(player);
  root.Add<VictoryPointSource>();

  // A round obstacle from the feet to 1.8, the height of the standing aim box. It begins disabled,
  // so walkers do not plan their way around him until something turns it on.
  NavigationObstacle& obstacle = root.Add<NavigationObstacle>();
  obstacle.center = {0, 0.9f, 0};
  obstacle.size = {0.7f, 1.8f, 0.7f};
  obstacle.isRound = true;
  obstacle.SetEnabled(false);

  // It reaches just what hangs on the root by now. A part added after this line would stay on the
  // Default layer.
  SetLayerOfAll(root, GameLayers::OwnPlayer);
}
