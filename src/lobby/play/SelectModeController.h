#pragma once

#include <vector>

#include "engine/core/Ref.h"
#include "engine/text/Enums.h"
#include "lobby/widgets/SelectableButton.h"

class Label;

NAMED_ENUM(TypeButton, solo = 0, duo = 1, squad = 2);

/// One size of a team. Choosing to play alone leaves the party.
class SelectModeButton : public SelectableButton {
 public:
  TypeButton _type = TypeButton::solo;

  /// 0 for one who plays alone.
  int GetMaxCountInParty() const { return 2 * static_cast<int>(_type); }
  void UpdateCountLabel() const;

  void OnClick() override;
  void Select(bool select, bool byUser) override;

 private:
  void LeaveParty();
};

/// The choice between those sizes. It follows the party, in which only the leader chooses.
class SelectModeController : public SelectableButtonController {
 public:
  static thread_local Ref<SelectModeController> instance;

  Ref<Label> countLabel;

  bool SelectButton(const Ref<SelectableButton>& button, bool byUser) override;
  void UpdateCountPlayer();

  void Wake() override;
  void Start() override;

 private:
  struct PartyState {
    bool inParty = false;
    bool isLeader = false;
    int count = 0;
    friend bool operator==(const PartyState&, const PartyState&) = default;
  };

  std::vector<Ref<SelectModeButton>> Buttons() const;
  void Choose(TypeButton type);
  void FollowParty();

  PartyState _party;
  bool _isFollowing = false;  // the party decides, not the player
};
