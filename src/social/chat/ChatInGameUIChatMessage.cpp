/*
 * Fits a chat message to its text: the text is set first, then measured, and the backgrounds and
 * positions follow from that size.
 */
#include "social/chat/ChatInGameUIChatMessage.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

DESCRIBE(ChatInGameUIChatMessage, Component) {
  FIELD(holder).Required();
  FIELD(messageText).Required();
  FIELD(myMessageBG).Required();
  FIELD(otherMessageBG).Required();
  FIELD(width);
  FIELD(mateColor);
  FIELD(enemyColor);
}

void ChatInGameUIChatMessage::SetMessageUI(bool isMine, const std::string& text, Team myTeam, Team team) {
  constexpr float aroundText = 24;
  messageText->text = text;
  if (!isMine && myTeam != Team::None && team != Team::None)
    messageText->color = team == myTeam ? mateColor : enemyColor;
  myMessageBG->object.SetActive(isMine);
  otherMessageBG->object.SetActive(!isMine);

  const Vector2 size = messageText->PrintedSize() + Vector2{aroundText, aroundText};
  // Both are sized, though one is hidden, so that Height() can read myMessageBG whoever wrote the
  // message.
  for (const auto& back : {myMessageBG, otherMessageBG}) {
    back->width = Rounded(size.x);
    back->height = Rounded(size.y);
  }
  // In a chat 300 wide, a text printed 76 wide gives a back of 100, so the holder moves 100 to its
  // side.
  const float toSide = (static_cast<float>(width) - size.x) / 2;
  holder->SetLocalPosition({isMine ? toSide : -toSide, 0, 0});
  messageText->object.SetLocalPosition({(aroundText - size.x) / 2, size.y - aroundText / 2, 0});
}

float ChatInGameUIChatMessage::Height() const {
  constexpr float gap = 8;
  return static_cast<float>(myMessageBG->height) + gap;
}
