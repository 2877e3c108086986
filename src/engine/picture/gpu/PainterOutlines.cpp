// The lines around figures: each is drawn once more, a little larger, and only what sticks out shows.

#include "engine/core/Clock.h"
#include "engine/device/Screen.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Material.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/gpu/Painter.h"
#include "engine/picture/gpu/PictureWindow.h"
#include "engine/picture/gpu/Shader.h"

using Batch = DrawList::Batch;

struct Painter::Figure {
  struct Part {
    const Batch* batch;
    float sole;  // its lowest height
  };
  const void* identity;
  std::vector<Part> parts;
  Vector4 color;
  float sole = Infinity;
  float distance = Infinity;
  GLint number = 0;  // in the stencil; nearer ones have higher numbers
  bool isSeen = false, areSolesSeen = false;
};

namespace {

constexpr GLuint growthAttribute = 10;
constexpr GLuint numbers = Painter::throughWallsMark - 1;  // the bits of the stencil that tell figures apart
constexpr float nowhere = 1e6f;                            // higher than anything

}  // namespace

/// By what their materials have in common; the farthest first.
std::vector<Painter::Figure> Painter::FindFigures(std::span<const Batch* const> batches) {
  std::map<const void*, Figure> figures;
  for (const Batch* batch : batches) {
    const Material& material = *batch->material;
    if (!batch->shader->hasOutline || !material.switches.contains("RIMLIGHT_ON")) continue;
    Vector4 color = material.Vector("_RimColor");
    color.w *= material.Float("_Alpha");
    if (color.w <= 0) continue;
    float sole = Infinity;
    for (const DrawList::Instance& instance : batch->instances)
      sole = std::min(sole, batch->mesh->bounds.Transformed(instance.ToWorld()).Min().y);
    const void* identity = material.figure ? material.figure.Identity() : &material;
    Figure& figure = figures.try_emplace(identity, identity).first->second;
    figure.parts.push_back({batch, sole});
    figure.color = color;
    figure.sole = std::min(figure.sole, sole);
    figure.distance = std::min(figure.distance, batch->distance);
  }
  std::vector<Figure> sorted;
  for (auto& [identity, figure] : figures) sorted.push_back(std::move(figure));
  std::ranges::sort(sorted, std::greater(), &Figure::distance);
  GLint number = static_cast<GLint>(numbers) - static_cast<GLint>(sorted.size());
  for (Figure& figure : sorted) figure.number = std::max(++number, 1);
  return sorted;
}

void Painter::DrawOutlines(std::span<const Batch* const> batches, const Camera& camera) {
  std::vector<Figure> figures = FindFigures(batches);
  if (figures.empty()) return;
  glUseProgram(_outlineProgram);
  glEnableVertexAttribArray(growthAttribute);
  glEnable(GL_CULL_FACE);
  glDepthFunc(GL_LEQUAL);
  glEnable(GL_STENCIL_TEST);
  glStencilMask(numbers);
  glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
  MarkFigures(figures);
  DrawLines(figures, camera);
  glStencilMask(~0u);
  glDisable(GL_STENCIL_TEST);
  glDisableVertexAttribArray(growthAttribute);
}

/// Each leaves its number where it is seen.
void Painter::MarkFigures(std::vector<Figure>& figures) {
  SetOutline("width", 0);
  SetOutline("ground", -nowhere);
  glDepthMask(false);
  glColorMask(false, false, false, false);
  glEnable(GL_POLYGON_OFFSET_FILL);
  glPolygonOffset(-1, -1);
  for (Figure& figure : figures) {
    constexpr float shoes = 0.15f;
    glStencilFunc(GL_ALWAYS, figure.number, numbers);
    figure.isSeen = _glimpses[{figure.identity, false}].Look([&] { DrawBelow(figure, nowhere); });
    figure.areSolesSeen = _glimpses[{figure.identity, true}].Look([&] { DrawBelow(figure, figure.sole + shoes); });
  }
  glDisable(GL_POLYGON_OFFSET_FILL);
  glColorMask(true, true, true, true);
}

/// Each has its line where there is neither itself nor anybody nearer.
void Painter::DrawLines(const std::vector<Figure>& figures, const Camera& camera) {
  const float pixel = 2 * camera.HalfSizeAt(1).y / static_cast<float>(Screen::Height());
  SetOutline("width", pixel * std::max(static_cast<float>(Screen::Height()) / 320, 2.0f));
  glDepthMask(true);  // water behind it is yet to be drawn
  glEnable(GL_BLEND);
  glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE);
  for (auto figure = figures.rbegin(); figure != figures.rend(); ++figure) {
    if (!figure->isSeen) continue;
    constexpr float gap = 0.02f;  // or it would flicker with the ground
    SetOutline("ground", figure->areSolesSeen ? figure->sole + gap : -nowhere);
    const Vector4& color = figure->color;
    glUniform4f(glGetUniformLocation(_outlineProgram, "color"), color.x, color.y, color.z, color.w);
    glStencilFunc(GL_GREATER, figure->number, numbers);
    DrawBelow(*figure, nowhere);
  }
}

void Painter::DrawBelow(const Figure& figure, float top) {
  SetOutline("top", top);
  for (const Figure::Part& part : figure.parts) {
    if (part.sole > top) continue;
    GpuMesh::BindGrowth(*part.batch->mesh);
    glVertexAttribPointer(growthAttribute, 3, GL_FLOAT, false, 0, nullptr);
    DrawMesh(*part.batch);
  }
}

void Painter::SetOutline(const char* parameter, float value) {
  glUniform1f(glGetUniformLocation(_outlineProgram, parameter), value);
}

/// The graphics library answers a frame later: nothing waits for it but a picture that stands alone.
bool Painter::Glimpse::Look(const std::function<void()>& draw) {
  const auto answer = [&](GLenum what) {
    GLuint value = 0;
    glGetQueryObjectuiv(_query, what, &value);
    return value != 0;
  };
  frame = Clock::FrameNumber();
  if (_isAsked && answer(GL_QUERY_RESULT_AVAILABLE)) {
    _wasSeen = answer(GL_QUERY_RESULT);
    _isAsked = false;
  }
  if (_isAsked) {
    draw();
    return _wasSeen;
  }
  glBeginQuery(GL_ANY_SAMPLES_PASSED, _query);
  draw();
  glEndQuery(GL_ANY_SAMPLES_PASSED);
  _isAsked = PictureWindow::Current()->drawsEveryFrame;
  if (!_isAsked) _wasSeen = answer(GL_QUERY_RESULT);
  return _wasSeen;
}
