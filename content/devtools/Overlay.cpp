// Assembles the tools that lie over the scenes: a small button at the top of the screen, the
// console window it opens, and the frame rate panel. The console's window is made first, then the
// button that points to its page, then the remaining windows, whose opening commands become the
// console's list. Room is shared out by cutting strips from an area, so the order of the calls
// decides what lies where. The console receives one example each for commands, switches and
// numbers.
#define CONTENT_PACK WORKSHOP_PACK
#include "content/Builder.h"
#include "content/devtools/Windows.h"
#include "content/ui/Ui.h"
#include "devtools/HUDFPS.h"
#include "devtools/console/DevConsole.h"
#include "devtools/console/DevWidgets.h"
#include "engine/picture/Camera.h"
#include "foundation/GameLayers.h"
#include "lobby/options/OnOffButtons.h"

/// What lies over every scene of `./play --tools`: a button that opens the console, and the frame rate.
namespace {

void AddFrameRate(SceneObject& screen) {
  HUDFPS& counter = SceneObject::Create("frame rate", &screen).Add<HUDFPS>();
  Area top =
      AtScreen(counter.object, Side::Middle, Side::High, {450, 112}, 34);  // here neither lobby nor match has much
  counter.PanelFPS = *top.parent;
  // The dark panel takes the right 270 of the 450, and both labels are cut from what it returns.
  Area room = AddPanel(top.CutRight(270), Palette::Ink.WithAlpha(0.6f));
  counter.lbFPS = AddLabel(room.CutTop(26, 4), "", TextLook::Body, Alignment::Left);
  counter.lbAnother = AddLabel(room, "", TextLook::Small, Alignment::Left);
  // Switched off last, after the counter has got its panel and labels.
  Off(*counter.PanelFPS);
}

// Two buttons fill the same room, one for each state. The one for "enabled" calls the operation
// that disables, and the other way round, so a button shows the present state and its click leads
// to the opposite one.
void AddFrameRateSwitch(const Area& area) {
  ButtonShowFPS& option = area.Add("frame rate").Add<ButtonShowFPS>();
  const Area room(option.object, area.Size());
  option.ButtonEnabled =
      Bind(AddButton(room, Term("Tools/FrameRate"), ButtonLook::Good), option, "OnClickDisabled").object;
  option.ButtonDisabled = Bind(AddButton(room, Term("Tools/FrameRate")), option, "OnClickEnable").object;
}

// Lists keys as plain text; nothing is bound here. The heading of 30 and four lines of 30 with
// gaps of 4 need 166 in height, which must fit the card of 210 the caller cuts, so a further line
// takes another 34.
void AddKeys(Area area) {
  AddLabel(area.CutTop(30), Term("Tools/Keys"), TextLook::Small, Alignment::Left);
  constexpr std::pair<const char*, const char*> keys[] = {{"Tools/KeyMouse", "Escape"},
                                                          {"Tools/KeyLook", "Left Alt"},
                                                          {"Tools/KeyShoot", "Left Mouse"},
                                                          {"Tools/KeyJump", "Space"}};
  for (const auto& [term, key] : keys) {
    Area line = area.CutTop(30, 4);
    // The key is cut off first, since the term's label fills whatever is left of the line.
    AddLabel(line.CutRight(150), key, TextLook::Body, Alignment::Right);
    AddLabel(line, Term(term), TextLook::Body, Alignment::Left);
  }
}

void AddCommands(DevConsole& console, const Area& area, const std::vector<DevCommand>& commands) {
  console.commands = commands;
  console.commandList = AddGrid(area, 60, 2);
  Button& example = AddButton(TemplateCell(*console.commandList), "command");
  console.buttonExample = example.object.Add<DevButtonExample>();
  console.buttonExample->_uiLabelName = LabelOn(example);
}

// Gives the list two examples, a switch and a number field, each in a template cell of its own.
void AddValues(DevConsole& console, const Area& area) {
  console.valueList = AddGrid(area, 56);
  const Choice toggle = AddToggle(TemplateCell(*console.valueList), "switch");
  console.toggleExample = toggle.button.object.Add<DevToggleExample>();
  console.toggleExample->_uiLabelName = toggle.label;
  console.toggleExample->_uiSpriteActive = toggle.selected;

  Widget& row = AddGroup(TemplateCell(*console.valueList), "number");
  console.inputExample = row.object.Add<DevInputExample>();
  Area room = Inside(row);
  console.inputExample->_uiInput = AddInput(room.CutRight(180), "0");
  Bind(console.inputExample->_uiInput->onChange, *console.inputExample, "ChangeValue");
  console.inputExample->_uiLabelName = AddLabel(room, "", TextLook::Body, Alignment::Left);
}

}  // namespace

TEMPLATE("Tools/Overlay") {
  SceneObject& screen = AddInterface(root, GameLayers::Tools, std::nullopt);
  // Half a step under Loading: any lower whole-number order stays beneath the tools, while the
  // loading screen still covers them.
  root.FindBelow<Camera>()->order = GameLayers::Loading - 0.5f;  // above all but that

  const DevWindow window = AddDevWindow(screen, Term("Tools/Console"), {960, 650});
  DevConsole& console = window.page.Add<DevConsole>();
  const Area opener = AtScreen(screen, Side::Middle, Side::High, {54, 30}, 0);
  ButtonShowDevConsole& button = AddIconButton(opener, "settings").object.Add<ButtonShowDevConsole>();
  button.console = window.page;
  button.object.name = "tools";

  // Commands get the left 430, and 30 stay free as a gap. Of a window 960 wide, at most 500 remain
  // for the values.
  Area values = window.content, commands = values.CutLeft(430, 30);
  AddKeys(AddCard(commands.CutBottom(210)));
  // The other windows are made here, after the console's own page, and so get a greater depth than
  // it.
  AddCommands(console, commands, AddDevWindows(screen));
  Bind(AddButton(values.CutBottom(60), Term("Tools/Apply"), ButtonLook::Main), console, "Apply");
  AddFrameRateSwitch(values.CutTop(60));
  AddValues(console, values);
  AddFrameRate(screen);
}
