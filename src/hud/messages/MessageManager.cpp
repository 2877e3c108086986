/*
 * Queues announcements and plays them one after another. CreateMessage copies the example of the
 * wanted kind, fills it in and hides it at the end of the list; Update starts the front one when
 * none is playing. The announcement reports back through the static OnCompleteMessage, which
 * removes it and so frees the way for the next Update.
 */
#include "hud/messages/MessageManager.h"

#include <algorithm>

#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Widget.h"
#include "hud/Showing.h"
#include "hud/messages/MessageBase.h"

DESCRIBE_RECORD(ColorForMessage) {
  FIELD(idColor);
  FIELD(clFrg);
  FIELD(clBkg);
}

DESCRIBE_RECORD(ExampleMessage) {
  FIELD(idMsg);
  FIELD(exampleMsg).Required();
}

DESCRIBE(MessageManager, Component) {
  FIELD(sampleColor);
  FIELD(listExampleMsg);
}

thread_local Ref<MessageManager> MessageManager::instance;

void MessageManager::CreateMessage(const std::string& text, const Color& clF, const Color& clB, TypeAnimMessage type,
                                   float time) {
  const ExampleMessage* example = GetExampleMsg(type);
  if (!example) return;
  MessageBase& message = CopyBelow(*example->exampleMsg, object);
  if (type != TypeAnimMessage::levelUp) message.SetColor(clF, clB);
  message.SetText(text);
  if (type == TypeAnimMessage::longTimeMessage) message.SetTime(time);
  // It joins the list before it is hidden, and is started by Update, not here.
  _messages.emplace_back(message);
  message.Wait();
}

void MessageManager::CreateMessage(const std::string& text, IdClForMsg idColor, TypeAnimMessage type, float needTime) {
  if (const ColorForMessage* sample = GetSampleColor(idColor))
    CreateMessage(text, sample->clFrg, sample->clBkg, type, needTime);
}

void MessageManager::CreateMessage(const std::string& text, TypeAnimMessage type) {
  // The two seconds count only for longTimeMessage; the other kinds do not have their time set.
  CreateMessage(text, Color(), {0.5f, 0.5f, 0.5f, 1}, type, 2);
}

const ColorForMessage* MessageManager::GetSampleColor(IdClForMsg needId) const {
  // If an id is listed twice, the first entry wins.
  const auto found = std::ranges::find(sampleColor, needId, &ColorForMessage::idColor);
  return found != sampleColor.end() ? &*found : nullptr;
}

const ExampleMessage* MessageManager::GetExampleMsg(TypeAnimMessage needId) const {
  const auto found = std::ranges::find(listExampleMsg, needId, &ExampleMessage::idMsg);
  return found != listExampleMsg.end() ? &*found : nullptr;
}

// The front message stays in the list while it plays, so new ones line up behind it. _playing is
// what keeps it from being started again every frame.
void MessageManager::Update() {
  if (_playing || _messages.empty()) return;
  _playing = _messages.front();
  _playing->StartMessage();
}

// Static, so a message needs no reference to its manager; without a manager nothing happens.
// _playing is cleared only if it is this very message, so that a report from another one does not
// let a second start beside it. The object is taken off the list first and destroyed 0.05 seconds
// later.
void MessageManager::OnCompleteMessage(MessageBase& comlMsg) {
  if (!instance) return;
  if (instance->_playing.Get() == &comlMsg) instance->_playing = nullptr;
  std::erase(instance->_messages, Ref(comlMsg));
  Destroy(comlMsg.object, 0.05f);
}

void MessageManager::SetActivate(bool isShown) { object.Find<Widget>()->color.a = isShown ? 1 : 0; }
