/*
 * Holds one conversation in memory and turns it into stored text and back. Adding only marks it as
 * unsorted; Sort() then orders and shortens it, so callers have to sort before they rely on
 * either.
 */
#include "social/chat/Conversation.h"

#include <algorithm>

#include "engine/text/Json.h"

namespace {

/// Between the messages of a stored history there are no commas.
std::string WithCommas(std::string_view text) {
  std::string json;
  bool isInText = false;
  for (std::size_t i = 0; i < text.size(); ++i) {
    // Turns ["a",5,1]["b",6,0] into ["a",5,1],["b",6,0]. Brackets within a text are left alone.
    if (!isInText && text[i] == '[' && json.ends_with(']')) json += ',';
    json += text[i];
    // An escaped character is copied along with its backslash, so that \" does not end the text.
    if (isInText && text[i] == '\\' && i + 1 < text.size()) json += text[++i];
    else if (text[i] == '"') isInText = !isInText;
  }
  return json;
}

bool IsStoredMessage(const Json& entry) {
  return entry.is_array() && entry.size() >= 3 && entry[0].is_string() && entry[1].is_number_integer() &&
         entry[2].is_number_integer();
}

}  // namespace

void Conversation::Add(const Message& message) {
  messages.push_back(message);
  sorted = false;
}

void Conversation::Sort() {
  std::ranges::stable_sort(messages, {}, &Message::timeStamp);
  // Of 53 messages the 3 oldest go. Those with equal times keep the order in which they were
  // added.
  if (messages.size() > longest) messages.erase(messages.begin(), messages.end() - longest);
  sorted = true;
}

std::string Conversation::ToStored() const {
  // AddStored() passes over this count; FriendsChat keeps the unread ones under a key of their
  // own.
  std::string text = Join("[", unreadMessages, ",[");
  for (const Message& message : messages)
    text += WriteJson(Json::array({message.text, message.timeStamp, message.isMine ? 1 : 0}));
  return text + "]]";
}

void Conversation::AddStored(std::string_view text) {
  const std::optional<Json> stored = ReadJson(WithCommas(text));
  if (!stored || !stored->is_array() || stored->size() < 2 || !(*stored)[1].is_array()) return;
  for (const Json& entry : (*stored)[1])
    if (IsStoredMessage(entry)) Add({.text = entry[0], .timeStamp = entry[1], .isMine = entry[2].get<int64_t>() > 0});
}
