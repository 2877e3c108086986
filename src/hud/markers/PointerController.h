#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector.h"

class Anchors;
class Camera;
class PointerPanel;
class Widget;
class WidgetRoot;

/// Makes, finds and removes the pointers to things in the world. Those out of view stay at the border of its widget.
class PointerController : public Component {
 public:
  /// How a pointer looks. Empty names leave the pictures of the example.
  struct Look {
    float liveTime = 0;  // 0: until it is removed
    std::string iconSpriteName{};
    bool drawIconOnVisibleTarget = true;
    std::string arrowSpriteName{};
    bool multiplePointersOnTarget = false;
    bool drawArrow = true;
    bool showDistance = true;
    std::optional<Color> color{};  // of the icon
  };

  /// As the maps show what is of that kind.
  static Look LookOnMap(std::string_view kind);

  /// None outside of match scenes.
  static thread_local Ref<PointerController> instance;

  Ref<PointerPanel> pointerPanelPrefab;
  float lerpSpeed = 25;                                         // of the icons
  Ref<Camera> mainCamera;                                       // else the main one
  Ref<Anchors> frameForFingers, frameForTablets, frameForKeys;  // where that border stands

  Ref<Widget> borderWidget;
  Ref<WidgetRoot> uiRoot;

  /// None without a target, and where it has a pointer already and may have only one.
  Ref<PointerPanel> AddPointer(const Ref<SceneObject>& target, const Look& look);
  Ref<PointerPanel> AddPointer(Vector3 targetVector, const Look& look);
  /// Of another kind than the usual.
  PointerPanel& AddPointer(SceneObject& target, PointerPanel& example);
  /// The floating object takes the place of the icon.
  Ref<PointerPanel> AddPointer(Vector3 target, SceneObject& floatingObject, const std::string& arrowSpriteName);
  /// A warning that is seen only from nearby. It comes switched off.
  Ref<PointerPanel> AddPointer(const Ref<SceneObject>& target, const Look& look, bool drawIconByDistance,
                               float distanceToDraw, int iconScaleX, int iconScaleY);

  Ref<PointerPanel> FindPointer(const Ref<SceneObject>& target) const;
  Ref<PointerPanel> FindPointer(Vector3 targetVector) const;
  bool IsPointerExist(const Ref<SceneObject>& target) const { return bool(FindPointer(target)); }
  bool IsPointerExist(Vector3 targetVector) const { return bool(FindPointer(targetVector)); }

  /// It fades out. Says whether there was one.
  bool RemovePointer(const Ref<PointerPanel>& pointer);
  bool RemovePointer(const Ref<SceneObject>& target) { return RemovePointer(FindPointer(target)); }
  bool RemovePointer(Vector3 targetVector);
  /// At once.
  void RemoveAllPointers();

  /// There or beside it: so nobody has to read two pointers that lie over each other.
  Vector3 FreePlaceAtBorder(const PointerPanel& pointer, Vector3 place) const;

  /// In widget units from the middle of the screen. What is behind the camera comes out beyond the screen's edge.
  Vector3 WorldToUI(Vector3 position) const;

  void Wake() override;
  void Start() override;

 private:
  void FollowWay();
  PointerPanel& Make(const PointerPanel& example);
  PointerPanel& Make(const Look& look);
  static void EnlargeForCreatures(PointerPanel& pointer, const Look& look);

  std::vector<Ref<PointerPanel>> _allPointers;
};
