/*
 * Drives the bar through two stages, saving the store and loading the scene, without ever letting
 * it move back. Load settles keyLoadScene first, because OnDestroy reads it to decide whether
 * SceneLoadBar takes over the screen.
 */
#include "backend/loading/controllerLoadingGame.h"

#include "backend/bundles/AssetBundleCommander.h"
#include "backend/loading/SceneLoadBar.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Sprite.h"
#include "foundation/storage/SaveZAVStorage.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "net/connection/NetworkSession.h"

DESCRIBE(controllerLoadingGame, Component) {
  FIELD(loadingTexture).Required();
  FIELD(listLoadScreens).Required();
}

namespace {

constexpr float storeShare = 0.12f;  // of the bar, for writing the store

std::string SceneOfTheRoom() {
  std::string scene = NetworkSession::GetCustomProperties<std::string>(TypeCustomProperties::NameLevel);
  // Offline the room may name no level, and then the player's own selection counts.
  if (scene.empty() && settings::offlineMode()) scene = settings::keySelectScene;
  return Scenes::IsKnown(scene) ? scene : "Lobby";  // others may play what this player does not have yet
}

}  // namespace

void controllerLoadingGame::Wake() {
  // Shows the picture that SceneLoadBar will move on to when it is enabled, so the change between
  // them is not seen.
  SceneLoadBar::ShowOnly(listLoadScreens, SceneLoadBar::PredictedLoadScreenIndex());
  loadingTexture->SetFillAmount(0);
}

Routine controllerLoadingGame::Load() {
  keyLoadScene = SceneOfTheRoom();
  ZAVStorage::SaveAll(true);
  // At least 1 as divisor, so an empty store is no division by zero. Four entries give steps of
  // 0.03.
  const float step = storeShare / static_cast<float>(std::max(ZAVStorage::lengthStorage(), 1));
  // The limit on the bar also bounds the wait: at 0.03 a frame it ends after about 30 frames, even
  // if the flag is still unset.
  while (!SaveZAVStorage::canOpenNextLevel && loadingTexture->FillAmount() < 0.9f) {
    Raise(loadingTexture->FillAmount() + step);
    co_await NextFrame();
  }
  co_await AssetBundleCommander::LoadSceneAsync(keyLoadScene,
                                                [this](float progress) { Raise(storeShare + progress * 0.8f); });
}

void controllerLoadingGame::Raise(float fill) {
  // If saving took the bar to 0.5, it rests there until 0.12 + progress * 0.8 is greater, at a
  // progress of about 0.48.
  loadingTexture->SetFillAmount(std::max(fill, loadingTexture->FillAmount()));
}

void controllerLoadingGame::OnDestroy() {
  // The picture stays until the match hides it.
  if (!keyLoadScene.empty() && keyLoadScene != "Lobby" && SceneLoadBar::instance)
    SceneLoadBar::instance->object.SetActive(true);
}
