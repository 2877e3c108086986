/*
 * Shows one notice at a time on a panel that slides in and out. A routine looks once a second
 * whether the panel is free, and then takes from the waiting messages with a button, the answers
 * and the news, in this order. SlideIn marks the panel as taken and BeIdle frees it once it has
 * slid out, so each way of ending a notice has to arrive there. The events of FriendsController
 * fill three news slots, where a new text replaces one still waiting, while messages with a button
 * and answers queue up in full.
 */
#include "social/friends/FriendsUINotification.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Button.h"
#include "foundation/languages/ScriptLocalization.h"
#include "social/friends/FriendsController.h"
#include "social/screens/FriendsUIController.h"

DESCRIBE(FriendsUINotification, Component) {
  FIELD(_mainPanel).Required();
  FIELD(PasiveNotification).Required();
  FIELD(ActiveNotification).Required();
  FIELD(lbMessagePasiveNotification).Required();
  FIELD(lbMessageActiveNotification).Required();
  FIELD(button).Required();
  FIELD(buttonSkip);
  FIELD(buttonLable).Required();
  FIELD(timeActive);
  OPERATION(HideNotification);
  OPERATION(Decline);
}

thread_local Ref<FriendsUINotification> FriendsUINotification::instance;
thread_local Event<> FriendsUINotification::showErrorOver;

namespace {

constexpr Vector3 shownPlace{}, hiddenPlace{0, -200, 0};
constexpr float secondsOfSlide = 0.5f;

std::string Translated(const char* name) { return ScriptLocalization::Get(Join("Friends/", name)); }

std::string AnswerText(ServerResponse answer, const char* success) {
  switch (answer) {
    case ServerResponse::Successful:
      return Translated(success);
    case ServerResponse::ServerFail:
      return Translated("src_Notification_ServerFail");
    case ServerResponse::EntityExists:
      return Translated("src_Notification_InviteExists");
    case ServerResponse::MaxPlayerInParty:
      return Translated("msg_fullGroup");
    default:
      return Translated("src_Notification_InternalError");
  }
}

}  // namespace

void FriendsUINotification::OnEnable() {
  FriendsController::OnReciveNewFriends.Add(this, &FriendsUINotification::AddInQueueNewFriend);
  FriendsController::OnReciveNewInvites.Add(this, &FriendsUINotification::AddInQueueNewInvite);
  FriendsController::OnReciveNewMessages.Add(this, &FriendsUINotification::AddInQueueNewMessage);
  // A disable in mid-slide can leave the panel half way and canShowNotification false, with which
  // the new routine would pass over everything that waits. So both start afresh before it runs.
  _mainPanel->SetLocalPosition(hiddenPlace);
  BeIdle();
  StartRoutine(ControllerNotification());
}

void FriendsUINotification::OnDisable() {
  FriendsController::OnReciveNewFriends.RemoveAll(this);
  FriendsController::OnReciveNewInvites.RemoveAll(this);
  FriendsController::OnReciveNewMessages.RemoveAll(this);
  Tweens::Kill(_tween);
  StopAllRoutines();
}

/// The party of an invitation may be gone after a pause. What still stands comes again with the news.
void FriendsUINotification::OnPause(bool isPaused) {
  if (isPaused) return;
  // The queue's length before and after tells whether an invitation was dropped: 3 waiting and 1
  // left means that two were, and IsNewOffer must accept them again.
  const std::size_t waiting = activeMsgs.size();
  ClearNotificationWithInvite();
  if (_offersParty) HideNotification();
  // HideNotification leaves _offersParty set until its slide of half a second is over, so it can
  // still be read here.
  if (_offersParty || activeMsgs.size() < waiting) _offered.clear();
}

// --- What comes next ---

Routine FriendsUINotification::ControllerNotification() {
  for (;;) {
    co_await Seconds(1);
    if (!canShowNotification) continue;
    if (!activeMsgs.empty()) {
      const ActiveMessage message = std::move(activeMsgs.front());
      activeMsgs.pop_front();
      ShowNotification(message);
      continue;
    }
    if (!msgError.empty()) {
      ShowNotification(msgError.front());
      msgError.pop_front();
      // Read only when the panel arrives half a second later, so it may be set after the slide has
      // begun.
      _isWarning = true;
    }
    while (!canShowNotification || Scenes::Active() == "Tutorial") co_await Seconds(0.5);
    // This point is reached with a free panel and outside the tutorial; that wait holds back the
    // two queues as well. Below, || stops at the first kind that shows something, so one pass
    // brings one piece of news at most.
    constexpr double pause = 10;
    if (FriendsUIController::currentTab == FriendUITab::None)
      ShowNews(_invites, 0) || ShowNews(_friends, pause) || ShowNews(_messages, pause);
  }
}

bool FriendsUINotification::ShowNews(News& news, double pause) {
  // A text that comes too early stays. With messages shown at second 100, one from second 104
  // waits until 110, and one from 107 takes its place before that.
  if (news.text.empty() || Clock::GameTime() < news.earliest) return false;
  ShowNotification(std::exchange(news.text, ""));
  news.earliest = Clock::GameTime() + pause;
  return true;
}

// --- On the screen ---

void FriendsUINotification::ShowNotification(const std::string& message) {
  lbMessagePasiveNotification->text = message;
  ActiveNotification->SetActive(false);
  PasiveNotification->SetActive(true);
  SlideIn(3);
}

void FriendsUINotification::ShowNotification(const ActiveMessage& message) {
  lbMessageActiveNotification->text = message.text;
  buttonLable->text = message.buttonText;
  PasiveNotification->SetActive(false);
  ActiveNotification->SetActive(true);
  // The clicks of the message before go now, and those of this one come only on arrival, so a tap
  // while the panel slides in does nothing.
  button->onClick.Clear();
  _decline = message.OnDecline;
  _offersParty = message.type == TypeMessage::Invite;
  SlideIn(timeActive, [this, message] {
    button->onClick.Add(message.OnClick);
    button->onClick.Add(this, &FriendsUINotification::HideNotification);
    if (message.type == TypeMessage::Invite)
      button->onClick.Add(this, &FriendsUINotification::ClearNotificationWithInvite);
  });
}

void FriendsUINotification::SlideIn(float stay, std::function<void()> onArrival) {
  canShowNotification = false;
  Slide(shownPlace).OnComplete(this, [this, stay, onArrival = std::move(onArrival)] {
    if (_isWarning) showErrorOver();
    if (onArrival) onArrival();
    // HideNotification during the stay replaces this delayed slide by one that starts at once;
    // both end in BeIdle.
    Slide(hiddenPlace).Delay(stay).OnComplete(this, [this] { BeIdle(); });
  });
}

void FriendsUINotification::HideNotification() {
  button->onClick.Clear();  // one tap is enough
  Slide(hiddenPlace).OnComplete(this, [this] { BeIdle(); });
}

void FriendsUINotification::Decline() {
  // Emptied before the call, so a second tap while the panel slides out does not decline twice.
  if (const auto decline = std::exchange(_decline, nullptr)) decline();
  HideNotification();
}

/// In place of the slide before.
Tween& FriendsUINotification::Slide(Vector3 place) {
  Tweens::Kill(_tween);
  Tween& tween = Tweens::LocalPosition(*_mainPanel, place, secondsOfSlide);
  _tween = tween;
  return tween;
}

void FriendsUINotification::BeIdle() {
  canShowNotification = true;
  _isWarning = _offersParty = false;
  ActiveNotification->SetActive(false);
  PasiveNotification->SetActive(false);
}

// --- Invitations and answers ---

void FriendsUINotification::AddInQueueActiveMsg(const std::string& text, const std::string& buttonText,
                                                std::function<void()> OnClick, TypeMessage type,
                                                std::function<void()> OnDecline) {
  activeMsgs.push_back({text, buttonText, std::move(OnClick), type, std::move(OnDecline)});
}

void FriendsUINotification::ClearNotificationWithInvite() {
  std::erase_if(activeMsgs, [](const ActiveMessage& message) { return message.type == TypeMessage::Invite; });
}

void FriendsUINotification::AddInQueueWarninMsg(ServerResponse answer) {
  AddInQueueWarninMsg(AnswerText(answer, "src_Notification_Succesful"));
}

void FriendsUINotification::AddInQueueAcceptParty(ServerResponse answer) {
  AddInQueueWarninMsg(AnswerText(answer, "msg_access"));
}

void FriendsUINotification::AddInQueueWarninForLeavePartyMsg(ServerResponse answer) {
  // A full party makes no sense as an answer to leaving; as NoEntity it falls to the internal
  // error text instead of msg_fullGroup.
  const bool isOdd = answer == ServerResponse::MaxPlayerInParty;
  AddInQueueWarninMsg(AnswerText(isOdd ? ServerResponse::NoEntity : answer, "msg_leaveGroup"));
}

// --- News about friends ---

/// Not in a fight, and not for one who sees it in the friends window anyway.
bool FriendsUINotification::TakesNews() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (me && me->props && me->props->startPVP) return false;
  if (FriendsUIController::currentTab == FriendUITab::None) return true;
  // Takes back a notice of new friends that still waits; the other two slots keep theirs until the
  // window is closed.
  _friends.text.clear();
  return false;
}

void FriendsUINotification::AddInQueueNewFriend() {
  if (!TakesNews()) return;
  _friends.text = FriendsController::instance->CountNewFriends() > 0 ? Translated("src_Notification_Friend") : "";
}

void FriendsUINotification::AddInQueueNewInvite() {
  if (!TakesNews()) return;
  const std::size_t count = FriendsController::instance->InvitesIds.size();
  _invites.text = Fill(Translated("src_Notification_Invite"), {ToText(count)});
}

void FriendsUINotification::AddInQueueNewMessage(const FriendsChat::Counts& unread) {
  if (!TakesNews()) return;
  // One sender is named, several give the total instead. A single sender whom playerDB lacks
  // leaves the slot as it was.
  if (unread.size() != 1) {
    _messages.text =
        Fill(Translated("src_Notification_Message2"), {ToText(FriendsController::instance->CountNewMessages())});
    return;
  }
  const auto sender = FriendsController::playerDB().find(unread.begin()->first);
  if (sender != FriendsController::playerDB().end())
    _messages.text = Fill(Translated("src_Notification_Message1"), {sender->second.name});
}

void FriendsUINotification::AddInQueueJoinFriend(const std::string& playerId) {
  // Shares its slot, and so the pause of ten seconds, with chat messages: the later of the two
  // replaces the other.
  const auto player = FriendsController::playerDB().find(playerId);
  if (player != FriendsController::playerDB().end() && FriendsController::instance->IsFriend(playerId))
    _messages.text = Fill(Translated("src_Notification_FriendJoin"), {player->second.name});
}
