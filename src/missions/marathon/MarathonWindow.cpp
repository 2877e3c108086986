/*
 * Shows the marathon as two strips of buttons, one for all days and one for the super days, with
 * the latest award in a button of its own. ShowWindow copies the days from MarathonController into
 * the buttons, and SetInfo picks colour and mark by how far a day lies from the one received last.
 * A tap on a button that is shown as a super day opens the info pane, which borrows name and
 * picture from the strip of all days. That strip therefore has to be filled before the pane is
 * used.
 */
#include "missions/marathon/MarathonWindow.h"

#include "catalogue/products/ProductConfig.h"
#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"

DESCRIBE(ButAwardMarathon, Component) {
  FIELD(lbDay).Required();
  FIELD(lbNameCount).Required();
  FIELD(txAward).Required();
  FIELD(superDayTextColor);
  FIELD(dayTextColor);
  FIELD(curentDayTextColor);
  // The five marks are not required, which is why SetInfo tests a mark before it switches it.
  FIELD(prevDay);
  FIELD(prevSuperDay);
  FIELD(curDay);
  FIELD(nextDay);
  FIELD(nextSuperDay);
  OPERATION(OnClick);
}

DESCRIBE(ScrollDaysMarathon, Component) {
  FIELD(view).Required();
  FIELD(gridScript).Required();
  FIELD(exampleBut).Required();
}

DESCRIBE(MarathonWindow, Component) {
  FIELD(windowAward).Required();
  FIELD(windowInfo).Required();
  FIELD(txCoins).Required();
  FIELD(txCash).Required();
  FIELD(scrollAllDays).Required();
  FIELD(scrollSuperDays).Required();
  FIELD(curAward).Required();
  FIELD(lbNameAward).Required();
  FIELD(lbInfoAward).Required();
  FIELD(txAward).Required();
  OPERATION(CloseInfo);
  OPERATION(CloseWindow);
}

thread_local Ref<MarathonWindow> MarathonWindow::instance;

namespace {

bool IsCash(const std::string& id) { return LowerCase(id) == "cash"; }
bool IsGold(const std::string& id) { return LowerCase(id) == "coins"; }

/// Empty for what is not in the catalogue.
std::string TextFor(const std::string& id, const char* ofProduct) {
  // Money has a single text, so its title and its info are the same whatever ofProduct says.
  if (IsCash(id)) return ScriptLocalization::Get("Marathon/Cash");
  if (IsGold(id)) return ScriptLocalization::Get("Marathon/Coins");
  // The id is part of the term: Weapon_Frag01 with "_title" asks for "Market/Weapon_Frag01_title".
  return ProductConfig::GetProduct(id) ? ScriptLocalization::Get(Join("Market/", id, ofProduct)) : "";
}

}  // namespace

// --- A day ---

void ButAwardMarathon::SetInfo(const DayMarathon& day, bool typeSuperDay) {
  _curDayMarathon = day;
  _typeSDay = typeSuperDay;
  // Zero is the day received last, less is past, more is still to come. If day 9 came last, day 7
  // gives -2 and day 14 gives 5.
  const int daysAhead = day.curNumDayAward - MarathonController::CountDayReceiveAward();
  // Buttons are kept from one showing to the next, so the mark of the earlier day has to go before
  // the new one is lit.
  for (const Ref<SceneObject>& mark : {prevDay, prevSuperDay, curDay, nextDay, nextSuperDay})
    if (mark) mark->SetActive(false);
  if (const Ref<SceneObject> mark = MarkFor(daysAhead)) mark->SetActive(true);

  // The day received last takes its own colour even if it is a super day, because that test comes
  // first.
  lbDay->color = lbNameCount->color = daysAhead == 0 ? curentDayTextColor
                                      : day.superDay ? superDayTextColor
                                                     : dayTextColor;
  lbDay->text = Join(ScriptLocalization::Get("Lobby_X3/day"), " ", day.curNumDayAward);
  const std::string name = MarathonWindow::GetNameFor(day.idProduct);
  // A single piece shows the bare name; a count of 5 adds " ×5".
  lbNameCount->text = day.count > 1 ? Join(name, " ×", day.count) : name;
  txAward->texture = MarathonWindow::instance->GetTextureFor(day.idProduct);
}

Ref<SceneObject> ButAwardMarathon::MarkFor(int daysAhead) const {
  const bool isSuper = _typeSDay || _curDayMarathon.superDay;
  // The present day has one mark for both kinds, so whether it is super matters just for the past
  // and the future.
  if (daysAhead == 0) return curDay;
  if (daysAhead < 0) return isSuper ? prevSuperDay : prevDay;
  return isSuper ? nextSuperDay : nextDay;
}

void ButAwardMarathon::OnClick() {
  if (_typeSDay) MarathonWindow::instance->ShowInfoAward(_curDayMarathon);
}

// --- A strip ---

void ScrollDaysMarathon::UpdateList(bool isSuperDay) {
  const MarathonController& marathon = *MarathonController::instance;
  const std::vector<DayMarathon>& days = isSuperDay ? marathon.listSuperDaysMarathon : marathon.listDaysMarathon;
  // Has to come first, since the loop below takes a button for every index of the list.
  SetButtonCount(days.size());
  for (std::size_t i = 0; i < days.size(); ++i) _listButton[i]->SetInfo(days[i], isSuperDay);
  gridScript->LayOut();
}

void ScrollDaysMarathon::SetButtonCount(std::size_t count) {
  while (_listButton.size() < count) _listButton.emplace_back(CopyBelow(*exampleBut, gridScript->object));
  // Surplus buttons go from the end. Removing the entry alone would leave the button in the grid,
  // so its object is destroyed first.
  while (_listButton.size() > count) {
    Destroy(_listButton.back()->object);
    _listButton.pop_back();
  }
}

Ref<ButAwardMarathon> ScrollDaysMarathon::GetButAward(int day) const {
  return 1 <= day && day <= std::ssize(_listButton) ? _listButton[day - 1] : nullptr;
}

void ScrollDaysMarathon::CenterOnCurrentDay() {
  // Cells start at 0, so the middle of the day after number n lies at n + 0.5 cells. With cells
  // 100 wide, 30 buttons, 700 shown and day 9 received, middle is 950 and the drag amount is (950
  // - 350) / (3000 - 700), about 0.26.
  const float shown = view->object.Find<Panel>()->Region().width, all = gridScript->cellWidth * _listButton.size(),
              middle = gridScript->cellWidth * (MarathonController::CountDayReceiveAward() + 0.5f);
  // If all buttons fit there is nothing to drag, and the test also keeps the divisor above zero.
  // After day 30 the same numbers give 2700 / 2300, which is clamped to 1, the far end.
  if (shown < all) view->SetDragAmount(Clamp01((middle - shown / 2) / (all - shown)), 0);
}

// --- The window ---

void MarathonWindow::Wake() {
  instance = this;
  windowAward->SetActive(false);
}

void MarathonWindow::ShowWindow() {
  windowAward->SetActive(true);
  windowInfo->SetActive(false);
  scrollAllDays->UpdateList(false);
  scrollSuperDays->UpdateList(true);
  // Passing true lets a tap on the latest award open its info, also when it is an ordinary day.
  curAward->SetInfo(MarathonController::instance->curDayAward, true);
  // Needs the buttons of UpdateList, whose number gives the width of the strip.
  scrollAllDays->CenterOnCurrentDay();
}

void MarathonWindow::CloseWindow() { windowAward->SetActive(false); }
void MarathonWindow::CloseInfo() { windowInfo->SetActive(false); }

/// Descriptions speak of packs of ten.
void MarathonWindow::ShowInfoAward(const DayMarathon& day) {
  // Looked up by number in the strip of all days, whichever button was tapped. If there is none,
  // the pane opens with the texts it had.
  if (const auto button = scrollAllDays->GetButAward(day.curNumDayAward)) {
    lbNameAward->text = button->lbNameCount->text;
    txAward->texture = button->txAward->texture;
    std::string info = GetInfoFor(day.idProduct);
    const std::string count = ToText(day.count);
    // The search goes on behind the inserted count. Starting again at the same place would find a
    // count of 10 forever. For a count of 5, "10 packs" becomes "5 packs".
    for (std::size_t at = info.find("10"); at != std::string::npos; at = info.find("10", at + count.size()))
      info.replace(at, 2, count);
    lbInfoAward->text = info;
  }
  windowInfo->SetActive(true);
}

std::string MarathonWindow::GetNameFor(const std::string& id) { return TextFor(id, "_title"); }
std::string MarathonWindow::GetInfoFor(const std::string& id) { return TextFor(id, "_info"); }

Ref<Texture> MarathonWindow::GetTextureFor(const std::string& id) const {
  if (IsCash(id)) return txCash;
  if (IsGold(id)) return txCoins;
  return ProductConfig::GetProductTexture(id);
}
