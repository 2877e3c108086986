/*
 * Builds two templates: the window of the options with its three pages, and the editor that moves
 * and resizes the controls on the screen. Small helpers cut a line off the page they are given, so
 * the order of calls is the order on the screen. Each helper makes the widgets, binds them to an
 * operation by its name and answers what a controller has to keep. The general and fight pages
 * mostly report to one OptionsUIController, while sound levels, quality, languages and sensitivity
 * have components of their own. In the editor a ControlsPositionsSaver holds one page of controls
 * for walking and one for driving.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/controls/Layout.h"
#include "content/hud/Keys.h"
#include "content/lobby/LobbyScreen.h"
#include "content/lobby/Questions.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "engine/core/SceneObject.h"
#include "engine/widgets/Anchors.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/controls/Slider.h"
#include "foundation/languages/CaseLang.h"
#include "foundation/languages/SwitchLanguage.h"
#include "foundation/widgets/InterfaceComponents.h"
#include "hud/windows/KeySigns.h"
#include "lobby/options/BtnTypeControlCar.h"
#include "lobby/options/ControlsPositionsSaver.h"
#include "lobby/options/OnOffButtons.h"
#include "lobby/options/OptionsUIController.h"
#include "lobby/options/PressureSliders.h"
#include "lobby/options/QualityController.h"
#include "lobby/options/SensitivityChanger.h"
#include "lobby/options/SoundsManager.h"
#include "lobby/scene/MenuButtons.h"
#include "lobby/widgets/CloseOnEscape.h"
#include "lobby/widgets/SelectableButton.h"
#include "lobby/widgets/SimpleButtons.h"
#include "tutorial/hints/AfterTutorial.h"

/// The options and the editor of the controls. The lobby and the pause both show them.
namespace {

constexpr float optionHeight = 52;

Caption Option(const std::string& term) { return Term("Options/" + term); }

/// A line with its name at the left. Answers the room at the right.
Area AddOptionLine(Area& page, const std::string& term) {
  // The page comes by reference and loses the strip, so the next call continues below it. A line
  // takes 52 and a gap of 4, so the third one begins 112 below the first.
  Area line = page.CutTop(optionHeight, 4);
  AddLabel(line.CutLeft(300), Option(term), TextLook::Body, Alignment::Left);
  return line;
}

// Without a name for switching off, the same operation is bound to both directions and has to work
// out the new state itself, as "EnableOrDisableAutoFire" does. With two names each direction has
// its own.
CheckboxButton& AddSwitch(const Area& area, const Caption& text, Object& target, const char* on,
                          const char* off = nullptr) {
  const Choice toggle = AddToggle(area, text);
  CheckboxButton& box = toggle.button.object.Add<CheckboxButton>();
  box.checkMark = toggle.selected;
  Bind(box.onActivate, target, on);
  Bind(box.onDeactivate, target, off ? off : on);
  return box;
}

// Only refers to two widgets that belong to the scene, so that a caller can give each to a
// different controller.
struct SwitchedSlider {
  CheckboxButton& box;
  Slider& slider;
};

SwitchedSlider AddSwitchedSlider(Area& page, const std::string& term, Object& target, const char* on,
                                 const char* off = nullptr) {
  // The switch with its name takes 384 and a gap of 16. The slider gets whatever width is left.
  Area line = page.CutTop(optionHeight, 4);
  CheckboxButton& box = AddSwitch(line.CutLeft(384, 16), Option(term), target, on, off);
  return {box, AddSlider(line)};
}

/// One of several, side by side.
Choice AddAlternative(const Area& area, const Caption& text) {
  // The text also names the object. Taking 8 off the height keeps neighbouring lines apart while
  // the area itself stays as it was cut.
  Widget& frame = AddGroup(area, text.text);
  frame.height -= 8;
  // Both faces fill the same place, and the green one is added second, so it covers the plain one
  // while it is shown. The label comes after both to stay readable on either.
  Sprite &off = AddFrame(Inside(frame), "card", Palette::Card), &on = AddFrame(Inside(frame), "card", Palette::Green);
  Label& label = AddLabel(Inside(frame).Inset(8, 4), text);
  label.maxLines = 1;
  // Choice takes the selected face before the other one, the reverse of the order in which they
  // were drawn.
  return {MakeButton(frame), on.object, off.object, label};
}

ToggleButton& AddToggleButton(const Area& area, const Caption& text, Object& target, const char* operation) {
  const Choice choice = AddAlternative(area, text);
  ToggleButton& toggle = choice.button.object.Add<ToggleButton>();
  // Each face gets a Button of its own besides the one on the frame, because ToggleButton keeps
  // one for either state. Only activation is bound, so the partner in a pair needs its own
  // operation, as with "Set30FPS" and "Set60FPS".
  toggle.buttonOn = choice.selected.Add<Button>();
  toggle.buttonOff = choice.notSelected.Add<Button>();
  Bind(toggle.onActivate, target, operation);
  return toggle;
}

void AddLanguages(const Area& line) {
  const Area room = AddSwitchable(line, "languages");
  SwitchLanguage& languages = room.parent->Add<SwitchLanguage>();
  const std::vector<Area> places = room.Columns(2);
  // The key is what CaseLang works with, and the name is plain text instead of a term, so each
  // language is written in itself whatever language is chosen.
  for (const auto& [key, name] : {std::pair("English (United States)", "English"), {"Russian", "Русский"}}) {
    // The number of languages already in the list is the next free column: 0 for English, 1 for
    // Russian. A third language needs a third column above, or the index runs past the end.
    const Choice choice = AddAlternative(places[languages.langauges.size()], name);
    CaseLang& language = choice.button.object.Add<CaseLang>();
    language.key = key;
    language.buttonOn = choice.selected;
    language.buttonOff = choice.notSelected;
    languages.langauges.emplace_back(choice.button.object);
  }
}

QualityController& AddQualities(const Area& line) {
  QualityController& quality = line.Add("quality").Add<QualityController>();
  const std::vector<Area> places = line.Columns(3);
  std::vector<Choice> choices;
  // Each word is used twice: as a term, "Options/Low", and inside the name of an operation,
  // "SetLowQuality". The operation's name is put together at run time, so the compiler won't
  // notice when a renamed level no longer fits.
  for (const std::string level : {"Low", "Mid", "High"}) {
    choices.push_back(AddAlternative(places[choices.size()], Option(level)));
    Bind(choices.back().button, quality, "Set" + level + "Quality");
  }
  // The group keeps the order Low, Mid, High, so an index into it rises with the quality.
  quality.choices = MakeSelectionGroup(quality.object, choices);
  return quality;
}

/// Those of the plainest picture.
void AddShadowSwitch(const Area& line) {
  btnShowShadow& shadows = line.Add("shadows").Add<btnShowShadow>();
  // Both faces of the switch are laid on the same 72 units, and the component holds one object for
  // each state.
  const Area room = Area(shadows.object, line.Size()).CutLeft(72);
  const auto add = [&](bool isOn, const char* operation) {
    const Choice face = AddToggle(room, "");  // its name stands at the left
    Off(face.label);
    face.Show(isOn);
    return Ref(Bind(face.button, shadows, operation).object);
  };
  // A face is named after the state it shows, and its operation after what a press leads to. The
  // face that shows the shadows as on therefore calls "OnClickDisabled".
  shadows.ButtonEnabled = add(true, "OnClickDisabled");
  shadows.ButtonDisabled = add(false, "OnClickEnable");
}

void AddWelcome(const Area& area) {
  ButtonShowTutor& welcome = area.Add("welcome").Add<ButtonShowTutor>();
  const Area place(welcome.object, area.Size());
  // Two buttons with different texts share one place, and the component keeps both to show one or
  // the other.
  welcome.ButtonEnabled =
      Bind(AddButton(place, Option("Welcome"), ButtonLook::Plain, "hand"), welcome, "OnClickEnable").object;
  welcome.ButtonDisabled =
      Bind(AddButton(place, Option("StartAgain"), ButtonLook::Plain, "hand"), welcome, "OnClickDisabled").object;
}

void AddGeneralOptions(OptionsUIController& options, Area page) {
  // The work is divided: the switches report to the options, the sliders to the SoundsManager. The
  // options also keep the manager, and both live on the same object.
  SoundsManager& sounds = options.object.Add<SoundsManager>();
  options._soundsManager = sounds;
  const SwitchedSlider sound = AddSwitchedSlider(page, "Sound", options, "EnableSound", "DisableSound");
  const SwitchedSlider music = AddSwitchedSlider(page, "Music", options, "EnableMusic", "DisableMusic");
  options.soundCB = sound.box;
  options.musicCB = music.box;
  sounds.sliderSound = sound.slider;
  sounds.sliderMusic = music.slider;
  Bind(sound.slider.onChange, sounds, "SetVolSound");
  Bind(music.slider.onChange, sounds, "SetVolMusic");

  AddLanguages(AddOptionLine(page, "Language"));
  QualityController& quality = AddQualities(AddOptionLine(page, "Quality"));
  const std::vector<Area> rates = AddOptionLine(page, "FrameRate").Columns(2);
  options._toggle30FPS = AddToggleButton(rates[0], "30", options, "Set30FPS");
  options._toggle60FPS = AddToggleButton(rates[1], "60", options, "Set60FPS");
  const Area last = page.CutTop(optionHeight, 4);
  // The last line is wrapped in an object of its own, so that the quality controller can show or
  // hide the whole line, name included. The area built on it next starts afresh with the line's
  // size.
  quality.plainestOnly = last.Add("with the plainest picture");
  Area plainest(*quality.plainestOnly, last.Size());
  AddShadowSwitch(AddOptionLine(plainest, "Shadows"));

  const std::vector<Area> links = page.CutBottom(56).Columns(4);
  Bind(AddButton(links[0], Option("Privacy"), ButtonLook::Plain, "shield"), options, "ShowPrivacyPolicy");
  AddButton(links[1], Option("Community"), ButtonLook::Plain, "people").object.Add<SocialPageButton>();
  Button& restore = AddButton(links[2], Option("Restore"), ButtonLook::Plain, "download");
  // Two lines are allowed, since the button has only a quarter of the page's width for its icon
  // and text.
  LabelOn(restore).maxLines = 2;
  options._restoreButton = Bind(restore, options, "RestorAll").object;
  AddWelcome(links[3]);
}

// The changer sits on the slider's own object, so each sensitivity has its own component, and the
// object carries the name of its term.
template <typename Changer>
void AddSensitivity(Area& page, const std::string& term) {
  Slider& slider = AddSlider(AddOptionLine(page, term));
  slider.object.name = term;
  Bind(slider.onChange, slider.object.Add<Changer>(), "OnValueChange");
}

}  // namespace

// Stands between the two unnamed namespaces, so other files can call it too. It takes a whole line
// and needs no options controller.
BtnTypeControlCar& AddDrivingChoice(const Area& line) {
  BtnTypeControlCar& cars = line.Add("driving").Add<BtnTypeControlCar>();
  cars.btnControlButton = AddToggleButton(line.Columns(2)[0], Option("Arrows"), cars, "SetControlButton");
  cars.btnControlWheel = AddToggleButton(line.Columns(2)[1], Option("Stick"), cars, "SetControlWheel");
  // Added after both toggles and as wide as the line, so it lies over them when shown. The
  // component decides when by holding its object.
  cars.controlsSettingsBlocker = AddFrame(line, "card", Palette::Ink.WithAlpha(0.6f)).object;
  return cars;
}

namespace {

void AddControlOptions(OptionsUIController& options, Area page) {
  AddSensitivity<SensitivityChanger>(page, "Looking");
  AddSensitivity<AimSensivityChanger>(page, "Aiming");
  options.invertCamCB =
      AddSwitch(page.CutTop(optionHeight).CutLeft(384), Option("Invert"), options, "EnableOrDisableInvertCam");

  // From here on the page exists twice in the same place: this object for playing with keys and
  // "fingers" for touch. It has to be made before the page is replaced below, or the keys would
  // end up inside the other one.
  const Area keys(page.Add("keys"), page.Size());
  keys.parent->Add<OnlyForWay>();
  std::vector<Area> columns = keys.Columns(3, 16);
  // Each column becomes an object of its own, so that what AddKeyList puts into one has a parent
  // separate from its neighbours.
  for (Area& column : columns) column = {column.Add("column"), column.Size()};
  AddKeyList(*keys.parent, columns);

  // The variable now means the object for touch, so the lines that follow are cut from it and
  // vanish together with it.
  page = Area(page.Add("fingers"), page.Size());
  page.parent->Add<OnlyForWay>().isForKeys = false;
  const std::vector<Area> doors = AddOptionLine(page, "Doors").Columns(2);
  options._doorBtnControll = AddToggleButton(doors[0], Option("ByButton"), options, "SetDoorControllButton");
  options._doorTapControll = AddToggleButton(doors[1], Option("ByTap"), options, "SetDoorControllByTap");

  AddDrivingChoice(AddOptionLine(page, "Driving"));
  AddButton(page.CutBottom(64).Middle({440, 64}), Option("Layout"), ButtonLook::Main, "hand")
      .object.Add<ButShowControllSettings>();
}

template <typename Changer>
CheckboxButton& AddPressureOption(Area& page, const std::string& term) {
  // Slider, switch and name stand in one switchable line, and its object is handed over below as
  // objectToTurnOff, so the option can disappear as a whole.
  Area line = AddSwitchable(page.CutTop(optionHeight, 4), "pressure");
  Changer& changer = line.parent->Add<Changer>();
  // Both types used for Changer must answer to the operations named here, for aiming as well as
  // for jumping.
  const SwitchedSlider option = AddSwitchedSlider(line, term, changer, "Toggle3DtouchShoot");
  changer.slider = option.slider;
  changer.objectToTurnOff = line.parent;
  Bind(option.slider.onChange, changer, "SetSensivity3dTocuh");
  return option.box;
}

void AddFightOptions(OptionsUIController& options, Area page) {
  // Each option needs two terms: "AutoFire" for the name and "AutoFireHint" for the explanation
  // beside it. The lambda cuts from the page by reference, so the options stand in the order of
  // the calls, and the two pressure options follow below.
  const auto add = [&](const std::string& term, const char* on, const char* off = nullptr) -> CheckboxButton& {
    Area line = page.CutTop(optionHeight, 4);
    CheckboxButton& box = AddSwitch(line.CutLeft(384, 32), Option(term), options, on, off);
    AddLabel(line, Option(term + "Hint"), TextLook::Small, Alignment::Left);
    return box;
  };
  options.autoShootCB = add("AutoFire", "EnableOrDisableAutoFire");
  options.aimHelperCB = add("AimHelp", "EnableAimHelper", "DisableAimHelper");
  options.autoZoomCB = add("AutoZoom", "EnableAutoZoom", "DisableAutoZoom");
  options.visualDamageCB = add("Damage", "EnableOrDisableVisualDamage");
  options.aim3DCB = AddPressureOption<SensitivityChangerAim3DTouch>(page, "PressToAim");
  options.jump3DCB = AddPressureOption<SensitivityChangerJump3DTouch>(page, "PressToJump");
}

// --- The editor ---

void AddEditedControl(SceneObject& page, Widget& bounds, const MovableControl& control) {
  // The face is built under the right corner whichever side it belongs to. The saver gets both
  // corners as anchors, together with the side.
  const Corners corners = CornersOf(page);
  const Area room(corners.right.object, Vector2{control.size, control.size});
  Sprite& face = AddIcon(room, "ring");
  // The object's name and the saver's keyButton are the same key, so change them together.
  face.object.name = control.key;
  face.FitCollider();
  AddIcon(Inside(face).Inset(5), "round", Palette::Blue.WithAlpha(0.55f));
  // The inset grows with the control: at a size of 100 it is 24 on each side, which leaves 52 for
  // the icon.
  AddIcon(Inside(face).Inset(control.size * 0.24f), control.icon);

  ButtonPositionSaver& saver = face.object.Add<ButtonPositionSaver>();
  saver.keyButton = control.key;
  saver.canBeDisabled = control.canBeDisabled;
  // The layout for automatic fire starts as a copy of the normal one, here and in the two lines
  // below.
  saver.right = saver.rightInAutoFire = control.side == Side::High;
  // The distance is given inwards from the control's own side, so it turns negative on the right.
  // A value of 120 becomes -120 there and stays 120 on the left. The side must be set before this
  // line reads it.
  saver.xpos = saver.autoFireXpos = saver.right ? -control.way.x : control.way.x;
  saver.ypos = saver.autoFireYpos = control.way.y;
  saver.leftHandShift = control.leftHandShift;
  saver.hideInAutoFire = saver.keyButton == "Shot2";
  saver.sprite = face;
  // The mark of the chosen control reaches 6 beyond the face on each side and begins hidden.
  saver._buttonSelected = AddIcon(Inside(face).Inset(-6), "ring", Palette::Yellow).object;
  saver._buttonSelected->SetActive(false);
  saver.leftAnchor = corners.left;
  saver.rightAnchor = corners.right;
  saver.parentWidget = bounds;
  // Half the control's width, 50 for a size of 100.
  saver.xCustomOffset = control.size / 2;
}

/// A quarter of the screen wide, and as high as there is room below the editor's own buttons.
Widget& AddDragBounds(SceneObject& root) {
  SceneObject& object = SceneObject::Create("bounds", &root);
  Anchors& anchors = object.Add<Anchors>();
  anchors.left = anchors.bottom = {0, 0};
  anchors.right = {0.25f, 0};
  // The bar ends 12 + 176 = 188 below the top, so 200 leaves 12 between them. On a screen of 1280
  // by 720 the bounds are 320 wide and 520 high.
  anchors.top = {1, -200};
  return object.Add<Widget>();
}

void AddEditorBar(ControlsPositionsSaver& editor) {
  Area bar = AddPanel(AtScreen(editor.object, Side::Middle, Side::High, {980, 176}, 12));
  Area first = bar.CutTop(64, 16);
  // The buttons are cut from the right, so Done stands outermost, then Undo, then Reset. Done
  // carries two operations, saving and hiding.
  Button& done = Bind(AddButton(first.CutRight(190), Term("Profile/Done"), ButtonLook::Main), editor, "SaveControls");
  Bind(done, editor, "HideThis").object.Add<CloseOnEscape>();
  Bind(AddButton(first.CutRight(160), Option("Undo")), editor, "CancelSettings");
  Bind(AddButton(first.CutRight(160, 24), Option("Reset")), editor, "DefaultSettings");

  const auto addChoices = [&](const Area& area, std::pair<const char*, const char*> terms,
                              std::pair<const char*, const char*> operations) -> auto& {
    const std::vector<Area> places = area.Columns(2, 6);
    // The group's buttons are in the order of the two terms, so index 0 belongs to the first
    // operation and index 1 to the second.
    SelectableButtonController& group = MakeSelectionGroup(
        area.Add("choice"),
        {AddAlternative(places[0], Option(terms.first)), AddAlternative(places[1], Option(terms.second))});
    Bind(group.allButtons[0]->customCallback, editor, operations.first);
    Bind(group.allButtons[1]->customCallback, editor, operations.second);
    return group;
  };
  editor._tabSettings = addChoices(first, {"OnFoot", "InCar"}, {"ShowWalkControls", "ShowCarControls"});
  // Takes the width that the three buttons left over in the first row, so that the two pairs of
  // choices stand exactly below each other. It therefore has to follow all the cuts from that row.
  editor._orientationButotns = addChoices(bar.CutLeft(first.rect.width, 24), {"LeftHand", "RightHand"},
                                          {"SwithLeftOrientantion", "SwitchRightOrientantion"});

  editor._disableButtonCheckmark =
      AddSwitch(bar.CutRight(190), Option("Shown"), editor, "EnableOrDisableCurrentButton");
  // The slider fills what the choices and the switch have left, so it comes last.
  editor.sliderScale = AddSlider(bar);
  editor.sliderScale->object.name = "size";
  Bind(editor.sliderScale->onChange, editor, "OnScaleChange");
}

}  // namespace

TEMPLATE("Prefabs/Lobby/Lobby_Settings") {
  AddInterfacePanel(root, 400);
  OptionsUIController& options = root.Add<OptionsUIController>();
  const Window window = AddLobbyWindow(root, Option("Title"));
  window.close.object.Add<butBackToMainMenu>();
  // The titles' order fixes which index is which page. A title put between them shifts the calls
  // below.
  const std::vector<Area> pages = AddPages(window.content, {Option("General"), Option("Controls"), Option("Fight")});
  AddGeneralOptions(options, pages[0]);
  AddControlOptions(options, pages[1]);
  AddFightOptions(options, pages[2]);
}

TEMPLATE("Prefabs/Lobby/PanelSettingsControl") {
  AddInterfacePanel(root, 410);
  AddVeil(root).color.a = 0.8f;
  ControlsPositionsSaver& editor = root.Add<ControlsPositionsSaver>();
  editor.disabledButtonColor = Palette::Red.WithAlpha(0.35f);
  AddLabel(AtScreen(root, Side::Middle, Side::High, {700, 36}, 196), Option("LayoutHint"), TextLook::Small);
  Widget& bounds = AddDragBounds(root);
  // Walking comes first and is the page that starts visible. The tabs of the editor's bar,
  // "OnFoot" and "InCar", follow the same order as the stored pages.
  for (const bool isForCars : {false, true}) {
    SceneObject& page = SceneObject::Create("page", &root);
    for (const MovableControl& control : MovableControls())
      if (control.isForCars == isForCars) AddEditedControl(page, bounds, control);
    page.SetActive(!isForCars);
    editor._settinsControls.emplace_back(page);
  }
  // The bar is added after both pages of controls, so it is built over them.
  AddEditorBar(editor);
  root.SetActive(false);  // it stores the controls whenever it is switched off
}
