#pragma once

#include <deque>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "market/buying/MarketMainButtons.h"

class Grid;
class Image;
class Label;
class Product;
class Sprite;
class Texture;

class SkinsExporterPanel;

/// Skins as picture files, directly in the player's folder. A name that would lead elsewhere is refused, and every
/// failure is logged.
class SkinsManager {
 public:
  static std::filesystem::path PathBase();
  static bool SaveTextureWithName(const Texture& texture, std::string_view name);
  /// A blank one of 64 x 32 where the file cannot be read.
  static Texture& TextureForName(std::string_view name);
  /// Also true where there is no such file.
  static bool DeleteTexture(std::string_view name);
};

class SkinForExportButton : public Component {
 public:
  Ref<Label> title;
  Ref<Sprite> icon;
  Ref<Image> texture;
  Ref<Sprite> selectedBG;
  std::string id;  // of the skin

  void Init(const std::string& id, SkinsExporterPanel& parentPanel);
  void OnClick() { Select(true); }
  void Select(bool selected);
  void SetIcon();
  void LoadProductTexture(const Product& product);
  void UnloadProductTexture();

 private:
  Routine LoadTexture(std::string name);

  Ref<SkinsExporterPanel> parentPanel;
};

/// Skins to choose from.
class SkinsExporterPanel : public Component {
 public:
  Ref<Grid> buttonsGrid;
  Ref<SkinForExportButton> buttonExample;

  std::vector<Ref<SkinForExportButton>> panelButtons;
  Ref<SkinForExportButton> selectedButton;
  std::string selected;  // the id that is marked when its button is made

  void InitButtons() { ClearButtons(); }
  /// An index from 0 on becomes its name.
  void SetButton(const std::string& id, int index);
  void ClearButtons();
  void Select(const std::string& item) { selected = item; }
  void Unselect();

  void Wake() override;

 private:
  std::deque<Ref<SkinForExportButton>> buttonsPull;
};

/// Shown for a skin. A tap is only logged.
class MarketExportSkinButton : public MarketActionButton {
 public:
  void SetButton();
  void OnClick();
};
