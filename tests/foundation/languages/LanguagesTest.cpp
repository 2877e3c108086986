/*
 * Checks how texts, objects and fonts follow the chosen language. MakeTexts supplies a table with
 * four languages, of which only the first two have texts, and tests change the language either
 * through the chooser's buttons or directly through Localisation. A component may need a step, or
 * an explicit call as the font setter does, before it shows the new language.
 */
#include "engine/localisation/Localisation.h"
#include "engine/localisation/TextTable.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Font.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/CaseLang.h"
#include "foundation/languages/LocalizationManager.h"
#include "foundation/languages/LocalizeFontSetter.h"
#include "foundation/languages/LocalizeSwitchObj.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/languages/SwitchLanguage.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"
#include "support/GameTest.h"

namespace {

const std::string english = "English (United States)";

// The texts of a term stand in the order of the languages, so German and Japanese have none here.
void MakeTexts() {
  TextTable& table = Resources::Create<TextTable>("Texts/Test");
  table.languages = {english, "Russian", "German", "Japanese"};
  table.terms = {{"Game_Common/no_fuel", {"Out of fuel", "Топливо кончилось"}},
                 {"new_Missions/M1_a_title", {"Title", "Название"}}};
}

// The collider is what the chooser switches on and off, so it has to be there before a language is
// chosen.
CaseLang& AddButton(SceneObject& parent, const std::string& language) {
  SceneObject& object = SceneObject::Create(language, &parent);
  object.Add<BoxCollider>();
  CaseLang& button = object.Add<CaseLang>();
  button.key = language;
  return button;
}

}  // namespace

// The plain lookup of a missing term gives an empty text, while the event helper returns the bare
// name, so a player still sees something. The common helper adds the Game_Common/ prefix itself.
GAME_TEST(ScriptLocalization, FallsBackToTheName) {
  MakeTexts();
  EXPECT_EQ(ScriptLocalization::Get("Gameplay_Event_Message/Kill"), "");
  EXPECT_EQ(ScriptLocalization::GetGameEventLocalizationText("Kill"), "Kill");
  EXPECT_EQ(ScriptLocalization::GetGameCommonLocalizationFormat("no_fuel"), "Out of fuel");
}

// Choosing the current language again tells nobody and leaves the title empty, since missions are
// translated on a real change only. Russian clicked twice therefore counts once. The manual start
// message has no term and keeps its authored text. The chosen language's button loses its collider
// while the other keeps it.
GAME_TEST(SwitchLanguage, TellsOnlyOfRealChangesAndTranslatesMissions) {
  MakeTexts();
  MissionBase& mission = SceneObject::Create("M1").Add<MissionBase>();
  mission.msgManualStart = "as authored";
  SceneObject::Create("missions").Add<ManagerMissions>().startedMission.push_back(mission);

  SceneObject& root = SceneObject::Create("chooser");
  CaseLang &englishButton = AddButton(root, english), &russianButton = AddButton(root, "Russian");
  SwitchLanguage& chooser = root.Add<SwitchLanguage>();
  chooser.langauges = {englishButton.object, russianButton.object};

  int changes = 0;
  SwitchLanguage::onChangeLanguage.Add(root, [&] { ++changes; });
  englishButton.OnClick();
  EXPECT_EQ(changes, 0);
  EXPECT_EQ(mission.title, "");
  russianButton.OnClick();
  russianButton.OnClick();
  EXPECT_EQ(changes, 1);
  EXPECT_EQ(mission.title, "Название");
  EXPECT_EQ(mission.msgManualStart, "as authored");
  EXPECT_TRUE(englishButton.object.Find<BoxCollider>()->IsEnabled());
  EXPECT_FALSE(russianButton.object.Find<BoxCollider>()->IsEnabled());
  EXPECT_TRUE(LocalizationManager::IsRussian());

  // A language that is not in the table is ignored.
  chooser.OnValueChange("Klingon");
  EXPECT_EQ(changes, 1);
}

// German has no object of its own, so the English one stays visible instead of nothing being
// shown. Each change is seen after a step.
GAME_TEST(LocalizeSwitchObj, ShowsTheObjectOfTheLanguageIfThereIsOne) {
  MakeTexts();
  SceneObject &en = SceneObject::Create("en"), &ru = SceneObject::Create("ru");
  SceneObject::Create("switch").Add<LocalizeSwitchObj>().localizeObj = {{"Russian", ru}, {english, en}};
  Steps(1);
  EXPECT_TRUE(en.IsActive() && !ru.IsActive());
  Localisation::SetLanguage("German");
  Steps(1);
  EXPECT_TRUE(en.IsActive() && !ru.IsActive());
  Localisation::SetLanguage("Russian");
  Steps(1);
  EXPECT_TRUE(!en.IsActive() && ru.IsActive());
}

// The default font is set before InitDefaultTTF. Japanese swaps in the font loaded from
// Fonts/ArialFont, and Russian must bring the default back, not keep the last one used.
GAME_TEST(LocalizeFontSetter, GivesTheFontOfTheLanguage) {
  MakeTexts();
  Font &usual = Resources::Create<Font>(), &wide = Resources::Create<Font>("Fonts/ArialFont");
  SceneObject& object = SceneObject::Create("label");
  Label& label = object.Add<Label>();
  LocalizeFontSetter& setter = object.Add<LocalizeFontSetter>();
  setter.targetLable = label;
  setter.defaultFont = usual;
  setter.InitDefaultTTF();
  Localisation::SetLanguage("Japanese");
  setter.ChangeFont();
  EXPECT_EQ(label.font.Get(), &wide);
  Localisation::SetLanguage("Russian");
  setter.ChangeFont();
  EXPECT_EQ(label.font.Get(), &usual);
}
