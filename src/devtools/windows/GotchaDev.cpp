/*
 * Shows a window in which the gacha chests of each type can be added, removed, timed and opened in
 * bulk. A ChestDev panel works directly on the manager's chest of its type and then calls
 * SetDevUI, so its fields show what the chest really holds. Simulate runs as a coroutine that
 * opens chest after chest and writes each result into the log of the GotchaDev window.
 */
#include "devtools/windows/GotchaDev.h"

#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/InputField.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "hud/Showing.h"
#include "progression/gacha/GotchaManager.h"
#include "progression/gacha/GotchaShowButton.h"

DESCRIBE(GotchaDev, Component) {
  FIELD(logScrollView).Required();
  FIELD(logGrid).Required();
  FIELD(logMessageObj).Required();
  OPERATION(ShowDevWindow);
  OPERATION(CloseDevWindow);
  OPERATION(ClearLog);
}

DESCRIBE(ChestDev, Component) {
  FIELD(gotchaDev).Required();
  FIELD(chestType);
  FIELD(name).Required();
  FIELD(count).Required();
  FIELD(texture).Required();
  FIELD(openTime).Required();
  FIELD(addCount).Required();
  OPERATION(AddChest);
  OPERATION(RemoveAll);
  OPERATION(SetOpenTime);
  OPERATION(Simulate);
}

// --- The window ---

void GotchaDev::CloseDevWindow() {
  object.SetActive(false);
  // The counts may have changed in here, so the button is brought up to date if there is one.
  if (GotchaShowButton::instance) GotchaShowButton::instance->SetUI();
}

void GotchaDev::Log(const std::string& message, const Color& color) {
  Label& line = CopyBelow(*logMessageObj, logGrid->object);
  line.text = message;
  line.color = color;
  logGrid->LayOut();
  // Remembered so that ClearLog destroys these copies and leaves the example alone.
  rewardLog.emplace_back(line);
}

void GotchaDev::ClearLog() {
  for (const Ref<Label>& line : rewardLog) Destroy(line->object);
  rewardLog.clear();
  logScrollView->ResetPosition();
}

// --- The chests of a grade ---

GotchaChest& ChestDev::Chest() const { return *GotchaManager::instance().ChestOf(chestType); }

void ChestDev::Wake() {
  name->text = ToText(chestType);
  texture->texture = Resources::Load<Texture>(Join("AtlasShopGuns/Closed_Chest_", chestType));
}

void ChestDev::SetDevUI() {
  count->text = ToText(Chest().count());
  openTime->SetValue(ToText(Chest().secondsToOpen));
}

void ChestDev::AddChest() {
  if (const std::optional<int> number = ReadInt(addCount->Value())) Chest().Add(*number);
  SetDevUI();
}

void ChestDev::RemoveAll() {
  Chest().SetCount(0);
  SetDevUI();
}

void ChestDev::SetOpenTime() {
  // Text that is no number changes nothing, and SetDevUI then puts the present value back into the
  // field.
  if (const std::optional<int> seconds = ReadInt(openTime->Value())) Chest().secondsToOpen = *seconds;
  SetDevUI();
}

void ChestDev::Simulate() { CoroutineRunner::Instance().StartRoutine(OpenChests(this)); }

// Static, with the panel passed by value: the coroutine keeps its own copy of the Ref across the
// frames, where a member function would keep a bare this.
Routine ChestDev::OpenChests(Ref<ChestDev> panel) {
  const Color heading{1, 0.92f, 0.02f};
  const std::string line(28, '-');
  panel->gotchaDev->Log(Join(line, "  ", panel->chestType, "  Cest   Simulation   Results  ", line), heading);
  // Waiting a frame after each chest spreads a large count over many frames. A chest without a
  // reward ends the routine at once, before the closing line is logged.
  for (int number = 1; panel->Chest().count() > 1; ++number, co_await NextFrame())
    if (!panel->OpenOne(number)) co_return;
  panel->gotchaDev->Log(std::string(98, '-'), heading);
}

bool ChestDev::OpenOne(int number) {
  GotchaChest& chest = Chest();
  GotchaRewards rewards = chest.GetChestRewards();
  const std::optional<GotchaReward> reward = GotchaManager::instance().GetSpinReward(rewards, chest);
  // Comes before the check, so the chest is opened even when no reward was drawn.
  chest.Open();
  if (!reward) {
    gotchaDev->Log("No result reward!", Color{1, 0, 0});
    return false;
  }
  // A cost equal to the frontier counts as dear: with a frontier of 100, a reward of 100 is logged
  // in cyan and one of 99 in white.
  const bool isDear = reward->cost >= GotchaManager::instance().costFrontier;
  gotchaDev->Log(
      Join(number, "  |  ", reward->id, "  |   Cost:  ", reward->cost, "  |   Money box:  ", chest.moneyBox()),
      isDear ? Color{0, 1, 1} : Color{1, 1, 1});
  // This is no dry run: the reward is really given.
  reward->GiveReward();
  chest.ClearActualRewards();
  SetDevUI();
  return true;
}
