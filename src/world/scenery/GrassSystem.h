#pragma once

#include <array>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class CustomLod;
class Material;

/// Grass around the player. The land is a square grid of nodes; only his own and the eight around it have grass, from
/// pools that are made once. At the plainest picture there is none.
class GrassSystem : public Component {
 public:
  struct GrassUnit {
    Ref<SceneObject> grassObject;  // with a CustomLod
    Ref<Material> grassMaterial;
    int startPullSize = 0;
    int maxPullSize = 0;  // room for so many is kept

    std::vector<Ref<CustomLod>> pull;
    std::vector<bool> freeIds;  // of the pool
    float fadeDistance = 0;     // as the material has it
  };

  struct Node {
    bool active = false;  // holds grass
    Vector2 id, pos;
    std::vector<Vector3> greenGrassPoses, redGrassPoses;  // in the world
    std::vector<Vector3> greenGrassUp, redGrassUp;        // one for each
    std::vector<int> IdsGreen, IdsRed;                    // what stands there, by its number in the pool
  };

  GrassUnit _greenPixelGrass, _redPixelGrass;
  float _width = 30;  // of a node; this object stands in the middle of the first one
  int _gridWidth = 20;
  float _cullingDistance = 30;
  float _cullingDistanceMediumDevices = 80;
  float trashHold = 5;       // so far the player walks before it is looked anew what is near
  std::vector<Node> _nodes;  // row by row

  void Start() override;
  void Update() override;
  void OnDestroy() override;

 private:
  using Block = std::array<int, 9>;  // places in the list of nodes
  static constexpr int outside = -1;

  void FollowQuality();
  void Fade(float green, float red);
  void MakePool(GrassUnit& unit);
  Vector3 TrackedPosition() const;
  bool IsRefreshDue();
  void ChangeNeighbourhood(int x, int y);
  void Empty(Node& node);
  void Fill(Node& node);
  void Refresh();
  void ShowNear(const GrassUnit& unit, const std::vector<Vector3>& poses, const std::vector<int>& ids) const;

  int _quality = -1;  // of the picture, as the grass is made for it
  float _shownWithin = 0;
  Vector2 _minPos, _maxPos;
  Block _adjacentNodes{};  // those with grass
  bool _isInited = false;
  int oldx = 0, oldy = 0;
  Vector3 _playerPos, lastPlayerPose;
  float distanceToUpdate = 0;
};
