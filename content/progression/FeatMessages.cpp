#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/ui/Ui.h"
#include "progression/rewards/GameplayRewardManager.h"
#include "progression/rewards/RewardMessage.h"

namespace {

template <typename Kind>
Kind& AddFeatMessage(SceneObject& examples, Area& room) {
  Widget& plate = AddPlate(At(examples, {}, {280, 48}), "feat");
  room = Inside(plate).Inset(10, 6);
  return plate.object.Add<Kind>();
}

}  // namespace

HUD_PIECE(HudLayer::Messages) {
  GameplayRewardManager& feats = AddLayer(hud.root, "feats", HudDepth::Messages).Add<GameplayRewardManager>();
  feats.GameplayMessageContainer = AddGroup(At(feats.object, {0, -100}, {280, 48}), "events");
  feats.OtherMessageContainer = AddGroup(At(feats.object, {0, -100}, {280, 48}), "other news");
  feats.reputationLevels = {
      {"Newcomer", "person", 0}, {"Local", "star", 500}, {"Boss", "medal", 2000}, {"Legend", "crown", 8000}};

  SceneObject& examples = Off(SceneObject::Create("examples", &feats.object));
  Area room(examples, Vector2{});
  auto& event = AddFeatMessage<GameplayEventMessage>(examples, room);
  event.iconSprite = AddIcon(room.CutLeft(36), "star");
  event.pointsLabel = AddHudLabel(room.CutRight(64), "", 26, Palette::Yellow);
  event.nameLabel = AddHudLabel(room, "", 24);
  feats.eventMessage = event;

  auto& level = AddFeatMessage<NewReputationLevelMessage>(examples, room);
  level.iconSprite = AddIcon(room.CutLeft(36), "star", Palette::Yellow);
  AddHudLabel(room.CutLeft(110), Term("Hud/Reputation"), 20, Palette::QuietText);
  level.reputationNameLabel = AddHudLabel(room, "", 24);
  feats.reputationMessage = level;

  auto& coin = AddFeatMessage<HiddenCoinCollectedMessage>(examples, room);
  AddIcon(room.CutLeft(36), "coin", Palette::Yellow);
  coin.textLabel = AddHudLabel(room, "", 24);
  feats.hiddenCoinMessage = coin;
}
