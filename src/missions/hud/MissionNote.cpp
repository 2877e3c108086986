/*
 * Fades the mission icon in and out and lets a line of text grow out of it. Show brings the icon
 * and then the text, which leaves after 4 seconds or at a tap, while the icon stays until Hide.
 * The flag showingText decides what a tap does.
 */
#include "missions/hud/MissionNote.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"

DESCRIBE(MissionNote, Component) {
  FIELD(note).Required();
  FIELD(widget).Required();
  OPERATION(HideNoteText);
  OPERATION(OnClick);
}

void MissionNote::Wake() {
  startNodePosition = note->object.LocalPosition();
  widget->color.a = 0;
  object.SetActive(false);
}

void MissionNote::Show() {
  // Stops a fade-out under way, whose end would switch the object off again.
  Tweens::KillAllOf(*widget);
  object.SetActive(true);
  Tweens::Alpha(*widget, 1, 0.2f).Target(widget).OnComplete(this, [this] { ShowNoteText(); });
}

void MissionNote::Hide() {
  Tweens::KillAllOf(*widget);
  HideNoteText();
  Tweens::Alpha(*widget, 0, 0.2f).Target(widget).OnComplete(this, [this] { object.SetActive(false); });
}

void MissionNote::ShowNoteText() {
  const Ref<MissionBase> mission = ManagerMissions::currMission;
  if (!mission) return;
  const std::string message = mission->StepMessage();
  ShowNoteText(message.empty() ? mission->title : message);
}

void MissionNote::ShowNoteText(const std::string& text) {
  Tweens::KillAllOf(note->object);
  note->color.a = 0;
  note->text = text;
  note->object.SetLocalScale({});
  note->object.SetLocalPosition({});
  showingText = true;
  Tweens::Scale(note->object, Vector3::One, 0.2f);
  Tweens::LocalPosition(note->object, startNodePosition, 0.2f);
  Tweens::Alpha(*note, 1, 0.2f).Target(note);
  // Restarts the count: a text shown anew after 3 seconds would otherwise vanish 1 second later,
  // by the earlier call.
  CancelCalls("HideNoteText");
  CallLater("HideNoteText", 4);
}

void MissionNote::HideNoteText() {
  CancelCalls("HideNoteText");
  // Cleared before the text has shrunk, so a tap during that half second already brings it back.
  showingText = false;
  Tweens::KillAllOf(note->object);
  Tweens::Scale(note->object, {}, 0.5f);
  Tweens::LocalPosition(note->object, {}, 0.5f);
  Tweens::Alpha(*note, 0, 0.3f).Target(note);
}

void MissionNote::OnClick() {
  if (showingText) HideNoteText();
  else ShowNoteText();
}
