/*
 * Builds the widgets of windows, buttons and HUD parts as scene objects. An Area pairs a parent
 * object with a room on it; the Add functions put a widget there, and Inside turns that widget
 * into an Area for what stands on it. Cutting an Area shrinks it, so the order of the cuts decides
 * the layout. Pressable things go through MakeButton, which gives them collider, Button and sound,
 * and Bind then ties them to an operation. Two-state controls come back as a Choice, which
 * MakeSelectionGroup can join into a group.
 */
#include "content/ui/Ui.h"

#include "engine/core/Destroy.h"
#include "engine/core/content/Class.h"
#include "engine/localisation/LocalisedLabel.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/Anchors.h"
#include "engine/widgets/WidgetRoot.h"
#include "engine/widgets/controls/PressSound.h"
#include "engine/widgets/layout/DragForwarder.h"
#include "engine/widgets/touch/KeyFingers.h"
#include "foundation/GameLayers.h"
#include "hud/status/MoneyPanel.h"
#include "lobby/widgets/SelectableButton.h"

namespace {

// The size is stored rounded, so Inside of the new widget can differ a little from the area it was
// made for.
template <typename T>
T& AddWidget(const Area& area, std::string name, const Color& color = Palette::White) {
  T& widget = area.Add(std::move(name)).Add<T>();
  widget.width = Rounded(area.rect.width);
  widget.height = Rounded(area.rect.height);
  widget.color = color;
  return widget;
}

/// Room on a background that may be clear without making clear what stands on it.
Area OnFrame(const Area& area, const std::string& frame, const Color& color) {
  // The answered room has the group as its parent, so callers can use `room.parent` for the whole:
  // AddBar puts its Slider there, and AddPriceTag renames it.
  const Area room = Inside(AddGroup(area, frame));
  AddFrame(room, frame, color);
  return room;
}

struct ButtonColors {
  Color face, text;
};
ButtonColors ColorsOf(ButtonLook look) {
  switch (look) {
    case ButtonLook::Main:
      return {Palette::Yellow, Palette::Ink};
    case ButtonLook::Good:
      return {Palette::Green, Palette::White};
    case ButtonLook::Danger:
      return {Palette::Red, Palette::White};
    default:
      return {Palette::Key, Palette::White};
  }
}

/// A button without anything on it. Its face ends a little above its lower edge.
Button& AddKey(const Area& area, const std::string& name, ButtonLook look) {
  Sprite& face = AddFrame(area, "button", ColorsOf(look).face);
  // AddFrame has named the object after its frame, "button"; the caller's name replaces that.
  face.object.name = name;
  Button& button = MakeButton(face);
  button.normalSprite = "button";
  button.pressedSprite = "button_pressed";
  button.pressedTint = {0.88f, 0.88f, 0.88f, 1};
  return button;
}

}  // namespace

// --- Where things stand ---

SceneObject& AddInterface(std::optional<Color> background) {
  return AddInterface(SceneObject::Create("screen"), GameLayers::Interface, background);
}

SceneObject& AddInterface(SceneObject& parent, int layer, std::optional<Color> background) {
  Camera& camera = SceneObject::Create("camera", &parent).Add<Camera>();
  // With distances from 0 to 10, the plane of the interface lies halfway through what the camera
  // covers.
  camera.object.SetPosition({0, 0, -5});
  camera.isOrthographic = true;
  camera.nearDistance = 0;
  camera.farDistance = 10;
  // A mask with the one bit of this layer: layer 5 gives 32. The camera therefore leaves out
  // objects on other layers.
  camera.layers = 1 << layer;
  camera.order = static_cast<float>(layer);
  // Without a background the colour is not cleared, and what was painted before stays visible
  // behind the interface.
  camera.clearsColor = background.has_value();
  camera.background = background.value_or(Color());

  SceneObject& root = SceneObject::Create("interface", &parent);
  AddInterfacePanel(root);
  // Has to follow AddInterfacePanel, which sets the layer to GameLayers::Interface. The other way
  // round, a root meant for another layer would be missed by the camera made for it above.
  root.SetLayer(layer);
  root.Add<WidgetRoot>();
  return root;
}

Panel& AddInterfacePanel(SceneObject& root, int depth) {
  root.SetLayer(GameLayers::Interface);
  Panel& panel = root.Add<Panel>();
  panel.depth = depth;
  return panel;
}

Area AtScreen(SceneObject& parent, Side x, Side y, Vector2 size, float margin) {
  SceneObject& corner = SceneObject::Create("corner", &parent);
  // Anchors one side of each axis and leaves the other empty, as the size is already set on the
  // group. Low keeps the margin from 0, High from 1, and Middle starts half the length before the
  // centre: 200 wide begins at -100 from it. The margin has no effect in the middle.
  const auto anchor = [&](Side side, float length, std::optional<AnchoredSide>& low,
                          std::optional<AnchoredSide>& high) {
    if (side == Side::Low) low = {0, margin};
    else if (side == Side::High) high = {1, -margin};
    else low = {0.5f, -length / 2};
  };
  Widget& frame = MakeGroup(corner, size);
  Anchors& anchors = corner.Add<Anchors>();
  anchor(x, size.x, anchors.left, anchors.right);
  anchor(y, size.y, anchors.bottom, anchors.top);
  return Inside(frame);
}

Widget& AddVeil(SceneObject& root) {
  Sprite& veil = AddFrame({root, WholeScreen}, "plain", Palette::Ink.WithAlpha(0.6f));
  veil.object.name = "veil";
  // The collider is what meets the touches; without it the veil would darken the screen but not
  // shield what is behind.
  veil.FitCollider();
  veil.object.Add<WantsPointer>();
  return veil;
}

Window AddWindow(SceneObject& root, const Caption& title, Vector2 size) {
  // A root that already has a panel keeps it with its depth; otherwise the window gets one at
  // depth 100.
  if (!root.Find<Panel>()) AddInterfacePanel(root, 100);
  AddVeil(root);
  Widget& frame = AddGroup({root, size}, "window");
  Area room = Inside(frame);
  // A negative inset widens the room, here by 22 on each side, so that the shadow shows around the
  // panel.
  AddFrame(room.Inset(-22), "shadow");
  AddFrame(room, "panel", Palette::Ink);
  Area head = room.CutTop(64, 0);
  AddFrame(head, "tab", Palette::Blue);
  Button& close = AddIconButton(head.CutRight(64, 0).Middle({52, 50}), "close", ButtonLook::Danger);
  // The cross is drawn at 52 x 50, smaller than ThumbRoom, so its collider is enlarged beyond the
  // picture.
  GiveThumbRoom(close.object);
  // Takes as much from the left as the cross took from the right, which keeps the title in the
  // middle of the window.
  head.CutLeft(64, 0);
  Label& label = AddLabel(head, title, TextLook::Heading);
  // What the head left over, less 20 on each side: a window of 640 x 420 has content of 600 x 316.
  return {frame.object, room.Inset(20), label, close};
}

Dialog AddDialog(SceneObject& root, const Caption& title, const Caption& text, const std::vector<Caption>& answers) {
  Window window = AddWindow(root, title, {620, 360});
  std::vector<Ref<Button>> buttons;
  if (const int count = static_cast<int>(answers.size()); count > 0) {
    const Area foot = window.content.CutBottom(64, 16);
    // Answers get up to 270 each, in the middle of the foot. The foot is 580 wide here, so two
    // share 540, while three would need 810 and share the 580.
    const auto places = foot.Middle({std::min(foot.rect.width, 270.0f * count), 64}).Columns(count);
    for (int i = 0; i < count; ++i)
      buttons.emplace_back(AddButton(places[i], answers[i], i == count - 1 ? ButtonLook::Main : ButtonLook::Plain));
  }
  // The card takes all the content that is left, so the foot must have been cut before. Without
  // answers no foot is cut and the text has that room too.
  return {window.object, window.title, AddLabel(AddCard(window.content), text), window.close, buttons};
}

// Needs a dialog with at least one answer, as `at(0)` throws on an empty list.
void Dialog::CloseWith(Object& target, const std::string& operation) const {
  Bind(close, target, operation);
  Bind(*answers.at(0), target, operation);
}

Widget& AddGroup(const Area& area, const std::string& name) { return MakeGroup(area.Add(name), area.Size()); }

Widget& MakeGroup(SceneObject& object, Vector2 size) {
  Widget& group = object.Add<Widget>();
  group.width = Rounded(size.x);
  group.height = Rounded(size.y);
  return group;
}

SceneObject& Off(SceneObject& object) {
  object.SetActive(false);
  return object;
}

Area AddPanel(const Area& area, const Color& color) { return OnFrame(area, "panel", color).Inset(16); }
Area AddCard(const Area& area, const Color& color) { return OnFrame(area, "card", color).Inset(10); }

// --- What is seen ---

Label& AddLabel(const Area& area, const Caption& text, TextLook look, Alignment alignment) {
  Label& label = AddWidget<Label>(area, "label", look == TextLook::Small ? Palette::QuietText : Palette::Text);
  // Indexed by TextLook, so the sizes must stand in the order of that enum, and a new look needs
  // an entry at its own place.
  constexpr std::array sizes{40.0f, 30.0f, 23.0f, 18.0f};
  label.fontSize = sizes[static_cast<int>(look)];
  label.alignment = alignment;
  // Title and Heading hold to one line. The others get 0, and callers that want a single line
  // there write 1 afterwards.
  label.maxLines = look == TextLook::Title || look == TextLook::Heading ? 1 : 0;
  // For a term the label's own text is left unset here; LocalisedLabel is given the term instead.
  if (text.isTerm) label.object.Add<LocalisedLabel>().term = text.text;
  else label.text = text.text;
  return label;
}

Sprite& AddIcon(const Area& area, const std::string& icon, const Color& color) {
  // The room is made square first, so in a wide area the icon is smaller than the area it was
  // given.
  Sprite& sprite = AddWidget<Sprite>(area.Square(), icon, color);
  sprite.atlas = Resources::Load<Atlas>("Interface/Atlas");
  sprite.sprite = icon;
  return sprite;
}

Sprite& AddFrame(const Area& area, const std::string& frame, const Color& color) {
  Sprite& sprite = AddWidget<Sprite>(area, frame, color);
  sprite.atlas = Resources::Load<Atlas>("Interface/Atlas");
  sprite.sprite = frame;
  sprite.filling = Filling::Sliced;
  return sprite;
}

Image& AddImage(const Area& area, const std::string& texturePath) {
  Image& image = AddWidget<Image>(area, "image");
  // Without a path the texture stays unset, for code that chooses the picture later.
  if (!texturePath.empty()) image.texture = Resources::Load<Texture>(texturePath);
  return image;
}

Sprite& AddFill(const Area& area, const Color& color) {
  Sprite& fill = AddFrame(area, "plain", color);
  // Replaces the Sliced filling that AddFrame has set.
  fill.filling = Filling::Partly;
  return fill;
}

Slider& AddBar(const Area& area, const Color& color) {
  const Area room = OnFrame(area, "pill", Palette::Card.WithAlpha(0.85f));
  // The Slider sits on the group, not on the coloured part. It gets no handle, track or collider
  // here, unlike the one from AddSlider.
  Slider& bar = room.parent->Add<Slider>();
  bar.bar = AddFrame(room.Inset(3), "pill", color);
  return bar;
}

Sprite& AddRing(const Area& area, const Color& color) {
  Sprite& ring = AddIcon(area, "ring", color);
  ring.filling = Filling::Partly;
  ring.fillDirection = FillDirection::Clockwise;
  return ring;
}

Label& AddBadge(const Area& area, const Caption& text) {
  const Rect& room = area.rect;
  // The spot is 30 wide but starts 22 before the right and upper edges, so it stands out 8 beyond
  // the corner. A room 100 wide from x 0 has it from 78 to 108.
  Sprite& spot = AddIcon({*area.parent, Rect{room.x + room.width - 22, room.y + room.height - 22, 30, 30}}, "round");
  spot.object.name = "badge";
  // Inset by 2, so the white spot below remains as a rim. Disc and label both hang on the spot,
  // which is why switching the label's parent switches the whole badge.
  AddIcon(Inside(spot).Inset(2), "round", Palette::Red);
  Label& label = AddLabel(Inside(spot).Inset(4), text, TextLook::Small);
  label.color = Palette::White;
  label.maxLines = 1;
  return label;
}

PriceTag AddPriceTag(const Area& area, PriceLook look, const Caption& amount) {
  Area room = OnFrame(area, "pill", Palette::Ink.WithAlpha(0.75f)).Inset(8, 3);
  room.parent->name = "price";
  const bool isCash = look == PriceLook::Cash;
  Sprite& icon =
      AddIcon(room.CutLeft(room.rect.height, 2), isCash ? "cash" : "coin", isCash ? Palette::Green : Palette::Yellow);
  Label& label = AddLabel(room, amount);
  label.maxLines = 1;
  return {*room.parent, icon, label};
}

MoneyPanel& AddPurses(const Area& area, float gap) {
  const std::vector<Area> purses = area.Columns(2, gap);
  // The panel sits on the area's parent, and the two tags lend it their amount labels to write
  // into.
  MoneyPanel& money = area.parent->Add<MoneyPanel>();
  money.dollar = AddPriceTag(purses[0], PriceLook::Cash).amount;
  money.gold = AddPriceTag(purses[1], PriceLook::Coins).amount;
  return money;
}

Area Inside(const Widget& widget) {
  return {widget.object, Vector2{static_cast<float>(widget.width), static_cast<float>(widget.height)}};
}

// --- What is touched ---

Button& Bind(Button& button, Object& target, const std::string& operation) {
  Bind(button.onClick, target, operation);
  return button;
}

void Bind(ActionList& actions, Object& target, const std::string& operation) {
  // Checked while the interface is built, so a misspelt operation fails here by name and not at
  // the first press. Actions are appended: binding twice keeps both.
  if (!target.GetClass().Find(operation, {}))
    throw std::invalid_argument(Join(target.GetClass().name, " has no OPERATION(", operation, ") without arguments"));
  actions.authored.push_back({target, operation});
}

Widget& AddTouchable(const Area& area, const std::string& name) {
  Widget& widget = AddGroup(area, name);
  widget.FitCollider();
  return widget;
}

Button& MakeButton(Widget& widget) {
  // Fits the collider to the widget as it is now, so its size must be set before; a later change
  // of size needs another fit.
  widget.FitCollider();
  Button& button = widget.object.Add<Button>();
  button.target = widget;
  PressSound& sound = widget.object.Add<PressSound>();
  sound.clip = Resources::Load<AudioClip>("Sounds/Interface/Press");
  sound.output = Resources::Load<MixerGroup>("Mixers/Sound/Interface");
  // Within a scroll view a press may turn into a drag of the list. Rows and tiles already have
  // their forwarder from AddItemBack, so a second one is avoided. The widget must already stand at
  // its place in the tree, or the view above is not found.
  if (widget.object.FindAbove<ScrollView>() && !widget.object.Find<DragForwarder>()) widget.object.Add<DragForwarder>();
  return button;
}

// The control needs its BoxCollider already, as after MakeButton. Sides that are larger than
// `room` stay as they are.
void GiveThumbRoom(SceneObject& control, Vector2 side, float room) {
  BoxCollider& touches = *control.Find<BoxCollider>();
  const Vector3 before = touches.Size(), size{std::max(before.x, room), std::max(before.y, room), 0};
  // Moves the centre by half of the growth towards the free side. A collider 50 high grows by 32
  // to 82; with side {0, -1} the centre goes down 16, so the upper edge stays and all the growth
  // is below.
  touches.SetCenter(touches.Center() + Scaled(size - before, {side.x / 2, side.y / 2, 0}));
  touches.SetSize(size);
}

Area FaceOf(const Button& button) {
  Area face = Inside(*button.target);
  // Leaves out the darker edge at the foot of the button frame, so that what stands on the button
  // is centred on its face.
  face.CutBottom(4, 0);
  return face.Inset(12, 6);
}

Label& LabelOn(const Button& button) { return *button.object.FindBelow<Label>(Among::All); }

Button& AddButton(const Area& area, const Caption& text, ButtonLook look, const std::string& icon) {
  Button& button = AddKey(area, text.text, look);
  Area face = FaceOf(button);
  const Color color = ColorsOf(look).text;
  // Cut before the label is made: with an icon the text is centred in the rest of the face,
  // without one in all of it.
  if (!icon.empty()) AddIcon(face.CutLeft(face.rect.height, 8).Inset(4), icon, color);
  Label& label = AddLabel(face, text);
  label.color = color;
  label.maxLines = 1;
  return button;
}

Button& AddSignButton(const Area& area, const std::string& icon, const Caption& text, const Color& iconColor) {
  Button& button = AddKey(area, text.text, ButtonLook::Plain);
  // Takes back part of the inset from FaceOf, leaving 4 at the sides and 5 above and below, as
  // icon and word need more height.
  Area face = FaceOf(button).Inset(-8, -1);
  Label& word = AddLabel(face.CutBottom(22, 1), text, TextLook::Small);
  word.color = Palette::White;
  word.maxLines = 1;
  AddIcon(face, icon, iconColor);
  return button;
}

Button& AddIconButton(const Area& area, const std::string& icon, ButtonLook look) {
  Button& button = AddKey(area, icon, look);
  AddIcon(FaceOf(button), icon, ColorsOf(look).text);
  return button;
}

Button& AddRoundButton(const Area& area, const std::string& icon) {
  Widget& frame = AddGroup(area.Square(), icon);
  const Area room = Inside(frame);
  Button& button = MakeButton(frame);
  // The group that carries the button shows nothing, so the disc replaces it as the target, and
  // the press and disabled colours have something to act on.
  button.target = AddIcon(room, "round", Palette::Ink.WithAlpha(0.5f));
  // Factors above 1, because the disc is dark and half clear: a press should make it lighter and
  // denser, with alpha going from 0.5 to 0.8.
  button.pressedTint = {4, 4, 3, 1.6f};
  button.disabledColor = Palette::Ink.WithAlpha(0.2f);
  AddIcon(room, "ring", Palette::White.WithAlpha(0.7f));
  // A share of the width, so the icon keeps its proportion at any size: on a button 100 wide it is
  // inset by 22 and 56 wide.
  AddIcon(room.Inset(room.rect.width * 0.22f), icon);
  return button;
}

void Silence(SceneObject& control) {
  // Removes the sound that MakeButton added; a control without one is left as it is.
  if (const Ref<PressSound> sound = control.Find<PressSound>()) DestroyNow(Ref<Object>(sound));
}

void Choice::Show(bool isSelected) const {
  selected.SetActive(isSelected);
  notSelected.SetActive(!isSelected);
}

Choice AddTab(const Area& area, const Caption& text) {
  Widget& frame = AddGroup(area, text.text);
  // Both looks fill the same room and hang on the frame that carries the button, so switching them
  // never switches off the button itself.
  Sprite& notSelected = AddFrame(Inside(frame), "tab", Palette::Card);
  Sprite& selected = AddFrame(Inside(frame), "tab", Palette::Blue);
  // The yellow line belongs to the selected look and comes and goes with it.
  AddFrame(Inside(selected).CutBottom(5), "plain", Palette::Yellow);
  Label& label = AddLabel(Inside(frame).Inset(10, 6), text);
  label.maxLines = 1;
  return {MakeButton(frame), Off(selected).object, notSelected.object, label};
}

Choice AddCheckBox(const Area& area, const Caption& text) {
  Widget& frame = AddGroup(area, text.text);
  Area room = Inside(frame);
  // A column as wide as the area is high, with the box of 38 in its middle; the text takes the
  // rest.
  const Area box = room.CutLeft(area.rect.height).Middle({38, 38});
  Sprite& notSelected = AddFrame(box, "card_outline", Palette::QuietText);
  Sprite& selected = AddFrame(box, "card", Palette::Green);
  AddIcon(Inside(selected).Inset(5), "check");
  Label& label = AddLabel(room, text, TextLook::Body, Alignment::Left);
  return {MakeButton(frame), Off(selected).object, notSelected.object, label};
}

Choice AddToggle(const Area& area, const Caption& text) {
  Widget& frame = AddGroup(area, text.text);
  Area room = Inside(frame);
  const Area track = room.CutRight(72).Middle({72, 38});
  Sprite& off = AddFrame(track, "capsule", Palette::Key);
  // Each look has its own knob, at the left here and at the right below, so switching the looks
  // seems to move it across.
  AddIcon(Inside(off).CutLeft(38).Inset(4), "round", Palette::QuietText);
  Sprite& on = AddFrame(track, "capsule", Palette::Green);
  AddIcon(Inside(on).CutRight(38).Inset(4), "round");
  Label& label = AddLabel(room, text, TextLook::Body, Alignment::Left);
  return {MakeButton(frame), Off(on).object, off.object, label};
}

std::vector<Choice> AddTabBar(const Area& area, const std::vector<Caption>& texts) {
  Area room = Inside(AddGroup(area, "tabs"));
  AddFrame(room.CutBottom(3, 0), "plain", Palette::Blue);
  std::vector<Choice> tabs;
  // The number of tabs made so far is also the index of the text for this place.
  for (const Area& place : room.Columns(static_cast<int>(texts.size()), 6))
    tabs.push_back(AddTab(place, texts[tabs.size()]));
  // Needs at least one text, as `at(0)` throws when there are no tabs.
  tabs.at(0).Show(true);
  return tabs;
}

SelectableButtonController& MakeSelectionGroup(SceneObject& holder, const std::vector<Choice>& choices) {
  SelectableButtonController& group = holder.Add<SelectableButtonController>();
  for (const Choice& choice : choices) {
    SelectableButton& button = choice.button.object.Add<SelectableButton>();
    // True for the first choice alone, as the group is still empty then. It has to be read before
    // AddToGroup adds the button.
    button.selected = group.allButtons.empty();
    choice.Show(button.selected);
    AddToGroup(group, button, choice);
  }
  // Also demands at least one choice, else `at` throws.
  group.selectedButton = group.allButtons.at(0);
  return group;
}

// Ties the button to the group and both looks before it is handed over. It neither selects the
// button nor shows a look; MakeSelectionGroup does that itself, and other callers have to as well.
void AddToGroup(SelectableButtonController& group, SelectableButton& button, const Choice& choice) {
  button.selectableButtonController = group;
  button.selectedBG = choice.selected;
  button.notSelectedBG = choice.notSelected;
  group.AddNewButton(button);
}

Slider& AddSlider(const Area& area) {
  Widget& frame = AddTouchable(area, "slider");
  // Leaves 18 at each end, half of the handle's 36, so the handle stays within the frame even at
  // the ends. At a width of 300 the track runs from 18 to 282. Touches are met by the whole frame,
  // not just the thin track.
  const Area way = Inside(frame).Inset(18, 0).Middle({area.rect.width - 36, 16});
  Sprite& track = AddFrame(way, "pill", Palette::Card);
  Slider& slider = frame.object.Add<Slider>();
  slider.track = track;
  slider.bar = AddFrame(Inside(track), "pill", Palette::Yellow);
  slider.handle = AddIcon(Inside(frame).Middle({36, 36}), "dot").object;
  return slider;
}

InputField& AddInput(const Area& area, const Caption& hint) {
  Sprite& back = AddFrame(area, "card", Palette::Card);
  back.object.name = "input";
  back.FitCollider();
  AddFrame(Inside(back), "card_outline", Palette::Key);
  // The hint stands in the same label that the field receives, so hint and typed text share place,
  // size and alignment.
  Label& label = AddLabel(Inside(back).Inset(16, 6), hint, TextLook::Body, Alignment::Left);
  label.maxLines = 1;
  InputField& field = back.object.Add<InputField>();
  field.label = label;
  return field;
}
