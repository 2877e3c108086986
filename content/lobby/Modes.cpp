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
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/layout/CenterOnChild.h"
#include "engine/widgets/layout/DragForwarder.h"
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

constexpr Vector2 cardSize{400, 400};

std::string CardPicture(const Mode& mode) { return Join("Textures/Modes/", mode.type); }

FirstWinUi& AddFirstWinHint(const Area& area) {
  Area room = AddCard(area, Palette::Ink.WithAlpha(0.8f));
  FirstWinUi& hint = room.parent->Add<FirstWinUi>();
  const Area icon = room.CutLeft(28, 6);
  hint._uiSpriteCash = AddIcon(icon, "cash", Palette::Green);
  hint._uiSpriteGold = AddIcon(icon, "coin", Palette::Yellow);
  hint._uiLabelDescription = AddLabel(room, "", TextLook::Small, Alignment::Left);
  return hint;
}

void AddCardButtons(SelectedGameModeUI& card, const Area& foot) {
  Button& play = AddButton(foot, Term("Start/Play"), ButtonLook::Main, "play");
  play.object.name = "join";
  LabelOn(play).fontSize = 30;
  card._activePlayButton = play.object;
  card.buttonPlayGame = play.object.Add<ButtonPlayChoosedGame>();

  Area refusal = AddSwitchable(foot, "not now");
  card._notActiveButton = refusal.parent;
  refusal = AddCard(refusal);
  AddIcon(refusal.CutLeft(36), "lock", Palette::QuietText);
  card._needLevelToPlayLabel = AddLabel(refusal, "");
  card._commingSoonLabel = AddLabel(refusal, Term("Lobby/ComingSoon")).object;
  card._onlyForGroupLeaderLabel = AddLabel(refusal, Term("Lobby/OnlyLeader")).object;
}

SelectedGameModeUI& AddModeCard(SceneObject& holder) {
  Sprite& back = AddFrame(Area(holder, cardSize), "panel", Palette::Blue);
  back.FitCollider();
  back.object.Add<DragForwarder>();
  SelectedGameModeUI& card = back.object.Add<SelectedGameModeUI>();
  card.maxDistace = 4;  // its neighbours can be read and played, too

  Area room = Inside(back).Inset(10);
  const Area picture = room.CutTop(236, 4);
  card.gameModePreshowSprite = AddImage(picture);
  Area corner = picture.Inset(10);
  const Area badge = AddSwitchable(corner.CutTop(34).CutLeft(110), "new");
  AddFrame(badge, "card", Palette::Red);
  AddLabel(badge.Inset(6, 2), Term("Lobby/New"));
  card._newGameModeLabel = badge.parent;
  const Area bonus = corner.CutBottom(40);
  card._firstWinUi = AddFirstWinHint(bonus);
  const Area place = AddSwitchable(bonus, "first match");
  card.firstMatchPaysTwice = place.parent;
  Area twice = AddCard(place, Palette::Ink.WithAlpha(0.8f));
  AddIcon(twice.CutLeft(28, 6), "cash", Palette::Green);
  AddLabel(twice, Term("GameModes/FirstMatchTwice"), TextLook::Small, Alignment::Left);

  card._gameInfoUI = room.Add("about").Add<Widget>();
  Area about(card._gameInfoUI->object, room.Size());
  const Area foot = about.CutBottom(76, 4);
  card.gameTitleLocalization =
      Outlined(AddLabel(about, Term("Common/TDM"), TextLook::Title)).object.Find<LocalisedLabel>();
  AddCardButtons(card, foot);  // last, to lie on top
  back.object.SetActive(false);
  return card;
}

void AddCarousel(GameModesUI& modes, const Area& area) {
  SceneObject& view = area.Add("cards");
  Panel& panel = view.Add<Panel>();
  panel.depth = 101;
  panel.clips = true;
  panel.clipSize = area.Size();
  modes._scrollView = view.Add<ScrollView>();
  modes._scrollView->movesX = true;
  modes._scrollView->movesY = modes._scrollView->staysWithinContent = false;

  Grid& row = SceneObject::Create("row", &view).Add<Grid>();
  row.cellWidth = cardSize.x + 20;
  modes._centerOnChild = row.object.Add<CenterOnChild>();
  modes._gameModeDummy = AddModeCard(view);
  modes._gameModeDummy->_centerOnChild = modes._centerOnChild;
  modes._gameModeDummy->_centerPoint = area.Add("middle");
}

/// Answers its way back.
Button& AddScreenHead(SceneObject& screen, const Caption& title) {
  AddBackdrop(screen);
  AddLabel(AtScreen(screen, Side::Middle, Side::High, {600, 64}, 20), title, TextLook::Title);
  Button& back = AddIconButton(AtScreen(screen, Side::Low, Side::High, {84, 64}, 20), "back");
  back.object.Add<CloseOnEscape>();
  return back;
}

GameModesUI& AddModeChoice(LobbyScreen& lobby) {
  GameModesUI& modes = lobby.menu.object.Add<GameModesUI>();
  for (const Mode& mode : PlayedModes())
    if (mode.wayIn == WayIn::Card)
      modes.gameModes.push_back({mode.type, 1, Resources::Load<Texture>(CardPicture(mode)), Join("Common/", mode.type),
                                 Join("GameModes/", mode.type)});
  SceneObject& screen = lobby.AddScreen("modes");
  modes._gameModesHolder = screen;
  Bind(AddScreenHead(screen, Term("Lobby/ChooseMode")), modes, "Hide");
  AddCarousel(modes, Area(screen, Rect{-1000, -170, 2000, 450}));
  modes._gameDescriptionLabel = AddLabel(Area(screen, Rect{-440, -226, 880, 56}), "");

  Area foot = AtScreen(screen, Side::Middle, Side::Low, {420, 116}, 20);
  AddLabel(foot.CutBottom(32, 4), Term("Lobby/FindGameHint"), TextLook::Small);
  AddButton(foot, Term("Lobby/FindGame"), ButtonLook::Good, "search").object.Add<ButtonFindGame>();
  const Area broken = AddSwitchable(AtScreen(screen, Side::High, Side::Low, {260, 76}, 20), "broken weapon");
  AddWarning(broken, Term("Lobby/BrokenWeapon"));
  modes._brokenWeaponInfo = broken.parent;
  return modes;
}

// --- Training ---

void AddMapWindow(LobbyScreen& lobby) {
  StartLoadLevelWindow& map = lobby.menu.object.Add<StartLoadLevelWindow>();
  map.panel = map.background = lobby.AddScreen("map", 120);
  Window window = AddLobbyWindow(*map.panel, "", {680, 610});
  Bind(window.close, map, "HideWindow");
  map.levelName = window.title;

  const Area picture = window.content.CutTop(364);
  map.BackgroundUnlock = AddFrame(picture, "card", Palette::Key).object;
  map.BackgroundLock = AddFrame(picture, "card", Palette::Red).object;
  map.BackgroundRespect = AddFrame(picture, "card", Palette::Green).object;
  map.BackgroundElite = AddFrame(picture, "card", Palette::Yellow).object;
  map.mapPreview = AddImage(picture.Inset(5));
  Area standing = picture.Inset(16);
  map.timerLable = Outlined(AddLabel(standing.CutTop(32), ""));
  map.reputationBar = AddFill(standing.CutBottom(8), Palette::Yellow);
  map.reputationLable = Outlined(AddLabel(standing.CutBottom(32), ""));

  const Area foot = window.content.CutBottom(76, 4).Middle({320, 76});
  map.ButtonsUnlock =
      Bind(AddButton(foot, Term("Lobby/Start"), ButtonLook::Main, "play"), map, "LoadSelectedLevel").object;
  map.ButtonsLock = AddIcon(foot, "lock", Palette::QuietText).object;
  AddLabel(window.content, Term("Lobby/TrainingHint"), TextLook::Small);
}

SceneObject& AddMapChoice(LobbyScreen& lobby) {
  SceneObject& screen = lobby.AddScreen("training", 110);
  const Window window = AddLobbyWindow(screen, Term("Lobby/Training"), {980, 330});
  Closes(window.close, screen);
  const List list = AddSideList(window.content, 235);
  list.grid.sortsByName = true;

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
      AddButton(AtScreen(lobby.mainMenu, Side::High, Side::Low, {320, 112}), Term("Start/Play"), ButtonLook::Main);
  play.object.name = "play";
  LabelOn(play).fontSize = 56;
  play.object.Add<PressScaleButton>();
  Bind(play, AddModeChoice(lobby), "Show");
}

LOBBY_PIECE(90) {
  Opens(lobby.AddSmallButton(lobby.playRow, "aim", Term("Lobby/Training")), AddMapChoice(lobby));
  AddMapWindow(lobby);

  // For the city's buttons.
  PlayOfflineWindow& offer = lobby.menu.object.Add<PlayOfflineWindow>();
  offer.window = lobby.AddScreen("play offline", 130);
  const Dialog dialog =
      AddDialog(*offer.window, Term("Lobby/NoConnection"), Term("Lobby/OfflineOffer"), {Term("Start/Play")});
  Bind(dialog.close, offer, "CloseWindow").object.Add<CloseOnEscape>();
  Bind(*dialog.answers[0], offer, "PlayOffline");
}

CONTENT_GROUP() {
  const auto addView = [&](const std::string& path, const std::string& scene, const Shot& shot) {
    content.AddBulk<PackedTexture>(path, [=](PackedTexture& picture) { PortrayScene(picture, scene, shot); });
  };
  for (const Arena& arena : PlayedArenas())
    addView("Map/" + arena.scene, arena.scene, Shot::View(arena.view.eye, arena.view.target, 640, 360));
  // The strip of a random battle has two cards more than there are arenas: these, from behind.
  for (int i = 0; i < 2; ++i) {
    const Arena& arena = PlayedArenas()[i];
    const Vector3 eye{2 * arena.view.target.x - arena.view.eye.x, arena.view.eye.y,
                      2 * arena.view.target.z - arena.view.eye.z};
    addView(Join("Map/FakeCard", i + 1), arena.scene, Shot::View(eye, arena.view.target, 640, 360));
  }
  for (const Mode& mode : PlayedModes())
    if (mode.wayIn == WayIn::Card) {
      Shot shot = Shot::View(mode.card.eye, {0, 2, 0}, 512, 318);
      shot.cast = mode.card.cast;
      addView(CardPicture(mode), mode.card.arena, shot);
    }
}
