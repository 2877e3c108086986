#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/maths/Shapes.h"
#include "engine/navigation/NavigationObstacle.h"

class dtNavMesh;
class dtNavMeshQuery;

/// A baked surface in use. Obstacles cost nothing until a way is asked for near them: only then are the tiles cut anew
/// on which one has come, gone or moved.
class WalkableMesh {
 public:
  WalkableMesh(std::string_view baked, const Bounds& bounds);
  ~WalkableMesh();

  bool FindPath(Vector3 from, Vector3 to, std::vector<Vector3>& corners);

 private:
  using Place = std::pair<int, int>;
  struct Storey {
    std::string cells, polygons;
    unsigned reference = 0;  // in the mesh; 0 while nothing of it is walkable
  };
  struct Tile {
    std::vector<Storey> storeys;
    std::vector<NavigationHole> holes;  // that it was cut with
  };

  void Attach(Storey& storey);
  void CutHoles(const Bounds& ground);
  void Cut(Tile& tile, std::vector<NavigationHole> holes);

  Bounds _bounds;
  std::map<Place, Tile> _tiles;
  std::unique_ptr<dtNavMesh> _mesh;  // reads the tiles' polygons
  std::unique_ptr<dtNavMeshQuery> _query;
};
