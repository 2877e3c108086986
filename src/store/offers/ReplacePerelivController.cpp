/*
 * Takes a promotional banner from its settings to its reward. Start waits for the settings and
 * works out whether the player qualifies; ShowPromo starts a download and the Watch routine, which
 * opens the window once the picture is there and the lobby is free. Closing keeps the picture, so
 * that ButPromoAction can open it again, while following the link drops it, pays and marks the
 * promotion as used. Picture, link and sums are all read at _indexPromo, so they belong to the
 * same entry.
 */
#include "store/offers/ReplacePerelivController.h"

#include <cmath>
#include <utility>

#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/device/Application.h"
#include "engine/device/Screen.h"
#include "engine/http/Http.h"
#include "engine/maths/Random.h"
#include "engine/picture/Texture.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Panel.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/settings.h"
#include "lobby/controllerMenu.h"
#include "market/shop/MarketControllerUI.h"
#include "store/adverts/PromoActionManager.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "store/offers/LobbyOffers.h"
#include "store/offers/X3AndBonusInMenu.h"

DESCRIBE(ReplacePerelivController, Component) {
  FIELD(Container).Required();
  FIELD(Bg).Required();
  FIELD(TextureImage).Required();
  FIELD(successPerelivObj).Required();
  OPERATION(CloseBanner);
  OPERATION(OpenUrl);
  OPERATION(CloseSuccessMessage);
  OPERATION(AllowAgain);
  OPERATION(FitImage);
}

DESCRIBE(ButPromoAction, Component) {
  FIELD(butObj).Required();
  FIELD(objImage);
  OPERATION(ShowPromoWindow);
}

thread_local Ref<ReplacePerelivController> ReplacePerelivController::instance;

namespace {

constexpr std::string_view keyAlreadyShowedPromo = "keyAlreadyShowedPromo";
constexpr StoredValue<int> keyShowAgainIndex{"keyShowAgainIndex"};
constexpr std::string_view keyLoadingStart = "AdvLoadingStart";

const PromoActionManager::BannerInfo& Promotions() { return PromoActionManager::ReplacePereliv; }

/// Lists of the file may be short.
template <typename T>
T EntryOf(const std::vector<T>& list, int index) {
  // In a list of two, index 1 is read, while 2 and -1 give 0 or an empty text. So a promotion that
  // is not drawn yet counts as one without money.
  return index >= 0 && index < static_cast<int>(list.size()) ? T(list[index]) : T();
}

}  // namespace

void ReplacePerelivController::Start() { StartRoutine(ReadSettings()); }

Routine ReplacePerelivController::ReadSettings() {
  // Both calls below read the settings, so they have to wait for them.
  co_await Until{[] { return PromoActionManager::jsonReaded; }};
  ShowAgainInit();
  CheckStatusReplace();
}

// --- Whom it is for ---

bool ReplacePerelivController::AlreadyShowedPromo() { return ZAVStorage::Get<bool>(keyAlreadyShowedPromo); }

void ReplacePerelivController::CheckStatusReplace() {
  const auto& info = Promotions();
  // All of these must hold. ShowToNew and ShowToPaying each lift one exclusion. The answer is kept
  // in _showReplace, so this has to run again when one of its sources changes.
  _showReplace = info.enabled && info.ShowTimesTotal != 0 && !AlreadyShowedPromo() &&
                 (info.ShowToNew || !PromoActionManager::NewUser(info.newUserStatusDays)) &&
                 (info.ShowToPaying || !PromoActionManager::PayingUser());
}

void ReplacePerelivController::ShowAgainInit() {
  const auto& info = Promotions();
  if (info.showAgainIndex == -1) return;
  // The stored number only rises. With 2 stored and 3 in the file, the mark is cleared if at least
  // one entry of showAgainList is true; then 3 is stored, so the next start with the same file
  // changes nothing.
  if (keyShowAgainIndex < info.showAgainIndex) {
    if (std::ranges::count(info.showAgainList, true) > 0) ZAVStorage::Set<bool>(keyAlreadyShowedPromo, false, true);
    keyShowAgainIndex = info.showAgainIndex;
  }
  CheckStatusReplace();
}

int ReplacePerelivController::GetIndexPromo() {
  if (Promotions().Count() == 0 || AlreadyShowedPromo()) return -1;
  // The draw is kept, so a repeated download fetches the same entry and the reward matches the
  // picture.
  if (_indexPromo == -1) _indexPromo = Random::Shared().Range(0, Promotions().Count());
  return _indexPromo;
}

bool ReplacePerelivController::PromoWithMoney() const {
  return EntryOf(Promotions().countCash, _indexPromo) > 0 || EntryOf(Promotions().countGold, _indexPromo) > 0;
}

// Asking counts too, and ShowWindows raises the same counter. With a total of 2, the first load
// makes it 0, its showing 1, and the next load makes it 2 and is refused.
bool ReplacePerelivController::ShowTotal() { return ++_amountToShow < Promotions().ShowTimesTotal; }

// --- What others ask for ---

void ReplacePerelivController::ShowPromo(bool withMoney) {
  // Watch never ends by itself, so a second one beside it would compete for the same window.
  if (!_updateWaite.IsRunning()) _updateWaite = StartRoutine(Watch());
  if (withMoney) {
    if (PromoWithMoney() && DataLoaded()) return;
    // LoadPerelivData does nothing while a download runs, so that one has to be stopped first.
    _download.Stop();
    LoadPerelivData();
  } else if (!DataLoaded() && !_download.IsRunning() && ShowTotal()) {
    LoadPerelivData();
  }
}

bool ReplacePerelivController::ShowButton() const {
  return PromoActionManager::jsonReaded && _showReplace && PromoWithMoney();
}

void ReplacePerelivController::OpenBunnerButton() {
  if (!_showReplace || !PromoWithMoney()) return MarketControllerUI::instance->ShowFreeHolder();
  ShowPromo(true);
  currentWindow = ADSLocation::Start;
  // This skips the test of place in Watch and the pause after closing in ShowWindows, which clears
  // it again. The picture must still be loaded.
  _force = true;
}

// --- The picture ---

void ReplacePerelivController::LoadPerelivData() {
  if (_download.IsRunning()) return;
  // The old picture goes first, so DataLoaded stays false until the new one is complete.
  DestroyImages();
  if (const int index = GetIndexPromo(); index != -1) _download = StartRoutine(Download(index));
}

std::string ReplacePerelivController::ForScreen(std::string address, int height) {
  const std::size_t ending = address.rfind('.');
  // "ad.png" becomes "ad-Hi.png" at a height of 1080 and "ad-Medium.png" at 720, and stays as it
  // is at 480. An address without a dot is not changed.
  if (ending != address.npos && height >= 500) address.insert(ending, height >= 900 ? "-Hi" : "-Medium");
  return address;
}

Routine ReplacePerelivController::Download(int index) {
  constexpr int widestPlaceholder = 19;
  // Kept until the banner is shown, when ShowWindows reports the time that has passed.
  Save::SaveLong(keyLoadingStart, AnalyticsWrapper::CurrentUnixTime());
  const auto request =
      Http::Get(ForScreen(Promotions().imageUrls[index], Screen::Height()), {.sizeLimit = int64_t{8} << 20});
  co_await request;
  // After a failure picture and link stay empty, so DataLoaded is false and a later ShowPromo can
  // try again.
  if (!request->HasSucceeded()) co_return;
  Texture& picture = Resources::Create<Texture>();
  // A picture of at most 19 pixels in width is taken for a placeholder and dropped, like one that
  // can't be decoded.
  if (!picture.Decode(request->body) || picture.width <= widestPlaceholder) co_return;
  // Nothing is awaited between these two lines, so Watch can't see a new picture before its link
  // is set.
  _image = picture;
  _adUrl = EntryOf(Promotions().adUrls, index);
}

void ReplacePerelivController::FitImage() {
  // It is called by name after a delay, and the picture may be gone by then.
  if (!_image) return;
  TextureImage->width = Bg->width;
  // The height follows the picture's proportions: 1000 by 500 on a background 800 wide gives 800
  // by 400.
  TextureImage->height = std::floor(Bg->width * static_cast<float>(_image->height) / static_cast<float>(_image->width));
  TextureImage->texture = _image;
}

void ReplacePerelivController::DestroyImages() {
  if (!_image) return;
  _image = nullptr;
  _adUrl.clear();
  // The widget must let go of the texture before unused resources are released.
  TextureImage->texture = nullptr;
  Resources::ReleaseUnused();
}

// --- The window ---

ADSLocation ReplacePerelivController::GetCurrentInterfaceLocation() {
  const auto& menu = controllerMenu::thisScript;
  return menu && menu->panelMainMenu->object.IsActive() ? ADSLocation::Lobby : ADSLocation::None;
}

/// Shows it once, when the player stands in the lobby with nothing else open.
Routine ReplacePerelivController::Watch() {
  // The wait is in the loop's header, so a continue also passes through it; otherwise the routine
  // would spin within one frame.
  for (;; co_await NextFrame()) {
    if (Scenes::Active() != "Lobby" || MarketControllerUI::instance->MarketActive()) continue;
    const ADSLocation here = GetCurrentInterfaceLocation();
    // After a showing currentWindow is Lobby, so the place is no longer new, and Watch opens the
    // banner again only after OpenBunnerButton.
    const bool isNewPlace = here != ADSLocation::None && here != currentWindow && LobbyOffers::MayShow(*Container) &&
                            X3AndBonusInMenu::IsLobbyFree();  // also after loading
    if (!_showReplace || !(isNewPlace || _force)) continue;
    // After the wait all conditions are tested anew, since the player may have opened something
    // meanwhile.
    if (!DataLoaded()) co_await Seconds(0.5);
    else if (ShowWindows()) currentWindow = GetCurrentInterfaceLocation();
  }
}

bool ReplacePerelivController::ShowWindows() {
  // A refusal leaves both flags as they are, so a forced opening still waits for its picture.
  if (!DataLoaded() || (!_readyToShow && !_force)) return false;
  _readyToShow = _force = false;
  Analytics::Parameters loading;
  if (const int64_t begin = Load::LoadLong(keyLoadingStart); begin != 0) {
    loading = {{"Upload time", AnalyticsWrapper::AdvBanerLoadingTime(AnalyticsWrapper::CurrentUnixTime() - begin)}};
    // Set to 0 so that the loading time is reported once, not again when the same picture is
    // reopened.
    Save::SaveLong(keyLoadingStart, 0);
  }
  Report("Show", loading);
  ++_amountToShow;
  LobbyOffers::Show(*Container);
  // FitImage also assigns the texture, so a newly loaded picture appears only after this delay.
  CallLater("FitImage", 0.1f);
  needShowButtonGold = true;
  return true;
}

void ReplacePerelivController::Report(const std::string& step, Analytics::Parameters more) const {
  Analytics::Parameters parameters{{"Click and Show", step}};
  parameters.insert(parameters.end(), more.begin(), more.end());
  parameters.emplace_back(_indexPromo == 0 ? "Mobile" : "PC", step);
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_ADV_BANER, parameters);
}

void ReplacePerelivController::CloseBanner() {
  LobbyOffers::CloseForToday(*Container);
  bannerNeedShow(true);
  // ShowWindows has cleared _readyToShow, and AllowAgain sets it after showFrequency seconds. A
  // negative value counts as 0.
  CallLater("AllowAgain", static_cast<float>(std::max(Promotions().showFrequency, 0)));
}

void ReplacePerelivController::OpenUrl() {
  Report("Click", {{"Networks", AnalyticsWrapper::GetCurrentNetworkType()}});
  // The link must be used before DestroyImages clears it.
  Application::OpenAddress(_adUrl);
  // Switched off directly and not through CloseForToday, so no closing day is stored.
  Container->SetActive(false);
  DestroyImages();
  needShowButtonGold = false;
  bannerNeedShow(false);
  GiveMoney();
}

/// At once, while he reads the page: not every device tells when he is back, and the lobby may be gone by then.
void ReplacePerelivController::GiveMoney() {
  const int cash = EntryOf(Promotions().countCash, _indexPromo), gold = EntryOf(Promotions().countGold, _indexPromo);
  {
    // The money and the mark share one transaction. The mark is what keeps the same promotion from
    // being offered and paid again.
    const StoreTransaction transaction;
    settings::AddMoney(cash, MoneyType::Cash);
    settings::AddMoney(gold, MoneyType::Gold);
    ZAVStorage::Set<bool>(keyAlreadyShowedPromo, true, true);
  }
  // Reads the new mark, which turns _showReplace off and so stops both Watch and the paying
  // button.
  CheckStatusReplace();
  successPerelivObj->SetActive(cash >= 1 || gold >= 1);
}

void ReplacePerelivController::CloseSuccessMessage() { successPerelivObj->SetActive(false); }

// --- Its button ---

void ButPromoAction::ActivateButton(bool val) {
  if (!butObj) return;
  butObj->SetActive(val);
  if (objImage) objImage->SetActive(val);
}

void ButPromoAction::ShowPromoWindow() {
  // ShowWindows may refuse, with nothing loaded or too soon after closing; the press then has no
  // effect.
  if (ReplacePerelivController::instance) ReplacePerelivController::instance->ShowWindows();
}

void ButPromoAction::OnEnable() {
  if (!ReplacePerelivController::instance) return;
  ReplacePerelivController::bannerNeedShow.Add(this, &ButPromoAction::ActivateButton);
  // The event reaches only buttons that are enabled when it is raised, so the present state is
  // taken from the static flag.
  ActivateButton(ReplacePerelivController::needShowButtonGold);
}

void ButPromoAction::OnDisable() {
  // The event is static and outlives this button, so it must not keep a handler that points to it.
  ReplacePerelivController::bannerNeedShow.Remove(this, &ButPromoAction::ActivateButton);
}
