/*
 * Gathers the faces of the boxes in a folder's meshes and fails where two of different paint
 * overlap in almost the same plane. FacesOf flattens the boxes into faces, and
 * ExpectPlanesOfTheirOwn sorts them by direction and depth, so that it compares near neighbours
 * instead of all pairs. Both tests join two folders into one list first, so that a mesh from one
 * is also checked against a mesh from the other.
 */
#include <algorithm>

#include "engine/picture/BoxMesh.h"
#include "support/GameTest.h"

namespace {

struct Face {
  std::size_t way;  // of BoxMesh::faces
  float depth;      // along it
  Vector2 from, to;
  Color paint;
};

std::vector<Face> FacesOf(const std::string& folder) {
  std::vector<Face> faces;
  for (const Ref<BoxMesh>& mesh : Resources::LoadAll<BoxMesh>(folder))
    for (std::size_t i = 0; i < mesh->boxes.size(); ++i)
      for (std::size_t way = 0; way < std::size(BoxMesh::faces); ++way) {
        const Vector3 a = mesh->boxes[i].Min(), b = mesh->boxes[i].Max(), out = BoxMesh::faces[way];
        if (mesh->hiddenFaces[i] >> way & 1 || (out.y < 0 && a.y < 2)) continue;  // nobody looks below a lorry
        const auto flat = [&](Vector3 v) {
          return out.x ? Vector2{v.y, v.z} : out.y ? Vector2{v.x, v.z} : Vector2{v.x, v.y};
        };
        // The larger product is the outer side: a box from x 1 to 3 has depth 3 towards +x and -1
        // towards -x.
        faces.push_back({way, std::max(Dot(a, out), Dot(b, out)), flat(a), flat(b), mesh->paints[i]});
      }
  return faces;
}

bool Overlap(const Face& one, const Face& other) {
  // Boxes that merely touch, or share a strip no wider than this, do not count as overlapping.
  constexpr float seam = 0.03f;
  return std::min(one.to.x, other.to.x) - std::max(one.from.x, other.from.x) > seam &&
         std::min(one.to.y, other.to.y) - std::max(one.from.y, other.from.y) > seam;
}

/// Two that look the same way from one plane flicker.
void ExpectPlanesOfTheirOwn(std::vector<Face> faces) {
  constexpr float tooClose = 0.004f;
  // Depth rises within a direction, so the inner loop may stop at the first face that is too far
  // off.
  std::ranges::sort(faces, {}, [](const Face& face) { return std::pair(face.way, face.depth); });
  for (std::size_t i = 0; i < faces.size(); ++i)
    for (std::size_t j = i + 1;
         j < faces.size() && faces[j].way == faces[i].way && faces[j].depth - faces[i].depth < tooClose; ++j)
      if (faces[i].paint != faces[j].paint && Overlap(faces[i], faces[j]))
        ADD_FAILURE() << "both look along " << BoxMesh::faces[faces[i].way].x << BoxMesh::faces[faces[i].way].y
                      << BoxMesh::faces[faces[i].way].z << " at " << faces[i].depth << ", around " << faces[j].from.x
                      << ", " << faces[j].from.y;
}

}  // namespace

GAME_TEST(CityFaces, LieInPlanesOfTheirOwn) {
  MountContent();
  std::vector<Face> faces = FacesOf("Sectors/City");
  std::ranges::copy(FacesOf("MeshDB/City"), std::back_inserter(faces));
  // Folders that load nothing would otherwise pass.
  ASSERT_GT(faces.size(), 100'000u);
  ExpectPlanesOfTheirOwn(std::move(faces));
}

GAME_TEST(LandFaces, LieInPlanesOfTheirOwn) {
  MountContent();
  std::vector<Face> faces = FacesOf("Sectors/Land");
  std::ranges::copy(FacesOf("MeshDB/Land"), std::back_inserter(faces));
  ASSERT_GT(faces.size(), 10'000u);
  std::erase_if(faces, [](const Face& face) { return BoxMesh::faces[face.way].y < 0; });  // nobody looks up at them
  ExpectPlanesOfTheirOwn(std::move(faces));
}
