/*
 * Puts together the lobby: stage, controller, main menu and the notices above it. AddLobby makes
 * the grids first, fills a LobbyScreen with references to them, adds the player card, purses,
 * character and warnings, and then lets each registered piece add its own. The notices go through
 * a second LobbyScreen with another root, so that AddScreen places them beside the interface.
 * Components that watch for something mostly sit on the controller's object, while the screens
 * they show start switched off. Two more pieces follow: a template for a question and a bar for a
 * slow connection during a match.
 */
#include "backend/bundles/AssetBundleTagInfoUi.h"
#include "combatants/looks/ScreenLabels.h"
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/lobby/LobbyScreen.h"
#include "content/lobby/Stage.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Shapes.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetRoot.h"
#include "engine/widgets/layout/Grid.h"
#include "hud/status/MoneyPanelController.h"
#include "lobby/controllerMenu.h"
#include "lobby/profile/LevelUI.h"
#include "lobby/scene/BrokenGearNotice.h"
#include "lobby/scene/GameUI.h"
#include "lobby/scene/LoadingPanel.h"
#include "lobby/scene/LobbyCharacter.h"
#include "lobby/scene/MenuButtons.h"
#include "lobby/scene/UnsavedNotice.h"
#include "lobby/scene/UpdateNotice.h"
#include "lobby/widgets/CloseOnEscape.h"
#include "lobby/widgets/Dialogs.h"
#include "lobby/widgets/FillsScreen.h"
#include "market/previews/RotationObject.h"
#include "net/connection/NetworkStatusUI.h"
#include "tutorial/hints/AfterTutorial.h"
#include "world/audio/SoundPlayers.h"

/// The screen that a player sees first, and the notices that lie over all others.
namespace {

controllerMenu& AddMenuController() {
  // An object of its own outside the interface, so the components added to it do not depend on
  // which screens are shown.
  SceneObject& object = SceneObject::Create("lobby");
  AddMusic(object, "Lobby");
  return object.Add<controllerMenu>();
}

/// His level, name and experience. Answers the label of the name.
Label& AddPlayerCard(LobbyScreen& lobby) {
  Sprite& card = AddFrame(AtScreen(lobby.mainMenu, Side::Low, Side::High, {330, 96}, 20), "panel", Palette::Ink);
  card.object.name = "profile";
  MakeButton(card).object.Add<butShowHeroRoom>();
  lobby.menu.indicatorExp = card.object;

  Area room = Inside(card).Inset(12);
  // The badge is cut off first; what remains is split into a line for the name and, below it, the
  // bar of experience.
  const Area badge = room.CutLeft(72);
  AddIcon(badge, "round", Palette::Yellow);
  // Smaller by 5 all round, so that the yellow disc under it shows as a rim.
  AddIcon(badge.Inset(5), "round", Palette::Blue);
  LevelUI& level = card.object.Add<LevelUI>();
  level.levelLabel = AddLabel(badge.Inset(12), "1", TextLook::Title);

  Area line = room.CutTop(40, 4);
  AddIcon(line.CutRight(26, 6), "edit", Palette::QuietText);
  Label& name = AddLabel(line, "", TextLook::Heading, Alignment::Left);
  // A name is free text: codes in it must show as plain characters and not change the look of the
  // label.
  name.hasMarkup = false;
  AddFrame(room, "pill", Palette::Card);
  level.expirianceBar = AddFill(room.Inset(3), Palette::Green);
  level.expirianceLabel = Outlined(AddLabel(room, "", TextLook::Small));
  level.expirianceLabel->color = Palette::White;
  return name;
}

void AddMoneyAndOptions(LobbyScreen& lobby) {
  // BesidePurses keeps 446 free for this strip of 440, so whoever widens it must raise that number
  // too.
  Area room = AtScreen(lobby.mainMenu, Side::High, Side::High, {440, 64}, 20);
  AddIconButton(room.CutRight(68, 16), "settings").object.Add<butShowSettings>();
  AddPurses(room.Inset(0, 8));
  lobby.menu.object.Add<MoneyPanelController>();
}

/// The middle of the screen belongs to the character: a drag turns him, a tap opens his statistics.
void AddCharacterControls(LobbyScreen& lobby, Camera& view, Label& cardName) {
  // A child of the main menu, so the touch area goes when the menu is hidden. Around its centre at
  // -40 it reaches from -290 to 210 in height.
  SceneObject& character = SceneObject::Create("character", &lobby.mainMenu);
  character.SetLocalPosition({0, -40, 0});
  character.Add<BoxCollider>().SetSize({280, 500, 0});
  character.Add<LobbyPlayerButton>().playerNameLabel = cardName;

  Label& name = Outlined(AddLabel(Area(lobby.mainMenu, Vector2{360, 44}), "", TextLook::Heading));
  name.hasMarkup = false;
  FloatingPlayerName& floating = name.object.Add<FloatingPlayerName>();
  floating.worldCamera = view;
  // The level label lies in a group of its own that starts switched off, so it can be shown apart
  // from the name.
  floating._lableLevel = AddLabel(AddSwitchable(Inside(name), "lb_Level", false), "");

  // Under the root and not the main menu, so it can still be used while that is hidden.
  RotationObject& turning = SceneObject::Create("turning", &lobby.root).Add<RotationObject>();
  // The two corners are rectangles without size, as their positions are what counts: they span 480
  // by 644.
  turning.pointLeftBot = Area(turning.object, Rect{-240, -384, 0, 0}).Add("corner");
  turning.pointRightTop = Area(turning.object, Rect{240, 260, 0, 0}).Add("corner");
  turning.object.SetActive(false);
  lobby.menu.rotatePlayer = turning;
}

/// There is room for one: the later lies over the other.
void AddWarnings(LobbyScreen& lobby) {
  const Area room = AtScreen(lobby.mainMenu, Side::Low, Side::Low, {330, 52});
  const Area broken = AddSwitchable(room, "broken gear", false);
  AddWarning(broken, Term("Lobby/BrokenGear"));
  // The component sits on the controller's object and not on the bar, which starts switched off
  // and could not switch itself on. The two notices below do the same.
  lobby.menu.object.Add<BrokenGearNotice>().notice = broken.parent;

  const Area offline = AddSwitchable(room, "offline", false);
  AddWarning(offline, Term("Lobby/NoConnection"));
  lobby.menu.object.Add<NoInternetHandlerUI>().objectsToEnable = {offline.parent};

  const Area unsaved = AddSwitchable(room, "unsaved", false);
  AddWarning(unsaved, Term("Lobby/Unsaved"));
  lobby.menu.object.Add<UnsavedNotice>().notice = unsaved.parent;
}

// --- Notices ---

void AddBusyScreens(LobbyScreen& lobby) {
  // Depths 600 and 601 put both screens above the dialogs, which lie at 510 to 540; the message
  // line at 610 lies above them all.
  SceneObject& busy = lobby.AddScreen("busy", 600);
  AddVeil(busy);
  AddSpinner(Area(busy, Vector2{110, 110}));
  lobby.menu.blockPanel = busy.Find<Panel>();

  SceneObject& loading = lobby.AddScreen("loading", 601);
  AddVeil(loading).color.a = 0.01f;  // mostly it is there for one frame
  LoadingPanel& panel = lobby.menu.object.Add<LoadingPanel>();
  panel.blockPanel = loading;
  panel.loadAnimation = AddSpinner(AtScreen(loading, Side::Middle, Side::Low, {60, 60}));
}

void AddMessageLine(LobbyScreen& lobby) {
  SceneObject& message = lobby.AddScreen("message", 610);
  lobby.menu.panelMessage = message.Find<Panel>();
  lobby.menu.lbMessage =
      AddLabel(AddCard(AtScreen(message, Side::Middle, Side::High, {640, 56}, 128), Palette::Blue), "");
}

// What the notices have in common: they fill the screen, and Escape works through their close
// button.
Dialog AddNotice(SceneObject& screen, const Caption& title, const Caption& text, const std::vector<Caption>& answers) {
  Dialog dialog = AddDialog(screen, title, text, answers);
  dialog.object.Add<FillsScreen>();
  dialog.close.object.Add<CloseOnEscape>();
  return dialog;
}

void AddNetworkNotices(LobbyScreen& lobby) {
  NetworkStatusUI& status = lobby.menu.object.Add<NetworkStatusUI>();
  status._noConnection = lobby.AddScreen("no connection", 510);
  const Dialog offline =
      AddNotice(*status._noConnection, Term("Lobby/NoConnection"), Term("Lobby/Reconnecting"), {Term("Lobby/Back")});
  // A copy of the room of the dialog's text: the line for the state of the connection takes its
  // lowest 30, and the text's own label is left as it is.
  Area room = Inside(offline.text);
  status._uiLabelCheckNetwork = AddLabel(room.CutBottom(30), "", TextLook::Small);
  // The method is given by name, here and in the other dialogs, so renaming it in its class means
  // changing the string as well.
  offline.CloseWith(status, "ButtonInActiveNoConnect");

  status._lowPingLobby = lobby.AddScreen("slow connection", 511);
  const Dialog slow =
      AddNotice(*status._lowPingLobby, Term("Lobby/SlowConnection"), Term("Lobby/LeftForPing"), {Term("Lobby/Ok")});
  slow.CloseWith(status, "ButtonInActiveLowPingLobby");

  lobby.menu.object.Add<UpdateNotice>();
}

void AddDialogs(LobbyScreen& lobby) {
  AssetBundleTagInfoUi& missing = lobby.menu.object.Add<AssetBundleTagInfoUi>();
  missing._panelWarningBundles = lobby.AddScreen("missing content", 520);
  const Dialog content = AddNotice(*missing._panelWarningBundles, Term("Start/Loading"), "", {Term("Lobby/Ok")});
  missing._uiLabelDescription = content.text;
  content.CloseWith(missing, "ClosePanelWarningBundles");

  WindowConfirmWindow& confirm = lobby.menu.object.Add<WindowConfirmWindow>();
  confirm._container = lobby.AddScreen("question", 530);
  confirm._container->Add<PlaySoundOnEnable>().soundKey = "Refuse";  // it only tells what has failed
  const Dialog question = AddNotice(*confirm._container, Term("Lobby/Notice"), "", {""});
  // Text and captions are empty so far; the window gets the labels themselves, to be filled for
  // each question.
  confirm._mainText = question.text;
  confirm._butonConfirm = question.answers[0];
  confirm._buttonTextConfirm = LabelOn(*confirm._butonConfirm);
  SceneObject& middle = confirm._butonConfirm->object;  // mostly it is the only answer
  // Measured from the one answer the dialog has placed, so the second button stands 208 to its
  // left and follows if the dialog's layout changes.
  const Vector2 beside{middle.LocalPosition().x - 208, middle.LocalPosition().y};
  confirm._butonCancel = Off(AddButton(At(*middle.Parent(), beside, {136, 64}), ""));
  confirm._buttonTextCancel = LabelOn(*confirm._butonCancel);
  // Just the close button is bound here; the two answers are handed over as buttons.
  Bind(question.close, confirm, "HideWindow");

  // At 140 it lies among the ordinary windows and below the other notices.
  lobby.menu.panelInfoAfterTutorial = lobby.AddScreen("after the tutorial", 140);
  const Dialog info = AddNotice(*lobby.menu.panelInfoAfterTutorial, Term("Lobby/Welcome"), Term("Lobby/AfterTutorial"),
                                {Term("Lobby/Ok")});
  // The close button and the answer get the same component, so both ways out have the same effect;
  // Escape goes through the close button.
  for (const Ref<Button>& way : {Ref(info.close), info.answers[0]}) way->object.Add<ButCloseInfoAfterTutorial>();
}

}  // namespace

LobbyScreen AddLobby() {
  Camera& view = AddLobbyStage();
  controllerMenu& menu = AddMenuController();
  SceneObject& root = AddInterface();
  root.Add<GameUI>();
  menu.parentLobbyUI = root;
  SceneObject& mainMenu = SceneObject::Create("main menu", &root);
  menu.panelMainMenu = AddInterfacePanel(mainMenu, 1);

  constexpr float row = 84;
  // The measures of the columns depend on each other. At the left 112 are cut off for the player
  // card, which is 96 high in the same corner, and four rows of 84 follow. At the right 116 and a
  // gap of 8 stay free at the foot for the big button; of the 300 that leaves 176, enough for two
  // rows, 168, but not for a third.
  Area left = AtScreen(mainMenu, Side::Low, Side::High, {338, 480}, 16),
       right = AtScreen(mainMenu, Side::High, Side::Low, {368, 300}, 20);
  left.CutTop(112);
  right.CutBottom(116, 8);
  // The declarations run in order and each takes its cut from the rest, so playRow gets the lower
  // row at the right and cityRow the one above it.
  Grid &menuColumn = AddGrid(left.CutTop(3 * row, 0), row), &menuRow = AddGrid(left.CutTop(row, 0), row, 3),
       &playRow = AddGrid(right.CutBottom(row, 0), row, 3), &cityRow = AddGrid(right.CutBottom(row, 0), row, 2);
  LobbyScreen lobby{root, menu, mainMenu, menuColumn, menuRow, *right.parent, cityRow, playRow};
  // The card is built first, as the argument: its name label is handed to the character's button.
  AddCharacterControls(lobby, view, AddPlayerCard(lobby));
  AddMoneyAndOptions(lobby);
  AddWarnings(lobby);
  // After the grids and the fixed parts, since a piece may use any member of the lobby.
  for (const LobbyPiece& piece : LobbyPiece::All()) piece.add(lobby);

  // Beside the lobby's own interface, which is switched off under the shop and under the friends.
  SceneObject& above = SceneObject::Create("notices", root.Parent());
  AddInterfacePanel(above);
  above.Add<WidgetRoot>();
  // Differs from the lobby in its root alone; the controller and the grids are the same objects,
  // so the notices register with the same menu.
  LobbyScreen notices{above, menu, mainMenu, menuColumn, menuRow, *right.parent, cityRow, playRow};
  AddBusyScreens(notices);
  AddMessageLine(notices);
  AddNetworkNotices(notices);
  AddDialogs(notices);
  return lobby;
}

// At 540 it lies above the question of AddDialogs at 530, so a window of this kind is not covered
// by that one.
TEMPLATE("ConfirmWindowUI") {
  AddInterfacePanel(root, 540);
  ConfirmWindowUI& confirm = root.Add<ConfirmWindowUI>();
  const Dialog dialog = AddNotice(root, Term("Lobby/Sure"), "", {Term("Lobby/Cancel"), Term("Lobby/Ok")});
  confirm.confirmLable = dialog.text;
  dialog.CloseWith(confirm, "ClickCancel");
  // The answers keep the order of the list above: 0 is Cancel and 1 is Ok.
  Bind(*dialog.answers[1], confirm, "ClickOk");
}

HUD_PIECE(HudLayer::Messages) {
  Area top = AtScreen(hud.root, Side::Middle, Side::High, {330, 140}, 0);
  // The lowest 44 of an area 140 high, so the bar stands 96 below the upper edge of that area.
  const Area room = AddSwitchable(top.CutBottom(44), "slow connection", false);
  AddWarning(room, Term("Lobby/SlowConnection"));
  // The component sits on the root of the HUD, as the bar itself starts switched off.
  hud.root.Add<NetworkStatusUI>()._lowPingGame = room.parent;
}
