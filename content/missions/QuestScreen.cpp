/*
 * Adds the weekly quests to the lobby: a menu button with a badge, and a screen with a strip of
 * seven days, a countdown and three tasks. The helpers build one reward, task or day each and put
 * its widgets into the fields of its component; WeeklyQuestUI keeps the days and tasks in the
 * order in which they are laid out. What is shown when is left to those components.
 */
#include "content/hud/Words.h"
#include "content/lobby/LobbyScreen.h"
#include "content/progression/RewardTiles.h"
#include "lobby/controllerMenu.h"
#include "missions/weekly/WeeklyQuestUI.h"

namespace {

/// On one line, the picture beside the count.
RewardUI& AddTaskReward(const Area& area) {
  Area room = Inside(AddGroup(area, "reward"));
  RewardUI& reward = room.parent->Add<RewardUI>();
  AddFrame(room, "tile", Palette::Key);
  room = room.Inset(8, 6);
  // All four pictures lie on this one place, so only one of them can be on show at a time.
  const Area icon = room.CutLeft(38, 4);
  reward.cashSprite = AddIcon(icon, "cash", Palette::Green);
  reward.goldSprite = AddIcon(icon, "coin", Palette::Yellow);
  reward.xpSprite = AddIcon(icon, "experience", Palette::Cyan);
  reward.texture = AddImage(icon);
  reward.texture->keepsAspect = true;
  reward.count = AddHudLabel(room, "", 25);
  return reward;
}

WeeklyDayTaskUI& AddTask(const Area& area) {
  Area room = AddCard(area);
  WeeklyDayTaskUI& task = room.parent->Add<WeeklyDayTaskUI>();
  task._titleIcon = AddIcon(room.CutLeft(52).Middle({44, 44}), "flag", Palette::Yellow);

  // The check mark and the take button share these 150, so they must not be shown together. The
  // reward and the count are cut from the right after that, and the title gets what is left.
  const Area state = room.CutRight(150);
  task._doneSprite = AddIcon(state.Middle({44, 44}), "check", Palette::Green);
  Button& take = AddButton(state, Term("Hud/Take"), ButtonLook::Main);
  task._giveButton = Bind(take, task, "GiveReward").object;
  GiveThumbRoom(take.object);
  task._rewardUI = AddTaskReward(room.CutRight(124).Middle({124, 50}));
  task._progressLable = AddLabel(room.CutRight(80), "0/1", TextLook::Heading);
  task._titleLable = AddLabel(room, "", TextLook::Body, Alignment::Left);
  return task;
}

WeeklyDayRewardUI& AddDay(const Area& area) {
  Area room = Inside(AddGroup(area, "day"));
  WeeklyDayRewardUI& day = room.parent->Add<WeeklyDayRewardUI>();
  AddFrame(room, "card", Palette::Card);
  day._currentDaySprite = AddFrame(room, "card_outline", Palette::Yellow);
  // Keeps the whole card, since room is inset next; the veil near the end has to cover the edges
  // too.
  const Area all = room;
  room = room.Inset(8);
  const Area head = room.CutTop(32, 4), foot = room.CutBottom(28, 4);
  day._dayLabel = AddLabel(head, "", TextLook::Small);
  day._rewardUI = AddRewardTile(room);
  day._questsComplete = AddLabel(foot, "0/3", TextLook::Small);
  // Cuts from copies: the flag and the check mark lie over the corner and the foot, and take no
  // room from the labels.
  day._checkPointSprite = AddIcon(Area(*all.parent, all.rect).CutRight(26, 0).CutTop(26, 0), "flag", Palette::Orange);
  day._doneSprite = AddIcon(Area(foot).CutRight(28, 0), "check", Palette::Green);
  day._notActive = AddFrame(all, "card", Palette::Ink.WithAlpha(0.4f)).object;
  day._giveButton = Bind(AddButton(head, Term("Hud/Take"), ButtonLook::Main), day, "GiveReward").object;
  GiveThumbRoom(*day._giveButton, {0, -1});
  return day;
}

}  // namespace

LOBBY_PIECE(30) {
  Button& button = lobby.AddMenuButton("list", Term("Quests/Title"), Palette::Cyan);
  WeeklyQuestMainMenuButton& entry = button.object.Add<WeeklyQuestMainMenuButton>();
  // The parent is taken, so that the whole badge is switched off and not just the part that
  // AddBadge returns.
  entry._newSprite = Off(*AddBadge(Inside(*button.target)).object.Parent());

  WeeklyQuestUI& quests = lobby.menu.object.Add<WeeklyQuestUI>();
  quests.container = lobby.AddScreen("quests");
  Window window = AddLobbyWindow(*quests.container, Term("Quests/Title"));
  Bind(window.close, quests, "Close");

  for (const Area& place : window.content.CutTop(170, 14).Columns(7, 8))
    quests._weeklyDayRewardUIs.emplace_back(AddDay(place));
  Area head = window.content.CutTop(30, 8);
  const Area countdown = AddSwitchable(head.CutRight(340), "countdown");
  quests._timerGO = countdown.parent;
  Area time = countdown;
  quests._timerText = AddLabel(time.CutRight(110), "", TextLook::Body, Alignment::Right);
  quests._timerText->color = Palette::Yellow;
  AddLabel(time, Term("Quests/NextDay"), TextLook::Small, Alignment::Right);
  AddLabel(head, Term("Quests/Today"), TextLook::Body, Alignment::Left);
  AddLabel(window.content.CutBottom(26, 6), Term("Quests/Hint"), TextLook::Small);
  for (const Area& place : Inside(AddGroup(window.content, "tasks")).Rows(3, 8))
    quests._weeklyDayTaskUIs.emplace_back(AddTask(place));
}
