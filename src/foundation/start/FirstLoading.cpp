#include "foundation/start/FirstLoading.h"

#include <array>

#include "backend/bundles/AssetBundleCommander.h"
#include "backend/loading/LoadBundleUi.h"
#include "catalogue/products/ProductConfig.h"
#include "controls/buttons/ButtonPositionInfo.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/network/Network.h"
#include "engine/store/Preferences.h"
#include "engine/widgets/Sprite.h"
#include "foundation/start/GameStart.h"
#include "foundation/storage/settings.h"
#include "net/connection/NetworkSession.h"
#include "tutorial/firstmatch/GamePlayTutorialManager.h"

DESCRIBE(FirstLoading, Component) {
  FIELD(sprite).Required();
  FIELD(sprite2).Required();
  FIELD(noInternetSprite).Required();
  FIELD(loading).Required();
}

namespace {

/// "Run" has moved above the stick, whose thumb slides onto it; also for whoever stored that side as it was.
void MoveRunAboveStick() {
  constexpr std::array<std::pair<const char*, Vector2>, 4> earlier{
      {{"Joystick", {169, 169}}, {"Shot2", {80, 385}}, {"CarCall", {270, 400}}, {"Run", {285, 300}}}};
  std::optional<ButtonPositionInfo> info;
  for (const auto& [control, place] : earlier) {
    info = ButtonPositionInfo::Stored(control);
    if (!info || info->position != place) return;
  }
  info->position = {169, 338};
  info->Store("Run");
}

/// The arrows of a car stood as > < for the left hand, and its places are stored as soon as it is chosen.
void TurnArrowsOfTheLeftHand() {
  std::optional<ButtonPositionInfo> left = ButtonPositionInfo::Stored("CarButtonLeft"),
                                    right = ButtonPositionInfo::Stored("CarButtonRight");
  const auto stands = [](const auto& arrow, Vector2 place) {
    return arrow && !arrow->isOnTheLeft && arrow->position == place;
  };
  if (!stands(left, {100, 104}) || !stands(right, {254, 104})) return;
  std::swap(left->position, right->position);
  left->Store("CarButtonLeft");
  right->Store("CarButtonRight");
}

}  // namespace

void FirstLoading::Wake() {
  Screen::SetStaysAwake(true);
  noInternetSprite->color.a = 0;
  loading->SetActive(false);
  GameStart::Begin();
  if (GamePlayTutorialManager::isComplete()) {
    StartRoutine(LoadLevelMenu());
  } else {
    settings::SetOfflineMode(true);
    Network::SetOffline(true);
    StartRoutine(LoadLevelTutorial());
  }
  SaveSettings();
  MoveRunAboveStick();
  TurnArrowsOfTheLeftHand();
}

/// What the player has needs the services' clock, and they may be gone by now.
Routine FirstLoading::WaitForProducts() {
  constexpr double patience = 3;
  for (const double begin = Clock::RealTime(); !ProductConfig::initialized; co_await NextFrame())
    if (Clock::RealTime() > begin + patience) LoadBundleUi::instance->ShowError();
  LoadBundleUi::instance->HideError();
}

Routine FirstLoading::LoadLevelMenu() {
  co_await WaitForProducts();
  co_await NextFrame();
  const float start = sprite->FillAmount();
  co_await AssetBundleCommander::LoadSceneAsync("Lobby", [this, start](float progress) {
    sprite->SetFillAmount(std::max(start + progress * (1 - start), sprite->FillAmount()));
  });
}

Routine FirstLoading::LoadLevelTutorial() {
  co_await WaitForProducts();
  LoadBundleUi::instance->SwitchUi(false);
  sprite->object.SetActive(true);
  sprite2->object.SetActive(true);
  sprite->color.a = sprite2->color.a = 0;
  co_await Seconds(0.5);
  sprite->SetFillAmount(0);
  sprite->color.a = sprite2->color.a = 1;
  NetworkSession::instance->CreateNewRoom(TypeGame::Tutorial);
}

void FirstLoading::SaveSettings() {
  constexpr StoredValue<bool> isWritten{"StandartJoystick"};
  if (isWritten) return;
  // Each is x, y, scale, whether the control is off, and whether it stands on the left.
  const int aspect = Screen::Width() * 100 / Screen::Height();
  if (aspect == 133) Preferences::SetText("KEY_SAVE_Joystick", "170 170 0.15 0 1 ");
  if (aspect == 177) {
    Preferences::SetText("KEY_SAVE_CarButtonRight", "326 102 0.7 0 1 ");
    Preferences::SetText("KEY_SAVE_CarButtonLeft", "110 102 0.7 0 1 ");
  }
  isWritten = true;
}
