/*
 * Tests buttons, sliders, scroll bars, input fields and the search for touchable widgets by acting
 * as a finger or a keyboard would. Interface turns places in units into presses, moves and lifts,
 * and the controls answer by their state, their value and their lists of actions. Many checks are
 * on how often an action runs, since actions may themselves change the control that called them.
 * The first step matters: it lets the controls start before they are touched.
 */
#include "engine/device/Keyboard.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/controls/InputField.h"
#include "engine/widgets/controls/ScrollBar.h"
#include "engine/widgets/touch/Touchables.h"
#include "support/GameTest.h"
#include "support/Interface.h"

namespace {

GAME_TEST(Button, RunsItsListWhichActionsMayRefill) {
  Interface ui;
  auto& button = ui.Add("button").object.Add<Button>();
  int first = 0, second = 0;
  button.onClick.Add([&] {
    // This action empties and refills the list while the list is being run. What it adds must wait
    // for the next tap, so the first tap gives (1, 0) and the second (1, 1).
    ++first;
    button.onClick.Clear();
    button.onClick.Add([&] { ++second; });
  });
  button.onClick.Add([] { throw std::runtime_error("out of order"); });
  Failures::Announce("out of order");
  Steps(1);
  ui.Tap({});
  EXPECT_EQ(std::pair(first, second), std::pair(1, 0));
  ui.Tap({});
  EXPECT_EQ(std::pair(first, second), std::pair(1, 1));
  button.SetEnabled(false);
  ui.Tap({});
  EXPECT_EQ(second, 1);
}

GAME_TEST(Button, LooksLikeItsState) {
  Interface ui;
  Widget& widget = ui.Add("button");
  widget.color = {1, 0.8f, 0, 1};
  auto& button = widget.object.Add<Button>();
  Steps(1);
  // No normal color has been set, so the button takes the one its widget had, and tints that when
  // pressed.
  EXPECT_EQ(widget.color, (Color{1, 0.8f, 0, 1}));
  ui.Press({});
  EXPECT_EQ(widget.color, (Color{1, 0.8f, 0, 1}) * button.pressedTint);
  // The finger is still down but off the button, which looks normal again; coming back without
  // lifting presses it once more.
  ui.Move({300, 0});
  EXPECT_EQ(widget.color.r, 1);
  ui.Move({});
  EXPECT_EQ(button.Shown(), Button::State::Pressed);
  ui.Lift({});
  button.normalColor = Color{0, 0, 1, 1};
  Steps(1);
  EXPECT_EQ(widget.color, (Color{0, 0, 1, 1}));

  button.SetEnabled(false);
  EXPECT_EQ(button.Shown(), Button::State::Disabled);
  button.SetEnabled(true);
  button.showsPresses = false;
  ui.Press({});
  EXPECT_EQ(button.Shown(), Button::State::Normal);
  // A button that stays pressed keeps the look it was given by Show, even when the finger leaves
  // it.
  button.staysPressed = true;
  button.Show(Button::State::Pressed);
  ui.Move({300, 0});
  EXPECT_EQ(button.Shown(), Button::State::Pressed);
}

GAME_TEST(Slider, TellsEachChangeOnce) {
  Interface ui;
  auto& slider = ui.Add("slider", {}, 200, 40).object.Add<Slider>();
  int changes = 0;
  slider.onChange.Add([&] {
    ++changes;
    // Changes the value from within its own notice. This inner change is kept but not told again,
    // so SetValue(1) adds one to the count and ends at 0.9.
    if (slider.Value() > 0.9f) slider.SetValue(0.9f);
  });
  slider.SetValue(0.2f);
  // A value set before the slider has started is no change to tell of.
  EXPECT_EQ(changes, 0);
  Steps(1);
  slider.SetValue(0.5f);
  slider.SetValue(0.5f);
  EXPECT_EQ(changes, 1);
  slider.SetValue(1);
  EXPECT_EQ(changes, 2);
  EXPECT_FLOAT_EQ(slider.Value(), 0.9f);

  ui.Tap({-50, 0});
  EXPECT_FLOAT_EQ(slider.Value(), 0.9f);  // a bar
  // With a handle it takes touches: the 200 units run from -100 to 100, so -50 is (-50 + 100) /
  // 200 = 0.25.
  SceneObject& handle = SceneObject::Create("handle", &slider.object);
  slider.handle = handle;
  ui.Press({-50, 0});
  EXPECT_NEAR(slider.Value(), 0.25f, 1e-3f);
  // Far above the slider, but the press began on it, so it goes on following; only the x counts.
  ui.Move({0, 300});
  EXPECT_NEAR(slider.Value(), 0.5f, 1e-3f);
  EXPECT_NEAR(handle.LocalPosition().x, 0, 0.1f);
}

GAME_TEST(ScrollBar, HasItsEndBelow) {
  Interface ui;
  auto& bar = ui.Add("bar", {}, 20, 400).object.Add<ScrollBar>();
  bar.isVertical = true;
  SceneObject& handle = SceneObject::Create("handle", &bar.object);
  auto& thumb = handle.Add<Widget>();
  bar.handle = handle;
  bar.SetSize(0.25f);
  bar.SetValue(1);
  Steps(1);
  // A quarter of the 400 units. At value 1 the thumb rests on the lower end, its middle at -200 +
  // 50 = -150; value 0 is at 150, where the tap goes.
  EXPECT_EQ(thumb.height, 100);
  EXPECT_NEAR(handle.LocalPosition().y, -150, 0.1f);
  ui.Tap({0, 150});
  EXPECT_NEAR(bar.Value(), 0, 1e-3f);
}

GAME_TEST(InputField, HasTheKeyboardAlone) {
  MountContent();  // for the font
  Interface ui;
  const auto add = [&](const std::string& name, Vector2 place) -> InputField& {
    Label& label = ui.Add<Label>(name, place);
    // The text found in the label at the start serves as the prompt, shown in the default color
    // while the field is empty.
    label.text = "Write here";
    auto& field = label.object.Add<InputField>();
    field.label = label;
    return field;
  };
  InputField &name = add("name", {-200, 0}), &city = add("city", {200, 0});
  int changes = 0, submits = 0;
  name.onChange.Add([&] { ++changes; });
  name.onSubmit.Add([&] { ++submits; });
  name.maxLength = 4;
  Steps(1);
  EXPECT_EQ(name.label->text, "Write here");
  EXPECT_EQ(name.label->color, name.defaultColor);

  // No field is selected yet, so this must not turn up in the field that is tapped next.
  Keyboard::Feed("lost");
  ui.Tap({-200, 0});
  EXPECT_TRUE(name.IsSelected());
  // The emoji are left out. After the three letters one more character fits into the limit of 4,
  // and the backspace takes it away: four additions and one removal make 5 changes. The line break
  // submits.
  Keyboard::Feed("😀Жу👍🏽к[]ab\b\n");
  Steps(1);
  EXPECT_EQ(name.Value(), "Жук");
  EXPECT_EQ(submits, 1);
  EXPECT_EQ(changes, 5);

  ui.Tap({200, 0});
  EXPECT_EQ(InputField::Selected().Get(), &city);
  // The keyboard knows the place of the selected field on the screen, in pixels.
  EXPECT_TRUE(Keyboard::Field().Contains(ui.Pixel({200, 0})));
  EXPECT_FALSE(Keyboard::Field().Contains(ui.Pixel({-200, 0})));
  EXPECT_EQ(name.label->text, "Жук");
  // Hiding the selected field must also give up the keyboard.
  city.object.SetActive(false);
  EXPECT_FALSE(Keyboard::IsOpen());
}

GAME_TEST(Touchables, AreFoundByTextOrNameWhereATapReachesThem) {
  Interface ui;
  Widget& button = ui.Add("button", {100, 0}, 200, 50);
  Label& label = SceneObject::Create("text", &button.object).Add<Label>();
  label.text = "Play";
  // Lies over the middle of the button, from 80 to 120, and is higher than it. The tap must
  // therefore land beside it, at least 20 units from the button's middle, which is 18.75 pixels on
  // a screen 720 high.
  ui.Add("cover", {100, 0}, 40, 60).depth = 3;
  Steps(1);
  const auto found = FindTouchable("Play");
  ASSERT_TRUE(found);
  // The text belongs to the label, but what is found is the button that takes the tap.
  EXPECT_EQ(found->object->name, "button");
  EXPECT_EQ(FindTouchable("button")->position, found->position);
  EXPECT_GT(Distance(found->position, ui.Pixel({100, 0})), 15);
  button.color.a = 0;
  Steps(1);
  EXPECT_FALSE(FindTouchable("Play"));
}

}  // namespace
