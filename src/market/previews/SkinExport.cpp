/*
 * Keeps skins as picture files and offers a panel of buttons to pick one. File work passes through
 * one helper that checks the name, builds the path and turns exceptions into a logged false. The
 * panel recycles its buttons: clearing moves them to a pool, and setting one takes from that pool
 * before copying the example. Buttons and panel share the selection, since a button that becomes
 * selected unmarks the one the panel remembers.
 */
#include "market/previews/SkinExport.h"

#include <filesystem>
#include <functional>
#include <utility>

#include "catalogue/products/Product.h"
#include "catalogue/products/ProductWearable.h"
#include "engine/core/Component.h"
#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/picture/Texture.h"
#include "engine/store/Files.h"
#include "engine/store/Preferences.h"
#include "engine/text/Enums.h"
#include "engine/text/Text.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/languages/ScriptLocalization.h"
#include "market/buying/MarketMainButtons.h"
#include "market/shop/MarketControllerUI.h"
#include "market/shop/MarketTexts.h"

DESCRIBE(SkinForExportButton, Component) {
  FIELD(title);
  FIELD(icon);
  FIELD(texture).Required();
  FIELD(selectedBG).Required();
  OPERATION(OnClick);
}

DESCRIBE(SkinsExporterPanel, Component) {
  FIELD(buttonsGrid).Required();
  FIELD(buttonExample).Required();
}

DESCRIBE(MarketExportSkinButton, MarketActionButton) {
  OPERATION(SetButton);
  OPERATION(OnClick);
}

// --- Files ---

namespace {

/// False where the name is refused or the work fails.
bool WithSkinFile(std::string_view name, const std::function<void(const std::filesystem::path&)>& work) {
  using namespace std::string_view_literals;
  try {
    // An empty name or a dot would mean the folder itself. Two dots are refused anywhere, so
    // "a..png" fails too. The sv suffix matters: the literal holds a null character, at which a
    // plain C string would end.
    if (name.empty() || name == "." || name.find("..") != name.npos || name.find_first_of("/\\:\0"sv) != name.npos)
      throw std::invalid_argument("that is no plain file name");
    // Joined to an empty base, the name would become a path relative to the working directory.
    if (SkinsManager::PathBase().empty()) throw std::runtime_error("this game has no folder");
    work(SkinsManager::PathBase() / name);
    return true;
  } catch (const std::exception& failure) {
    Log::Error("The skin file \"", name, "\" cannot be used: ", failure.what());
    return false;
  }
}

}  // namespace

std::filesystem::path SkinsManager::PathBase() { return Preferences::Folder(); }

bool SkinsManager::SaveTextureWithName(const Texture& texture, std::string_view name) {
  // Encoding happens inside the callback, so a refused name costs no work.
  return WithSkinFile(name, [&](const auto& file) { ReplaceFile(file, texture.EncodePng()); });
}

Texture& SkinsManager::TextureForName(std::string_view name) {
  Texture& texture = Resources::Create<Texture>();
  const bool isRead = WithSkinFile(name, [&](const auto& file) {
    const std::optional<std::string> bytes = ReadFile(file);
    // Throwing sends a missing or undecodable file down the same path as a refused name: it is
    // logged, and the blank size is set below.
    if (!bytes || !texture.Decode(*bytes)) throw std::runtime_error("there is no such picture");
  });
  if (!isRead) texture.Resize(64, 32);
  return texture;
}

bool SkinsManager::DeleteTexture(std::string_view name) {
  // For a missing file remove returns false without throwing, and that result is dropped; only a
  // real failure throws.
  return WithSkinFile(name, [](const auto& file) { std::filesystem::remove(file); });
}

// --- Choosing one ---

void SkinForExportButton::Init(const std::string& newId, SkinsExporterPanel& owner) {
  id = newId;
  parentPanel = owner;
  if (title) title->text = ScriptLocalization::GetOr(Join("Market/", id, "_title"), NoButtonText);
  // Comes after parentPanel is set, because Select reaches the earlier button through it.
  Select(owner.selected == id);
}

void SkinForExportButton::Select(bool selected) {
  if (selected) {
    // The old button is unmarked before this one is marked below. If both are the same, its alpha
    // goes to 0 and then back to 1, so a second tap leaves it marked.
    if (parentPanel->selectedButton) parentPanel->selectedButton->Select(false);
    parentPanel->selectedButton = this;
  }
  selectedBG->color.a = selected ? 1 : 0;
}

void SkinForExportButton::SetIcon() { icon->sprite = id; }
void SkinForExportButton::UnloadProductTexture() { texture->texture = nullptr; }

void SkinForExportButton::LoadProductTexture(const Product& product) { StartRoutine(LoadTexture(product.texture)); }

// The name is taken by value because the routine outlives the call that started it. The icon stays
// visible until the texture has arrived.
Routine SkinForExportButton::LoadTexture(std::string name) {
  co_await ZAVExtensions::LoadTextureAndAlphaMaskAsync(texture, "AtlasShopGuns/", std::move(name));
  texture->object.SetActive(true);
  if (icon) icon->object.SetActive(false);
}

void SkinsExporterPanel::Wake() { buttonExample->object.SetActive(false); }

void SkinsExporterPanel::SetButton(const std::string& id, int index) {
  // The example is inactive, so a fresh copy needs switching on just as a recycled button does.
  if (buttonsPull.empty()) buttonsPull.push_back(Copy(*buttonExample, {.parent = &buttonsGrid->object}));
  SkinForExportButton& button = *buttonsPull.front();
  buttonsPull.pop_front();
  if (index >= 0) button.object.name = ToText(index);
  button.object.SetActive(true);
  button.Init(id, *this);
  panelButtons.push_back(button);
  buttonsGrid->SetEnabled(true);
}

void SkinsExporterPanel::ClearButtons() {
  // The list is emptied first, and its buttons join the back of the pool while SetButton takes
  // from the front. With the pool empty before, A and B are handed out again as A, then B.
  for (const Ref<SkinForExportButton>& button : std::exchange(panelButtons, {})) {
    button->UnloadProductTexture();
    button->object.SetActive(false);
    buttonsPull.push_back(button);
  }
}

void SkinsExporterPanel::Unselect() {
  selectedButton = nullptr;
  selected.clear();
}

void MarketExportSkinButton::SetButton() {
  // The cast gives null for no selection as well as for other kinds of product, so both hide the
  // button.
  holder->object.SetActive(dynamic_cast<ProductSkin*>(MarketControllerUI::instance->selectedProduct().Get()));
  if (title) title->text = ScriptLocalization::GetOr("Market/marketExport", NoButtonText);
}

void MarketExportSkinButton::OnClick() {
  Log::Info("Export Skin ", MarketControllerUI::instance->selectedProduct()->id);
}
