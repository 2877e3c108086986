#pragma once

#include <string>

#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Vector.h"

class MarketActionButton;
class MarketBuyButton;
class MarketFixButton;
class MarketInfoElement;
class MarketPriceTag;
class MarketUpgradeInfoButton;
class RotationObject;
class SimplePriceTag;

// The words that the shop's screens are written with.

/// The depths of the shop's panels. Tiles stand from 130 to 165.
struct ShopDepth {
  static constexpr int Screen = 110, List = 120, Window = 170, Toast = 180, Dialogs = 190;
};

/// Room whose middle stays so far from a place on the target: {0, 0} is its lower left corner, {1, 1} the upper right.
Area Pinned(SceneObject& parent, const Widget& target, Vector2 place, Vector2 offset, Vector2 size);

/// A component on an object of its own.
template <typename T>
T& AddPart(SceneObject& parent, const std::string& name) {
  return SceneObject::Create(name, &parent).Add<T>();
}

/// What is switched on below its object stands around the middle: one below the other, or side by side.
Grid& AddStack(const Area& area, Vector2 step);

MarketPriceTag& AddMarketPrice(const Area& area);
SimplePriceTag& AddSimplePrice(const Area& area);
/// Lets the name of a tile break where one line would make it too small to read.
void AddSecondLine(Label& name);
/// A short text on a colour. Switch its object's parent.
Label& AddChip(const Area& area, const Caption& text, const Color& color);

/// A drag within the room turns what it is given.
RotationObject& AddRotator(const Area& area, bool spins);
/// Where models stand: so many units to their metre, and seen a little from above.
SceneObject& AddTurntable(const Area& area, float scale, float tilt = 14);
/// A model that is `width` across.
MarketUpgradeInfoButton& AddLevelPreview(const Area& area, float width);

inline constexpr Vector2 ShopRowSize{436, 35};
MarketInfoElement& AddShopRow(const Area& area, const std::string& id, bool hasBar);

/// The button of an action, in a group that fades in.
Button& BuildActionButton(MarketActionButton& action, Vector2 size, ButtonLook look);
MarketBuyButton& AddBuyButton(const Area& area);
MarketFixButton& AddFixButton(const Area& area);
