#pragma once

#include <functional>
#include <string>

#include "content/Builder.h"
#include "content/figures/human/Human.h"
#include "engine/picture/Mesh.h"

struct SkinRow;
struct WearableRow;

/// Makes a look out of boxes that hang on the bones of a figure. Places are measured from the bone's joint.
class Tailor {
 public:
  explicit Tailor(Mesh& mesh) : _mesh(mesh) {}

  void Box(human::Bone bone, Vector3 center, Vector3 size, const Color& color);
  /// One on the right of the bone, and its mirror image on the left.
  void Pair(human::Bone bone, Vector3 center, Vector3 size, const Color& color);
  /// On a limb of the right side, and mirrored on the same one of the left.
  void Limbs(human::Bone right, Vector3 center, Vector3 size, const Color& color);
  /// The bone's own box, so much thicker on every side; of a limb of the right side, both.
  void Cover(human::Bone bone, const Color& color, float thickness = 0);
  /// Wide enough that no thigh shows through, whatever it does.
  void Trousers(const Color& color, const Color& belt);

 private:
  Mesh& _mesh;
};

/// A thing of the catalogue; a skin as a whole figure.
void Sew(Tailor& tailor, const WearableRow& row);
void Sew(Tailor& tailor, const SkinRow& row);
void SewZombie(Tailor& tailor);

/// Adds the look of that name to the bundle of looks, in both qualities.
void AddLook(ContentBuilder& content, const std::string& name, std::function<void(Tailor&)> make);
