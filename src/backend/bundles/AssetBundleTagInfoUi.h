#pragma once

#include "engine/core/Component.h"

class Label;

/// Tells the player why he cannot play there yet: his device, or that of a friend, lacks the content.
class AssetBundleTagInfoUi : public Component {
 public:
  static thread_local Ref<AssetBundleTagInfoUi> instance;

  enum class TypeWarningBundles : uint8_t { GameType, Scene, Team };

  Ref<SceneObject> _panelWarningBundles;
  Ref<Label> _uiLabelDescription;

  void OpenPanelWarningBundles(TypeWarningBundles type);
  void ClosePanelWarningBundles();

  void Wake() override;
};
