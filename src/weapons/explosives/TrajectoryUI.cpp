/*
 * Shows where a throw will go and how far its blast reaches: an arc, a dotted line and an area, on
 * a shared object that instance() copies from a resource when there is none yet. Callers hand over
 * points, positions and colours, and TrajectoryUI passes them to its parts. GrenadeDotLine spaces
 * and scrolls its dots through the material, while the extended lines gather their points from
 * scene objects.
 */
#include "weapons/explosives/TrajectoryUI.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Maths.h"
#include "engine/picture/renderers/Line.h"
#include "foundation/widgets/RAVLOColors.h"
#include "weapons/explosives/FieldOfView.h"

DESCRIBE(TrajectoryUI, Component) {
  FIELD(_trajectoryLine).Required();
  FIELD(_grenadeDotLine).Required();
  FIELD(_explosionVisualise).Required();
  FIELD(_explosionPoint).Required();
  FIELD(defaulTrajectoryColor);
  FIELD(defaulAreaColor);
}

DESCRIBE(GrenadeDotLine, Component) {
  FIELD(lineRnderer);
  FIELD(maxDistance);
  FIELD(maxTiling);
  FIELD(scrollSpeed);
}

DESCRIBE(ExtendedLineRenderer, Component) {
  FIELD(points);
  FIELD(autoUpdate);
  FIELD(lineRenderer);
}

DESCRIBE(TrajectoryDrawer, ExtendedLineRenderer) {}

thread_local Ref<TrajectoryUI> TrajectoryUI::_instance;

TrajectoryUI& TrajectoryUI::instance() {
  if (!_instance) _instance = Copy(*Resources::Load<SceneObject>("GrenadeTrajectoryUI")).Find<TrajectoryUI>();
  return *_instance;
}

// --- The arc ---

void TrajectoryUI::DrawTrajectoryLine(const std::vector<Vector3>& points) { _trajectoryLine->points = points; }

void TrajectoryUI::SetDotLine(Vector3 startPoint, Vector3 endPoint, bool lerpEndPoint) {
  _grenadeDotLine->Set(startPoint, endPoint, lerpEndPoint);
  _grenadeDotLine->SetScaleAndOffset();
}

void GrenadeDotLine::Set(Vector3 startPoint, Vector3 endPoint, bool lerpEndPoint) {
  if (!lineRnderer) return;
  // A growing line begins with both ends at the start, and SetScaleAndOffset draws the second one
  // out. Calling Set again begins anew.
  lineRnderer->points = {startPoint, lerpEndPoint ? startPoint : endPoint};
  _finalEndPoint = endPoint;
}

void GrenadeDotLine::SetScaleAndOffset() {
  if (!lineRnderer || lineRnderer->points.size() < 2) return;
  std::vector<Vector3>& ends = lineRnderer->points;
  // At 0.02 s a frame this covers a tenth of the rest. An end that is already there stays.
  ends[1] = Lerp(ends[1], _finalEndPoint, Clock::FrameTime() * 5);
  Material& dots = lineRnderer->OwnMaterial();
  // The repeats grow with the length, so the dots keep their spacing: with maxTiling 20 and
  // maxDistance 10, a line of 5 gets 10.
  dots.textureScale = {maxTiling * Distance(ends[0], ends[1]) / maxDistance, 1};
  // Whole repeats look alike in a repeating texture, so the fraction is enough: 6.25 becomes
  // -0.25, and the offset stays small however long the game runs.
  dots.textureOffset = {-static_cast<float>(std::fmod(Clock::GameTime() * scrollSpeed, 1)), 0};
}

// --- The reach of the blast ---

void TrajectoryUI::SetExplosionRadius(float radius) { _explosionVisualise->SetViewRadius(radius); }

void TrajectoryUI::SetExplosionPosition(Vector3 position) { _explosionPoint->SetPosition(position); }

Vector3 TrajectoryUI::ExplosionTransformUp() const { return _explosionVisualise->object.Up(); }

void TrajectoryUI::SetExplosionTransformUp(Vector3 up) { _explosionVisualise->object.SetUp(up); }

void TrajectoryUI::TurnOnExplosionVisualization(bool withDelay) {
  // The opposite fade is stopped first, or the two would work against each other.
  _explosionVisualise->StopFadeOut();
  if (withDelay) _explosionVisualise->BeginFadeIn();
  else _explosionVisualise->object.SetActive(true);
}

void TrajectoryUI::DisableExplosionVisualization(bool withDelay) {
  _explosionVisualise->StopFadeIn();
  // What is hidden already needs no fade.
  if (!withDelay) _explosionVisualise->object.SetActive(false);
  else if (_explosionVisualise->object.IsActive()) _explosionVisualise->BeginFadeOut();
}

// --- Colours ---

void TrajectoryUI::Paint(const std::string& grenadeID) {
  const auto colorOr = [&](const char* suffix, const Color& usual) {
    // Each colour falls back by itself, so a grenade may have its own area colour and still the
    // usual arc.
    return RAVLOColors::Contains(grenadeID + suffix) ? RAVLOColors::Get(grenadeID + suffix) : usual;
  };
  Paint(colorOr("_TrajectoryColor", defaulTrajectoryColor), colorOr("_AreaColor", defaulAreaColor));
}

void TrajectoryUI::Paint(const Color& trajectoryColor, const Color& areaColor) {
  for (const Ref<Renderer>& part : _trajectoryLine->object.FindAllBelow<Renderer>(Among::All))
    for (const char* parameter : {"_Color", "_Emission"}) part->OwnMaterial().colors[parameter] = trajectoryColor;
  for (const Ref<Renderer>& part : _explosionVisualise->object.FindAllBelow<Renderer>(Among::All))
    part->OwnMaterial().colors["_Color"] = areaColor;
}

// --- Lines through objects ---

void ExtendedLineRenderer::OnEnable() {
  if (!lineRenderer) lineRenderer = object.Find<Line>();
}

void ExtendedLineRenderer::LateUpdate() {
  if (autoUpdate) UpdatePoints();
}

void ExtendedLineRenderer::UpdatePoints() {
  // Emptied first, so that objects taken out of the list leave the line as well.
  lineRenderer->points.clear();
  for (const Ref<SceneObject>& point : points) lineRenderer->points.push_back(point->Position());
}

void TrajectoryDrawer::UpdatePoints() {
  // Read anew each time, so that children added or removed since then show in the line. A list set
  // beforehand is replaced.
  points = object.Children();
  ExtendedLineRenderer::UpdatePoints();
}
