/*
 * Gives the pieces of the HUD their common means: places on the screen, labels and overlays,
 * limits to game types or player states, and steps of animation. An area made here goes into a
 * function that adds a widget, and the result can be passed on to Off, OnlyIn, HideFor or Animate.
 * The functions keep no state; what they set stays on the object.
 */
#include "content/hud/Words.h"

#include "content/Builder.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Shapes.h"
#include "engine/picture/Texture.h"
#include "engine/widgets/Anchors.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "hud/messages/MessageWidgets.h"
#include "hud/windows/InterfaceEnableControll.h"

using ZAV::UI::Animation::AnimType;
using ZAV::UI::Animation::EaseType;
using ZAV::UI::Animation::TweenSettings;
using ZAV::UI::Animation::UIAnimator;

// --- Places ---

SceneObject& AddLayer(SceneObject& parent, const std::string& name, int depth) {
  return AddInterfacePanel(SceneObject::Create(name, &parent), depth).object;
}

// The place is the middle, while a Rect starts at its corner: {0, 110} with a size of {220, 28}
// gives a corner at {-110, 96}. An empty size leaves a bare point to hang an object on.
Area At(SceneObject& parent, Vector2 place, Vector2 size) {
  return {parent, Rect{place.x - size.x / 2, place.y - size.y / 2, size.x, size.y}};
}

Area AtTop(SceneObject& parent, float down, Vector2 size) {
  return AtScreen(parent, Side::Middle, Side::High, size, down);
}

void FillScreen(Widget& widget) {
  Anchors& anchors = widget.object.Add<Anchors>();
  anchors.left = anchors.bottom = {0, 0};
  anchors.right = anchors.top = {1, 0};
}

// --- What is seen ---

Widget& AddPlate(const Area& area, const std::string& name, const Color& color) {
  Widget& plate = AddGroup(area, name);
  AddFrame(Inside(plate), "card", color);
  return plate;
}

Label& AddHudLabel(const Area& area, const Caption& text, float size, const Color& color, Alignment alignment) {
  Label& label = AddLabel(area, text, TextLook::Body, alignment);
  label.fontSize = size;
  label.color = color;
  label.maxLines = 1;
  label.hasMarkup = false;
  label.effect = TextEffect::Shadow;
  return label;
}

Label& Grounded(Label& label) {
  Sprite& ground = Off(AddFrame(Inside(label), "plain", Palette::Ink.WithAlpha(0.6f)));
  // One step behind the label, or the ground would cover the text. It starts switched off and is
  // handed to TextGround.
  ground.depth = label.depth - 1;
  TextGround& fitting = label.object.Add<TextGround>();
  fitting.label = label;
  fitting.ground = ground;
  return label;
}

Sprite& AddGauge(const Area& area, const Color& color) {
  return AddFill(Inside(AddPlate(area, "gauge")).Inset(4), color);
}

/// A border that leaves the view free.
ASSET(Texture, "Interface/Vignette") {
  constexpr int size = 64;
  asset.Resize(size, size);
  for (int y = 0; y < size; ++y)
    for (int x = 0; x < size; ++x) {
      // Pixel centres are mapped to -1..1. In the middle of an edge the distance is about 0.98,
      // the share 0.31 and the alpha 0.22; in a corner they are about 1.39, 0.99 and 1. The last
      // formula smooths both ends of the slope.
      const float distance = (Vector2{x + 0.5f, y + 0.5f} / (size / 2.0f) - Vector2{1, 1}).Length();
      const float share = InverseLerp(0.8f, 1.4f, distance);
      asset.SetPixel(x, y, Palette::White.WithAlpha(share * share * (3 - 2 * share)));
    }
}

ASSET(Texture, "Interface/White") { asset.Resize(2, 2, Palette::White); }

Image& AddOverlay(SceneObject& parent, const std::string& name, const Color& color, bool isEven) {
  // The size is only a start, as FillScreen stretches it. Both textures are white, so the colour
  // given here is the one seen.
  Image& overlay = AddImage({parent, Vector2{100, 100}}, isEven ? "Interface/White" : "Interface/Vignette");
  overlay.object.name = name;
  overlay.color = color;
  FillScreen(overlay);
  return overlay;
}

// --- When it is seen ---

void OnlyIn(SceneObject& object, TypeGame types) {
  // The component lists where the object must not be, so the mask is turned round: a type is
  // listed if it shares no bit with types. With TypeGame::normal alone, the types without its bit
  // are listed.
  auto& others = object.Add<InterfaceEnableControll>().badGameTypes;
  for (const auto& [name, type] : MembersOf(types).All())
    if (!Any(types & static_cast<TypeGame>(type))) others.push_back(name);
}

void HideFor(SceneObject& object, UITag states) {
  // A second call adds its states to the same component instead of replacing the first ones.
  UITaggedOject& tagged = object.Find<UITaggedOject>() ? *object.Find<UITaggedOject>() : object.Add<UITaggedOject>();
  tagged.uiTag = tagged.uiTag | states;
}

// --- How it moves ---

UIAnimator& Animate(SceneObject& object, std::vector<TweenSettings> steps) {
  UIAnimator& animator = object.Add<UIAnimator>();
  animator.sequence = {{0, std::move(steps)}};
  return animator;
}

TweenSettings FadeTo(SceneObject& object, float alpha, float seconds, float after) {
  TweenSettings step;
  step.target = object;
  step.animationType = AnimType::Alpha;
  step.easeType = EaseType::EaseOutQuad;
  step.endFloat = alpha;
  step.time = seconds;
  step.offset = after;
  return step;
}

TweenSettings ScaleTo(SceneObject& object, float scale, float seconds) {
  // FadeTo fills in the target, easing and times; only the kind of step and its goal are changed
  // afterwards.
  TweenSettings step = FadeTo(object, 0, seconds);
  step.animationType = AnimType::Scale;
  step.endVector = Vector3::One * scale;
  return step;
}

TweenSettings SwitchOff(SceneObject& object, float after) {
  // It takes no time itself, so the offset is the moment of the switch.
  TweenSettings step = FadeTo(object, 0, 0, after);
  step.animationType = AnimType::SwitchObject;
  step.endBool = false;
  return step;
}
