/*
 * Gives the shop's buttons and panels their common behaviour: selection, titles, pictures and the
 * reuse of buttons. A panel is rebuilt by ClearButtons, which returns the buttons to a pool,
 * followed by SetButton or PlaceButton for each entry and a layout of the grid. The selection is
 * held both as a string and as a button; the string survives a rebuild, and Init uses it to light
 * the right button again.
 */
#include "market/shop/MarketPanel.h"

#include <utility>

#include "catalogue/products/Product.h"
#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/picture/Texture.h"
#include "engine/text/Enums.h"
#include "engine/text/Text.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/languages/ScriptLocalization.h"
#include "market/shop/MarketControllerUI.h"
#include "market/shop/MarketTexts.h"

DESCRIBE(MarketButton, Component) {
  FIELD(widget).Required();
  FIELD(holder);
  FIELD(background).Required();
  FIELD(title);
  FIELD(icon);
  FIELD(texture);
  FIELD(selectedBG).Required();
  FIELD(notSelectedBG);
  FIELD(uiAnimation);
  OPERATION(OnClick);
}

DESCRIBE(MarketPanel, Component) {
  FIELD(marketControllerUI).Required();
  FIELD(panel).Required();
  FIELD(buttonsGrid).Required();
  FIELD(buttonExample).Required();
}

// --- A button ---

void MarketButton::Init(const std::string& newId, MarketPanel& owner) {
  id = newId;
  parentPanel = owner;
  if (texture) texture->object.SetActive(false);
  if (title) title->text = ScriptLocalization::GetOr(Join("Market/", Product::OriginalId(id), "_title"), NoButtonText);
  // Select is virtual and reads parentPanel, so the id and the panel must be set by now; a derived
  // class also needs its own fields ready before Init.
  Select(owner.selected == id);
}

void MarketButton::Select(bool selected) {
  if (selected) {
    // Without this return, the next line would make the button unselect itself.
    if (parentPanel->selectedButton.Get() == this) return;
    if (parentPanel->selectedButton) parentPanel->selectedButton->Select(false);
    parentPanel->selectedButton = this;
  }
  if (notSelectedBG) notSelectedBG->color.a = selected ? 0 : 1;
  selectedBG->color.a = selected ? 1 : 0;
}

void MarketButton::SetIcon() {
  icon->object.SetActive(true);
  icon->sprite = id;
}

void MarketButton::LoadProductTexture(const Product& product) {
  // A button is used again for other products, and an older request that finished late would put
  // the wrong picture on it.
  resourceRequest.Stop();
  resourceRequest = StartRoutine(LoadTexture("AtlasShopGuns/" + product.texture));
}

// The path is taken by value because the routine goes on after the caller's temporary string is
// gone.
Routine MarketButton::LoadTexture(std::string path) {
  const auto load = Resources::LoadLater(std::move(path));
  co_await load;
  texture->texture = load->Get<Texture>();
  texture->object.SetActive(true);
  // The icon stays until the picture has arrived, so the button is not blank while it loads.
  if (icon) icon->object.SetActive(false);
}

void MarketButton::UnloadProductTexture() {
  resourceRequest.Stop();
  if (texture) texture->texture = nullptr;
}

// --- A panel ---

void MarketPanel::Wake() { buttonExample->object.SetActive(false); }
void MarketPanel::Select(const std::string& item, bool) { selected = item; }

void MarketPanel::Unselect() {
  selectedButton = nullptr;
  selected.clear();
}

MarketButton& MarketPanel::PlaceButton(Grid& grid, std::string name) {
  // Copies are made only when the pool is empty, so a panel owns as many buttons as it ever needed
  // at once.
  if (buttonsPull.empty()) buttonsPull.push_back(Copy(*buttonExample, {.parent = &grid.object}));
  MarketButton& button = *buttonsPull.front();
  buttonsPull.pop_front();
  panelButtons.push_back(button);
  // The pool is shared by all grids of the panel, so a reused button may still hang under another
  // one.
  if (button.object.Parent() != &grid.object) button.object.SetParent(&grid.object, false);
  button.object.name = std::move(name);
  button.object.SetActive(true);
  return button;
}

void MarketPanel::SetButton(const std::string& id, std::optional<int> width) {
  // The size is taken before the button is added, so the first one is named "0".
  MarketButton& button = PlaceButton(*buttonsGrid, ToText(panelButtons.size()));
  if (width) button.widget->width = *width;
  // After the width is set, so that the touch area matches it.
  button.widget->FitCollider();
  button.Init(id, *this);
}

void MarketPanel::ClearButtons() {
  selectedButton = nullptr;  // each takes its look anew when it is placed
  // Empties the list first and walks over the old one, which the loop keeps alive.
  for (const Ref<MarketButton>& button : std::exchange(panelButtons, {})) {
    button->UnloadProductTexture();
    button->object.SetActive(false);
    buttonsPull.push_back(button);
  }
}
