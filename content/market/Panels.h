#pragma once

#include "content/market/Words.h"
#include "content/ui/Area.h"

class MarketControllerUI;
class MarketProductInfoPanel;
class SceneObject;
class UIDiagram;
class Widget;

/// The two halves of the shop's screen, whose border follows its shape.
struct ShopScreen {
  MarketControllerUI& market;
  SceneObject& root;
  Widget& stage;  // at the left: the product, large
  Widget& side;   // at the right: the lists

  /// Where the model turns.
  Area Showcase(SceneObject& parent) const { return Pinned(parent, stage, {0.5f, 0.5f}, {0, 62}, {500, 310}); }
  /// Hides what is behind the right half; on wide screens it ends far beyond their edge.
  Sprite& CoverSide(SceneObject& parent, float height = 800, float up = 0) const;
};

/// Categories, tiles and buttons.
void AddShopLists(const ShopScreen& shop);
/// The selected product with its figures, and the window with all about it.
void AddShopPanels(const ShopScreen& shop);

/// Name, description and the strip of levels, which needs a place without a background. Answers the room for the
/// figures.
Area BuildFullPanel(MarketProductInfoPanel& panel, Area room, const Area& strip);
UIDiagram& AddDiagram(const Area& area);
