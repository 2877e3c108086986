#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/physics/Layers.h"

class MeshRenderer;

/// A fan on the ground that ends at what stands in the way. Its own object is the viewpoint, above the fan's middle.
class FieldOfView : public Component {
 public:
  float viewAngle = 360;
  float meshResolution = 0.1f;  // rays in a degree
  LayerMask obstacleMask = Layers::None;
  // Between two rays that end so far apart, the edge is searched in so many steps.
  float edgeDstThreshold = 0.5f;
  int edgeResolveIterations = 4;
  Ref<MeshRenderer> viewMeshFilter;  // stands at the middle
  float _multiAlphaChange = 5, _multiFadeOut = 5;

  /// On the ground.
  void SetViewRadius(float radius);
  /// From the viewpoint to the rim.
  Vector3 DirFromAngle(float angleInDegrees, bool angleIsGlobal) const;

  void BeginFadeIn();
  void StopFadeIn() { _fadeIn.Stop(); }
  bool IsFadingIn() const { return _fadeIn.IsRunning(); }
  /// In the end it is switched off.
  void BeginFadeOut();
  void StopFadeOut() { _fadeOut.Stop(); }
  bool IsFadingOut() const { return _fadeOut.IsRunning(); }

  void Wake() override { _originAlpha = Alpha(); }
  void Start() override;
  void OnDisable() override { Alpha() = 0; }
  void LateUpdate() override;

 private:
  struct ViewCastInfo {
    bool hit;
    Vector3 point;
    float dst, angle;
  };

  Vector3 DirectionOnGround(float degrees) const;
  ViewCastInfo ViewCast(float degrees) const;
  void FindEdge(const ViewCastInfo& min, const ViewCastInfo& max, std::vector<Vector3>& rim) const;
  float& Alpha() const;
  Routine FadeIn();
  Routine FadeOut();

  float _viewRadius = 0;  // from the viewpoint
  float _originAlpha = 1;
  RoutineHandle _fadeIn, _fadeOut;
};
