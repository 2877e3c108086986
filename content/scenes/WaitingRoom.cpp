/*
 * Builds the screen a player sees while a match is being searched for. The widgets are laid out in
 * code and handed to MatchMakingUI through its fields, and the labels it is given start out empty.
 * AddRoulette joins the strip of map cards, its SpinScroll and one example card, then the scene
 * adds the texts, the cancel button and the tips. The MatchmakingController stands on an object of
 * its own, outside the interface, and is tied to it by the panel it gets for blocking.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/lobby/LobbyScreen.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "engine/core/SceneObject.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/layout/ScrollView.h"
#include "engine/widgets/layout/WrapLayout.h"
#include "lobby/widgets/AnimatedWidgets.h"
#include "lobby/widgets/CloseOnEscape.h"
#include "net/matchmaking/MatchMakingUI.h"
#include "net/matchmaking/MatchmakingController.h"
#include "net/matchmaking/RoomButtons.h"
#include "net/matchmaking/SpinScroll.h"

namespace {

// The card, the band behind it, the step of the strip and the yellow frame are all derived from
// this size: the band becomes 290 + 44 = 334 high and one step 400 + 20 = 420 wide.
constexpr Vector2 mapCardSize{400, 290};

MatchMakingMapUI& AddMapCard(SceneObject& holder) {
  Sprite& back = AddFrame(Area(holder, mapCardSize), "panel", Palette::Key);
  MatchMakingMapUI& card = back.object.Add<MatchMakingMapUI>();
  const Area room = Inside(back).Inset(10);
  AddIcon(room.Inset(70), "question", Palette::QuietText);  // where there is no picture
  card.mainTexture = AddImage(room);
  card.mainTexture->uv = {0.1f, 0, 0.8f, 1};

  Area chosen = AddSwitchable(room, "chosen");
  card.typeSettings = chosen.parent->Add<GameTypeSettingsUI>();
  Area foot = chosen.CutBottom(96);
  AddFrame(foot, "plain", Palette::Ink.WithAlpha(0.8f));
  foot = foot.Inset(14, 8);
  // Each cut takes its part away from the foot, so the order makes the layout: the heading on top,
  // then the icon and the count from the right, and the map type gets what is left.
  card.typeSettings->_gameType = AddLabel(foot.CutTop(44, 0), "", TextLook::Heading, Alignment::Left);
  card.typeSettings->_gameType->color = Palette::Yellow;
  AddIcon(foot.CutRight(30, 6), "people");
  card.typeSettings->_count = AddLabel(foot.CutRight(80), "", TextLook::Body, Alignment::Right);
  card.typeSettings->_mapType = AddLabel(foot, "", TextLook::Body, Alignment::Left);
  return card;
}

void AddRoulette(MatchMakingUI& ui, SceneObject& root) {
  const Area band(root, Vector2{2400, mapCardSize.y + 44});
  AddFrame(band, "plain", Palette::Ink.WithAlpha(0.75f));
  SceneObject& view = band.Add("strip");
  Panel& panel = AddInterfacePanel(view, 1);
  panel.clips = true;
  panel.clipSize = {1720, band.rect.height};

  SpinScroll& spin = view.Add<SpinScroll>();
  spin.scrollView = view.Add<ScrollView>();
  spin.scrollView->movesX = true;
  spin.scrollView->movesY = false;
  spin.wrapContent = SceneObject::Create("cards", &view).Add<WrapLayout>();
  spin.rewardUIwidth = Rounded(mapCardSize.x) + 20;
  spin.iterationsCount = 1;
  spin.lerpMiltiplayer = 6000;
  ui.spinScroll = spin;
  ui._grid = spin.wrapContent->object;
  // The example lies in the band and not under the grid, so the grid holds no cards when
  // MatchMakingUI receives it.
  ui._exampleButton = AddMapCard(*AddSwitchable(band, "template", false).parent);
  ui.lerpMiltiplayer = 0.2f;

  // The frame hangs on the band instead of the strip, so it neither moves with the cards nor is
  // cut off by the strip's clipping.
  SceneObject& front = band.Add("mark");
  AddInterfacePanel(front, 2);
  AddFrame(Area(front, mapCardSize).Inset(-8), "outline", Palette::Yellow);
}

}  // namespace

SCENE("Connected") {
  SceneObject& root = AddInterface(Palette::Ink);
  AddBackdrop(root);
  MatchMakingUI& ui = root.Add<MatchMakingUI>();
  AddRoulette(ui, root);

  Area head = AtScreen(root, Side::Middle, Side::High, {780, 170}, 24);
  Outlined(AddLabel(head.CutTop(60, 0), Term("Search/Title"), TextLook::Title));
  ui._waitTime = Outlined(AddLabel(head.CutTop(48, 0), "", TextLook::Heading));
  ui._waitTime->color = Palette::Yellow;
  ui._status = Outlined(AddLabel(head, ""));

  Area foot = AtScreen(root, Side::Middle, Side::Low, {900, 170}, 24);
  Button& cancel = AddButton(foot.CutBottom(72).Middle({280, 72}), Term("Lobby/Cancel"), ButtonLook::Danger);
  cancel.object.Add<ButtonGoToLobby>();
  cancel.object.Add<CloseOnEscape>();
  ui._backButton = cancel.object;
  const Area broken = AddSwitchable(foot.Middle({520, 56}), "broken weapon");
  AddWarning(broken, Term("Lobby/BrokenWeapon"));
  ui._brokenWeaponInfo = broken.parent;
  ui._tipsLabel = Outlined(AddLabel(foot, "")).object;
  TextViewer& tips = ui._tipsLabel->Add<TextViewer>();
  // The keys count from 1 to 15 without leading zeros, so a new tip needs the next number and a
  // higher bound here.
  for (int i = 1; i <= 15; ++i) tips.localizationKeys.push_back(Join("Loading_Screens/Lobby_to_Game_podskazki_", i));
  tips.random = tips.timeForChar = true;
  tips.animationTime = 0.02f;
  tips.timeBetwenText = 5;

  SceneObject& cover = SceneObject::Create("busy", &root);
  MatchmakingController& search = SceneObject::Create("search").Add<MatchmakingController>();
  search._blockPanel = AddInterfacePanel(cover, 10);
  AddVeil(cover);
  // The panel handed to the controller belongs to this object, so the veil stays away until the
  // object is switched on.
  cover.SetActive(false);

  AddMusic(search.object, "Pause");
}
