/*
 * Times whole frames of an interface with 500 cards, each a sliced sprite with a label, which
 * makes 1,000 widgets. FillScreen builds them with a font and an atlas made in code, and runs one
 * step so that the setup stays out of the measured time. The cases then step the frame as it is,
 * or first set texts or widths through the references it returns.
 */
#include "benchmarks/Bench.h"
#include "engine/Frame.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetRoot.h"

namespace {

Font& MakeFont() {
  auto& font = Resources::Create<Font>();
  for (char32_t c = ' '; c < 0x460; ++c) font.glyphs[c] = {{0, 0, 0.4f, 0.7f}, {}, 0.5f};
  font.distances.Write().resize(Font::textureWidth);
  font.Loaded();
  return font;
}

Atlas& MakeAtlas() {
  auto& atlas = Resources::Create<Atlas>();
  auto& texture = Resources::Create<Texture>();
  texture.Resize(64, 64);
  atlas.texture = texture;
  atlas.parts["card"] = {{0, 0, 64, 64}, {16, 16, 16, 16}};
  return atlas;
}

struct Card {
  Ref<Sprite> sprite;
  Ref<Label> label;
};

/// 500 cards with a text on each, as in a long list.
std::vector<Card> FillScreen() {
  SceneObject& root = SceneObject::Create("interface");
  root.Add<WidgetRoot>();
  root.Add<Panel>();
  auto& camera = SceneObject::Create("camera").Add<Camera>();
  camera.isOrthographic = true;
  // The cards lie at depth 0 and the camera is not moved after it is created, so the near plane
  // reaches behind it to take them in.
  camera.nearDistance = -5;

  Font& font = MakeFont();
  Atlas& atlas = MakeAtlas();
  std::vector<Card> cards;
  for (int i = 0; i < 500; ++i) {
    SceneObject& card = SceneObject::Create("card", &root);
    // Twenty to a row: card 45 is in column 5 of row 2, at x = 5 * 64 - 640 = -320 and y = 2 * 30
    // - 375 = -315.
    card.SetLocalPosition({i % 20 * 64.0f - 640, i / 20 * 30.0f - 375, 0});
    auto& sprite = card.Add<Sprite>();
    sprite.atlas = atlas;
    sprite.sprite = "card";
    sprite.filling = Filling::Sliced;
    sprite.width = 60;
    sprite.height = 28;
    auto& label = SceneObject::Create("text", &card).Add<Label>();
    label.font = font;
    label.text = Join("Player ", i);
    label.fontSize = 10;
    label.width = 56;
    label.height = 20;
    cards.push_back({sprite, label});
  }
  Frame::Step(0);
  return cards;
}

BENCH("frame with 1,000 widgets on screen, nothing changed", "ms", 0.04) {
  FillScreen();
  return Milliseconds([] { Frame::Step(0); });
}

BENCH("frame with 1,000 widgets on screen, all texts changed", "ms", 0.26) {
  const auto cards = FillScreen();
  // Runs from 1 to 1,000 and starts again. With 500 cards the first one shows 1, then 501, then 1,
  // so its text differs from the frame before.
  int count = 0;
  return Milliseconds([&] {
    // Equally long in each frame, or only the first ones, which still find cold memory, could be the fastest.
    for (const Card& card : cards) card.label->text = Join("Score ", count = count % 1000 + 1);
    Frame::Step(0);
  });
}

BENCH("frame with 1,000 widgets on screen, 500 pictures of nine parts changed", "ms", 0.1) {
  const auto cards = FillScreen();
  int width = 50;
  return Milliseconds([&] {
    width = 110 - width;
    for (const Card& card : cards) card.sprite->width = width;
    Frame::Step(0);
  });
}

BENCH("frame with 1,000 widgets on screen, 20 texts changed", "ms", 0.4) {
  const auto cards = FillScreen();
  int count = 0;
  return Milliseconds([&] {
    // Cards 0, 25, 50 and so on up to 475, spread over the whole list. The count only grows, so no
    // text comes twice.
    for (int i = 0; i < 20; ++i) cards[i * 25].label->text = Join("Score ", ++count);
    Frame::Step(0);
  });
}

}  // namespace
