/*
 * Fills one chat bubble from a Message and fits it to its text. SetMessageUI writes the labels
 * first, because the layout is computed from their printed sizes, and then sizes the backgrounds
 * and moves the holder to the sender's side. Height gives a useful result after that call, and is
 * what bubbles are stacked by. SetTime needs no bubble: it turns Unix seconds into local date and
 * clock text.
 */
#include "social/chat/FriendsUIChatMessage.h"

#include <chrono>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "foundation/languages/LocalizationManager.h"
#include "social/chat/Conversation.h"

DESCRIBE(FriendsUIChatMessage, Component) {
  FIELD(holder).Required();
  FIELD(messageText).Required();
  FIELD(messageTime).Required();
  FIELD(messageSending).Required();
  FIELD(myMessageBG).Required();
  FIELD(otherMessageBG).Required();
  FIELD(width);
}

namespace {

constexpr float margin = 12, foot = 22, gap = 8;

}  // namespace

void FriendsUIChatMessage::SetMessageUI(const Message& message) {
  // A timeStamp of 0 marks a message still on its way: the sending sign then takes the place of
  // the time.
  const bool isOnItsWay = message.timeStamp == 0;
  messageId = message.messageId;
  messageText->text = message.text;
  messageTime->text = SetTime(message.timeStamp);
  messageTime->alignment = message.isMine ? Alignment::Left : Alignment::Right;
  messageTime->object.SetActive(!isOnItsWay);
  messageSending->SetActive(isOnItsWay);
  myMessageBG->object.SetActive(message.isMine);
  otherMessageBG->object.SetActive(!message.isMine);

  const Vector2 text = messageText->PrintedSize();
  // With width 400, text 176 wide and 20 high, and a narrower time, wide is 200 and high is 20 +
  // 22 + 18 = 60, so left is -88 and toSide is 100.
  const float wide = std::max(text.x, messageTime->PrintedSize().x) + 2 * margin;
  const float high = text.y + foot + 1.5f * margin;
  const float left = margin - wide / 2, toSide = (static_cast<float>(width) - wide) / 2;
  // The hidden background is sized too, so Height can read myMessageBG for a friend's message as
  // well.
  for (const auto& back : {myMessageBG, otherMessageBG}) {
    back->width = Rounded(wide);
    back->height = Rounded(high);
  }
  holder->SetLocalPosition({message.isMine ? toSide : -toSide, 0, 0});
  messageText->object.SetLocalPosition({left, high - margin, 0});
  messageTime->width = Rounded(-2 * left);
  messageTime->object.SetLocalPosition({0, foot / 2 + 4, 0});
  messageSending->SetLocalPosition({left + foot / 2, foot / 2 + 4, 0});
}

float FriendsUIChatMessage::Height() const { return static_cast<float>(myMessageBG->height) + gap; }

std::string FriendsUIChatMessage::SetTime(int64_t unixSeconds) {
  using namespace std::chrono;
  // The two readings may be a moment apart; rounding to whole minutes turns 7199.98 seconds into
  // 7200.
  const int64_t zone = std::lround(static_cast<double>(Clock::LocalDeviceTime() - Clock::DeviceTime()) / 60) * 60;
  const sys_seconds time{seconds(unixSeconds + zone)};
  const sys_days day = floor<days>(time);
  const year_month_day date{day};
  const hh_mm_ss clock{time - day};
  const int year = static_cast<int>(date.year()), hour = static_cast<int>(clock.hours().count());
  const unsigned month = static_cast<unsigned>(date.month()), dayOfMonth = static_cast<unsigned>(date.day());
  const std::string rest = Join(":", Padded(static_cast<int>(clock.minutes().count()), 2), ":",
                                Padded(static_cast<int>(clock.seconds().count()), 2));
  if (!LocalizationManager::IsEnglish())
    return Join(Padded(static_cast<int>(dayOfMonth), 2), ".", Padded(static_cast<int>(month), 2), ".", year, " ", hour,
                rest);
  // Hour 0 prints as 12 AM, 12 as 12 PM and 15 as 3 PM.
  return Join(month, "/", dayOfMonth, "/", year, " ", hour % 12 == 0 ? 12 : hour % 12, rest, hour < 12 ? " AM" : " PM");
}
