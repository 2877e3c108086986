#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "engine/text/Enums.h"

class MessageBase;

NAMED_ENUM(TypeAnimMessage, bottomToUp = 0, normalMsg = 1, missionComplete = 2, levelUp = 3, longTimeMessage = 4);
NAMED_ENUM(IdClForMsg, levelUp = 0, failedMission = 1);

struct ColorForMessage {
  IdClForMsg idColor{};
  Color clFrg, clBkg;  // of the text, and of its shadow
};

struct ExampleMessage {
  TypeAnimMessage idMsg{};
  Ref<MessageBase> exampleMsg;
};

/// Announcements in the middle of the screen, one at a time and in the order of their making.
class MessageManager : public Component {
 public:
  static thread_local Ref<MessageManager> instance;

  std::vector<ColorForMessage> sampleColor;
  std::vector<ExampleMessage> listExampleMsg;

  /// Nothing comes of a kind without an example, or of an unknown colour. Only `longTimeMessage` takes the time, and
  /// `levelUp` keeps its own colours.
  void CreateMessage(const std::string& text, const Color& clF, const Color& clB, TypeAnimMessage type, float time);
  void CreateMessage(const std::string& text, IdClForMsg idColor, TypeAnimMessage type, float needTime);
  void CreateMessage(const std::string& text, TypeAnimMessage type);
  const ColorForMessage* GetSampleColor(IdClForMsg needId) const;
  const ExampleMessage* GetExampleMsg(TypeAnimMessage needId) const;

  static void OnCompleteMessage(MessageBase& comlMsg);
  /// Whether they are seen. They play on either way, so that none holds up those after it.
  void SetActivate(bool isShown);

  void Wake() override { instance = this; }
  void Update() override;

 private:
  std::vector<Ref<MessageBase>> _messages;  // the playing one first
  Ref<MessageBase> _playing;
};
