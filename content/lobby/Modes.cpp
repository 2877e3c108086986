/*
 * Builds the lobby's ways into a match and draws the pictures they show. Two lobby pieces put
 * buttons on the menu and hang screens behind them. The controllers sit on the menu or on a
 * screen, are handed their widgets here, and are called by the names of their operations. Cards
 * and tiles are built once as examples and given to the controller of their grid. The content
 * group registers pictures under paths, and for the cards of the modes these come from the same
 * function as the paths loaded on the screen.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/lobby/LobbyScreen.h"
#include "content/modes/Arena.h"
#include "content/modes/Mode.h"
#include "content/picture/Portrait.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Resources.h"
#include "engine/localisation/LocalisedLabel.h"
#include "engine/maths/Shapes.h"
#include "engine/picture/PackedTexture.h"
#include "engine/picture/Texture.h"
#include "engine/text/Text.h"
#include "engine/widgets/Anchors.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/TypeGame.h"
#include "lobby/controllerMenu.h"
#include "lobby/play/GameModesUI.h"
#include "lobby/play/OfflineEntries.h"
#include "lobby/play/PlayButtons.h"
#include "lobby/play/StartLoadLevelWindow.h"
#include "lobby/widgets/CloseOnEscape.h"
#include "lobby/widgets/PressEffects.h"
#include "net/matchmaking/ManagerSelectMap.h"
#include "net/matchmaking/RoomButtons.h"
#include "progression/rewards/FirstWinConfig.h"

/// The ways into a match: the cards of the modes, the search, and training on a map of one's choice.
namespace {

// A card is that wide where the screen has room for four.
constexpr float cardWidth = 306, cardHeight = 158, cardGap = 12, cardFoot = 62;

// Both the loading in AddModeChoice and the registering in the content group go through this path,
// so the two can't drift apart. The type "TDM" gives "Textures/Modes/TDM".
std::string CardPicture(const Mode& mode) { return Join("Textures/Modes/", mode.type); }

/// Keeps its distance from the card's sides, or from one of them.
template <std::derived_from<Widget> T>
T& OnCard(SelectedGameModeUI& card, T& part, Side side = Side::Middle) {
  // The part's position must be counted from the middle of a card 306 wide, so call this while the
  // card still has its first size. A sign 156 wide with its middle at 67 reaches from -11 to 145.
  // That is 142 from the left side and -8 from the right one.
  const float middle = part.object.LocalPosition().x, half = static_cast<float>(part.width) / 2;
  Anchors& anchors = part.object.template Add<Anchors>();
  anchors.target = card.object;
  anchors.followsEachFrame = false;
  // Side::High sets only the distance from the right and Side::Low only that from the left, so
  // such a part isn't tied to the opposite side. Side::Middle sets both, and the part stretches
  // with the card.
  if (side != Side::High) anchors.left = {0, middle - half + cardWidth / 2};
  if (side != Side::Low) anchors.right = {1, middle + half - cardWidth / 2};
  return part;
}

/// A small sign in the upper right corner.
Area AddPaySign(SelectedGameModeUI& card, Area corner, const char* name) {
  // The corner comes by value, so each sign cuts its 156 from a fresh copy and both signs land on
  // the same spot. The negative inset afterwards makes the room for the content larger again.
  Widget& sign = OnCard(card, AddGroup(corner.CutRight(156), name), Side::High);
  return AddCard(Inside(sign), Palette::Ink.WithAlpha(0.75f)).Inset(-4, -6);
}

void AddPaySigns(SelectedGameModeUI& card, const Area& corner) {
  Area win = AddPaySign(card, corner, "first win");
  // The area's parent is the dark card drawn inside the sign, and one step further up is the group
  // of the whole sign. The component goes there, so it belongs to background, icons and text
  // together.
  FirstWinUi& hint = win.parent->Parent()->Add<FirstWinUi>();
  // Cash and coin are laid on the same 22 units, and the hint holds both of them.
  const Area icon = win.CutLeft(22, 4);
  hint._uiSpriteCash = AddIcon(icon, "cash", Palette::Green);
  hint._uiSpriteGold = AddIcon(icon, "coin", Palette::Yellow);
  hint._uiLabelDescription = AddLabel(win, "", TextLook::Small);
  hint._uiLabelDescription->maxLines = 1;
  card._firstWinUi = hint;

  Area twice = AddPaySign(card, corner, "first match");
  AddIcon(twice.CutLeft(22, 4), "cash", Palette::Green);
  AddLabel(twice, Term("GameModes/FirstMatchTwice"), TextLook::Small).maxLines = 1;
  card.firstMatchPaysTwice = *twice.parent->Parent();
}

/// Over the picture, in place of the button.
void AddRefusal(SelectedGameModeUI& card, const Area& picture) {
  // The refusal covers only the picture. The foot with the title and description stays readable.
  Widget& refusal = OnCard(card, AddGroup(picture, "not now"));
  card._notActiveButton = refusal.object;
  OnCard(card, AddFrame(Inside(refusal), "plain", Palette::Ink.WithAlpha(0.6f)));
  // The picture is 158 - 62 = 96 high. Taking 58 from the bottom leaves 38 above, and the signs
  // need 8 + 28 = 36 of it.
  Area room = Inside(refusal).CutBottom(58).Middle({200, 56});  // below the signs of the pay
  AddIcon(room.CutTop(28, 2), "lock");
  // The lock takes 28 and a gap of 2 out of 56. All three reasons share the 26 left, so they would
  // overprint each other if shown together.
  const auto add = [&](const Caption& reason) -> Label& { return AddLabel(room, reason, TextLook::Small); };
  // This reason starts empty and is kept as a label, so that its text can be set. The other two
  // have fixed terms, and only their objects are kept.
  card._needLevelToPlayLabel = add("");
  card._commingSoonLabel = add(Term("Lobby/ComingSoon")).object;
  card._onlyForGroupLeaderLabel = add(Term("Lobby/OnlyLeader")).object;
}

// Builds the card from back to front: picture, foot, refusal, signs, outline and last the button.
// What is added later lies higher, so a new part belongs before the button or it would cover it.
SelectedGameModeUI& AddModeCard(SceneObject& holder) {
  Widget& back = AddGroup(Area(holder, Vector2{cardWidth, cardHeight}), "card");
  SelectedGameModeUI& card = back.object.Add<SelectedGameModeUI>();
  const Area all = Inside(back);
  card.gameModePreshowSprite = OnCard(card, AddImage(all));

  Area room = all;
  Area foot = room.CutBottom(cardFoot, 0);
  OnCard(card, AddFrame(foot, "plain", Palette::Ink.WithAlpha(0.75f)));
  foot = foot.Inset(10, 3);
  // The foot of 62 loses 3 above and below, which leaves 56: 22 for the description and 34 for the
  // title. The TDM terms are only a first content. The LocalisedLabel that comes with each is
  // looked up below and handed to the card.
  Label& about = OnCard(card, AddLabel(foot.CutBottom(22, 0), Term("GameModes/TDM"), TextLook::Small));
  Label& title = OnCard(card, AddLabel(foot, Term("Common/TDM")));
  title.fontSize = 24;
  about.fontSize = 16;
  about.maxLines = title.maxLines = 1;
  card.description = about.object.Find<LocalisedLabel>();
  card.gameTitleLocalization = title.object.Find<LocalisedLabel>();
  AddRefusal(card, room);

  Area corner = room.Inset(8).CutTop(28);
  AddPaySigns(card, corner);
  Widget& badge = OnCard(card, AddGroup(corner.CutLeft(64), "new"), Side::Low);
  AddFrame(Inside(badge), "card", Palette::Red);
  AddLabel(Inside(badge).Inset(6, 2), Term("Lobby/New"), TextLook::Small).color = Palette::White;
  card._newGameModeLabel = badge.object;

  // The outline reaches 4 beyond the card on each side and begins switched off.
  card.mark = Off(OnCard(card, AddFrame(all.Inset(-4), "outline", Palette::Yellow))).object;
  Widget& play = OnCard(card, AddGroup(all, "join"));  // last, to lie on top
  // The group has no picture of its own, so the button is given the card's picture as its target.
  MakeButton(play).target = card.gameModePreshowSprite;
  card._activePlayButton = play.object;
  card.buttonPlayGame = play.object.Add<ButtonPlayChoosedGame>();
  // The card is an example for the grid, not a mode to be played, so it is hidden once everything
  // in it is in place.
  Off(back);
  return card;
}

/// Answers its way back.
Button& AddScreenHead(SceneObject& screen, const Caption& title) {
  // The back button is not bound to an operation here. The caller has to do that, as AddModeChoice
  // does with "Hide".
  AddBackdrop(screen);
  AddLabel(AtScreen(screen, Side::Middle, Side::High, {600, 64}, 20), title, TextLook::Title);
  Button& back = AddIconButton(AtScreen(screen, Side::Low, Side::High, {84, 64}, 20), "back");
  back.object.Add<CloseOnEscape>();
  return back;
}

GameModesUI& AddModeChoice(LobbyScreen& lobby) {
  GameModesUI& modes = lobby.menu.object.Add<GameModesUI>();
  // The order of the list is that of PlayedModes. The content group uses the same condition for
  // its pictures, so each texture loaded here has been registered there. The last value is the
  // reverse of isNew.
  for (const Mode& mode : PlayedModes())
    if (mode.wayIn == WayIn::Card)
      modes.gameModes.push_back({mode.type, 1, Resources::Load<Texture>(CardPicture(mode)), Join("Common/", mode.type),
                                 Join("GameModes/", mode.type), !mode.card.isNew});
  SceneObject& screen = lobby.AddScreen("modes");
  modes._gameModesHolder = screen;
  Bind(AddScreenHead(screen, Term("Lobby/ChooseMode")), modes, "Hide");
  // A tiny area serves as the point the grid hangs from. It lies 92 + 79 = 171 below the top,
  // which is the middle of the first row, so the cards begin at about 92. The head ends at 20 + 64
  // = 84.
  Grid& cards = AtScreen(screen, Side::Middle, Side::High, {2, 2}, 92 + cardHeight / 2).parent->Add<Grid>();
  cards.cellsPerLine = 4;
  cards.cellWidth = 0;  // until the screen is known
  cards.cellHeight = cardHeight + cardGap;
  cards.pivot = {0.5f, 1};
  modes._cards = cards;
  modes._gameModeDummy = AddModeCard(cards.object);
  // The same 12 that the rows already have in cellHeight, 158 + 12 = 170.
  modes.gap = cardGap;

  // Of the height of 104 the button takes 68 and a gap of 6, which leaves 30 for the hint.
  Area foot = AtScreen(screen, Side::Middle, Side::Low, {420, 104}, 20);
  AddButton(foot.CutBottom(68, 6), Term("Lobby/FindGame"), ButtonLook::Good, "search").object.Add<ButtonFindGame>();
  AddLabel(foot, Term("Lobby/FindGameHint"), TextLook::Small).object.name = "hint";
  const Area broken = AddSwitchable(AtScreen(screen, Side::High, Side::Low, {260, 76}, 20), "broken weapon");
  AddWarning(broken, Term("Lobby/BrokenWeapon"));
  modes._brokenWeaponInfo = broken.parent;
  return modes;
}

// --- Training ---

void AddMapWindow(LobbyScreen& lobby) {
  StartLoadLevelWindow& map = lobby.menu.object.Add<StartLoadLevelWindow>();
  // One screen serves as both panel and background, so switching either switches the whole window.
  map.panel = map.background = lobby.AddScreen("map", 120);
  Window window = AddLobbyWindow(*map.panel, "", {680, 610});
  Bind(window.close, map, "HideWindow");
  map.levelName = window.title;

  const Area picture = window.content.CutTop(364);
  // Four frames of different colours lie on one spot. The preview is added after them and inset by
  // 5, so a frame shows only as a border of that width.
  map.BackgroundUnlock = AddFrame(picture, "card", Palette::Key).object;
  map.BackgroundLock = AddFrame(picture, "card", Palette::Red).object;
  map.BackgroundRespect = AddFrame(picture, "card", Palette::Green).object;
  map.BackgroundElite = AddFrame(picture, "card", Palette::Yellow).object;
  map.mapPreview = AddImage(picture.Inset(5));
  Area standing = picture.Inset(16);
  map.timerLable = Outlined(AddLabel(standing.CutTop(32), ""));
  // The bar is cut from the bottom before its label, so it lies lowest and the label stands above
  // it.
  map.reputationBar = AddFill(standing.CutBottom(8), Palette::Yellow);
  map.reputationLable = Outlined(AddLabel(standing.CutBottom(32), ""));

  const Area foot = window.content.CutBottom(76, 4).Middle({320, 76});
  map.ButtonsUnlock =
      Bind(AddButton(foot, Term("Lobby/Start"), ButtonLook::Main, "play"), map, "LoadSelectedLevel").object;
  // The lock takes the place of the start button, and the two hints below share one place in the
  // same way. The window keeps each as an object of its own to switch.
  map.ButtonsLock = AddIcon(foot, "lock", Palette::QuietText).object;
  map.rounds = AddLabel(window.content, Term("Lobby/TrainingHint"), TextLook::Small).object;
  map.freePlay = AddLabel(window.content, Term("Lobby/TrackHint"), TextLook::Small).object;
}

SceneObject& AddMapChoice(LobbyScreen& lobby) {
  SceneObject& screen = lobby.AddScreen("training", 110);
  const Window window = AddLobbyWindow(screen, Term("Lobby/Training"), {980, 330});
  Closes(window.close, screen);
  const List list = AddSideList(window.content, 235);
  // The order follows the names of the tiles' objects, so whoever fills the list decides the order
  // by naming them.
  list.grid.sortsByName = true;

  // The tile is an empty example. MapInfo gets its picture, name and selection mark, and
  // ManagerSelectMap gets the tile as its ExampleButton.
  const PictureTile tile = AddTile(TemplateCell(list.grid), "", Palette::Blue, "", 0);
  MapInfo& card = tile.object.Add<MapInfo>();
  card.levelPreview = tile.picture;
  card.lbNameMap = tile.name;
  card.selectMap = tile.selected;
  tile.object.Add<PvpMapButton>();
  ManagerSelectMap& choice = list.grid.object.Add<ManagerSelectMap>();
  choice.ExampleButton = card;
  screen.Add<PVPmapLocalize>().mapManager = choice;
  return screen;
}

}  // namespace

LOBBY_PIECE(0) {
  Button& play =
      AddButton(AtScreen(lobby.mainMenu, Side::High, Side::Low, {360, 112}), Term("Start/Play"), ButtonLook::Main);
  play.object.name = "play";
  LabelOn(play).fontSize = 56;
  play.object.Add<PressScaleButton>();
  Bind(play, AddModeChoice(lobby), "Show");
}

LOBBY_PIECE(90) {
  // C++ doesn't fix which of the two arguments is built first, so neither the button nor the
  // screen may rely on the other.
  Opens(lobby.AddSmallButton(lobby.playRow, "aim", Term("Lobby/Training")), AddMapChoice(lobby));
  AddMapWindow(lobby);

  // For the city's buttons.
  PlayOfflineWindow& offer = lobby.menu.object.Add<PlayOfflineWindow>();
  offer.window = lobby.AddScreen("play offline", 130);
  // One answer is given, so answers[0] is the only valid index below.
  const Dialog dialog =
      AddDialog(*offer.window, Term("Lobby/NoConnection"), Term("Lobby/OfflineOffer"), {Term("Start/Play")});
  Bind(dialog.close, offer, "CloseWindow").object.Add<CloseOnEscape>();
  Bind(*dialog.answers[0], offer, "PlayOffline");
}

CONTENT_GROUP() {
  const auto addView = [&](const std::string& path, const std::string& scene, const Shot& shot) {
    // The capture copies the scene and the shot, so the function may still be called after the
    // caller's own values are gone.
    content.AddBulk<PackedTexture>(path, [=](PackedTexture& picture) { PortrayScene(picture, scene, shot); });
  };
  for (const Arena& arena : PlayedArenas())
    addView("Map/" + arena.scene, arena.scene, Shot::View(arena.view.eye, arena.view.target, 640, 360));
  // The strip of a random battle has two cards more than there are arenas: these, from behind.
  for (int i = 0; i < 2; ++i) {
    // Needs at least two arenas in the list.
    const Arena& arena = PlayedArenas()[i];
    // Turns the eye half a circle around the target and keeps its height. With the target at x 10,
    // z 0 and the eye at x 30, z 40, the new eye stands at x -10, z -40.
    const Vector3 eye{2 * arena.view.target.x - arena.view.eye.x, arena.view.eye.y,
                      2 * arena.view.target.z - arena.view.eye.z};
    addView(Join("Map/FakeCard", i + 1), arena.scene, Shot::View(eye, arena.view.target, 640, 360));
  }
  for (const Mode& mode : PlayedModes())
    if (mode.wayIn == WayIn::Card) {
      constexpr float aboveTheWords = 0.75f;
      // 512 by 264 has nearly the proportions of a card of 306 by 158, about 1.94 to 1, so the
      // picture isn't visibly stretched at that size.
      Shot shot = Shot::View(mode.card.eye, {0, 2, 0}, 512, 264);
      shot.cast = mode.card.cast;
      // The foot covers the lower 62 of the card's 158, so the actors are lifted to stand clear of
      // it. Only the shot's own cast is moved, not that of the mode.
      for (Shot::Actor& actor : shot.cast) actor.place.y += aboveTheWords;
      addView(CardPicture(mode), mode.card.arena, shot);
    }
}
