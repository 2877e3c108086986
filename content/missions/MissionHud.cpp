/*
 * Builds what a player sees of missions: the pieces beside the minimap, a dialog about another
 * mission, and the windows that offer a mission, end it or report it lost. The HUD piece hangs its
 * parts on one MissionHUD, while the three windows are templates of their own. Things are only
 * built and wired here: widgets go into the fields of the mission classes, and buttons are bound
 * to methods by name. Areas shrink as pieces are cut off, so the order of the cuts makes the
 * layout.
 */
#include "missions/hud/MissionHUD.h"

#include "content/Builder.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/missions/Story.h"
#include "content/tutorial/Courses.h"
#include "content/ui/Ui.h"
#include "hud/messages/MessageWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "lobby/widgets/CloseOnEscape.h"
#include "lobby/widgets/Dialogs.h"
#include "missions/hud/IndicatorMissions.h"
#include "missions/hud/MissionNote.h"
#include "missions/hud/MissionWindows.h"

namespace {

/// Right of the minimap, so far below the upper edge.
Area BesideMap(SceneObject& parent, float down, Vector2 size) {
  // For the note, 132 down and 52 high, the area is 168 high; cutting 52 off the bottom leaves 116
  // above, which with the margin of 16 makes 132. The cut at the right leaves 182 for the minimap.
  return AtScreen(parent, Side::Low, Side::High, {size.x + 182, size.y + down - 16}, 16)
      .CutBottom(size.y)
      .CutRight(size.x);
}

void AddNote(MissionHUD& missions) {
  const Area place = BesideMap(missions.object, 132, {52, 52});
  MissionNote& note = place.Add("mission note").Add<MissionNote>();
  note.widget = MakeGroup(note.object, {52, 52});
  Button& button = AddRoundButton(Inside(*note.widget), "list");
  Bind(button, note, "OnClick");
  Label& text = Grounded(AddHudLabel(Area(note.object, Vector2{300, 52}), "", 21, Palette::Yellow, Alignment::Left));
  text.object.SetLocalPosition({190, 0, 0});
  text.overflow = Overflow::Shrink;
  text.maxLines = 2;
  note.note = text;
  missions.missionNote = note;
}

void AddIndicator(MissionHUD& missions) {
  SceneObject& object = SceneObject::Create("mission progress", &missions.object);
  IndicatorMissions& indicator = object.Add<IndicatorMissions>();
  // Fills the holder and the label, which it gets by reference, and returns the icon. The rows
  // stand at 192 and 230 and are 32 high, so 6 stay free between them. A plate starts switched
  // off.
  const auto gauge = [&](float down, const char* icon, Ref<SceneObject>& holder, Ref<Label>& label) {
    Widget& plate = Off(AddPlate(BesideMap(object, down, {104, 32}), icon));
    holder = plate.object;
    Area room = Inside(plate).Inset(6, 3);
    Sprite& sign = AddIcon(room.CutLeft(24, 4), icon);
    label = AddHudLabel(room, "", 22);
    return Ref(sign);
  };
  indicator.targetIcon = gauge(192, "flag", indicator.targetMission, indicator.targetLabel);
  // Needs the holder that the gauge call above has just filled.
  EndMissionLesson(*indicator.targetMission);
  gauge(230, "clock", indicator.timerMission, indicator.timerLabel);
}

/// Everything stands on a child, which is switched off while the panel fades.
Window AddMissionWindow(SceneObject& root, Vector2 size) {
  AddInterfacePanel(root, HudDepth::System);
  SceneObject& all = SceneObject::Create("all", &root);
  all.SetLayer(root.Layer());
  AddInterfacePanel(all, HudDepth::System);
  Window window = AddWindow(all, "", size);
  // Escape is tied to the close button, so a template only has to bind window.close for both ways
  // out.
  window.close.object.Add<CloseOnEscape>();
  return window;
}

}  // namespace

HUD_PIECE(HudLayer::Messages) {
  SceneObject& object = AddLayer(hud.top->object, "missions", HudDepth::Status);
  MissionHUD& missions = object.Add<MissionHUD>();
  hud.top->missionHud = object;
  AddNote(missions);
  AddIndicator(missions);

  // One step above HudDepth::System, where the mission windows stand, so that the question covers
  // them. It starts switched off, and MissionHUD reaches its parts through msgBox.
  SceneObject& question = Off(AddLayer(hud.system->object, "other mission lost", HudDepth::System + 1));
  const Dialog dialog = AddDialog(question, Term("Missions/Other"), "", {Term("Missions/Start")});
  missions.msgBox = question.Add<MessageBox>();
  missions.msgBox->msgLabel = dialog.text;
  missions.msgBox->btnOk = dialog.answers[0];
  missions.msgBox->btnClose = dialog.close;
  dialog.close.object.Add<CloseOnEscape>();
}

// Takes 120 off the left of the caller's own area, so call it before the text card, which gets
// what remains. The image is inset by 3 and leaves a rim of the frame in sight.
void AddGiverFace(Area& room, Ref<Image>& face) {
  const Area place = room.CutLeft(120).Middle({120, 120});
  AddFrame(place, "card", Palette::Blue);
  face = AddImage(place.Inset(3));
}

void AddPay(const Area& area, Ref<Label>& money, Ref<Label>& experience) {
  const auto tags = area.Columns(2, 8);
  money = AddPriceTag(tags[0], PriceLook::Cash).amount;
  // Borrows the coin look and puts a star in place of its icon.
  const PriceTag stars = AddPriceTag(tags[1], PriceLook::Coins);
  stars.icon.sprite = "star";
  experience = stars.amount;
}

TEMPLATE("MyMissions/StartMission") {
  WindowNewMission& offer = root.Add<WindowNewMission>();
  Window window = AddMissionWindow(root, {600, 400});
  offer.tutorialEnabler = *window.object.Parent();
  offer.lbTitleMis = window.title;
  Bind(window.close, offer, "HideMission");
  offer.lbPurposMis = AddLabel(window.content.CutTop(34), "", TextLook::Body);
  offer.lbPurposMis->color = Palette::Yellow;
  Area foot = window.content.CutBottom(64);
  Bind(AddButton(foot.CutRight(foot.rect.width / 2), Term("Missions/Start"), ButtonLook::Main), offer, "StartMission");
  AddPay(foot.Middle({260, 44}), offer.lbGiveMoney, offer.lbGiveExp);
  AddGiverFace(window.content, offer.face);
  offer.lbManualMis = AddLabel(AddCard(window.content), "");
  offer.lbGiveRep = Off(AddLabel(window.content, ""));  // none is given
}

TEMPLATE("MyMissions/EndMission") {
  WindowCompleteMissionWithMsg& end = root.Add<WindowCompleteMissionWithMsg>();
  Window window = AddMissionWindow(root, {600, 360});
  end.lbTitelMission = window.title;
  Bind(window.close, end, "Hide");
  AddLabel(window.content.CutTop(40), Term("Missions/Complete"), TextLook::Heading).color = Palette::Green;
  Area foot = window.content.CutBottom(64);
  Bind(AddButton(foot.CutRight(foot.rect.width / 2), Term("Missions/Continue"), ButtonLook::Main), end, "Hide");
  AddPay(foot.Middle({260, 44}), end.lbGiveMoney, end.lbGiveExp);
  AddGiverFace(window.content, end.face);
  end.lbMsgMision = AddLabel(AddCard(window.content), "");
  end.lbGiveReputation = Off(AddLabel(window.content, ""));
}

TEMPLATE("MyMissions/LostMission") {
  WindowLostMissionMsg& lost = root.Add<WindowLostMissionMsg>();
  Window window = AddMissionWindow(root, {600, 300});
  lost.lbTitelMission = window.title;
  // Closing only hides the window, while giving up has a button of its own that calls QuitMission;
  // hence the line about the open gate below.
  Bind(window.close, lost, "Hide");
  const auto buttons = window.content.CutBottom(64).Columns(2);
  Bind(AddButton(buttons[0], Term("Missions/GiveUp")), lost, "QuitMission");
  Bind(AddButton(buttons[1], Term("Missions/Restart"), ButtonLook::Main), lost, "Restart");
  AddLabel(window.content.CutTop(60), Term("Missions/TimeOut"), TextLook::Heading);
  AddLabel(window.content, Term("Missions/GateIsOpen"));  // for who closes the window
}

// Key, English, Russian. A term is written as group and key, as in Missions/Start, so a key
// renamed here must be renamed in the Term calls too.
TEXTS("Missions") {
  text("Start", "Take the job", "Взяться за дело");
  text("Other", "Another mission", "Другая миссия");
  text("Complete", "Mission complete", "Миссия выполнена");
  text("Continue", "Continue", "Дальше");
  text("TimeOut", "Time is up", "Время вышло");
  text("GateIsOpen", "The first gate is open again.", "Первые ворота снова открыты.");
  text("Restart", "Try again", "Ещё раз");
  text("GiveUp", "Give up", "Отказаться");
  text("HiddenCoins", "Hidden in the city", "Спрятано в городе");
}
