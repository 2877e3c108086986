/*
 * Builds the three views of an achievement: a tile for its reward, a popup for the moment it is
 * reached and a row for the list. Each function creates the widgets and hands them to the
 * component that fills them later, which is why most texts start empty. The popup and the row both
 * contain the reward tile. Rooms are cut off one after another, so the order of the cuts decides
 * the layout, and what remains goes to the last widget.
 */
#include "content/missions/AchievementPanels.h"

#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "hud/windows/GameTopWindow.h"
#include "missions/achievements/AchivmentProfilePanel.h"
#include "missions/achievements/AchivmentUnlokedPanel.h"
#include "progression/rewards/RewardUI.h"

namespace {

constexpr Vector2 popupSize{500, 92};

// A dark disc with the medal on it. The medal is what is returned, so it alone is replaced by the
// picture of an achievement.
Sprite& AddPicture(const Area& area) {
  AddIcon(area, "round", Palette::Ink);
  return AddIcon(area.Inset(8), "medal");
}

}  // namespace

RewardUIPanel& AddAchievementReward(const Area& area) {
  Sprite& back = AddFrame(area, "tile", Palette::Key);
  RewardUIPanel& reward = back.object.Add<RewardUIPanel>();
  Area room = Inside(back).Inset(6, 8);
  // Switched off but still created, so that the panel has a label to write to.
  reward.titleLabel = Off(AddLabel(room, ""));  // it names the kind of reward, which the picture shows
  reward.amountLabel = AddHudLabel(room.CutBottom(24, 0), "", 22);
  // The picture, the cash and the coin lie on the same room, so two that are shown at once would
  // cover each other.
  reward.productTexture = AddImage(room);
  reward.productTexture->keepsAspect = true;
  reward.cashSprite = AddIcon(room, "cash", Palette::Green);
  reward.coinsSprite = AddIcon(room, "coin", Palette::Yellow);
  return reward;
}

SceneObject& AddAchievementPopup(SceneObject& screen, int depth, Vector2 offset) {
  SceneObject& root = SceneObject::Create("achievement", &screen);
  // Where the popup waits. The offset goes to its content instead, so code that moves this root
  // needn't know about it.
  root.SetLocalPosition({-7, -450, 0});
  AchivmentUnlokedPanel& popup = root.Add<AchivmentUnlokedPanel>();
  popup.panel = AddInterfacePanel(root, depth);
  // Invisible until something raises the alpha.
  popup.panel->alpha = 0;

  Area room = AddPanel(At(root, offset, popupSize));
  AddFrame(Area(*room.parent, popupSize), "card_outline", Palette::Yellow);
  popup.iconSprite = AddPicture(room.CutLeft(76));
  popup.rewardPanel = AddAchievementReward(room.CutRight(76));
  const Area title = room.CutTop(34, 0);
  // The same name in dark, two units to the right and two lower, as a shadow for the yellow one.
  // Both labels need the same text and the same look.
  popup.nameLabel2 =
      AddLabel(Area(*title.parent, Rect{title.rect.x + 2, title.rect.y - 2, title.rect.width, title.rect.height}), "",
               TextLook::Heading, Alignment::Left);
  popup.nameLabel2->color = Palette::Ink;
  popup.nameLabel1 = AddLabel(title, "", TextLook::Heading, Alignment::Left);
  popup.nameLabel1->color = Palette::Yellow;
  popup.descriptionLabel = AddLabel(room, "", TextLook::Small, Alignment::Left);
  return root;
}

AchivmentProfilePanel& AddAchievementRow(const Area& area) {
  const ListRow row = AddRow(area);
  AchivmentProfilePanel& panel = row.object.Add<AchivmentProfilePanel>();
  panel.panel = row.back;
  Area room = row.content;
  // As wide as the row is high, which makes a square.
  panel.achivmentIcon = AddPicture(room.CutLeft(room.rect.height));
  panel.rewardPanel = AddAchievementReward(room.CutRight(room.rect.height));
  // The tile's background sits on the same object as its RewardUIPanel, so Find leads to it and
  // the whole tile becomes the button. The method is bound by its name as a string: who renames it
  // has to change this too.
  Bind(MakeButton(*panel.rewardPanel->object.Find<Sprite>()), *panel.rewardPanel, "ShowProductInMarket");
  const Area state = room.CutRight(136);
  panel.achivmentCount = AddLabel(state, "0/1");
  panel.achivmentCount->maxLines = 1;
  // Lies over the count, in the middle of the same room.
  panel.checkSprite = AddIcon(state.Middle({48, 48}), "check");
  panel.achivmentName = {AddLabel(room.CutTop(30, 0), "", TextLook::Body, Alignment::Left)};
  const Area bar = room.CutBottom(12, 2);
  AddFrame(bar, "pill", Palette::Ink);
  // Two fills of the same size and colour on one bar, for the panel takes a list.
  panel.progressBar = {AddFill(bar, Palette::Yellow), AddFill(bar, Palette::Yellow)};
  panel.achivmentDescription = AddLabel(room, "", TextLook::Small, Alignment::Left);
  return panel;
}

// The lobby uses the same popup with another offset, since its surroundings differ.
HUD_PIECE(HudLayer::Messages) {
  hud.top->panelAchievement = AddAchievementPopup(hud.top->object, HudDepth::Messages, {0, 50});
}
