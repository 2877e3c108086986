/*
 * Colours the edge and the through-wall shape of another player's body and weapon by what he is to
 * the local player. SetColors() stores the type, gathers the materials that have a rim colour, and
 * sets or blends both colours in them; changes of clothes or weapon run it again with the stored
 * type. The body's renderers are collected once in Wake(), so that has to come first, while the
 * weapon's are looked up on every call.
 */
#include "combatants/looks/PlayerOutlineShader.h"

#include <algorithm>

#include "combatants/looks/WearableGraphicManager.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Renderer.h"
#include "engine/tweens/Tween.h"
#include "foundation/widgets/RAVLOColors.h"
#include "match/GameController.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(PlayerOutlineShader, Component) {
  wakeOrder(1);  // after the player, who finds his neighbours
  FIELD(_player).Required();
  FIELD(_skinnedMeshRendererParent).Required();
  FIELD(_myShader);
  FIELD(_teamShader);
  FIELD(_enemyShader);
  FIELD(colorChangeDuration);
}

namespace {

// The key is made from the enum's name with a capital: team and "_Rim" give Player_Team_Rim, and
// none gives Player_My_Rim. A type that is added or renamed needs colours under matching keys.
Color ColorOf(TypePlayer typePlayer, const char* part) {
  std::string name = typePlayer == TypePlayer::none ? "my" : ToText(typePlayer);
  name[0] = static_cast<char>(std::toupper(name[0]));
  return RAVLOColors::Get(Join("Player_", name, part));
}

bool IsMate(TypePlayer type) { return type == TypePlayer::team || type == TypePlayer::party; }
bool IsFoe(TypePlayer type) { return type == TypePlayer::enemy || type == TypePlayer::killer; }

}  // namespace

Color PlayerOutlineShader::GetRimColor(TypePlayer typePlayer) { return ColorOf(typePlayer, "_Rim"); }
Color PlayerOutlineShader::GetWallColor(TypePlayer typePlayer) { return ColorOf(typePlayer, "_Wall"); }

// Types that are neither mate nor foe, such as spectator or immortal, get 2350, between mates at
// 2300 and enemies at 2400.
int PlayerOutlineShader::GetRenderQueue(TypePlayer typePlayer) {
  if (IsMate(typePlayer)) return RENDER_QUEUE_Teammate;
  return IsFoe(typePlayer) || typePlayer == TypePlayer::enemyInRAVLO ? RENDER_QUEUE_Enemy : RENDER_QUEUE_My;
}

const std::string& PlayerOutlineShader::GetShader(TypePlayer typePlayer) const {
  if (IsMate(typePlayer)) return _teamShader;
  return IsFoe(typePlayer) ? _enemyShader : _myShader;
}

void PlayerOutlineShader::Wake() {
  _renderers = _skinnedMeshRendererParent->FindAllBelow<Renderer>(Among::All);
  const auto update = [this](auto&&...) { UpdateColors(); };
  if (const Ref<WearableGraphicManager>& clothes = _player->wearableGraphicManager) {
    clothes->OnShowGraphic.Add(this, update);
    clothes->OnHideGraphic.Add(this, update);
  }
  if (const Ref<WeaponManager> weapons = _player->object.Find<WeaponManager>()) {
    weapons->onChangeWeapon.Add(this, update);
    weapons->onAddUpgradeCurrentWeapon.Add(this, update);
  }
}

void PlayerOutlineShader::Start() {
  // Everyone starts as some kind of enemy until SetColors() is called with another type. It is not
  // forced, so the outline fades in.
  SetColors(GameController::IsPlaying(TypeGame::Brawlfields) ? TypePlayer::enemyInRAVLO : TypePlayer::enemy, false);
}

void PlayerOutlineShader::SetColors(TypePlayer typePlayer, bool isForced) {
  // The own character only gets its place in the drawing order; currentTypePlayer and the colours
  // stay untouched.
  if (_player->isMine()) return SetRenderQueuePlayer(TypePlayer::none);
  currentTypePlayer = typePlayer;
  SetRenderQueuePlayer(typePlayer);
  // Has to come before the loop: ApplyColor() gives its blends this same id, and an old blend left
  // running would write to the same colours as the new one.
  Tweens::KillId(*this);
  for (const Ref<Material>& material : Materials()) {
    material->switches.insert("RIMLIGHT_ON");
    ApplyColor(material, "_ThroughWallsColor", GetWallColor(), isForced);
    ApplyColor(material, "_RimColor", GetRimColor(), isForced);
  }
  onChangeColor();
}

void PlayerOutlineShader::ApplyColor(const Ref<Material>& material, const std::string& name, const Color& color,
                                     bool isForced) {
  // A colour the material lacks starts as the wanted one with alpha 0, so it fades in without a
  // change of hue; one already there blends from its present value. The blend holds a reference to
  // this entry, which must stay in the material until the blend is over.
  Color& shown = material->colors.try_emplace(name, color.WithAlpha(0)).first->second;
  if (isForced) shown = color;
  else
    Tweens::Value(
        material, [&shown] { return shown; }, [&shown](const Color& now) { shown = now; }, color, colorChangeDuration)
        .Id(*this);
}

void PlayerOutlineShader::SetRenderQueuePlayer(TypePlayer typePlayer) {
  for (const Ref<Material>& material : Materials()) material->order = GetRenderQueue(typePlayer);
}

void PlayerOutlineShader::SetShaders() {
  if (_player->isMine()) return;
  for (const Ref<Material>& material : Materials())
    material->shader = _player->IsTeammate() ? _teamShader : _enemyShader;
}

std::vector<Ref<Material>> PlayerOutlineShader::Materials() {
  // Works on a copy, so that the renderers of weapons once held do not pile up in _renderers.
  std::vector<Ref<Renderer>> renderers = _renderers;
  if (const Ref<BaseWeapon> weapon = _player->Weapon())
    std::ranges::copy(weapon->object.FindAllBelow<Renderer>(Among::All), std::back_inserter(renderers));
  return MaterialsOf(renderers, object);
}

std::vector<Ref<Material>> PlayerOutlineShader::MaterialsOf(const std::vector<Ref<Renderer>>& renderers,
                                                            SceneObject& figure) {
  std::vector<Ref<Material>> materials;
  for (const Ref<Renderer>& renderer : renderers)
    for (int slot = 0; renderer && slot < std::ssize(renderer->materials); ++slot) {
      const Ref<Material>& shown = renderer->materials[slot];
      if (!shown || !shown->Has("_RimColor")) continue;  // flames and sparks have no outline
      const Ref<Material> own = renderer->OwnMaterial(slot);
      own->figure = figure;
      // A material found twice would otherwise get two blends on the same colour.
      if (std::ranges::find(materials, own) == materials.end()) materials.push_back(own);
    }
  return materials;
}
