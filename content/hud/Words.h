#pragma once

#include <string>
#include <vector>

#include "content/ui/Ui.h"
#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector.h"
#include "engine/widgets/Label.h"
#include "foundation/TypeGame.h"
#include "foundation/animations/UIAnimator.h"
#include "hud/markers/UITagManager.h"

// The words that the pieces of the HUD are written with, beside those of all windows.

/// The depths of the HUD's panels, from the back to the front. The zones that turn the camera stand at 0, the
/// inventory around 20, and windows at 100.
struct HudDepth {
  static constexpr int Overlays = -4, Markers = -2, Controls = 1, Status = 2, Messages = 6, Scoreboard = 30,
                       Results = 40, System = 200;
};

/// An object with a panel. What changes often is cheaper on a small one of its own.
SceneObject& AddLayer(SceneObject& parent, const std::string& name, int depth);
/// Room at a fixed place from the middle of the screen.
Area At(SceneObject& parent, Vector2 place, Vector2 size);
/// Room in the middle of the upper edge, so far below it.
Area AtTop(SceneObject& parent, float down, Vector2 size);

/// A group on a dark, clear background.
Widget& AddPlate(const Area& area, const std::string& name, const Color& color = Palette::Ink.WithAlpha(0.55f));
/// One line that can be read against any level, and is shown as it stands: it may hold what players wrote.
Label& AddHudLabel(const Area& area, const Caption& text, float size = 22, const Color& color = Palette::Text,
                   Alignment alignment = Alignment::Center);
/// A dark ground as wide as what the label says, so that white can be read on clouds.
Label& Grounded(Label& label);
/// A fill within a dark track, which is its object's parent.
Sprite& AddGauge(const Area& area, const Color& color);
/// Over all of the screen; strongest at the edges unless it is `even`.
Image& AddOverlay(SceneObject& parent, const std::string& name, const Color& color, bool isEven = false);
/// Stretches a widget over all of the screen.
void FillScreen(Widget& widget);

/// It switches itself off in all other game types.
void OnlyIn(SceneObject& object, TypeGame types);
void HideFor(SceneObject& object, UITag states);

/// These play together whenever the object is switched on.
ZAV::UI::Animation::UIAnimator& Animate(SceneObject& object, std::vector<ZAV::UI::Animation::TweenSettings> steps);
ZAV::UI::Animation::TweenSettings FadeTo(SceneObject& object, float alpha, float seconds, float after = 0);
ZAV::UI::Animation::TweenSettings ScaleTo(SceneObject& object, float scale, float seconds);
ZAV::UI::Animation::TweenSettings SwitchOff(SceneObject& object, float after);
