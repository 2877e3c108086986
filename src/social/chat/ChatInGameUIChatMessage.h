#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "foundation/Team.h"

class Label;
class Sprite;

/// A message in the chat of a match, as high as its text needs. It stands on its object: own ones at the right.
class ChatInGameUIChatMessage : public Component {
 public:
  Ref<SceneObject> holder;  // of all that is seen
  Ref<Label> messageText;
  Ref<Sprite> myMessageBG, otherMessageBG;
  int width = 100;  // of the whole chat
  Color mateColor, enemyColor;

  void SetMessageUI(bool isMine, const std::string& text, Team myTeam, Team team);
  float Height() const;
};
