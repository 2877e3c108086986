/*
 * Polls the pointer each frame and, while it is held away from the controls, casts a ray and
 * either paints the texture at the point that was hit or sets a copy of the grass there. Strokes
 * change the texture in memory, and the end of a stroke writes it out as a PNG. The buttons and
 * sliders paint nothing themselves: they set the mode and the brush, which the next dab uses.
 */
#include "devtools/drawing/PaintOnObjectScript.h"

#include <array>
#include <cmath>
#include <filesystem>

#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/store/Files.h"
#include "engine/store/Preferences.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Slider.h"
#include "engine/widgets/touch/TouchTargets.h"
#include "foundation/languages/ScriptLocalization.h"

DESCRIBE(PaintOnObjectScript, Component) {
  FIELD(s_smootheness).Required();
  FIELD(s_radius).Required();
  FIELD(s_alpha).Required();
  FIELD(alphaText).Required();
  FIELD(mat).Required();
  FIELD(tex).Required();
  FIELD(cam).Required();
  FIELD(grass).Required();
  OPERATION(PaintRed);
  OPERATION(PaintGreen);
  OPERATION(PaintBlue);
  OPERATION(PaintBlack);
  OPERATION(U_SetBrightness);
  OPERATION(U_SetBlur);
  OPERATION(Grass);
  OPERATION(SetAlpha);
  OPERATION(SetSmoothenes);
  OPERATION(SetRadius);
}

namespace {

constexpr float largestRadius = 30;

/// The pointer is held, and not on a control.
bool IsAtWork() { return Input::IsPointerHeld() && !TouchTargets().HitAt(Input::PointerPosition()).object; }

/// Where it points at something of that material.
RayHit FindWork(const Camera& camera, const Ref<Material>& material) {
  const RayHit hit = Physics::CastRay(camera.ScreenRay(Input::PointerPosition()));
  const Ref<MeshRenderer> renderer = hit ? hit.collider->object.Find<MeshRenderer>() : nullptr;
  // Only the first material counts, so an object that wears this one in a later slot is a miss, as
  // is one without a MeshRenderer. An empty RayHit stands for a miss.
  return renderer && !renderer->materials.empty() && renderer->materials[0] == material ? hit : RayHit();
}

}  // namespace

// Puts the brush's own defaults on the sliders. The radius is shown as a share of the largest, so
// 2 pixels become 2 / 30, about 0.067, and SetRadius turns that back: 0.067 * 30 rounds to 2.
void PaintOnObjectScript::Start() {
  s_alpha->SetValue(_brush.transparency);
  s_radius->SetValue(static_cast<float>(_brush.radius) / largestRadius);
  s_smootheness->SetValue(_brush.smoothness);
  U_SetColor(0);
}

void PaintOnObjectScript::Update() {
  // The count runs on while nothing is held. Painting acts on multiples of 5 and planting on
  // multiples of 15, so a pointer pressed at frame 7 first paints at frame 10 or first plants at
  // 15.
  ++frames;
  if (!IsAtWork()) {
    // The exchange clears the flag as it reads it, so a stroke is saved once when it ends and not
    // again on each idle frame. Moving onto a control ends a stroke too.
    if (std::exchange(textureChanged, false)) Save();
  } else if (frames % (isPaint ? 5 : 15) == 0) {
    const RayHit hit = FindWork(*cam, mat);
    if (hit && isPaint) Paint(hit.uv);
    else if (hit) Plant(hit.point);
  }
}

// --- Its controls ---

void PaintOnObjectScript::U_SetColor(int id) {
  constexpr std::array palette{Color{1, 0, 0, 0.01f}, Color{0, 1, 0, 0.01f}, Color{0, 0, 1, 0.01f},
                               Color{0, 0, 0, 0.99f}};
  isPaint = true;
  _brush.mode = TextureBrush::Mode::Paint;
  // An id outside 0 to 3 makes at() throw.
  _brush.color = palette.at(id);
  alphaText->text = ScriptLocalization::Get("Tools/Transparency");
}

void PaintOnObjectScript::U_SetBrightness() {
  isPaint = true;
  _brush.mode = TextureBrush::Mode::Brighten;
  // Half is the neutral place when brightening: the brush then changes each channel by Lerp(-0.05,
  // 0.05, 0.5), which is 0.
  s_alpha->SetValue(0.5f);
  alphaText->text = ScriptLocalization::Get("Tools/Brightness");
}

void PaintOnObjectScript::U_SetBlur() {
  isPaint = true;
  _brush.mode = TextureBrush::Mode::Blur;
  alphaText->text = ScriptLocalization::Get("Tools/Blur");
}

void PaintOnObjectScript::SetAlpha() { _brush.transparency = s_alpha->Value(); }
void PaintOnObjectScript::SetSmoothenes() { _brush.smoothness = s_smootheness->Value(); }
void PaintOnObjectScript::SetRadius() { _brush.radius = Rounded(s_radius->Value() * largestRadius); }

// --- Its work ---

void PaintOnObjectScript::Paint(Vector2 texCoords) {
  // Turns a texture coordinate into a pixel, rounding up: 0.2505 of a width of 512 is 128.256 and
  // gives 129.
  const auto pixel = [](float share, int size) { return RoundedUp(share * static_cast<float>(size)); };
  _brush.Paint(*tex, pixel(texCoords.x, tex->width), pixel(texCoords.y, tex->height));
  tex->Changed();
  textureChanged = true;
}

void PaintOnObjectScript::Save() const {
  const std::filesystem::path folder = Preferences::Folder();
  if (folder.empty()) return;  // this game has none
  // The folders are dropped and ".png" is added to the rest, so later strokes on the same texture
  // replace the same file.
  const std::filesystem::path name = std::filesystem::path(Resources::PathOf(*tex)).filename();
  ReplaceFile(folder / (name.string() + ".png"), tex->EncodePng());
}

void PaintOnObjectScript::Plant(Vector3 place) const {
  const Quaternion turn = Quaternion::Euler(0, static_cast<float>(Random::Shared().Range(0, 360)), 0);
  // The tuft sits 0.1 below the point that was hit, and its turn and size vary, so neighbours do
  // not look alike.
  SceneObject& tuft = Copy(*grass, {.position = place - Vector3::Up * 0.1f, .rotation = turn});
  tuft.SetLocalScale(tuft.LocalScale() * Random::Shared().Range(0.9f, 1.1f));
}
