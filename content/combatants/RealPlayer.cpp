#include "combatants/animation/IKControl.h"
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/looks/PlayerNick.h"
#include "combatants/looks/PlayerOutlineShader.h"
#include "combatants/player/PlayerBehavior.h"
#include "combatants/player/PlayerTransformNet.h"
#include "content/Builder.h"
#include "content/combatants/Hurt.h"
#include "content/combatants/OnFoot.h"
#include "content/figures/human/Human.h"
#include "content/figures/human/Looks.h"
#include "engine/animation/Animator.h"
#include "engine/core/content/Content.h"
#include "engine/network/NetView.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "engine/picture/renderers/WorldText.h"
#include "foundation/GameLayers.h"
#include "match/teams/PlayerSpawnPointsManager.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/firing/BaseWeapon.h"

/// The character of a player, as his own device has it. The copies of the others move themselves to their layer.
namespace {

/// But for the parts that have one of their own.
void SetLayerOfAll(SceneObject& part, int layer) {
  if (part.Layer() == GameLayers::Default) part.SetLayer(layer);
  for (const Ref<SceneObject>& child : part.Children()) SetLayerOfAll(*child, layer);
}

SceneObject& AddBody(SceneObject& character) {
  SceneObject& body =
      Copy(*Resources::Load<SceneObject>("Figures/Human/Person"), {.name = "player_animator", .parent = &character});
  body.Find<Animator>()->animations = Resources::Load<AnimationSet>("Figures/Human/Fists");
  looks::Dress(body, "Sporty");
  return body;
}

SceneObject& AddHitBox(SceneObject& body, human::Bone bone, const char* tag) {
  SceneObject& box = SceneObject::Create(tag, body.Descendant(human::parts[bone].name).Get());
  box.tag = tag;
  BoxCollider& shape = box.Add<BoxCollider>();
  shape.SetCenter(human::parts[bone].box.center);
  shape.SetSize(human::parts[bone].box.Size());
  return box;
}

/// What he has where nothing else is in his hands.
BaseWeapon& AddBareHands(SceneObject& character) {
  SceneObject& hands = SceneObject::Create("Weapon_knuckles", &character);
  SceneObject& reach = SceneObject::Create("reach", &hands);
  reach.SetLocalPosition({0, 1.3f, 0.4f});
  BaseWeapon& weapon = hands.Add<BaseWeapon>();
  weapon.name = hands.name;
  weapon.weaponType = WeaponType::ShortRange;
  weapon.weaponTypeSpecific = WeaponTypeSpecific::Melee;
  weapon.pointForShoot = reach;
  return weapon;
}

/// Hidden until it is known that somebody else plays him.
PlayerNick& AddNamePlate(SceneObject& character) {
  SceneObject& plate = SceneObject::Create("name plate", &character);
  PlayerNick& nick = plate.Add<PlayerNick>();
  WorldText& text = plate.Add<WorldText>();
  text.materials = {Resources::Load<Material>("Materials/Text")};
  text.castsShadow = false;
  nick.textField = text;
  nick.mask = GameLayers::CameraMask;
  plate.SetActive(false);
  return nick;
}

}  // namespace

TEMPLATE("RealPlayer") {
  root.tag = "Player";
  root.Add<NetView>().isCharacter = true;
  SceneObject& body = AddBody(root);
  AddOnFoot(root, body);

  PlayerBehavior& player = root.Add<PlayerBehavior>();
  player.prefabPlayer = body;
  player.playerMesh = body.Child("Body");
  player.arrGameObjInPlayer = {body};
  player.headTransform = body.Descendant("Head");
  player.chestTransform = body.Descendant("Chest");
  for (int bone = 0; bone < human::BoneCount; ++bone)
    player.arrayBonesForRagdoll.push_back(body.Descendant(human::parts[bone].name));
  player.headCollider = AddHitBox(body, human::Head, "ShootHead");
  player.bodyCollider = AddHitBox(body, human::Chest, "ShootTors").Find<Collider>();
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
  wrapper.listMeshPlayers = {player.playerMesh->Find<SkinnedRenderer>()};
  player.ikControl = body.Add<IKControl>();

  AddHurt(player);
  player.playerNickLableScript = AddNamePlate(root);

  root.Add<WeaponManager>()._equipWeapon = AddBareHands(root);
  root.Add<PlayerOutlineShader>();
  root.Add<PlayerSpawnPointsManager>();
  root.Find<NetView>()->streamed = {root.Add<PlayerTransformNet>()};

  SetLayerOfAll(root, GameLayers::OwnPlayer);
}
