#pragma once

#include <deque>
#include <functional>
#include <set>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Vector.h"
#include "social/chat/FriendsChat.h"
#include "social/friends/ServerResponse.h"

class Button;
class Label;
class Tween;

/// What pressing the button of a notice does to the others that wait.
enum class TypeMessage : uint8_t { None, Invite };  // an invitation to a party discards all others

/// Short notices that slide in one after the other: invitations with a button first, then answers of the backend, then
/// news about friends. What waits is lost with the scene.
class FriendsUINotification : public Component {
 public:
  static thread_local Ref<FriendsUINotification> instance;
  static thread_local Event<> showErrorOver;  // the player can read what went wrong, or well

  Ref<SceneObject> _mainPanel;  // slides
  Ref<SceneObject> PasiveNotification, ActiveNotification;
  Ref<Label> lbMessagePasiveNotification, lbMessageActiveNotification;
  Ref<Button> button, buttonSkip;  // nothing reads buttonSkip yet
  Ref<Label> buttonLable;
  float timeActive = 5;  // how long one with a button stays

  /// At once, in place of what is shown.
  void ShowNotification(const std::string& message);
  /// In its turn.
  void AddInQueueWarninMsg(const std::string& message) { msgError.push_back(message); }
  /// One with a button. It can also be declined; who does neither finds it among his requests.
  void AddInQueueActiveMsg(const std::string& text, const std::string& buttonText, std::function<void()> OnClick,
                           TypeMessage type, std::function<void()> OnDecline = nullptr);
  /// The backend lists invitations again and again. Each is offered once in a scene, so again after a match.
  bool IsNewOffer(const std::string& invitation) { return _offered.insert(invitation).second; }
  /// Ends the one that is shown.
  void HideNotification();
  void Decline();

  // --- What the backend has answered: to requests and invitations, to joining a party, to leaving it ---
  void AddInQueueWarninMsg(ServerResponse answer);
  void AddInQueueAcceptParty(ServerResponse answer);
  void AddInQueueWarninForLeavePartyMsg(ServerResponse answer);

  /// A friend has come into the game.
  void AddInQueueJoinFriend(const std::string& playerId);

  void Wake() override { instance = this; }
  void OnEnable() override;
  void OnDisable() override;
  void OnPause(bool isPaused) override;

 private:
  struct ActiveMessage {
    std::string text, buttonText;
    std::function<void()> OnClick;
    TypeMessage type;
    std::function<void()> OnDecline;
  };
  /// Of one kind. The latest text stands, and the next ones wait a while.
  struct News {
    std::string text;  // empty: none
    double earliest = 0;
  };

  Routine ControllerNotification();
  void ShowNotification(const ActiveMessage& message);
  bool ShowNews(News& news, double pause);
  void SlideIn(float stay, std::function<void()> onArrival = nullptr);
  Tween& Slide(Vector3 place);
  void BeIdle();
  void ClearNotificationWithInvite();

  void AddInQueueNewFriend();
  void AddInQueueNewInvite();
  void AddInQueueNewMessage(const FriendsChat::Counts& unread);
  bool TakesNews();

  News _invites, _friends, _messages;
  std::deque<std::string> msgError;
  std::deque<ActiveMessage> activeMsgs;
  std::function<void()> _decline;  // the one that is shown
  bool _offersParty = false;       // likewise
  std::set<std::string> _offered;
  bool canShowNotification = true;  // nothing is shown
  bool _isWarning = false;          // an answer is
  Ref<Tween> _tween;
};
