// Shows small reusable components at work, each wired to just enough widgets or bodies to do
// something. The scene goes through the cards table, makes a titled card for each entry and passes
// the remaining room to its Show function, which builds the widgets and connects the components.
// AddWaitingOnes then adds the ones that have nothing to show by themselves. A texture and a small
// scene are registered for the loaders to find, and components that need bodies in space get a
// gallery stand instead of a card.
#define CONTENT_PACK WORKSHOP_PACK
#include "backend/cloud/GameServicesWrapper.h"
#include "backend/config/ABTestElement.h"
#include "backend/config/VersionValidator.h"
#include "backend/loading/GenericsLoader.h"
#include "backend/loading/TextureLoaders.h"
#include "combatants/looks/ScreenLabels.h"
#include "content/Builder.h"
#include "content/picture/Build.h"
#include "content/scenes/gallery/Stand.h"
#include "content/ui/Ui.h"
#include "controls/buttons/VehicleButtons.h"
#include "controls/camera/ItemMapClampingCamera.h"
#include "controls/camera/MapSettingsController.h"
#include "controls/spectating/KillCameraController.h"
#include "controls/sticks/JoystickZoneEnabler.h"
#include "controls/sticks/SwipeCamera.h"
#include "engine/animation/Animator.h"
#include "engine/network/NetView.h"
#include "engine/network/TransformView.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/renderers/DetailGroup.h"
#include "engine/widgets/Anchors.h"
#include "engine/widgets/Tweener.h"
#include "engine/widgets/controls/PopupList.h"
#include "engine/widgets/touch/MessageForwarder.h"
#include "foundation/Utils.h"
#include "foundation/animations/BaldEngine.h"
#include "foundation/animations/ButtonMover.h"
#include "foundation/animations/ChangeAlphaOnEnable.h"
#include "foundation/animations/FillAmountLerp.h"
#include "foundation/animations/MyMiniTween.h"
#include "foundation/animations/PlayAnimationOnClick.h"
#include "foundation/animations/UIAnimator.h"
#include "foundation/animations/ZAVAnimatorOffset.h"
#include "foundation/animations/ZAVSpriteAnimation.h"
#include "foundation/languages/FontChanger.h"
#include "foundation/languages/LocalizeFontSetter.h"
#include "foundation/languages/LocalizeObject.h"
#include "foundation/languages/LocalizeSwitchObj.h"
#include "foundation/languages/LocalizeSwithPopup.h"
#include "foundation/runtime/ColliderEvents.h"
#include "foundation/runtime/GamePoolManager.h"
#include "foundation/runtime/OnTriggerEvent.h"
#include "foundation/runtime/TimedDestroyers.h"
#include "foundation/start/Device.h"
#include "foundation/start/PlatformComponents.h"
#include "foundation/widgets/InterfaceComponents.h"
#include "foundation/widgets/MyCenterOnChild.h"
#include "foundation/widgets/MyUIInput.h"
#include "foundation/widgets/ScrollHelpers.h"
#include "foundation/widgets/SpriteColorChanger.h"
#include "foundation/widgets/UITextureMasked.h"
#include "weapons/equipping/WeaponInterfaceChanger.h"

/// The small components that are there for any window or level to use, each at work on a card of the scene "Helpers".
namespace helpers {

// An empty text is allowed and is used below to get a bare object of the area's size, as a marker
// or a holder for a component.
Label& AddNote(const Area& area, const char* text) { return AddLabel(area, text, TextLook::Small); }

// The Show functions take their Area by value, so cutting strips from it changes only their own
// copy.
void ShowToggle(Area area) {
  const Choice choice = AddToggle(area.Middle({200, 48}), "Sound");
  ToggleBetter& toggle = choice.button.object.Add<ToggleBetter>();
  toggle.buttonOn = choice.selected;
  toggle.buttonOff = choice.notSelected;
  // Called after both faces are assigned, so that it has them to switch between.
  toggle.SetIsActive(true);
}

void ShowButtons(Area area) {
  const auto rows = area.Rows(2);
  AddButton(rows[0], "Only once").object.Add<OneClick>();
  const auto links = rows[1].Columns(2);
  AddButton(links[0], "Sign in").object.Add<Authenticate>();
  AddButton(links[1], "Page").object.Add<ButtonOpenURL>().urlToOpen = "https://example.org/";
}

void ShowEntrances(Area area) {
  // The icons go under an object of their own while the button stays outside it. Otherwise hiding
  // them would hide the button too, and nothing could bring them back.
  SceneObject& shown = SceneObject::Create("shown", area.parent);
  Button& button = AddButton(area.CutBottom(44), "Show or hide");
  button.object.Add<ButtonToggleGameObject>().goToToggle = shown;
  // This uses what is left of the rectangle after the button's strip was cut off, so the icons do
  // not cover the button.
  const auto places = Area(shown, area.rect).Columns(3);
  Sprite& fading = AddIcon(places[0], "star", Palette::Yellow);
  ChangeAlphaOnEnable& fade = fading.object.Add<ChangeAlphaOnEnable>();
  fade.target = fading;
  fade.time = 1;
  SceneObject& pulsing = AddIcon(places[1], "heart", Palette::Red).object;
  using namespace ZAV::UI::Animation;
  // The target and end value are filled in before the tween goes into the sequence. Here the heart
  // shrinks to 0.7 of its size, over and over.
  TweenSettings pulse{.time = 0.5f, .loop = true};
  pulse.target = pulsing;
  pulse.endVector = Vector3::One * 0.7f;
  pulsing.Add<UIAnimator>().sequence = {{0, {pulse}}};
  Sprite& changing = AddIcon(places[2], "arrow_up", Palette::Green);
  ZAVSpriteAnimation& frames = changing.object.Add<ZAVSpriteAnimation>();
  frames.mySprite = changing;
  // Two frames of 0.4 seconds make a round of 0.8 seconds.
  frames.spriteName = {"arrow_up", "lightning"};
  frames.timeForOneFrame = 0.4f;
  frames.loop = true;
  // This icon lies over the heart as its sibling, not its child, so it follows only through target
  // and not through the parent's transform.
  BaldEngine& follower = AddIcon(places[1].Middle({20, 20}), "lightning").object.Add<BaldEngine>();
  follower.target = pulsing;
}

void ShowBars(Area area) {
  Sprite& trailing = AddFrame(area.CutTop(26, 8), "card", Palette::White);
  Sprite& leading = AddFrame(area.CutTop(26, 8), "card", Palette::Green);
  // Both bars need partial filling, or a fill amount would not show.
  trailing.filling = leading.filling = Filling::Partly;
  leading.fillAmount = 0.4f;
  // The trailing bar gets no amount here, since it takes its lead from the other one, which starts
  // at 0.4.
  trailing.object.Add<FillAmountLerp>().spriteForTracking = leading;
  SpriteColorChanger& colors = leading.object.Add<SpriteColorChanger>();
  colors.sprite = leading;
  // The entries go from full to nearly empty, and the starting amount of 0.4 lies between the
  // orange one at 0.5 and the red one at 0.2.
  colors.listAmountAndColor = {{Palette::Green, 1}, {Palette::Orange, 0.5f}, {Palette::Red, 0.2f}};
}

void ShowCarousel(Area area) {
  const List list = AddSideList(area, 70);
  // The parts are split over two objects: centring on a child belongs to the grid that holds the
  // items, while recentring and the start position belong to the scrolling view.
  list.grid.object.Add<MyCenterOnChild>();
  list.view.object.Add<RecenterScroll>();
  list.view.object.Add<ScrollOnStartPosition>().scrollView = list.view;
  // The marker is a child of the card and not of the list, so it stays put while the items scroll
  // past. Each item compares itself with it to choose its scale.
  SceneObject& middle = AddNote(area, "").object;
  for (const char* icon : {"home", "shop", "people", "chat", "trophy", "settings"}) {
    const ListRow item = AddRow(NextCell(list.grid), Palette::Key);
    AddIcon(item.content.Middle({40, 40}), icon);
    item.object.Add<ScaleOnCenter>().center = middle;
  }
}

void ShowClosingGrid(Area area) {
  Button& button = AddButton(area.CutBottom(44), "Second one");
  Grid& grid = AddGrid(area, 44, 4);
  GridAspectRatioChange& columns = grid.object.Add<GridAspectRatioChange>();
  columns.grid = grid;
  columns.executeOn = ExecuteOn::Start;
  for (const Color& color : {Palette::Red, Palette::Yellow, Palette::Green, Palette::Blue})
    AddRow(NextCell(grid), color).object.Add<GridElement>();
  // Child 1 is the second cell, the yellow one, so this has to come after the loop that fills the
  // grid.
  button.object.Add<ButtonToggleGameObject>().goToToggle = grid.object.Child(1);
  // The same button carries both components: one click switches the cell and also reaches the
  // grid, which can then close the gap.
  button.object.Add<ToggleGrid>().grid = grid;
}

void ShowPictures(Area area) {
  const auto places = area.Columns(3);
  Image& masked = AddImage(places[0].Middle({80, 80}), "Patterns/Bricks");
  masked.color = Palette::Brick;
  masked.object.Add<SwitchTextureToAlphaMasked>().alphaMask = Resources::Load<Texture>("Patterns/Water");
  // The second way to mask a picture: texture, mask, size and depth are given directly. It borrows
  // texture and depth from the first picture, which therefore has to be made before it.
  UITextureMasked& authored = AddNote(places[2].Middle({80, 80}), "").object.Add<UITextureMasked>();
  authored.width = authored.height = 80;
  authored.depth = masked.depth;
  authored.texture = masked.texture;
  authored.textureAlpha = Resources::Load<Texture>("Patterns/Ribs");
  Image& loaded = AddImage(places[1].Middle({80, 80}));
  loaded.color = Palette::Wood;
  // The image starts without a texture and gets only a name to load by. A texture called Planks is
  // registered below under TextureForPreload.
  loaded.object.Add<LoadOnEnableTexture>().nameTextureForLoad = "Planks";
}

void ShowChatLine(Area area) {
  Sprite& back = AddFrame(area.Middle({220, 48}), "card", Palette::Ink);
  // The collider gives the frame an area that can be touched, which the input needs to get the
  // focus.
  back.FitCollider();
  // The typed text goes into this label, inset so that 196 by 36 of the 220 by 48 frame is left
  // for it.
  back.object.Add<MyUIInput>().label =
      AddLabel(Inside(back).Inset(12, 6), "Say something", TextLook::Body, Alignment::Left);
}

void ShowLanguages(Area area) {
  const Area greeting = area.CutTop(44);
  // Both greetings lie in the same strip, so only one may be visible at a time.
  SceneObject &english = AddLabel(greeting, "Hello").object, &russian = AddLabel(greeting, "Привет").object;
  // The switch sits on the card and not on a greeting, so it stays active whichever one it hides.
  // Languages are matched by these exact names.
  area.parent->Add<LocalizeSwitchObj>().localizeObj = {{"English (United States)", english}, {"Russian", russian}};
  Label& label = AddNote(area, "in the font of the language");
  LocalizeFontSetter& font = label.object.Add<LocalizeFontSetter>();
  font.targetLable = label;
  // The label's present font is noted as the default, so there is one to return to after another
  // language has changed it.
  font.defaultFont = label.font;
  FontChanger& changer = label.object.Add<FontChanger>();
  changer.parentObject = area.parent;
  changer.wantedFont = label.font;
  // In C++17 the right side of an assignment is evaluated first, so the PopupList is on the object
  // before LocalizeSwithPopup is added.
  label.object.Add<LocalizeSwithPopup>().popup = label.object.Add<PopupList>();
}

void ShowByDevice(Area area) {
  const auto rows = area.Rows(4);
  // The components that choose between notes sit on the card, because a note that is switched off
  // could not switch itself on again. Notes for opposite cases share a row, as only one of them is
  // meant to be seen.
  JoystickZoneEnabler& hand = area.parent->Add<JoystickZoneEnabler>();
  // The left zone holds the note for the right hand and the right zone the one for the left hand,
  // so the texts are crossed on purpose.
  hand.joyZoneLeft = AddNote(rows[3], "for the right hand").object;
  hand.joyZoneRight = AddNote(rows[3], "for the left hand").object;
  ActivateObjectFromDevicePower& power = area.parent->Add<ActivateObjectFromDevicePower>();
  power._forWeakDevice = {AddNote(rows[0], "a weak device").object};
  power._forStrongDevice = {AddNote(rows[0], "a strong device").object};
  // This one sits on the very note it removes, so it needs no reference.
  AddNote(rows[1], "not on weak ones").object.Add<DestroyOnWeak>();
  SceneObject& last = AddNote(rows[2], "with image effects, not in races").object;
  last.Add<CheckPostProcessSupport>();
  last.Add<DeactivateForGameMode>();
}

void ShowByTime(Area area) {
  const Area foot = area.CutBottom(44);
  const auto rows = area.Rows(2);
  AddNote(rows[0], "gone after 5 s").object.Add<DestroyAfterTime>().destroyTime = 5;
  AddNote(rows[1], "gone after 8 s").object.Add<removeAfterDelay>().timer = 8;
  // The cover is created after the notes and holds its button as a child, so the button disappears
  // together with it.
  SceneObject& cover = SceneObject::Create("cover", area.parent);
  cover.Add<BlockPanel>();
  // The 10 seconds are only words here: no time is passed to BlockPanel, so the caption has to be
  // kept in step with it by hand.
  AddButton(Area(cover, foot.rect), "after 10 s, or a tap").object.Add<BlockPanelOnClick>();
}

void ShowForwarding(Area area) {
  const auto rows = area.Rows(2);
  SceneObject& note = AddNote(rows[0], "hidden by the button's neighbour").object;
  const auto buttons = rows[1].Columns(2);
  SceneObject& hiding = AddButton(buttons[0], "Hide").object;
  hiding.Add<ButtonToggleGameObject>().goToToggle = note;
  // The second button has no action of its own. It passes OnClick to the first one, whose toggle
  // then acts on the note, so both buttons have the same effect.
  MessageForwarder& forwarder = AddButton(buttons[1], "Pass on").object.Add<MessageForwarder>();
  forwarder.target = hiding;
  forwarder.messages = {"OnClick"};
}

void ShowViews(Area area) {
  SwipeCamera& views = area.Add("views").Add<SwipeCamera>();
  // Builds one choice as two buttons in the same place, of which ToggleButton shows one. The room
  // is made from the new object and the size of the place, so both buttons become its children.
  const auto add = [&](const Area& place, const char* text, const char* operation) -> ToggleButton& {
    ToggleButton& toggle = place.Add(text).Add<ToggleButton>();
    const Area room(toggle.object, place.Size());
    toggle.buttonOn = AddButton(room, text);
    toggle.buttonOff = AddButton(room, text, ButtonLook::Main);
    // Bind needs the button itself, so buttonOn has to be assigned first. Only this face gets an
    // operation; the other, in the main look, marks the view in use.
    Bind(*toggle.buttonOn, views, operation);
    return toggle;
  };
  const auto rows = area.Rows(2);
  // The views object knows both toggles and each toggle calls back into it by operation name, so
  // views has to exist before either is made.
  views.TPSSettings = add(rows[0], "Over the shoulder", "EnableTPSCamera");
  views.FPSSettings = add(rows[1], "Through the eyes", "EnableFPSCamera");
}

void ShowSteering(Area area) {
  const auto places = area.Middle({240, 72}).Columns(3);
  // The two steering buttons use the same component, and this flag alone tells left from right.
  // The one on the right keeps the default.
  AddRoundButton(places[0], "back").object.Add<ButContolRotateCar>().butRotateLeft = true;
  AddRoundButton(places[1], "shoot").object.Add<ButSelectWeapon>();
  AddRoundButton(places[2], "next").object.Add<ButContolRotateCar>();
  area.Add("layouts").Add<SwitchButtonPositionLoader>();
}

// The order here is the order of the cards. To add one, write its function above this table and
// enter it with a title.
constexpr std::pair<const char*, void (*)(Area)> cards[] = {{"A switch", ShowToggle},
                                                            {"Buttons", ShowButtons},
                                                            {"Entrances", ShowEntrances},
                                                            {"A bar that trails", ShowBars},
                                                            {"Centring", ShowCarousel},
                                                            {"A grid that closes", ShowClosingGrid},
                                                            {"Masked, and loaded", ShowPictures},
                                                            {"A chat line", ShowChatLine},
                                                            {"By language", ShowLanguages},
                                                            {"By device", ShowByDevice},
                                                            {"By time", ShowByTime},
                                                            {"Touches passed on", ShowForwarding},
                                                            {"Views", ShowViews},
                                                            {"Steering, and a weapon", ShowSteering}};

/// Nothing of these is seen by itself: they wait for code, a match or a release that asks them.
void AddWaitingOnes(SceneObject& root) {
  // This object has no parent, so these components stay apart from the interface under root.
  SceneObject& scene = SceneObject::Create("of a scene");
  scene.Add<Utils>();
  scene.Add<DefaultChecker>();
  scene.Add<QuitOnEscapeOrBack>();
  scene.Add<ForcedOfflineSwitch>();
  scene.Add<Navigator>().scenes = {"Widgets", "Looks", "Icons"};
  scene.Add<ABTestingController>();
  scene.Add<CheckVersion>();
  scene.Add<TextureLoader>();
  // The ContentEnabler is created while the right side is evaluated, so it is already on the
  // object when GenericsLoader is added and given its list.
  scene.Add<GenericsLoader>().contentEnablers = {scene.Add<ContentEnabler>()};

  const Area room = AtScreen(root, Side::Middle, Side::Middle, {64, 64});
  Sprite& hint = AddIcon(room, "star");
  // Switched off before anything is added, so that the components do not start working on it. What
  // is made under it later, such as the label, the panorama and the image, is hidden along with
  // it.
  hint.object.SetActive(false);
  hint.object.Add<ButtonMover>().sprite = hint;
  hint.object.Add<MyMiniTween>();
  hint.object.Add<ScaleTweener>();
  hint.object.Add<AlphaTweener>();
  hint.object.Add<OnDropCallback>();
  hint.object.Add<SpriteWithBackground>()._mainTexture = hint;
  hint.object.Add<FollowWidgetDepth>().sprite = hint;
  hint.object.Add<ObjectDisabler>().notDisableIn = {TypeGame::TDM};
  // The anchors are looked up on the parent that AtScreen supplied, not on the hint.
  hint.object.Add<UpdateAnchorsOnEnableGameObject>().objectWithAnchors = room.parent->Find<Anchors>();
  AddNote(Area(hint.object, room.rect), "mine").object.Add<ObjectLabel>();
  hint.object.Add<KillCameraUI>()._buttonPanoramicView = SceneObject::Create("panorama", &hint.object);
  AddImage(Area(hint.object, room.rect)).object.Add<BackgroundLoaderFromAssetBundle>();
}

ASSET(Texture, "TextureForPreload/Planks") {
  const Texture& planks = *Resources::Load<Texture>("Patterns/Planks");
  // The size is set before the pixels are copied, since the two have to agree and a later resize
  // could disturb the copy.
  asset.Resize(planks.width, planks.height);
  asset.pixels = planks.pixels;
}

/// `GenericsLoader` adds it.
SCENE("Generics") {
  AddNote(AtScreen(AddInterface(), Side::Middle, Side::Low, {400, 24}, 4),
          "This line comes from a scene that levels share.");
}

SCENE("Helpers") {
  SceneObject& root = AddInterface(Palette::Ink);
  Grid& grid = AddGrid(AtScreen(root, Side::Middle, Side::Middle, {1330, 700}), 168, 4);
  for (const auto& [title, show] : cards) {
    Area room = AddCard(NextCell(grid));
    // The title's strip is cut off first, so the function below gets only the room beneath it.
    AddLabel(room.CutTop(24, 6), title, TextLook::Small, Alignment::Left);
    show(room);
  }
  AddWaitingOnes(root);
}

GALLERY_STAND(80, "Bodies") {
  // The ball is 1 across and its centre is at 3, so it begins 1.5 above the highest point of the
  // ramp, which is 1 high, and falls onto it.
  SceneObject& ball = Add(stand, {{-2, 3, 0}, Vector3::One, Palette::Red, "Ball"}).object;
  ball.Add<SphereCollider>();
  ball.Add<RigidBody>();
  ball.Add<ColliderEvents>();
  ball.Add<OnTriggerEvent>();
  ball.Add<NetView>().streamed = {ball.Add<TransformView>()};
  // The view gets the same number as this stand.
  ball.Find<NetView>()->number = 80;

  MeshRenderer& ramp = Add(stand, {{-2, 0.5f, 0}, {2, 1, 3}, Palette::Blue, "Ramp"});
  // The collider takes the mesh that is drawn, so the ball meets the slope that is seen and not a
  // box around it. Without a RigidBody the ramp stays in place.
  ramp.object.Add<MeshCollider>().SetMesh(ramp.mesh);
  ramp.object.Add<TextureLoaderFromAssetBundle>();

  SceneObject& pillar = AddPlace(stand, "pillar", {1, 1, 0});
  pillar.Add<CapsuleCollider>();
  pillar.Add<GamePoolSettings>();
  pillar.Add<GamePoolTimer>();
  // Both shapes have the same size and place, so the change between them shows only in the
  // outline. The limits fall from 0.1 to 0, which leaves the plain box as the last level.
  pillar.Add<DetailGroup>().levels = {{0.1f, {Add(pillar, {{}, {1, 2, 1}, Palette::Green, "Cylinder"})}},
                                      {0, {Add(pillar, {{}, {1, 2, 1}, Palette::Green})}}};

  SceneObject& person = Copy(*Resources::Load<SceneObject>("Figures/Human/Person"), {.parent = &stand});
  person.SetLocalPosition({3, 0, 0});
  ZAVAnimatorOffset& offset = person.Add<ZAVAnimatorOffset>();
  // The animator is looked up once and then shared by both components, so the random start and the
  // jump on a click act on the same figure.
  offset.anim = person.Find<Animator>();
  offset.randomizeStartFrame = true;
  PlayAnimationOnClick& jump = person.Add<PlayAnimationOnClick>();
  jump.animator = offset.anim;
  jump.triggerName = "Jump";

  ItemMapClampingCamera& ceiling =
      Add(stand, {{0, 3, -2}, {2, 0.1f, 2}, Palette::Wood}).object.Add<ItemMapClampingCamera>();
  // The controller is put on the stand and not on the ceiling, and the camera component refers to
  // it from there.
  ceiling.mapSettingsController = stand.Add<MapSettingsController>();

  LocalizeObject& sign = SceneObject::Create("sign", &stand).Add<LocalizeObject>();
  // The two planes have the same place and size and differ in colour, so one has to be hidden for
  // the other to be seen. LocalizeObject sits on their parent and stays active either way.
  sign.enPlane = Add(sign.object, {{0, 3, 3}, {2, 1, 0.1f}, Palette::Blue}).object;
  sign.ruPlane = Add(sign.object, {{0, 3, 3}, {2, 1, 0.1f}, Palette::Red}).object;
}

}  // namespace helpers
