/*
 * Posts the player's messages in a match: one call plays the sound, fills his own list and passes
 * the text on with his name in front. ChatLine and ChatInGameUIMessageScroll both send through it,
 * and have checked the text before.
 */
#include "social/chat/ChatController.h"

#include "engine/core/content/Describe.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "foundation/storage/VolumeController.h"
#include "foundation/storage/settings.h"
#include "foundation/widgets/MyUIInput.h"
#include "social/chat/ChatInGameUIMessageScroll.h"
#include "social/chat/ChatWindow.h"

DESCRIBE(ChatController, Component) {
  FIELD(poleVvoda).Required();
  FIELD(sendChatClip).Required();
  FIELD(isHold);
}

thread_local Ref<ChatController> ChatController::thisScript;

void ChatController::createChat() {
  poleVvoda->SetValue("");
  poleVvoda->Select();
}

void ChatController::closeChat() { poleVvoda->DeselectInput(); }

void ChatController::postMessageToChat(const std::string& text, Team team, IdChatType idChat) {
  if (VolumeController::IsSoundEnable()) AudioSource::PlayFlat(sendChatClip);
  // The list gets the bare text; the name is added below, for the others.
  ChatWindow::instance->chatRoom->AddMessageToScroll(text, true, team, idChat);
  GameController::instance->addMessageToListOnline(Join(settings::tekName, ": ", text), 0, team, idChat);
  if (!isHold) closeChat();
}
