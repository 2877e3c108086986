/*
 * Keeps the chosen team size and the party in step, in both directions. A click on solo may leave
 * the party, and other choices have to pass SelectButton, which refuses sizes that the party rules
 * out. In return, UpdateInterface leads through UpdateCountPlayer to FollowParty, which selects a
 * fitting size and enables or disables the rest. During that, _isFollowing lifts the refusal, as
 * the party's own state must win.
 */
#include "lobby/play/SelectModeController.h"

#include <algorithm>
#include <utility>

#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "lobby/widgets/Dialogs.h"
#include "social/party/ConnectPartyController.h"

DESCRIBE(SelectModeButton, SelectableButton) { FIELD(_type); }
DESCRIBE(SelectModeController, SelectableButtonController) { FIELD(countLabel); }

thread_local Ref<SelectModeController> SelectModeController::instance;

namespace {
int MemberCount() { return static_cast<int>(ConnectPartyController::Instance().listGroupPlayerId.size()); }
}  // namespace

// --- A button ---

void SelectModeButton::OnClick() {
  if (_type != TypeButton::solo || MemberCount() == 0) return SelectableButton::OnClick();
  // Alone in the party there is nobody to part from, so no question is asked.
  if (MemberCount() == 1) return LeaveParty();
  // The answer comes later, when the button may be gone; the Ref is checked for that.
  const auto leave = [self = Ref(this)] {
    if (self) self->LeaveParty();
  };
  ConfirmWindowUI::Instance().Show("Send Server Leave Party?", leave, nullptr);
}

void SelectModeButton::LeaveParty() {
  ConnectPartyController::Instance().SendServerLeaveParty();
  SelectableButton::OnClick();
}

void SelectModeButton::Select(bool select, bool) {
  SelectableButton::Select(select, false);
  if (!select) return;
  if (disabledBG) disabledBG->SetActive(false);
  // The label is shared by all the sizes, so only the selected button writes it.
  UpdateCountLabel();
}

void SelectModeButton::UpdateCountLabel() const {
  const Ref<Label> label = SelectModeController::instance->countLabel;
  if (!label) return;
  label->object.SetActive(_type != TypeButton::solo);
  // One without a party counts as one player: duo shows 1/2, and squad with three members 3/4.
  label->text = Join(std::max(MemberCount(), 1), "/", GetMaxCountInParty());
}

// --- The group ---

void SelectModeController::Wake() {
  instance = this;
  ConnectPartyController::UpdateInterface.Add(this, [this](const std::vector<PlayerInfo>&) { UpdateCountPlayer(); });
}

void SelectModeController::Start() {
  // Calls the base directly, past the party check of the override below.
  if (!allButtons.empty()) SelectableButtonController::SelectButton(allButtons.front(), false);
}

bool SelectModeController::SelectButton(const Ref<SelectableButton>& button, bool) {
  const auto* size = dynamic_cast<const SelectModeButton*>(button.Get());
  const ConnectPartyController& party = ConnectPartyController::Instance();
  // Solo is never refused here. Within a party a follower gets no other size, and a leader only
  // one that holds all members: with three, duo (2) is refused and squad (4) accepted.
  if (!_isFollowing && size && size->_type != TypeButton::solo && party.InParty() &&
      (!party.GroupLeader() || MemberCount() > size->GetMaxCountInParty()))
    return false;
  return SelectableButtonController::SelectButton(button, false);
}

// Callers use the entries unchecked, so allButtons may hold nothing but SelectModeButtons.
std::vector<Ref<SelectModeButton>> SelectModeController::Buttons() const {
  std::vector<Ref<SelectModeButton>> buttons;
  for (const Ref<SelectableButton>& button : allButtons)
    buttons.emplace_back(dynamic_cast<SelectModeButton*>(button.Get()));
  return buttons;
}

void SelectModeController::Choose(TypeButton type) {
  for (const Ref<SelectModeButton>& button : Buttons()) {
    if (button->_type != type || button == selectedButton) continue;
    // FollowParty may have disabled this button under an earlier state of the party.
    button->Enable();
    SelectButton(button, false);
  }
}

void SelectModeController::UpdateCountPlayer() {
  const ConnectPartyController& party = ConnectPartyController::Instance();
  const PartyState now{party.InParty(), party.GroupLeader(), static_cast<int>(party.listGroupPlayer.size())};
  // Stores the new state and stops if it equals the old one. Otherwise every update would put a
  // player without a party, who has just picked duo, back to solo.
  if (std::exchange(_party, now) == now) return;
  _isFollowing = true;
  FollowParty();
  _isFollowing = false;
}

void SelectModeController::FollowParty() {
  const auto* chosen = dynamic_cast<const SelectModeButton*>(selectedButton.Get());
  // With one or two members a leader keeps duo or squad, while a follower is put on duo. When a
  // party shrinks from three to two, its leader therefore stays on squad.
  if (!_party.inParty || _party.count == 0) Choose(TypeButton::solo);
  else if (_party.count > 2) Choose(TypeButton::squad);
  else if (!_party.isLeader || !chosen || chosen->_type == TypeButton::solo) Choose(TypeButton::duo);

  for (const Ref<SelectModeButton>& button : Buttons()) {
    if (button == selectedButton) button->UpdateCountLabel();
    else if (button->_type == TypeButton::solo) continue;
    else if (!_party.inParty || (_party.isLeader && button->GetMaxCountInParty() >= _party.count)) button->Enable();
    else button->Disable();
  }
}
