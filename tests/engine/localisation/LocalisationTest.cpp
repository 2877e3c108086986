/*
 * Checks which language is chosen, how a term becomes text and how a label keeps up with both.
 * MakeTexts supplies the tables that the tests translate from. The device's language and the
 * stored one are set before the first translation, because the choice starts from them. The label
 * tests then change the language, the term or the way of playing and read the label's text.
 */
#include "engine/device/DeviceFacts.h"
#include "engine/input/Input.h"
#include "engine/localisation/Localisation.h"
#include "engine/localisation/LocalisedLabel.h"
#include "engine/localisation/TextTable.h"
#include "engine/store/Preferences.h"
#include "engine/widgets/Label.h"
#include "support/GameTest.h"

namespace {

const std::string english = "English (United States)";

void MakeTexts() {
  TextTable& common = Resources::Create<TextTable>("Texts/Common");
  common.languages = {english, "Russian"};
  // The texts of a term stand in the order of the languages above. "Common/Lose" has a second term
  // ending in "_keys" and "Common/Win" has none, so both the variant and its absence can be
  // tested.
  common.terms = {{"Common/Win", {"Victory", "Победа"}},
                  {"Common/Lose", {"Defeat", "Поражение"}},
                  {"Common/Lose_keys", {"Press a key", "Нажмите клавишу"}}};
  TextTable& hebrew = Resources::Create<TextTable>("Texts/Greeting");
  hebrew.languages = {english};
  hebrew.terms = {{"Greeting", {"שלום (World 12)"}}};
}

}  // namespace

GAME_TEST(Localisation, SpeaksTheDevicesLanguageUntilThePlayerChooses) {
  DeviceFacts::Mine().language = "ru";
  MakeTexts();
  EXPECT_EQ(Localisation::Translate("Common/Win"), "Победа");
  EXPECT_EQ(Localisation::Translate("Common/Nothing"), "");
  // No table has this language, so the request is ignored and Russian stays.
  Localisation::SetLanguage("Klingon");
  EXPECT_EQ(Localisation::Language(), "Russian");
  Localisation::SetLanguage(english);
  EXPECT_EQ(Localisation::Translate("Common/Win"), "Victory");
  // Both tables have English, but it is listed once.
  EXPECT_EQ(Localisation::Languages(), (std::vector<std::string>{english, "Russian"}));
  EXPECT_EQ(Preferences::Text("Language"), english);
}

GAME_TEST(Localisation, TakesTheStoredLanguageIfItHasTexts) {
  Preferences::SetText("Language", "Russian");
  MakeTexts();
  EXPECT_EQ(Localisation::Language(), "Russian");
}

GAME_TEST(Localisation, TurnsTextsOfTheOtherDirectionRound) {
  MakeTexts();
  // The Hebrew letters are reversed and the bracketed part moves to the front, but "World 12"
  // still reads from left to right and its brackets still enclose it.
  EXPECT_EQ(Localisation::Translate("Greeting", true), "(World 12) םולש");
  EXPECT_EQ(Localisation::Translate("Common/Win", true), "Victory");
}

GAME_TEST(LocalisedLabel, SpeaksOfKeysToWhoPlaysWithThem) {
  MakeTexts();
  SceneObject& object = SceneObject::Create("label");
  Label& label = object.Add<Label>();
  object.Add<LocalisedLabel>().SetTerm("Common/Lose");
  EXPECT_EQ(label.text, "Defeat");
  Input::FeedWay(InputWay::Keys);
  Steps(1);
  EXPECT_EQ(label.text, "Press a key");
  // There is no variant for keys here, so the plain term is used even while keys are in use.
  EXPECT_EQ(Localisation::Translate("Common/Win"), "Victory");
}

GAME_TEST(LocalisedLabel, FollowsTheLanguageAndItsTerm) {
  MakeTexts();
  SceneObject& object = SceneObject::Create("label");
  Label& label = object.Add<Label>();
  label.text = "as authored";
  LocalisedLabel& localised = object.Add<LocalisedLabel>();
  // Without a term the component leaves the label's text alone.
  EXPECT_EQ(label.text, "as authored");
  localised.SetTerm("Common/Win");
  EXPECT_EQ(label.text, "Victory");
  object.SetActive(false);
  Localisation::SetLanguage("Russian");
  // An inactive label does not follow a change of language; it catches up when it becomes active
  // again.
  EXPECT_EQ(label.text, "Victory");
  object.SetActive(true);
  EXPECT_EQ(label.text, "Победа");
  Localisation::SetLanguage(english);
  EXPECT_EQ(label.text, "Victory");
  localised.SetTerm("Common/Nothing");
  // A term without a text brings back the text from before the first translation, not the last one
  // shown.
  EXPECT_EQ(label.text, "as authored");
}
