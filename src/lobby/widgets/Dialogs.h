#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"

class Button;
class Label;

/// What a dialog's button does; it may be none.
using DialogAction = std::function<void()>;

/// A message that is closed, or agreed to.
class MessageBox : public Component {
 public:
  Ref<Label> msgLabel;
  Ref<Button> btnOk, btnClose;

  /// Without an action there is no OK button.
  void Show(std::string_view messageKey, DialogAction action);
  void ShowMessage(const std::string& message, DialogAction action);
  void OnClose();

  void Wake() override;
};

/// The lobby's dialog with texts of the caller's own. It closes before an action runs, which may open it again.
class WindowConfirmWindow : public Component {
 public:
  static thread_local Ref<WindowConfirmWindow> instance;

  Ref<SceneObject> _container;
  Ref<Label> _mainText, _buttonTextConfirm, _buttonTextCancel;
  Ref<Button> _butonConfirm, _butonCancel;

  void ShowConfirmWindow(const std::string& mainText, const std::string& textButonConfirm,
                         const std::string& textButonCancel, DialogAction callbackConfirm, DialogAction callbackCancel);
  void ShowInfoWindow(const std::string& mainText, const std::string& textButonConfirm, DialogAction callback);
  void HideWindow();
  bool IsOpen() const { return _container->IsActiveSelf(); }

  void Wake() override { instance = this; }

 private:
  void Offer(Button& button, DialogAction action);
};

/// A question, in any scene that has an interface.
class ConfirmWindowUI : public Component {
 public:
  /// Made at the first call in a scene.
  static ConfirmWindowUI& Instance();

  Ref<Label> confirmLable;

  void Show(const std::string& confirmText, DialogAction callbackOk, DialogAction callbackCancel);
  void ClickOk() { Answer(_callbackOk); }
  void ClickCancel() { Answer(_callbackCancel); }

 private:
  void Answer(DialogAction action);

  DialogAction _callbackOk, _callbackCancel;
};
