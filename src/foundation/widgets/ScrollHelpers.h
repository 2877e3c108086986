#pragma once

#include "engine/core/Component.h"
#include "foundation/ExecuteOn.h"

class Grid;
class ScrollView;
class Widget;

/// Makes its object larger and clearer the nearer it is to a marker.
class ScaleOnCenter : public Component {
 public:
  Ref<SceneObject> center;
  Ref<Widget> alphaOnScaleWidget;
  float min = 0.85f;
  float max = 1.05f;
  float mod = 8;  // the way over which the size falls by 1

  void Update() override;

 private:
  float _oldDistanceFromCenter = -1;
};

/// Brings a scroll view back to its start when it is shown or hidden.
class ScrollOnStartPosition : public Component {
 public:
  bool RepositionOnEnable = false;
  Ref<ScrollView> scrollView;
  float x = 1;

  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;

  void SetDrag();
  void Reset();
  /// In real time; no time ends at once.
  static Routine WaitForRealSecond(float time);
};

/// As many cells in a line as the shape of the screen has room for.
class GridAspectRatioChange : public Component {
 public:
  Ref<Grid> grid;
  ExecuteOn executeOn = ExecuteOn::Never;
  int collumsCount_4x3 = 4, collumsCount_16x10 = 5, collumsCount_16x9 = 6, collumsCount_18x9 = 7;

  int currentCollumsCount() const;
  void CheckAndApply();

  void Wake() override;
  void OnEnable() override;
  void Start() override;
  void Update() override;
};

/// The grid above closes its lines when this element is shown or hidden.
class GridElement : public Component {
 public:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void Reposition();
  Ref<Grid> _grid;
};

/// The same for an object elsewhere.
class ToggleGrid : public Component {
 public:
  Ref<Grid> grid;

  void OnEnable() override;
  void OnDisable() override;
};
