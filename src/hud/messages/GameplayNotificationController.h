#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector.h"
#include "engine/text/Enums.h"

class Label;
class PlayerBehavior;

NAMED_ENUM(TypeOfNotification, Default = 0, YouWasKilled = 1, YouKilled = 2);

struct TypeNotificationUI {
  TypeOfNotification notificationType{};
  Color notificationColor;
};

/// A line of news at the top of the screen, one at a time. The label switches itself off; then the next one comes.
class GameplayNotificationController : public Component {
 public:
  static thread_local Ref<GameplayNotificationController> instance;

  std::vector<TypeNotificationUI> notificationTypeUI;
  Ref<Label> lableTop, lableDown;

  /// Smaller priorities come first. What comes due behind the screen of a round, or of loading, is dropped.
  void AddTopNotification(const std::string& text, int priority, TypeOfNotification type, bool allowDuplicate = true);
  void ShowTopNotification(const std::string& text, const Color& color);
  /// The line at the bottom shows nothing in this release.
  void AddDownNotification([[maybe_unused]] const std::string& text, [[maybe_unused]] int priority, TypeOfNotification,
                           [[maybe_unused]] bool allowDuplicate = true,
                           [[maybe_unused]] bool needAdditionalBackground = false) {}
  void ClearBufer();
  Color GetColorForNotification(TypeOfNotification type) const;

  void Wake() override;
  void Update() override;

 private:
  struct GPNotificationMessage {
    std::string text;
    int priority;
    Color color;
  };

  std::vector<GPNotificationMessage> _messagesQueueTop;
};

/// Names whoever takes the lead, one after the other.
class LeaderHUD : public Component {
 public:
  Ref<Label> labeltText;

  void NewLeader(PlayerBehavior& leader);
  void Hide();

  void Start() override;

 private:
  void Show();
  void Move(float alpha, float rise, float seconds);

  std::optional<Vector3> _startPos;  // where it stands while it is shown
  std::string _leader, _announced;
  bool _isShown = false;
  bool _isNewsWaiting = false;  // however often the lead changes, the last one is told of
};
