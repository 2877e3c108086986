#pragma once

#include "devtools/drawing/TextureBrush.h"
#include "engine/core/Component.h"

class Camera;
class Label;
class Material;
class Slider;
class Texture;

/// Lets the pointer paint a texture of the scene, or plant grass on what wears it. Each stroke is saved as a picture
/// beside the player's store.
class PaintOnObjectScript : public Component {
 public:
  Ref<Slider> s_smootheness, s_radius, s_alpha;
  Ref<Label> alphaText;  // what the last one means
  Ref<Material> mat;     // of what can be painted
  Ref<Texture> tex;      // that it shows
  Ref<Camera> cam;
  Ref<SceneObject> grass;

  void Start() override;
  void Update() override;

  void PaintRed() { U_SetColor(0); }
  void PaintGreen() { U_SetColor(1); }
  void PaintBlue() { U_SetColor(2); }
  void PaintBlack() { U_SetColor(3); }
  void U_SetBrightness();
  void U_SetBlur();
  void Grass() { isPaint = false; }
  void SetAlpha();
  void SetSmoothenes();
  void SetRadius();

 private:
  void U_SetColor(int id);
  void Paint(Vector2 texCoords);
  void Plant(Vector3 place) const;
  void Save() const;

  TextureBrush _brush;
  bool isPaint = true;  // else it plants
  bool textureChanged = false;
  int frames = 0;
};
