/*
 * Gives the player a name: drawn at random, kept or typed. WindowMessageNickName stores its drawn
 * proposal and switches between a view that offers it and one for typing; whichever way he
 * settles, the name goes through Apply. PlayerNameUI stores a random name as soon as it wakes, and
 * SaveName may replace it.
 */
#include "lobby/profile/Nicknames.h"

#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/text/Split.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/controls/InputField.h"
#include "foundation/languages/LocalizationManager.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "lobby/controllerMenu.h"
#include "lobby/profile/PlayerProfile.h"
#include "tutorial/course/TutorialManagerOld.h"

DESCRIBE(WindowMessageNickName, Component) {
  FIELD(windowNickName).Required();
  FIELD(proposalView).Required();
  FIELD(typingView).Required();
  FIELD(nicknameLabel).Required();
  FIELD(myNickName).Required();
  FIELD(buttonRdy).Required();
  FIELD(labelError).Required();
  OPERATION(ClickButtonNotChange);
  OPERATION(buttonRandom);
  OPERATION(ClickButtonCreateNewNick);
  OPERATION(OpenKeyboard);
  OPERATION(ClickRdy);
  OPERATION(ClickBack);
}

DESCRIBE(PlayerNameUI, Component) {
  FIELD(uiInput).Required();
  FIELD(firstNamesRUS).Required();
  FIELD(LastNamesRUS).Required();
  FIELD(firstNamesEN).Required();
  FIELD(LastNamesEN).Required();
  FIELD(naxNameLenght);
  OPERATION(GenerateRandomName);
  OPERATION(SaveName);
  OPERATION(Exit);
}

thread_local Ref<WindowMessageNickName> WindowMessageNickName::inst;
thread_local Event<> WindowMessageNickName::buttonNoChange;

namespace {

// The pieces join into one string that is split at the commas, so every line but the last must end
// in one.
constexpr std::string_view stringForEnFirstName =
    "Fiery,Cruel,Quarrelsome,Wild,Steel,Bronze,Iron,Great,Brave,Gloomy,Cheerful,Brave,Unscrupulous,Cunning,Righteous,"
    "Rampant,Insane,Sick,Noble,Loud,Satisfied,Good,Notorious,Evil,Power-hungry,Glorious,Brutal,Strong,Furious,Wise";
constexpr std::string_view stringForEnLastName =
    "Soldier,Warrior,Single,Thug,Fighter,Mercenary,Guardian,Ghost,The warrior,Rebel,Leader,Bandit,Separatist,Demoman,"
    "Daredevil,Conspirator,Traveler,Reaper,Scout,Hunter,Defender,Anonymous,Spy,Stranger,Titanium,The leader,Kind,"
    "Buster,Bull,Champion,Winner";

// CleanName must leave something of it. "Player" is refused because Start takes it for having no
// name.
bool IsUsableName(const std::string& name) {
  return !name.starts_with(' ') && !PlayerProfile::CleanName(name).empty() && name != "Player";
}

}  // namespace

// --- The window ---

std::string WindowMessageNickName::GetRandomNickName() {
  return CreateName(PlayerProfile::LongestName, Split(stringForEnFirstName, ','), Split(stringForEnLastName, ','));
}

std::string WindowMessageNickName::CreateName(int maxLength, const std::vector<std::string>& firstNames,
                                              const std::vector<std::string>& lastNames) {
  for (int draw = 0; draw < 7; ++draw) {
    const std::string &first = Random::Shared().Pick(firstNames), &last = Random::Shared().Pick(lastNames);
    // The sum leaves out the blank between the words, so it must stay below the limit. With 19,
    // "Quarrelsome" and "Conspirator" make 22 and are drawn again; 18 letters and the blank just
    // fit.
    if (UnitCount(first + last) < maxLength) return Trim(first + " " + last);
  }
  // This pair is not measured, so the first words of both lists should be short: "Fiery Soldier"
  // takes 13. Neither list may be empty.
  return Trim(firstNames.front() + " " + lastNames.front());
}

void WindowMessageNickName::Wake() {
  inst = this;
  // Drawn only if none is stored, so the player meets the same proposal next time. buttonRandom
  // stores what it draws, and the next line reads it back.
  if (ZAVStorage::Get<std::string>(settings::keyRandomNickName).empty()) buttonRandom();
  curNickName = ZAVStorage::Get<std::string>(settings::keyRandomNickName);
}

void WindowMessageNickName::Start() {
  const std::string name = PlayerProfile::PlayerName();
  // An empty name, "Player" or a tekName of more than 19 units counts as no name.
  const bool hasName = !name.empty() && name != "Player" && UnitCount(settings::tekName) <= PlayerProfile::LongestName;
  if (!hasName && Scenes::Active() != "Tutorial") Apply(GetRandomNickName());
}

void WindowMessageNickName::Init() {
  nicknameLabel->text = curNickName;
  windowNickName->SetActive(true);
}

void WindowMessageNickName::buttonRandom() {
  nicknameLabel->text = GetRandomNickName();
  ZAVStorage::Set<std::string>(settings::keyRandomNickName, nicknameLabel->text);
}

void WindowMessageNickName::ClickButtonCreateNewNick() {
  proposalView->SetActive(false);
  typingView->SetActive(true);
  OpenKeyboard();
}

void WindowMessageNickName::OpenKeyboard() {
  myNickName->SetValue("");
  myNickName->Select();
}

void WindowMessageNickName::Update() {
  if (!typingView->IsActive()) return;
  const bool isUsable = IsUsableName(myNickName->Value());
  buttonRdy->SetEnabled(isUsable);
  // The error waits until the field loses focus, so a player who has only begun to type sees a
  // disabled button but no complaint.
  labelError->SetActive(!isUsable && !myNickName->IsSelected());
}

void WindowMessageNickName::ClickBack() {
  typingView->SetActive(false);
  proposalView->SetActive(true);
}

// Takes what the label shows, so a name drawn anew counts as well.
void WindowMessageNickName::ClickButtonNotChange() { Apply(nicknameLabel->text); }

void WindowMessageNickName::ClickRdy() {
  // An unusable name only takes the focus away, which lets Update show the error.
  if (IsUsableName(myNickName->Value())) Apply(myNickName->Value());
  else myNickName->Deselect();
}

void WindowMessageNickName::Apply(const std::string& name) {
  windowNickName->SetActive(false);
  settings::setNewName(name);
  // Raised last, so listeners find the window closed and the name handed over.
  if (TutorialManagerOld::TuturialWorking()) buttonNoChange();
}

// --- The newcomer's question ---

void PlayerNameUI::Wake() {
  GenerateRandomName();
  // Stored before he answers, so leaving through Exit still leaves him with a name.
  PlayerProfile::SetPlayerName(uiInput->defaultText);
}

void PlayerNameUI::GenerateRandomName() {
  const bool isRussian = LocalizationManager::IsRussian();
  const std::string name = CombineName(Random::Shared().Pick(isRussian ? firstNamesRUS : firstNamesEN),
                                       isRussian ? LastNamesRUS : LastNamesEN);
  uiInput->defaultText = name;
  uiInput->Suggest(name);
}

std::string PlayerNameUI::CombineName(const std::string& firstName, std::vector<std::string> lastNames) const {
  // "Fiery" with a limit of 19 leaves 19 - 5 - 1 = 13, and a last name of exactly 13 still fits.
  // The list is taken by value, so the component's own stays whole. At least one last name must
  // fit.
  const int room = naxNameLenght - UnitCount(firstName) - 1;
  std::erase_if(lastNames, [room](const std::string& name) { return UnitCount(name) > room; });
  return firstName + " " + Random::Shared().Pick(lastNames);
}

void PlayerNameUI::SaveName() {
  // A name that cleans to nothing brings the suggestion back, and the question stays open.
  if (PlayerProfile::CleanName(uiInput->Value()).empty()) {
    uiInput->Suggest(uiInput->defaultText);
    return controllerMenu::thisScript->showMessage(ScriptLocalization::Get("Common/wrongNickName"));
  }
  PlayerProfile::SetPlayerName(uiInput->Value());
  Exit();
}

void PlayerNameUI::Exit() {
  object.SetActive(false);
  // Undoes the AllowTurning(false) of PlayerProfileUI::Wake.
  controllerMenu::AllowTurning(true);
}
