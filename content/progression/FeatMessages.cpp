/*
 * Builds the HUD layer that announces feats, a new reputation level and a found coin. The manager
 * receives two containers at the same spot and one example of each message as a pattern. The
 * examples hang under a switched-off object, so they don't show themselves. Each one is laid out
 * by cutting pieces off a shared `room`, so the order of the cuts decides where things land.
 */
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/ui/Ui.h"
#include "progression/rewards/GameplayRewardManager.h"
#include "progression/rewards/RewardMessage.h"

namespace {

constexpr Vector2 featSize{220, 48};  // between the stick and the fire buttons of a tablet

// Points `room` at the inside of the new plate, so each message starts its layout afresh. The
// inset leaves 200 by 36 of the 220 by 48, which makes an icon cut at 36 square.
template <typename Kind>
Kind& AddFeatMessage(SceneObject& examples, Area& room, const Color& color = Palette::Ink.WithAlpha(0.55f)) {
  Widget& plate = AddPlate(At(examples, {}, featSize), "feat", color);
  room = Inside(plate).Inset(10, 6);
  return plate.object.Add<Kind>();
}

}  // namespace

HUD_PIECE(HudLayer::Messages) {
  GameplayRewardManager& feats = AddLayer(hud.root, "feats", HudDepth::Messages).Add<GameplayRewardManager>();
  feats.GameplayMessageContainer = AddGroup(At(feats.object, {0, -196}, featSize), "events");
  feats.OtherMessageContainer = AddGroup(At(feats.object, {0, -196}, featSize), "other news");
  feats.reputationLevels = {
      {"Newcomer", "person", 0}, {"Local", "star", 500}, {"Boss", "medal", 2000}, {"Legend", "crown", 8000}};

  SceneObject& examples = Off(SceneObject::Create("examples", &feats.object));
  Area room(examples, Vector2{});
  auto& event = AddFeatMessage<GameplayEventMessage>(examples, room, Palette::Ink.WithAlpha(0.8f));
  event.iconSprite = AddIcon(room.CutLeft(36, 6), "star");
  // Placed on the message itself and not cut from `room`, so the name keeps its full width.
  event.pointsLabel = AddHudLabel(At(event.object, {80, 34}, {64, 28}), "", 26, Palette::Yellow);
  event.nameLabel = AddHudLabel(room, "", 26);
  event.nameLabel->effect = event.pointsLabel->effect = TextEffect::Outline;
  feats.eventMessage = event;

  auto& level = AddFeatMessage<NewReputationLevelMessage>(examples, room);
  level.iconSprite = AddIcon(room.CutLeft(36), "star", Palette::Yellow);
  AddHudLabel(room.CutTop(15, 0), Term("Hud/Reputation"), 14, Palette::QuietText);
  level.reputationNameLabel = AddHudLabel(room, "", 20);
  feats.reputationMessage = level;

  auto& coin = AddFeatMessage<HiddenCoinCollectedMessage>(examples, room);
  AddIcon(room.CutLeft(36), "coin", Palette::Yellow);
  coin.textLabel = AddHudLabel(room, "", 24);
  feats.hiddenCoinMessage = coin;
}
