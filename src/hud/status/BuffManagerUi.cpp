/*
 * Shows a row of bars, one for each boost and acceleration, one shared by the regenerations, and
 * one for each icon of the stance. CooldownManager reports ticks and removals by id, and
 * TickComplete and RemoveBoost look that id up in the three containers of timed effects. Stance
 * bars are keyed by icon instead and follow the controller's state changes through
 * RefreshStatesBuff. Bars are made by InstantiateBoostBarUi and removed by DestroyBar, which both
 * lay the row out again.
 */
#include "hud/status/BuffManagerUi.h"

#include <algorithm>

#include "catalogue/products/ProductConfig.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "foundation/animations/UIAnimator.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CooldownManager.h"
#include "hud/Showing.h"
#include "hud/status/BuffInfoHolder.h"
#include "net/connection/NetworkSession.h"
#include "weapons/firing/BaseWeapon.h"
#include "weapons/firing/WeaponPlayerStateSettings.h"

DESCRIBE(BoostBarUi, Component) {
  FIELD(_boostBar).Required();
  FIELD(_icon).Required();
  FIELD(_timer).Required();
  FIELD(_lerpTime);
}

DESCRIBE(BuffManagerUi, Component) {
  FIELD(_boostBar).Required();
  FIELD(_holderAccelerations).Required();
  FIELD(_accelerationExample).Required();
  FIELD(_stanceExample).Required();
  FIELD(_namedExample).Required();
}

thread_local Ref<BuffManagerUi> BuffManagerUi::instance;

// --- One bar ---

void BoostBarUi::Init(float duration) {
  _duration = duration;
  _desiredAmmount = _boostBar->fillAmount = 1;
  _currentTime = 0;
  _timer->object.SetActive(duration != endless);
}

void BoostBarUi::SetName(const std::string& name) {
  _timer->text = name;
  _timer->object.SetActive(true);
}

void BoostBarUi::SetSprite(const std::string& nameIcon) { _icon->sprite = nameIcon; }

void BoostBarUi::SetAmmount(float value) {
  // Works from the share that was left before, not from a clock: with a duration of 10, a full bar
  // and 1 second passed, 0.9 and 9 seconds are left. An endless bar or a duration of 0 skips the
  // division and counts as empty.
  const float left = _duration > 0 ? _desiredAmmount - value / _duration : 0;
  _currentTime = _duration * left;
  _desiredAmmount = Clamp01(left);
  _timer->text = ToText(RoundedUp(_currentTime));
}

void BoostBarUi::UpdateDuration(float value) {
  _duration = value;
  _desiredAmmount = 1;
  _icon->object.SetActive(false);  // it moves when it comes
  _icon->object.SetActive(true);
}

void BoostBarUi::Start() {
  if (const auto animator = _icon->object.Find<ZAV::UI::Animation::UIAnimator>()) animator->Play();
}

void BoostBarUi::Update() {
  // Ticks move the fill in steps, so it glides after them: at a _lerpTime of 3, a refill from 0.25
  // to 1 takes a quarter of a second.
  _boostBar->fillAmount = MoveToward(_boostBar->fillAmount, _desiredAmmount, Clock::FrameTime() * _lerpTime);
}

// --- The row ---

void BuffManagerUi::Wake() {
  instance = this;
  // The regeneration bar is not copied from an example but always in the scene, hidden until
  // AddRegeneration needs it.
  _boostBar->object.SetActive(false);
  CooldownManager::OnTickComplete.Add(this, &BuffManagerUi::TickComplete);
  CooldownManager::OnRemoveTimer.Add(this, &BuffManagerUi::RemoveBoost);
  NetworkSession::OnCreateMyPlayer.Add(this, &BuffManagerUi::FollowMyPlayer);  // also anew, after a broken link
}

void BuffManagerUi::OnEnable() {
  When(this, [] { return bool(PlayerBehavior::MyPlayer()); }, [this] { FollowMyPlayer(); });
}

void BuffManagerUi::FollowMyPlayer() {
  // OnEnable and OnCreateMyPlayer can both lead here with the same player; without this check, the
  // handler would be added to his controller again.
  if (_player == PlayerBehavior::MyPlayer()) return;
  _player = PlayerBehavior::MyPlayer();
  _player->tController->OnChangeState.Add(this, &BuffManagerUi::RefreshStatesBuff);
}

/// Each is as wide as what it says.
void BuffManagerUi::LayOut() {
  // Positions are centres: widths of 40 and 60 put the first bar at 20 and the second at 46 + 30 =
  // 76. Hidden children take no room.
  constexpr float gap = 6;
  float left = 0;
  for (const Ref<SceneObject>& child : _holderAccelerations->Children()) {
    const Ref<Widget> face = child->Find<Widget>();
    if (!face || !child->IsActiveSelf()) continue;
    const float width = static_cast<float>(face->width);
    child->SetLocalPosition({left + width / 2, 0, 0});
    left += width + gap;
  }
}

BoostBarUi& BuffManagerUi::InstantiateBoostBarUi(const BoostBarUi& example, float duration,
                                                 const std::string& nameIcon) {
  // The caller has to file the returned bar under its key, since ticks and removals find it only
  // there.
  BoostBarUi& bar = CopyBelow(example, *_holderAccelerations);
  bar.Init(duration);
  if (!nameIcon.empty()) bar.SetSprite(nameIcon);
  LayOut();
  return bar;
}

void BuffManagerUi::DestroyBar(BoostBarUi& bar) {
  // Switched off before it is destroyed, so that LayOut passes over it even if it is still among
  // the children.
  bar.object.SetActive(false);
  Destroy(bar.object);
  LayOut();
}

void BuffManagerUi::AddBoost(const std::string& uId, float duration, const std::string& nameIcon, bool showTimer,
                             bool isProduct) {
  if (nameIcon.empty()) return;
  // A repeated boost keeps its bar, icon and kind; only the duration and the fill are renewed.
  if (_dictionaryBoosts.contains(uId)) return _dictionaryBoosts[uId].boostBarUi->UpdateDuration(duration);
  // Three kinds: with a timer it counts down, a product without one shows just its icon, and the
  // rest show their name where the timer would be.
  const bool hasName = !showTimer && !isProduct;
  BoostBarUi& bar = InstantiateBoostBarUi(hasName ? *_namedExample : *_accelerationExample,
                                          showTimer ? duration : BoostBarUi::endless, nameIcon);
  // Has to follow Init, which hides the timer label of an endless bar; SetName shows it again.
  if (hasName) bar.SetName(ScriptLocalization::Get(Join("Buffs/", nameIcon, "_title")));
  _dictionaryBoosts[uId] = {showTimer, bar};
  BuffHoldUi& hold = *bar.object.Find<BuffHoldUi>();
  // For a product, the id of the boost is also the key to its ProductConfig entry.
  if (isProduct) hold.SetMyProduct(ProductConfig::GetProduct(uId));
  else hold.SetNameIcon(nameIcon);
}

void BuffManagerUi::AddAcceleration(const std::string& uId, float duration) {
  // A new id gets an empty entry here, and the empty reference tells that its bar has yet to be
  // made. References into a map stay valid, so the bar can be assigned through it below.
  Ref<BoostBarUi>& bar = _dictionaryAccelerations[uId];
  if (bar) return bar->UpdateDuration(duration);
  bar = InstantiateBoostBarUi(*_accelerationExample, duration, "");
  bar->object.Find<BuffHoldUi>()->SetMyProduct(ProductConfig::GetProduct(uId));
}

void BuffManagerUi::AddRegeneration(const std::string& uId, float duration) {
  _listUIdBoostRegenerations.insert(uId);
  // With 4 seconds left on the bar, a regeneration of 6 takes it over, while one of 3 only joins
  // the set and helps to keep the bar up.
  if (duration > _boostBar->GetCurrentTime()) {
    _currentUId = uId;
    _boostBar->UpdateDuration(duration);
  }
  _boostBar->object.SetActive(true);
  LayOut();
}

void BuffManagerUi::TickComplete(const std::string& uId, float deltaTime) {
  if (_dictionaryAccelerations.contains(uId)) _dictionaryAccelerations[uId]->SetAmmount(deltaTime);
  // An endless bar must get no ticks: SetAmmount would empty its fill and write a number over its
  // name.
  if (_dictionaryBoosts.contains(uId) && _dictionaryBoosts[uId].needViewBar)
    _dictionaryBoosts[uId].boostBarUi->SetAmmount(deltaTime);
  // Only the regeneration on display may move the shared bar, or two at once would drain it twice
  // as fast.
  if (uId == _currentUId && _listUIdBoostRegenerations.contains(uId)) _boostBar->SetAmmount(deltaTime);
}

void BuffManagerUi::RemoveBoost(const std::string& uId) {
  if (const auto speed = _dictionaryAccelerations.extract(uId)) DestroyBar(*speed.mapped());
  if (const auto boost = _dictionaryBoosts.extract(uId)) DestroyBar(*boost.mapped().boostBarUi);
  // Ends the display only if this very call took out the last regeneration; other ids come through
  // here too, and the set may have been empty before.
  if (_listUIdBoostRegenerations.erase(uId) && _listUIdBoostRegenerations.empty()) EndRegeneration();
}

void BuffManagerUi::EndRegeneration() {
  _currentUId.clear();
  // AddRegeneration compares with this time, so at 0 the next regeneration of any positive length
  // takes the bar.
  _boostBar->NullifyCurrentTime();
  _boostBar->object.SetActive(false);
  LayOut();
}

void BuffManagerUi::ClearAll() {
  // The map is emptied before the loop runs over its former content, so no id leads to a bar that
  // is being destroyed.
  for (const auto& [uId, bar] : std::exchange(_dictionaryAccelerations, {})) DestroyBar(*bar);
  for (const auto& [uId, boost] : std::exchange(_dictionaryBoosts, {})) DestroyBar(*boost.boostBarUi);
  _listUIdBoostRegenerations.clear();
  EndRegeneration();
}

// --- What the stance does for the weapon ---

namespace {

std::vector<Properties> PropertiesInStance(const BaseWeapon& weapon, PlayerState state) {
  // A weapon with a list of its own never falls back on the usual settings: if its list lacks this
  // stance, the result is empty.
  if (weapon.playerStateParams.empty()) {
    const auto* usual =
        WeaponPlayerStateSettings::instance().GetParamsWeaponTypeSpecific(state, weapon.weaponTypeSpecific);
    return usual ? usual->properties : std::vector<Properties>();
  }
  const auto own = std::ranges::find(weapon.playerStateParams, state, &ParamsPlayerState::playerState);
  return own != weapon.playerStateParams.end() ? own->properties : std::vector<Properties>();
}

std::vector<std::string> IconsOfProperties(const std::vector<Properties>& properties) {
  const auto& config = WeaponPlayerStateSettings::instance().boostIconsConfig;
  std::vector<std::string> icons;
  for (const Properties& property : properties) {
    const auto entry = std::ranges::find(config, property.type, &WeaponPlayerStateSettings::BoostIconsConfig::property);
    // Properties without an icon in the config are left out, so fewer icons than properties may
    // come back.
    if (entry != config.end()) icons.push_back(entry->iconName);
  }
  return icons;
}

}  // namespace

void BuffManagerUi::RefreshStatesBuff(PlayerState state) {
  const auto isArmed = [] { return PlayerBehavior::MyPlayer() && PlayerBehavior::MyPlayer()->Weapon(); };
  // The wait may outlast the event, so player and weapon are read again inside the callback, while
  // the stance is the one passed in.
  When(this, isArmed, [this, state] {
    const PlayerBehavior& player = *PlayerBehavior::MyPlayer();
    if (player.isZombie) ShowStanceBars({});  // he may have crouched as he was infected
    else ShowStanceBars(IconsOfProperties(PropertiesInStance(*player.Weapon(), state)));
  });
}

void BuffManagerUi::ShowStanceBars(const std::vector<std::string>& icons) {
  // Keeps bars that are still wanted instead of making them again: from a and b to b and c, b
  // moves over, c is made, and a stays in former and is destroyed.
  Bars former = std::exchange(_dictionaryStateBoosts, {});
  for (const std::string& icon : icons) {
    // If former lacks the icon, this inserts nothing. An icon listed twice finds its bar already
    // there and is skipped.
    _dictionaryStateBoosts.insert(former.extract(icon));
    Ref<BoostBarUi>& bar = _dictionaryStateBoosts[icon];
    if (bar) continue;
    bar = InstantiateBoostBarUi(*_stanceExample, BoostBarUi::endless, icon);
    bar->object.Find<BuffHoldUi>()->SetNameIcon(icon);
  }
  for (const auto& [icon, bar] : former) DestroyBar(*bar);
}
