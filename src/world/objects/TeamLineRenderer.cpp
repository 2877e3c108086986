/*
 * Sets the line's points anew in each frame from the current places of the listed objects, in list
 * order.
 */
#include "world/objects/TeamLineRenderer.h"

#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Line.h"

DESCRIBE(TeamLineRenderer, Component) { FIELD(pointsList); }

void TeamLineRenderer::Update() {
  std::vector<Vector3>& points = object.Find<Line>()->points;
  points.clear();
  for (const Ref<SceneObject>& point : pointsList) points.push_back(point->Position());
}
