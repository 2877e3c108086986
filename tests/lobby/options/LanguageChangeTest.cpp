/*
 * Checks that labels which are already on screen follow a change of language without being filled
 * again. Each test builds a widget by hand from the parts it needs, wakes it, and hands its labels
 * to ExpectTranslated, which switches the language and compares the text with the translated term.
 */
#include "engine/localisation/Localisation.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/layout/Grid.h"
#include "social/party/PartyInterface.h"
#include "store/bank/InAppProduct.h"
#include "support/GameTest.h"

namespace {

/// Asleep until its parts are there.
SceneObject& Asleep(const char* name) {
  SceneObject& object = SceneObject::Create(name);
  object.SetActive(false);
  return object;
}

// Each part gets a child object of its own, so several labels can hang below one parent.
template <typename Part>
Part& AddPart(SceneObject& parent) {
  return SceneObject::Create("part", &parent).Add<Part>();
}

// Two languages are needed, since a text fixed when the widget was filled could still match one of
// them. Nothing is refilled between the switches.
void ExpectTranslated(const Ref<Label>& label, const std::string& term) {
  for (const char* language : {"Russian", "English (United States)"}) {
    Localisation::SetLanguage(language);
    EXPECT_EQ(label->text, Localisation::Translate(term)) << language;
  }
}

}  // namespace

GAME_TEST(LanguageChange, ReachesThePacksOfTheBank) {
  MountContent();
  SceneObject& root = Asleep("pack");
  InAppProduct& pack = root.Add<InAppProduct>();
  for (Ref<Label>* label : {&pack.lbMoney, &pack.lbGiveCoins, &pack.nameLabel, &pack.lbTypeCash})
    *label = AddPart<Label>(root);
  pack.icon = AddPart<Image>(root);
  // Filled while still asleep; the pack has to pick up later language changes once it wakes.
  pack.Init({.inAppID = "gold_Pouch", .name = "Bank/Pouch", .moneyType = MoneyType::Gold});
  root.SetActive(true);
  ExpectTranslated(pack.nameLabel, "Bank/Pouch");
  ExpectTranslated(pack.lbTypeCash, "Lobby_ShopCoins/lb_Gold");
}

GAME_TEST(LanguageChange, ReachesTheFreePlacesOfAParty) {
  MountContent();
  SceneObject& root = Asleep("party");
  PartyInterfaceUI& party = root.Add<PartyInterfaceUI>();
  party._grid = AddPart<Grid>(root);
  party._buttonLeaveParty = SceneObject::Create("leave", &root);
  PartyPlayerInfo& place = AddPart<PartyPlayerInfo>(root);
  place._nickPlayer = AddPart<Label>(place.object);
  place._iconLeader = SceneObject::Create("leader", &place.object);
  party._example = place;
  root.SetActive(true);
  // The party copies _example into its grid for free places. The search includes inactive objects
  // and starts at the grid, so it can't find the example itself.
  const Ref<PartyPlayerInfo> shown = party._grid->object.FindBelow<PartyPlayerInfo>(Among::All);
  ASSERT_TRUE(shown);
  ExpectTranslated(shown->_nickPlayer, "Friends/none");
}
