#include "foundation/start/FirstInitialization.h"

#include "backend/URLs.h"
#include "backend/bundles/AssetBundleCommander.h"
#include "backend/config/VersionValidator.h"
#include "backend/loading/LoadBundleUi.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/http/Http.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/start/GameStart.h"
#include "foundation/storage/CustomiseSettings.h"
#include "lobby/scene/PrivacyPolicyUI.h"
#include "tutorial/firstmatch/GamePlayTutorialManager.h"

DESCRIBE(FirstInitialization, Component) {
  FIELD(privacyPolicy).Required();
  FIELD(updateVersionWindow).Required();
  FIELD(allObjectsInFirstLoading).Required();
  OPERATION(ErrorHandler);
}

void FirstInitialization::Wake() {
  Screen::SetStaysAwake(true);
  Screen::SetTargetFrameRate(CustomiseSettings::Need60FPS ? 60 : 30);
  _start = StartRoutine(TurnOnObjects());
}

Routine FirstInitialization::TurnOnObjects() {
  constexpr StoredValue<bool> isCleaned{"CleanedCach2"};
  if (!isCleaned) {
    // Who has played before knows how to.
    GamePlayTutorialManager::SetIsComplete(!CustomiseSettings::FirstTimeInGame());
    ZAVStorage::Set<bool>(isCleaned.key, true, true);
  }
  co_await ValidateVersion();
  co_await Load();
}

/// Only a newer version keeps the player out, not a server that cannot tell, for which nobody waits long.
Routine FirstInitialization::ValidateVersion() {
  const std::shared_ptr<HttpRequest> request = Http::Get(URLs::gameVersionPath(), {.silenceLimit = 5});
  co_await request;
  if (!request->error.empty()) LoadBundleUi::instance->ShowError();  // until the first content comes
  if (!request->HasSucceeded() || request->body.empty()) co_return;
  if (!VersionValidator::CheckVersion(request->body))
    AskForUpdate(Fill(ScriptLocalization::Get("Common/UpdateGame"), {Trim(request->body)}));
}

/// The way ends here.
void FirstInitialization::AskForUpdate(const std::string& why) {
  if (VersionValidatorUI::instance) VersionValidatorUI::instance->updateTextlabel->text = why;
  updateVersionWindow->SetActive(true);
  _start.Stop();
}

Routine FirstInitialization::Load() {
  const RoutineHandle bundles = StartRoutine(LoadBundles());  // both mostly wait for their servers
  co_await GameStart::LoadConfiguration();
  co_await bundles;
  LoadBundleUi::instance->HideError();  // of a file that the game does without
  Resources::ReleaseUnused();
  privacyPolicy->SetActive(true);
  co_await Until{&PrivacyPolicyUI::privacyPolicyAccepted};
  co_await NextFrame();
  TurnOnAllSceneObjects();
}

Routine FirstInitialization::LoadBundles() {
  co_await AssetBundleCommander::Initialize(URLs::assetBundleServer());
  // A damaged file shows when it is opened, and is missing from then on: it comes in the next round.
  for (int round = 0; round == 0 || !AssetBundleCommander::GetNotLoadedBundles().empty(); ++round) {
    if (round > 1) {
      LoadBundleUi::instance->ShowError();
      co_await Seconds(1);
    }
    co_await AssetBundleCommander::DownloadNotLoadedBundles(
        [] { LoadBundleUi::instance->StartDownload(); },
        [](int64_t bytes, int64_t total) { LoadBundleUi::instance->UpdateDownloadProgress(bytes, total); });
    if (!AssetBundleCommander::IsForThisGame()) co_return AskForUpdate(ScriptLocalization::Get("Common/OtherVersion"));
    co_await AssetBundleCommander::LoadAllBundles();
  }
}

void FirstInitialization::TurnOnAllSceneObjects() {
  for (const Ref<SceneObject>& listed : allObjectsInFirstLoading)
    if (listed) listed->SetActive(true);
}

void FirstInitialization::OnPause(bool isPaused) {
  if (isPaused) AssetBundleCommander::RecordStopWatchTimeOnPause();
}
