#pragma once

#include "engine/core/Component.h"

class Label;
class Sprite;
struct GameplayEvent;

/// Base of the messages about feats. One fades in, stays for a while, fades out, and asks for the next.
class RewardMessage : public Component {
 public:
  /// The one on the screen, or none.
  static thread_local Ref<RewardMessage> instance;

  float liveTime = 2;

  /// From now on its time runs.
  virtual void SetMessageInfo(const GameplayEvent& event);
  void RemoveWithAnimation();
  void DestroyMe();

  void Wake() override { instance = this; }
  void Start() override;
};

class GameplayEventMessage : public RewardMessage {
 public:
  Ref<Sprite> iconSprite;
  Ref<Label> nameLabel, pointsLabel;

  static int GetEventXP(const GameplayEvent& event);
  void SetMessageInfo(const GameplayEvent& event) override;
};

class NewReputationLevelMessage : public RewardMessage {
 public:
  Ref<Sprite> iconSprite;
  Ref<Label> reputationNameLabel;

  void SetMessageInfo(const GameplayEvent& event) override;
};

class HiddenCoinCollectedMessage : public RewardMessage {
 public:
  Ref<Label> textLabel;

  void SetMessageInfo(const GameplayEvent& event) override;
};

/// The player's level of reputation.
class NewReputationRewardPanel : public Component {
 public:
  Ref<Sprite> titleSprite;
  Ref<Label> titleLabel;

  void Init();
  void Close();
};
