#pragma once

#include "engine/core/Component.h"

/// An option with two looks, of which one is shown.
class OnOffButton : public Component {
 public:
  Ref<SceneObject> ButtonEnabled, ButtonDisabled;

  void OnClickEnable() { Switch(true); }
  void OnClickDisabled() { Switch(false); }

  void OnEnable() override { Show(); }

 protected:
  virtual bool IsOn() const = 0;
  virtual void Enable(bool val) = 0;

 private:
  void Switch(bool isOn);
  void Show();
};

/// The round shadows below characters.
class btnShowShadow : public OnOffButton {
  bool IsOn() const override;
  void Enable(bool val) override;
};

/// The counter of frames.
class ButtonShowFPS : public OnOffButton {
  bool IsOn() const override;
  void Enable(bool val) override;
};
