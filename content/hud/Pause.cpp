/*
 * Builds the pause menu: a window with four rows, lists of keys at its sides and a card for the
 * running mission. The buttons carry components that act for them, except for the options, which
 * call a method of PauseWindow. The whole layer starts switched off.
 */
#include "content/hud/Keys.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/ui/Ui.h"
#include "hud/windows/PauseButtons.h"
#include "hud/windows/PauseWindow.h"
#include "missions/hud/MissionInPause.h"

namespace {

template <typename Action>
Button& AddPauseButton(const Area& area, const char* term, ButtonLook look, const char* icon) {
  Button& button = AddButton(area, Term(term), look, icon);
  button.object.Add<Action>();
  return button;
}

/// Above the window. Whoever opens the menu puts it in its place.
SceneObject& AddRunningMission(SceneObject& menu) {
  SceneObject& place = SceneObject::Create("quest", &menu);
  // Sits on the place and not on the card, so the card can be hidden while this component stays
  // on.
  MissionInPause& mission = place.Add<MissionInPause>();
  Area room = AddPanel({place, Rect{-220, 124, 440, 104}}, Palette::Ink);
  mission.card = *room.parent;
  mission.title = AddLabel(room.CutTop(32, 4), "", TextLook::Heading);
  mission.title->color = Palette::Yellow;
  mission.task = AddLabel(room, "", TextLook::Small);
  return place;
}

void AddKeysBeside(SceneObject& window) {
  SceneObject& keys = SceneObject::Create("keys", &window);
  keys.Add<OnlyForWay>();
  std::vector<Area> columns;
  for (const float side : {-1.0f, 1.0f}) {
    // The inner edge lies at 367 - 141 = 226 from the middle, which leaves 6 beside the window of
    // 440.
    const Sprite& frame = AddFrame(At(keys, {367 * side, 0}, {282, 392}), "panel", Palette::Ink.WithAlpha(0.92f));
    columns.push_back(Inside(frame).Inset(16));
  }
  AddKeyList(keys, columns);
}

}  // namespace

HUD_PIECE(HudLayer::Screens) {
  PauseWindow& pause = Off(AddLayer(hud.root, "pause window", 100)).Add<PauseWindow>();
  pause.pause = SceneObject::Create("menu", &pause.object);
  pause.object.Add<WantsPointer>();
  Window window = AddWindow(AddInterfacePanel(*pause.pause, 100).object, Term("Hud/Pause"), {440, 420});
  window.close.object.Add<butResume>();

  const auto rows = window.content.Rows(4);
  // Escape is tied to the button itself, so the key and a press do the same.
  hud.AddKey("Escape", AddPauseButton<butResume>(rows[0], "Hud/Resume", ButtonLook::Main, "play").object);
  // The method is bound by its name as text. Rename it here too, as the compiler won't notice.
  Bind(AddButton(rows[1], Term("Hud/Options"), ButtonLook::Plain, "settings"), pause, "ShowSettings");
  AddPauseButton<butExitToMenu>(rows[3], "Hud/Leave", ButtonLook::Danger, "exit");

  AddKeysBeside(window.object);

  ChoosePauseWindow& parts = pause.pause->Add<ChoosePauseWindow>();
  // The replay button and the note that the match goes on share the third row, so
  // ChoosePauseWindow has to show one of them.
  parts.offline = AddPauseButton<butReplayGame>(rows[2], "Hud/Replay", ButtonLook::Plain, "refresh").object;
  parts.online = AddLabel(rows[2], Term("Hud/GoesOn"), TextLook::Small).object;
  parts.quest = AddRunningMission(parts.object);
}
