// Keeps one table of scenes and uses it twice: the content group renders each row into a packed
// texture, and AddPosters shows the images found at the same paths. Both go through PathOf, so a
// new row brings its picture and its place in the list together.
#define CONTENT_PACK START_PACK
#include "content/backend/Posters.h"

#include "content/Builder.h"
#include "content/picture/Portrait.h"
#include "content/ui/Ui.h"

/// The game's own world, with some of its people and machines before the eye.
namespace {

struct Poster {
  const char* name;
  const char* arena;
  Vector3 eye;
  float turn;  // of the eye, which looks straight ahead, so that the cast stands on the ground
  std::vector<Shot::Actor> cast;
};

const std::vector<Poster>& Posters() {
  // Built at the first call and kept until the program ends. The content group relies on this, as
  // its functions hold references to the rows.
  static const std::vector<Poster> posters{
      {"island",
       "pvp1_island",
       {1.2f, 1.5f, -23.5f},
       -3,
       {{"Cards/shablon_01", {-2.1f, -1.95f, 4.2f}, 160},
        {"Cards/shablon_07", {0.9f, -1.9f, 6}, 175},
        {"Cards/shablon_05", {2.05f, -1.95f, 4.4f}, 200}}},
      {"street",
       "mech1_avenue",
       {24, 1.9f, -34},
       0,
       {{"Cards/shablon_02", {-2.05f, -1.9f, 4.2f}, 160}, {"ShopGuns/_car_muscle_Race", {2.3f, -1.9f, 7.4f}, 215}}},
      {"port",
       "pvp6_port",
       {-19, 2, -48},
       22,
       {{"Cards/shablon_08", {-2.1f, -2, 4.4f}, 160}, {"ShopGuns/Titanic_02", {3.5f, -2, 10.5f}, 200}}}};
  return posters;
}

std::string PathOf(const Poster& poster) { return Join("Posters/", poster.name); }

}  // namespace

std::vector<Ref<SceneObject>> AddPosters(SceneObject& parent) {
  // Both this and the rendered 1600 by 720 are 20:9, so the picture is enlarged 1.125 times
  // without being stretched.
  constexpr Vector2 widestScreen{1800, 810};
  std::vector<Ref<SceneObject>> shown;
  for (const Poster& poster : Posters())
    shown.emplace_back(AddImage(Area(parent, widestScreen), PathOf(poster)).object);
  return shown;
}

CONTENT_GROUP() {
  for (const Poster& poster : Posters())
    content.AddBulk<PackedTexture>(PathOf(poster), [&poster](PackedTexture& picture) {
      PortrayScene(picture, poster.arena,
                   {.width = 1600, .height = 720, .turn = {0, poster.turn, 0}, .eye = poster.eye, .cast = poster.cast});
    });
}
