/*
 * Builds the shop's rays, its root and its frame, and has the builders fill it in turn. The lobby
 * piece puts the controller on a root beside the lobby's and splits a switched-off screen into
 * stage and side. These travel as one ShopScreen through the background, top bar, lists, panels
 * and notices. The controller also gets the anchors of both halves, so what is pinned to the stage
 * follows when the border between them moves.
 */
#include <algorithm>
#include <array>
#include <vector>

#include "combatants/looks/ScreenLabels.h"
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/hud/Words.h"
#include "content/lobby/LobbyScreen.h"
#include "content/market/Panels.h"
#include "content/market/Words.h"
#include "content/picture/Build.h"
#include "content/store/Purses.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/text/Text.h"
#include "engine/widgets/Anchors.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/WidgetRoot.h"
#include "engine/widgets/controls/Button.h"
#include "foundation/GameLayers.h"
#include "lobby/widgets/CloseOnEscape.h"
#include "market/buying/BuyMessagePanel.h"
#include "market/previews/Exhibits.h"
#include "market/shop/MarketControllerUI.h"
#include "market/shop/ShopEntries.h"
#include "store/bank/BankButtons.h"

/// The shop in the lobby. Its models are drawn by the interface's camera, before all widgets: so what lies behind them
/// is a mesh too, and no widget may cover the stage.

/// Rays from a bright middle.
ASSET(Mesh, "Market/Backdrop") {
  // Rays alternate between two shades, so their count must be even: with 27, the first and the
  // last would meet in the same shade. 28 rays of three rings make 84 quads.
  constexpr int rays = 28;
  // Four circles bound three rings. The first has no radius, so the quads of the innermost ring
  // shrink to triangles.
  const std::pair<float, Color> rings[] = {
      {0, Color::Hex(0x6fb4ff)}, {260, Color::Hex(0x3a74d8)}, {620, Color::Hex(0x1f3572)}, {1800, Palette::Ink}};
  for (int ray = 0; ray < rays; ++ray)
    for (int ring = 0; ring < 3; ++ring) {
      // Angles start at the top and run to the right: ray 7 begins at a quarter turn, 2 * Pi * 7 /
      // 28, which points straight right. The circle picks the inner (0) or outer (1) edge of the
      // ring.
      const auto at = [&](int side, int circle) {
        const float angle = 2 * Pi * (ray + side) / rays;
        return Vector3{std::sin(angle), std::cos(angle), 0} * rings[ring + circle].first;
      };
      asset.AddQuad(at(0, 0), at(0, 1), at(1, 1), at(1, 0));
      const Color shade = ray % 2 ? Color{0.93f, 0.94f, 0.96f} : Color();
      // The very middle stays unshaded so that all rays meet there in one colour. Further out, a
      // ring starts with the shaded colour in which the one before it ended, which leaves no seam.
      const Color inner = rings[ring].second * (ring == 0 ? Color() : shade), outer = rings[ring + 1].second * shade;
      // Overwrites the colours of the quad just added, in the order of its corners: inner, outer,
      // outer, inner. Another AddQuad in between would send them to the wrong quad.
      std::ranges::copy(std::array{inner, outer, outer, inner}, asset.colors.end() - 4);
    }
  asset.RecalculateBounds();
}

namespace {

/// From the top to the bottom of the screen; the shop sets the border between the two.
Widget& AddHalf(SceneObject& root, const char* name, AnchoredSide left, AnchoredSide right) {
  Widget& half = AddGroup({root, Vector2{680, 768}}, name);
  // This has to come first, as it provides the anchors whose left and right are replaced below.
  // Top and bottom stay tied to the screen.
  FillScreen(half);
  half.object.Find<Anchors>()->left = left;
  half.object.Find<Anchors>()->right = right;
  return half;
}

void AddBackground(const ShopScreen& shop) {
  // The box is only a start; its mesh is replaced below. The renderer hangs on the pinned
  // showcase, so the rays stay centred on the product. They reach out to 1800 and so run on behind
  // the lists, which is why the side is covered afterwards.
  MeshRenderer& rays =
      Add(*shop.Showcase(shop.root).parent, {{0, 0, 1200}, Vector3::One, Palette::White, "Box", "Bright"});
  rays.mesh = Resources::Load<Mesh>("Market/Backdrop");
  ShowInInterface(rays.object, GameLayers::Interface);
  shop.CoverSide(shop.root);
}

void AddTopBar(const ShopScreen& shop) {
  // The offset gives the bar's middle: 256 less half of 480 starts it 16 from the stage's left
  // edge, and it spans from 14 to 74 below the top.
  Area bar = Pinned(shop.root, shop.stage, {0, 1}, {256, -44}, {480, 60});
  Button& leave = AddIconButton(bar.CutLeft(84, 20), "back", ButtonLook::Danger);
  Bind(leave, shop.market, "HideMarketUI").object.Add<CloseOnEscape>();
  leave.object.name = "leave shop";
  GiveThumbRoom(leave.object);
  LetPursesOpenBank<ButShopCoins>(AddPurses(bar.Inset(0, 7)));
}

void AddNotices(const ShopScreen& shop) {
  SceneObject& toast = Off(AddLayer(shop.root, "purchase", ShopDepth::Toast));
  Area room = AddPanel(Pinned(toast, shop.stage, {0.5f, 0.5f}, {0, -88}, {360, 72}), Palette::DarkGreen);
  AddIcon(room.CutLeft(48), "check");
  shop.market.buyingMessage = toast.Add<BuyMessagePanel>();
  shop.market.buyingMessage->message = AddLabel(room.Inset(0, -6), "");
  Animate(*room.parent, {ScaleTo(*room.parent, 1.06f, 0.15f)});

  // Unlike the toast, this notice has no part of its own: the controller holds its layer and hides
  // it through the bound method.
  shop.market.notForRAVLO = Off(AddLayer(shop.root, "not for the battle royale", ShopDepth::Toast - 1));
  // Below the product's name: there it covers no text, at most the upper edge of a tall model.
  Area note = AddPanel(Pinned(*shop.market.notForRAVLO, shop.stage, {0.5f, 1}, {0, -208}, {480, 76}));
  Button& close = AddIconButton(note.CutRight(40).Middle({40, 40}), "close");
  GiveThumbRoom(Bind(close, shop.market, "HideNotForRAVLO").object);
  AddLabel(note, Term("Market/NotForRoyale"), TextLook::Small, Alignment::Left);
}

}  // namespace

LOBBY_PIECE(10) {
  lobby.AddMenuButton("shop", Term("Market/Title"), Palette::Green).object.Add<butShowShopToMenu>();
  // Adds the layer to those the camera already draws; a plain assignment would drop the others.
  lobby.root.Parent()->FindBelow<Camera>(Among::All)->layers |= GameLayers::Of(GameLayers::ShopCar);

  // Beside the lobby's own interface, which is switched off under it.
  SceneObject& root = SceneObject::Create("shop", lobby.root.Parent());
  AddInterfacePanel(root);
  root.Add<WidgetRoot>();
  MarketControllerUI& market = root.Add<MarketControllerUI>();
  // The camera is borrowed from a name label in the main menu, so the menu must already hold one
  // when this piece runs.
  market.mainCamera = lobby.mainMenu.FindBelow<FloatingPlayerName>(Among::All)->worldCamera;
  market.scrollOffset_4x3 = market.scrollOffset_16x10 = market.scrollOffset_16x9 = market.scrollOffset_18x9 = 36;

  SceneObject& screen = Off(AddLayer(root, "market", ShopDepth::Screen));
  // The border starts in the middle: the stage spans 0 to 0.5 of the width and the side 0.5 to 1.
  // The struct holds references and ends with this piece, so a builder may keep the widgets but
  // not the struct itself.
  const ShopScreen shop{market, screen, AddHalf(screen, "stage", {0, 0}, {0.5f, 0}),
                        AddHalf(screen, "side", {0.5f, 0}, {1, 0})};
  market.marketHolder = screen;
  market.previewArea = shop.stage.object.Find<Anchors>();
  market.marketPanel = shop.side.object.Find<Anchors>();
  AddBackground(shop);
  AddTopBar(shop);
  AddShopLists(shop);
  AddShopPanels(shop);
  AddNotices(shop);
}
