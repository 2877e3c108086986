/*
 * Runs the covering screen through its object's active state: enabling it mutes the sound, picks a
 * picture and sets the bar and hint, while disabling it restores the sound and tells the
 * listeners. Pictures follow each other in list order, so other loading scenes can work out the
 * next one beforehand and show the same.
 */
#include "backend/loading/SceneLoadBar.h"

#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/sound/AudioListener.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "foundation/languages/ScriptLocalization.h"

DESCRIBE(SceneLoadBar, Component) {
  FIELD(loadingTexture).Required();
  FIELD(hintLable);
  FIELD(hintContainer);
  FIELD(listLoadScreens).Required();
  FIELD(needToRandomLoadScreen);
}

thread_local Ref<SceneLoadBar> SceneLoadBar::instance;
thread_local Event<> SceneLoadBar::onDisableSceneLoadBar;
thread_local bool SceneLoadBar::showHalfBar = true;

namespace {
constexpr int hintCount = 15;
}

void SceneLoadBar::Wake() {
  // A scene that is loaded again brings a second copy, which removes itself and leaves the
  // persistent one untouched.
  if (instance) return Destroy(object);
  instance = this;
  SetBackgroundTexture();
  loadingTexture->SetFillAmount(0.97f);
  object.SetActive(false);
  object.Persist();
}

void SceneLoadBar::OnEnable() {
  SetBackgroundTexture();
  AudioListener::SetVolume(0);
  loadingTexture->object.SetActive(true);  // leaving a match hides it
  loadingTexture->SetFillAmount(showHalfBar ? 0.85f : 0);
  ShowHint();
}

void SceneLoadBar::OnDisable() {
  // Whoever wants an empty bar or the same picture must clear these before switching the object
  // on, because each hiding sets them back.
  showHalfBar = needToRandomLoadScreen = true;  // they are asked for one showing
  AudioListener::SetVolume(1);
  onDisableSceneLoadBar();
}

void SceneLoadBar::ShowHint() {
  if (!hintLable || !hintContainer) return;
  hintContainer->SetActive(true);
  const int number = Random::Shared().Range(1, hintCount + 1);
  hintLable->text = ScriptLocalization::Get(Join("Loading_Screens/Lobby_to_Game_podskazki_", number));
}

void SceneLoadBar::SetBackgroundTexture() {
  // Despite the flag's name nothing is drawn by chance: the index moves on by one.
  if (needToRandomLoadScreen) loadScreenIndex = PredictedLoadScreenIndex();
  ShowOnly(listLoadScreens, loadScreenIndex);
}

int SceneLoadBar::ShownLoadScreen() { return instance ? instance->loadScreenIndex : 0; }

int SceneLoadBar::PredictedLoadScreenIndex() {
  // With three pictures, 0, 1 and 2 are followed by 0 again. The list must not be empty, since its
  // length is the divisor.
  return instance ? (instance->loadScreenIndex + 1) % std::ssize(instance->listLoadScreens) : 0;
}

// An index outside the list switches all the pictures off.
void SceneLoadBar::ShowOnly(const std::vector<Ref<SceneObject>>& pictures, int index) {
  for (int i = 0; i < std::ssize(pictures); ++i) pictures[i]->SetActive(i == index);
}
