// Fills one lobby window with sample components and wires them to the widgets they work on. The
// scene cuts a strip for the list rows off the bottom, turns the rest into a grid and passes that
// grid through the three other helpers, so the order of their calls is the order of the cells.
// Many samples are a button with one component on its object; the others also get labels, sprites
// and handlers assigned. A separate template builds a backdrop with one texture for each of two
// screen shapes.
#define CONTENT_PACK WORKSHOP_PACK
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/lobby/LobbyScreen.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "controls/sticks/ManualAimerZone.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Resources.h"
#include "engine/picture/Texture.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/WidgetRoot.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/controls/Slider.h"
#include "engine/widgets/layout/Grid.h"
#include "lobby/options/ControlsPositionsSaver.h"
#include "lobby/options/OnOffButtons.h"
#include "lobby/play/OfflineEntries.h"
#include "lobby/play/PlayButtons.h"
#include "lobby/play/SelectModeController.h"
#include "lobby/profile/LeaderBoardPanels.h"
#include "lobby/profile/LevelUI.h"
#include "lobby/profile/ProfilePanelUI.h"
#include "lobby/scene/MenuButtons.h"
#include "lobby/scene/ScreenShape.h"
#include "lobby/widgets/AnimatedWidgets.h"
#include "lobby/widgets/PressEffects.h"
#include "lobby/widgets/SimpleButtons.h"
#include "net/connection/NetworkStatusUI.h"
#include "net/connection/VoiceChat.h"
#include "net/matchmaking/ManagerScrollButMap.h"
#include "net/matchmaking/RoomButtons.h"
#include "social/party/PartyButton.h"
#include "world/audio/SoundPlayers.h"

/// The lobby with those of its widgets and buttons that no screen of the game has a place for.
namespace {

// Takes the next cell, puts a button with the given text there and adds T to the button's own
// object, so that Find on a sample reaches the Button and the Widget beside it. Samples that draw
// their own face pass an empty name.
template <typename T>
T& AddSample(Grid& grid, const char* name) {
  return AddButton(NextCell(grid), name).object.Add<T>();
}

// Gives the space inside a sample's widget for further parts. The sample must sit on an object
// that has a Widget, since the result of Find is dereferenced.
Area RoomOn(const Component& sample) { return Inside(*sample.object.Find<Widget>()); }

void AddEffectSamples(Grid& grid) {
  AnimBut& shrinking = AddSample<AnimBut>(grid, "Shrinks");
  // The image is simply the button's first child, so the order in which AddButton creates its
  // children matters here.
  shrinking.objImage = shrinking.object.Child(0);
  Sprite& fading = AddFrame(NextCell(grid), "button", Palette::Key);
  // This is a bare frame and not a button from AddButton, so its collider is fitted here.
  fading.FitCollider();
  auto& colors = fading.object.Add<ButtonColorSetter>();
  colors.normalColor = Palette::Key;
  colors.pressedColor = Palette::Red;
  AddIcon(NextCell(grid), "heart").object.Add<DublicateColorSprite>().dublicateColorWidget = fading;
  AddIcon(NextCell(grid).Inset(12), "bell", Palette::Yellow).object.Add<ButtonFlicker>();
  AddIcon(AddSwitchable(NextCell(grid), "arrow"), "arrow").object.Add<AnimationArrow>().direction = {12, 0, 0};
  AddSample<ActivatableButton>(grid, "Can be grey");
  AddSample<ClickCallback>(grid, "Tells presses").object.Add<PlaySoundButton>();
  AddSample<PlaySoundOnEnable>(grid, "Rings when shown").soundKey = "Open";
  Area voices = NextCell(grid);
  auto& loudness = voices.parent->Add<VoiceChatSensetivityChanger>();
  // Each pair couples the address of a slider field with the name of its handler. The field is
  // filled first, because Bind then reads the slider through it.
  for (const auto& [slider, change] : {std::pair{&loudness._micSlider, "OnMicSensetivityChange"},
                                       {&loudness._voiceChatSlider, "OnVoiceChatVolumeChange"}}) {
    *slider = AddSlider(voices.CutTop(voices.rect.height / 2, 0));
    Bind((*slider)->onChange, loudness, change);
  }
  AddSample<ChangePositionForWide>(grid, "Shifts at 16:9");
  AddSample<MotivationButton>(grid, "Goes away");
  AddSample<ManualAimerZone>(grid, "Picks a target");

  Label& name = AddLabel(NextCell(grid), "");
  name.object.Add<SetInLabelNameAndId>()._label = name;
  LevelSlider& level = AddSample<LevelSlider>(grid, "");
  // The number goes into the label that AddButton made for the empty text, so no second label is
  // created.
  level.levelNumber = level.object.FindBelow<Label>(Among::All);
  level.levelSlider = AddRing(RoomOn(level), Palette::Yellow);
  auto& checker = NextCell(grid).Add("offline checker").Add<OfflineInternetChecker>();
  // The icon hangs below the checker's object, so it can be switched off while the checker itself
  // stays active.
  checker.indicator = AddIcon(Area(checker.object, Vector2{40, 40}), "warning");
}

void AddSwitchSamples(Grid& grid) {
  // Two buttons share the room of one option, one for each state. The one kept as ButtonEnabled
  // calls OnClickDisabled and the other calls OnClickEnable, so a press leads to the opposite
  // state.
  const auto addOption = [&](OnOffButton& option, const char* name) {
    const Area room(option.object, NextCell(grid).Size());
    option.ButtonEnabled = Bind(AddButton(room, name, ButtonLook::Good), option, "OnClickDisabled").object;
    option.ButtonDisabled = Bind(AddButton(room, name), option, "OnClickEnable").object;
  };
  addOption(NextCell(grid).Add("shadows").Add<btnShowShadow>(), "Shadows");

  ButtonSwitcher& hands = AddSample<ButtonSwitcher>(grid, "");
  hands.switcher = AddIcon(RoomOn(hands).Inset(10), "hand").object;
  // The icon's two local places mirror each other about x = 0 and lie 100 apart.
  hands.localPosLeft = {-50, 0, 0};
  hands.localPosRight = {50, 0, 0};

  // One controller on the grid's parent serves the three team sizes. AddToGroup joins each button
  // to it together with the parts of its tab.
  SelectModeController& sizes = grid.object.Parent()->Add<SelectModeController>();
  for (const TypeButton type : {TypeButton::solo, TypeButton::duo, TypeButton::squad}) {
    const Choice choice = AddTab(NextCell(grid), ToText(type));
    SelectModeButton& size = choice.button.object.Add<SelectModeButton>();
    size._type = type;
    AddToGroup(sizes, size, choice);
  }

  Grid& numbers = AddGrid(NextCell(grid), 44, 10);
  ChoosePartyInterface& parties = numbers.object.Add<ChoosePartyInterface>();
  // This tab sits in a template cell and becomes the example for the party buttons, so its label
  // and both backgrounds are set before it is handed over.
  const Choice party = AddTab(TemplateCell(numbers).Inset(1), "0");
  PartyButton& example = party.button.object.Add<PartyButton>();
  example.lable = party.label;
  example.selectedBG = party.selected;
  example.notSelectedBG = party.notSelected;
  parties.buttonExample = example;

  grid.object.Add<ButtonInsetController>();
  for (const char* name : {"First tab", "Second tab"}) {
    const Choice choice = AddTab(NextCell(grid), name);
    ButtonInset& tab = choice.button.object.Add<ButtonInset>();
    tab.choosedInsetSprite = choice.selected.Find<Sprite>();
    tab.insetSprite = choice.notSelected.Find<Sprite>();
    tab.label = choice.label;
    // AddBadge returns the label inside the badge, so the parent is taken to get the whole badge
    // as the tab's window.
    tab.window = AddBadge(RoomOn(tab)).object.Parent();
  }
}

void AddEntrySamples(Grid& grid) {
  AddSample<btnStartAdventure>(grid, "City, offline");
  AddSample<btnConnectToSandbox>(grid, "City, online");
  AddSample<ButtonToBattle>(grid, "To battle");
  AddSample<butConnectRandomRoomPVP>(grid, "Quick game");
  AddSample<butCreateRoomPVP>(grid, "New room");
  AddSample<butBackToWindowPVP>(grid, "Back to online");
  AddSample<butCancelRecconect>(grid, "Give up");
  AddSample<ButBackToHeroRoom>(grid, "Back to profile");
  ChooseCustomMode& custom = AddSample<ChooseCustomMode>(grid, "Rooms");
  // The press is bound by method name here, while the entries above get no more than their
  // component.
  Bind(*custom.object.Find<Button>(), custom, "ShowCustomPVP");

  butCustomGame& online = AddSample<butCustomGame>(grid, "Online");
  online.indicationLabel = AddBadge(RoomOn(online));
  // The sprite is looked up on the badge itself, one level above the label that AddBadge returned.
  online.indicationSprite = online.indicationLabel->object.Parent()->Find<Sprite>();
  ComeToPvp& hint = AddSample<ComeToPvp>(grid, "");
  // Both hints fill the same room on the button, whose own text is therefore left empty.
  hint.labelFirst = AddLabel(RoomOn(hint), "Tap here").object;
  hint.labelLast = AddLabel(RoomOn(hint), "Come again").object;
}

// The left half gets a room list with one example row, the right half a single leaderboard row
// with fixed values. In both rows the cuts from the sides come before the name, which takes
// whatever width remains.
void AddListSamples(const Area& area) {
  const std::vector<Area> halves = area.Columns(2);
  ManagerScrollButMap& rooms = halves[0].Add("rooms").Add<ManagerScrollButMap>();
  rooms.gridScript = AddGrid(halves[0], 56);
  ListRow row = AddRow(TemplateCell(*rooms.gridScript));
  butScrollRoom& room = MakeButton(row.back).object.Add<butScrollRoom>();
  const Area lock = row.content.CutLeft(36);
  // The closed and the open lock share one place, so the row keeps its layout whichever of them is
  // shown.
  room.sprLock = AddIcon(lock, "lock").object;
  room.sprUnlock = AddIcon(lock, "unlock").object;
  room.labelKolPlayers = AddLabel(row.content.CutRight(80), "");
  room.labelNameRoom = AddLabel(row.content, "");
  rooms.exampleBut = room;

  ListRow plain = AddRow(halves[1]);
  PlayerInLeaderBoard& leader = plain.object.Add<PlayerInLeaderBoard>();
  // Both cards cover the same back of the row, and neither is switched off here.
  leader.backgroud = AddFrame(Inside(plain.back), "card", Palette::Key).object;
  leader.myBackgroud = AddFrame(Inside(plain.back), "card", Palette::Blue).object;
  leader.placeLabel = AddLabel(plain.content.CutLeft(48), "1");
  leader.pointLabel = AddLabel(plain.content.CutRight(80), "120");
  leader.loginLabel = AddLabel(plain.content, "Ada");
}

}  // namespace

SCENE("LobbyParts") {
  SceneObject& screen = AddLobby().AddScreen("parts", 90);
  // No button in this scene opens the screen, so it is switched on at once.
  screen.SetActive(true);
  Window window = AddLobbyWindow(screen, "Parts of the lobby", {980, 680});
  Closes(window.close, screen);
  // The strip has to be cut before the grid is made, as the grid takes all that is left. Its
  // height of 56 equals the one given to the room grid, which leaves space for one row.
  AddListSamples(window.content.CutBottom(56));
  Grid& grid = AddGrid(window.content, 68, 5);
  AddEffectSamples(grid);
  AddSwitchSamples(grid);
  AddEntrySamples(grid);
}

/// A screen of one picture, for any shape.
TEMPLATE("Gallery/Backdrop") {
  ChangeTextureByAspect& backdrop = root.Add<ChangeTextureByAspect>();
  AddInterfacePanel(root);
  backdrop.root = root.Add<WidgetRoot>();
  // 1366 / 768 is about 1.779, close to 16:9 with 1.778, so the image starts in the wide shape.
  backdrop.background = AddImage(Area(root, Vector2{1366, 768}));
  backdrop.tex16_9 = Resources::Load<Texture>("Map/pvp1_island");
  backdrop.tex4_3 = Resources::Load<Texture>("Textures/Modes/TDM");
}
