/*
 * Shows the button while ReplacePerelivController or the daily videos have something to offer, and
 * the lobby's gold with it. Start listens to VideoAdWrapper for whether daily coins are left; in
 * the lobby, CheckStateButton combines this with the banner once a second until the object is
 * disabled. In other scenes OnEnable hides the button and starts no checks.
 */
#include "progression/adverts/ButtonBannersContainer.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "lobby/scene/LobbyDecorations.h"
#include "store/adverts/VideoAdWrapper.h"
#include "store/offers/ReplacePerelivController.h"

DESCRIBE(ButtonBannersContainer, Component) {
  FIELD(Button).Required();
  FIELD(objImage);
  FIELD(deactivateWhenPromoDisable);
  OPERATION(CheckStateButton);
  OPERATION(ButtonClick);
}

void ButtonBannersContainer::Start() {
  VideoAdWrapper::dailyCoinsUnavailable.Add(Ref(this), [this] { _dailyCoinsAvailable = false; });
  VideoAdWrapper::nextVideo.Add(Ref(this), [this](int, const std::string&) { _dailyCoinsAvailable = true; });
  // Asked after both handlers are in place, so that they can hear the answer.
  if (VideoAdWrapper::instance) VideoAdWrapper::instance->CheckRVAvailability();
}

void ButtonBannersContainer::OnEnable() {
  if (Scenes::Active() != "Lobby") return Show(false);
  CheckStateButton();
  CallLater("CheckStateButton", 1, 1);
}

void ButtonBannersContainer::OnDisable() { CancelCalls("CheckStateButton"); }

void ButtonBannersContainer::CheckStateButton() {
  const Ref<ReplacePerelivController>& banner = ReplacePerelivController::instance;
  // When the banner has no button to show, daily coins still keep this one up, unless
  // deactivateWhenPromoDisable is set. Without the controller nothing does.
  const bool isOn = banner && (banner->ShowButton() || (_dailyCoinsAvailable && !deactivateWhenPromoDisable));
  Show(isOn);
  if (LobbyGold::instance) LobbyGold::instance->object.SetActive(isOn);
}

void ButtonBannersContainer::Show(bool isShown) {
  Button->SetActive(isShown);
  if (objImage) objImage->SetActive(isShown);
}

void ButtonBannersContainer::ButtonClick() { ReplacePerelivController::instance->OpenBunnerButton(); }
