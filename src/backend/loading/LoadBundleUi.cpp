/*
 * Switches between a progress display and an error notice while bundles are fetched. Wake
 * subscribes to both the bundle and the JSON downloader, so either can raise or clear the same
 * notice. Progress reports move the bar and also bring the display back after an error, since
 * growing byte counts prove that the connection works again.
 */
#include "backend/loading/LoadBundleUi.h"

#include <array>
#include <cmath>
#include <stdexcept>

#include "backend/bundles/AssetBundleCommander.h"
#include "backend/bundles/DownloadJsonManager.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

DESCRIBE(LoadBundleUi, Component) {
  FIELD(loadingBar).Required();
  FIELD(lableCurrentBundle).Required();
  FIELD(holder).Required();
  FIELD(errorHolder).Required();
  FIELD(maxBarValue);
}

thread_local Ref<LoadBundleUi> LoadBundleUi::instance;

void LoadBundleUi::Wake() {
  instance = this;
  holder->SetActive(false);
  errorHolder->SetActive(false);
  AssetBundleCommander::OnErrorDownload.Add(this, &LoadBundleUi::ShowError);
  DownloadJsonManager::OnErrorDownload.Add(this, &LoadBundleUi::ShowError);
  AssetBundleCommander::OnSuccessDownload.Add(this, &LoadBundleUi::HideError);
  DownloadJsonManager::OnSuccessDownload.Add(this, &LoadBundleUi::HideError);
}

void LoadBundleUi::SwitchUi(bool active) { holder->SetActive(active); }

void LoadBundleUi::StartDownload() {
  errorHolder->SetActive(false);
  holder->SetActive(true);
}

void LoadBundleUi::UpdateDownloadProgress(int64_t downloadedBytes, int64_t totalBytes) {
  if (downloadedBytes > lastDownloadedBytes) {  // it goes on after an error
    StartDownload();
    _lastProgress = Clock::RealTime();
  }
  // Stored even when the count has fallen, so a download that begins again from a lower count is
  // seen as progress at its next growth.
  lastDownloadedBytes = downloadedBytes;
  // A total of zero, as before the size is known, gives an empty bar instead of a division by
  // zero. With maxBarValue 0.8, half of the bytes fill 0.4 of the bar.
  const float share = totalBytes > 0 ? static_cast<float>(downloadedBytes) / static_cast<float>(totalBytes) : 0;
  loadingBar->SetFillAmount(maxBarValue * share);
  lableCurrentBundle->text = SizeSuffix(downloadedBytes, 0) + " / " + SizeSuffix(totalBytes, 0);
}

void LoadBundleUi::ShowError() {
  // _lastProgress starts at -1, so an error before any progress is shown at once.
  if (Clock::RealTime() < _lastProgress + 1) return;  // the notice would flicker; what fails says so again
  errorHolder->SetActive(true);
  holder->SetActive(false);
}

void LoadBundleUi::HideError() { errorHolder->SetActive(false); }

std::string LoadBundleUi::SizeSuffix(int64_t value, int decimalPlaces) {
  constexpr std::array units{"bytes", "KB", "MB", "GB", "TB", "PB", "EB", "ZB", "YB"};
  if (decimalPlaces < 0) throw std::invalid_argument("decimalPlaces");
  if (value < 0) return "-" + SizeSuffix(-value, 1);
  double size = static_cast<double>(value);
  std::size_t unit = 0;
  // The largest int64_t is about 8 EB, so the index stays inside the list of units.
  for (; size >= 1024; ++unit) size /= 1024;
  const double scale = std::pow(10, decimalPlaces);
  // Tests the rounded number, so that four digits are not printed before the unit: 1000 bytes stay
  // below 1024 in the loop, but move on here to about 0.98 KB.
  if (std::nearbyint(size * scale) / scale >= 1000) {
    size /= 1024;
    ++unit;
  }
  return Fixed(size, decimalPlaces) + " " + units[unit];
}
