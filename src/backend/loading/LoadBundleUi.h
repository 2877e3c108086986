#pragma once

#include <string>

#include "engine/core/Component.h"

class BasicSprite;
class Label;

/// Shows how far the first download is, and when the servers cannot be reached.
class LoadBundleUi : public Component {
 public:
  static thread_local Ref<LoadBundleUi> instance;

  Ref<BasicSprite> loadingBar;
  Ref<Label> lableCurrentBundle;  // the bytes that have come, and all
  Ref<SceneObject> holder;
  Ref<SceneObject> errorHolder;
  float maxBarValue = 0.8f;  // what is left of the bar is for loading the lobby

  void SwitchUi(bool active);
  void StartDownload();
  void UpdateDownloadProgress(int64_t downloadedBytes, int64_t totalBytes);
  void ShowError();
  void HideError();

  /// In units of 1024, from 1000 on in the next one: "2 KB".
  static std::string SizeSuffix(int64_t value, int decimalPlaces);

  void Wake() override;

 private:
  int64_t lastDownloadedBytes = 0;
  double _lastProgress = -1;
};
