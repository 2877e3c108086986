/*
 * Fills a line of HUD icons by copying templates below itself and laying them out with the Grid
 * found in Wake. Flags are adjusted in number and keep their icons, while the other two kinds are
 * rebuilt from nothing on each call. All three share listObject, so a rebuild also removes what
 * another kind had put there.
 */
#include "modes/flags/FlagGridUI.h"

#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Split.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/widgets/InterfaceComponents.h"
#include "hud/Showing.h"
#include "modes/flags/ZAVFlagControllerUI.h"

DESCRIBE(FlagGridUI, Component) {
  FIELD(_color);
  FIELD(_go);
  FIELD(_sprite);
  FIELD(_critterraTexture);
}

void FlagGridUI::Wake() { _grid = object.Find<Grid>(); }

SceneObject& FlagGridUI::Add(const SceneObject& example) {
  return *listObject.emplace_back(CopyBelow(example, object));
}

void FlagGridUI::Clear() {
  for (const Ref<SceneObject>& icon : std::exchange(listObject, {})) Destroy(icon);
}

// --- Flags ---

void FlagGridUI::CountObject(int count, const std::vector<std::string>& names) {
  // A new name alone has no effect while the number stays the same.
  if (count < 0 || count == std::ssize(listObject)) return;
  while (std::ssize(listObject) < count) Add(*_go);
  while (std::ssize(listObject) > count) {
    Destroy(listObject.back());
    listObject.pop_back();
  }
  _grid->LayOut();
  // There must be at least as many names as flags, since at() throws beyond the end.
  for (std::size_t i = 0; i < listObject.size(); ++i) ShowAs(*listObject[i], names.at(i));
}

void FlagGridUI::ShowAs(SceneObject& icon, const std::string& name) const {
  for (const Ref<Sprite>& picture : icon.FindAllBelow<Sprite>(Among::All)) {
    picture->object.SetActive(picture->object.name == name);
    picture->color = _color;
  }
  icon.name = name;
}

// --- Others ---

void FlagGridUI::CreateSprite(const std::vector<std::string>& names) {
  // Without a template the icons already there stay.
  if (!_sprite) return;
  Clear();
  for (const std::string& name : names) {
    SceneObject& icon = Add(_sprite->object);
    icon.Find<Sprite>()->sprite = icon.name = name;
  }
  _grid->LayOut();
  for (const Ref<SceneObject>& icon : listObject) icon->SetActive(false);
}

void FlagGridUI::CreateSpriteCritterra(const std::vector<std::string>& names) {
  Clear();
  // The panel above supplies the colours of the sides; without one, plain blue and red stand in.
  const Ref<ZAVFlagControllerUI> panel = object.FindAbove<ZAVFlagControllerUI>();
  for (const std::string& name : names) {
    const std::vector<std::string> parts = SplitFilled(name, ' ');
    // Blank texts get no icon, so a place in listObject need not match the place in names.
    if (parts.empty()) continue;
    SceneObject& icon = Add(_critterraTexture->object);
    icon.name = name;
    const SpriteWithBackground& pictures = *icon.Find<SpriteWithBackground>();
    pictures._mainTexture->sprite = parts[0];
    Color& back = pictures._background->color;
    // "fox enemy" shows the picture "fox" on the enemy's colour; "fox" alone keeps the template's
    // background. The template's alpha is kept either way.
    if (parts.size() != 2) continue;
    if (parts[1] == "our") back = (panel ? panel->_ourColor : Color{0, 0, 1, 1}).WithAlpha(back.a);
    if (parts[1] == "enemy") back = (panel ? panel->_enemyColor : Color{1, 0, 0, 1}).WithAlpha(back.a);
  }
  _grid->LayOut();
}
