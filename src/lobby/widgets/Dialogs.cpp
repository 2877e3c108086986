/*
 * Shows three kinds of dialog, which share one pattern: the caller hands over texts and actions,
 * the dialog stores or wires them, switches itself on, and switches itself off after an answer.
 * MessageBox and WindowConfirmWindow rewire their buttons when shown, while ConfirmWindowUI keeps
 * the actions until ClickOk or ClickCancel. WindowConfirmWindow is reached through the instance
 * that its Wake sets, so it must have woken before use; ConfirmWindowUI makes its own copy on
 * demand.
 */
#include "lobby/widgets/Dialogs.h"

#include "engine/core/Scenes.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/widgets/WidgetRoot.h"
#include "engine/widgets/controls/Button.h"
#include "foundation/languages/ScriptLocalization.h"

DESCRIBE(MessageBox, Component) {
  FIELD(msgLabel).Required();
  FIELD(btnOk).Required();
  FIELD(btnClose).Required();
}

DESCRIBE(WindowConfirmWindow, Component) {
  FIELD(_container).Required();
  FIELD(_mainText).Required();
  FIELD(_buttonTextConfirm).Required();
  FIELD(_buttonTextCancel).Required();
  FIELD(_butonConfirm).Required();
  FIELD(_butonCancel).Required();
  OPERATION(HideWindow);
}

DESCRIBE(ConfirmWindowUI, Component) {
  FIELD(confirmLable).Required();
  OPERATION(ClickOk);
  OPERATION(ClickCancel);
}

thread_local Ref<WindowConfirmWindow> WindowConfirmWindow::instance;

// --- MessageBox ---

void MessageBox::Wake() {
  btnClose->onClick.Clear();
  btnClose->onClick.Add(this, &MessageBox::OnClose);
}

void MessageBox::Show(std::string_view messageKey, DialogAction action) {
  ShowMessage(ScriptLocalization::Get(messageKey), std::move(action));
}

void MessageBox::ShowMessage(const std::string& message, DialogAction action) {
  object.SetActive(true);
  msgLabel->text = message;
  btnOk->object.SetActive(bool(action));
  if (!action) return;
  // The box is used again and again, so the action of the last message has to go before the new
  // one is added.
  btnOk->onClick.Clear();
  btnOk->onClick.Add(std::move(action));
  btnOk->onClick.Add(this, &MessageBox::OnClose);
}

void MessageBox::OnClose() { object.SetActive(false); }

// --- WindowConfirmWindow ---

void WindowConfirmWindow::ShowConfirmWindow(const std::string& mainText, const std::string& textButonConfirm,
                                            const std::string& textButonCancel, DialogAction callbackConfirm,
                                            DialogAction callbackCancel) {
  // The confirm half is the same as in an info window; the cancel button is added to it.
  ShowInfoWindow(mainText, textButonConfirm, std::move(callbackConfirm));
  _buttonTextCancel->text = textButonCancel;
  Offer(*_butonCancel, std::move(callbackCancel));
}

// Leaves the cancel button alone. HideWindow switches off both buttons, so a window opened from
// its closed state shows just the one offered here.
void WindowConfirmWindow::ShowInfoWindow(const std::string& mainText, const std::string& textButonConfirm,
                                         DialogAction callback) {
  _container->SetActive(true);
  _mainText->text = mainText;
  _buttonTextConfirm->text = textButonConfirm;
  Offer(*_butonConfirm, std::move(callback));
}

void WindowConfirmWindow::Offer(Button& button, DialogAction action) {
  button.object.SetActive(true);
  button.onClick.Clear();
  // This has to come before the action: added after it, HideWindow would close a window that the
  // action has just opened.
  button.onClick.Add(this, &WindowConfirmWindow::HideWindow);
  if (action) button.onClick.Add(std::move(action));
}

void WindowConfirmWindow::HideWindow() {
  _container->SetActive(false);
  _butonConfirm->object.SetActive(false);
  _butonCancel->object.SetActive(false);
}

// --- ConfirmWindowUI ---

ConfirmWindowUI& ConfirmWindowUI::Instance() {
  thread_local Ref<ConfirmWindowUI> instance;
  // The copy is placed below the scene's WidgetRoot, so the scene must have one when the copy is
  // made.
  if (!instance)
    instance =
        Copy(*Resources::Load<ConfirmWindowUI>("ConfirmWindowUI"), {.parent = &Scenes::Find<WidgetRoot>()->object});
  return *instance;
}

void ConfirmWindowUI::Show(const std::string& confirmText, DialogAction callbackOk, DialogAction callbackCancel) {
  confirmLable->text = confirmText;
  _callbackOk = std::move(callbackOk);
  _callbackCancel = std::move(callbackCancel);
  object.SetActive(true);
}

// The action comes by value. If it calls Show, the stored callbacks are replaced while it runs,
// and the copy keeps the running one alive.
void ConfirmWindowUI::Answer(DialogAction action) {
  if (action) action();
  object.SetActive(false);
}
