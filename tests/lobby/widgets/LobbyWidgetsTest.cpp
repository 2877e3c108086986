/*
 * Runs small lobby widgets in states that are easy to get wrong: a spinner with no pictures, a
 * random hint with nothing to choose from, and team size buttons while the party changes. A hang
 * would show as a test that never ends.
 */
#include "engine/core/SceneObject.h"
#include "engine/widgets/Label.h"
#include "lobby/play/SelectModeController.h"
#include "lobby/widgets/AnimatedWidgets.h"
#include "social/party/ConnectPartyController.h"
#include "support/GameTest.h"
#include "support/Interface.h"

GAME_TEST(LobbyWidgets, ASpinnerWithoutSpritesAndASingleRandomHintDoNotHang) {
  MountContent();
  Interface ui;
  SceneObject::Create("spinner").Add<LoadingAnimation>();
  Label& label = ui.Add<Label>("hint");
  TextViewer& hints = label.object.Add<TextViewer>();
  hints.localizationKeys = {"Lobby/Ok"};
  hints.random = true;
  // The steps cover 6 seconds at one second per phase, so the text has to change several times
  // although there is only one key.
  hints.animationTime = hints.timeBetwenText = 1;
  Steps(60, 0.1f);
  EXPECT_EQ(label.text, "OK");
}

GAME_TEST(LobbyWidgets, TheSizeOfTheTeamFollowsTheParty) {
  SelectModeController& sizes = SceneObject::Create("sizes").Add<SelectModeController>();
  for (const TypeButton type : {TypeButton::solo, TypeButton::duo, TypeButton::squad}) {
    SelectModeButton& button = SceneObject::Create("size").Add<SelectModeButton>();
    button._type = type;
    button.selectableButtonController = sizes;
    sizes.AddNewButton(button);
  }
  Steps(1);

  struct Case {
    std::size_t members;
    bool isLeader;
    const char* buttons;  // selected, enabled or disabled
  };
  // The letters stand for solo, duo and squad. The selection carries over between the cases, so
  // their order matters: with 3 members duo is too small and squad gets selected, and back at 2
  // squad stays, because the leader may keep a larger team. A member who doesn't lead can't choose
  // squad.
  for (const Case& now : {Case{2, false, "esd"}, {3, true, "eds"}, {2, true, "ees"}, {0, true, "see"}}) {
    ConnectPartyController& party = ConnectPartyController::Instance();
    party.listGroupPlayerId.assign(now.members, "1");
    party.listGroupPlayer.resize(now.members);
    party.SetGroupLeader(now.isLeader);
    ConnectPartyController::UpdateInterface(party.listGroupPlayer);
    std::string buttons;
    for (const auto& button : sizes.allButtons) buttons += button->selected ? 's' : button->enabled ? 'e' : 'd';
    EXPECT_EQ(buttons, now.buttons) << now.members;
  }
}
