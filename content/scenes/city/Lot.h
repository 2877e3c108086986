#pragma once

#include <array>
#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "content/Palette.h"
#include "content/scenes/city/Plan.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Shapes.h"
#include "world/city/PreloadSector.h"

/// Boxes that become one mesh.
struct Boxes {
  std::vector<Bounds> boxes;
  std::vector<Color> paints;
  std::vector<uint8_t> hiddenFaces;

  void Append(const Boxes& others);
};

/// A thing that a fast vehicle goes through. Those that look alike share one, and are drawn together.
struct FrailModel {
  std::string name;
  Boxes boxes;
  std::vector<Bounds> solids;
};

/// A block of the city as its builders leave it: lists of boxes, which cost far less than objects.
struct Masonry {
  std::map<std::string, Boxes> coarse;  // by material; seen from everywhere
  std::map<TypeOfSector, Boxes> fine;   // loaded near the player
  std::vector<Bounds> solids;           // always there, also for what is not shown

  struct Fitting {
    Vector3 place;
    float turn;
    std::function<void(SceneObject&)> add;
  };
  std::vector<Fitting> fittings;

  struct FrailThing {
    Vector3 place;
    float turn;
    const FrailModel* model;
  };
  std::vector<FrailThing> frail;  // they are there near the player, and stand again when he comes back

  /// Once all is built: leaves out the faces that lie in the ground, or in a box that is shown whenever they are.
  void HideBuriedFaces();
};

/// A place to build on. Boxes are given by the middle of their underside, and fronts face back.
class Lot {
 public:
  Lot(Masonry& masonry, Vector3 origin) : _masonry(&masonry), _origin(origin) {}

  /// A place on this one, turned clockwise by so many right angles.
  Lot At(Vector3 place, int quarters = 0) const;
  /// Places around this one: from left to right, in rows of those, and on the corners of a rectangle.
  std::vector<Lot> Row(int count, float gap) const { return Grid(count, 1, {gap, 0}); }
  std::vector<Lot> Grid(int columns, int rows, Vector2 gap) const;
  std::vector<Lot> Corners(Vector2 size) const { return Grid(2, 2, size); }
  /// The same place for small things: trim and paint there are seen only as far as details are.
  Lot Near() const;

  /// One of some choices, always the same for this place and question.
  template <typename T, std::size_t count>
  const T& Pick(const T (&choices)[count], int question = 0) const {
    return choices[Chance(question) % count];
  }
  uint32_t Chance(int question = 0) const;

  // Seen from afar. Without a material it is the one that goes with the colour.
  void Mass(Vector3 foot, Vector3 size, const Color& color, const char* material = nullptr) const;
  /// Nobody runs into it.
  void Shape(Vector3 foot, Vector3 size, const Color& color, const char* material = nullptr) const;
  /// Grass, paving or a path: on others it lies in a higher layer.
  void Cover(Vector3 middle, Vector2 size, const Color& color, int layer = 0, const char* material = nullptr) const;
  /// A shape that slants. It is an object, so there should be few.
  void Beam(Vector3 from, Vector3 to, float thickness, const Color& color) const;

  // Seen from near.
  void Marking(Vector3 middle, Vector2 size, const Color& color = Palette::White) const;
  /// On buildings and trees.
  void Trim(Vector3 foot, Vector3 size, const Color& color) const;
  /// On the wall that this place is the foot of; over other paint it needs a higher coat. It is a single face.
  void Paint(Vector2 foot, Vector2 size, const Color& color, int coat = 0) const;
  void Detail(Vector3 foot, Vector3 size, const Color& color) const { Near().Trim(foot, size, color); }
  /// A detail that others run into.
  void Thing(Vector3 foot, Vector3 size, const Color& color) const;

  void Solid(Vector3 foot, Vector3 size) const { _masonry->solids.push_back(Box(foot, size)); }
  /// What `build` puts here breaks when a vehicle runs into it. It comes in a few versions.
  void Frail(const std::function<void(const Lot&)>& build) const;
  /// What needs objects of its own is added later, to one that stands here.
  void Fit(std::function<void(SceneObject&)> add) const;

 private:
  Vector3 Turned(Vector3 way) const;
  Bounds Box(Vector3 foot, Vector3 size) const;
  void Put(Boxes& list, Vector3 foot, Vector3 size, const Color& color, uint8_t hiddenFaces = 0) const;

  Masonry* _masonry;
  Vector3 _origin;
  int _quarters = 0;
  TypeOfSector _trimmed = TypeOfSector::LargeObjects;
};

namespace City {

/// All that `Frail` has made so far.
const std::deque<FrailModel>& FrailModels();

inline constexpr Color pastels[] = {Color::Hex(0xffd9a0), Color::Hex(0xf7b2a0), Color::Hex(0xbfe3c0),
                                    Color::Hex(0xb8d8f5), Color::Hex(0xf6ead2), Color::Hex(0xe6c4ec),
                                    Color::Hex(0xfff0a8)};
inline constexpr Color gaudy[] = {Palette::Red,  Palette::Orange, Palette::Yellow, Palette::Green,
                                  Palette::Cyan, Palette::Blue,   Palette::Pink};
inline constexpr Color olive = Color::Hex(0x7c8a52), cobbles = Color::Hex(0xd9c7ae), darkGlass = Color::Hex(0x3f6f9f);
inline constexpr float sides[] = {-1, 1};
inline constexpr Vector2 wholeLot{CityPlan::lotWidth, CityPlan::lotWidth};

void Pave(const Lot& lot, const Color& color, const char* material = "Slabs");
/// Calls `build` with the lot as seen from each of its streets.
void FromEachSide(const Lot& lot, const std::function<void(const Lot&)>& build);
/// The middle of the foot of a wall of what has that size; sides count clockwise from the front.
Lot Wall(const Lot& lot, Vector2 size, int side = 0);
/// Calls `build` with each of them, front first, and its length.
void ForEachWall(const Lot& lot, Vector2 size, const std::function<void(const Lot&, float)>& build);
/// Lines on the ground around what has that size.
void Outline(const Lot& lot, Vector2 size, float width = 0.16f, const Color& color = Palette::White);

}  // namespace City
