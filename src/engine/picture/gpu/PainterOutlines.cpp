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

namespace {

constexpr GLuint growthAttribute = 10;
constexpr GLuint numbers = Painter::throughWallsMark - 1;  // the bits of the stencil that tell figures apart

struct Figure {
  const void* identity;
  std::vector<const Batch*> parts;
  Vector4 color;
  float sole = Infinity;  // the height of the ground below it
  float distance = Infinity;
};

/// By what their materials have in common; the farthest first.
std::vector<Figure> FindFigures(std::span<const Batch* const> batches) {
  std::map<const void*, Figure> figures;
  for (const Batch* batch : batches) {
    const Material& material = *batch->material;
    if (!batch->shader->hasOutline || !material.switches.contains("RIMLIGHT_ON")) continue;
    Vector4 color = material.Vector("_RimColor");
    color.w *= material.Float("_Alpha");
    if (color.w <= 0) continue;
    const void* identity = material.figure ? material.figure.Identity() : &material;
    Figure& figure = figures.try_emplace(identity, identity).first->second;
    figure.parts.push_back(batch);
    figure.color = color;
    figure.distance = std::min(figure.distance, batch->distance);
    if (material.figure && material.figure->Parent()) figure.sole = -1e6f;  // it rides on something
    for (const DrawList::Instance& instance : batch->instances)
      figure.sole = std::min(figure.sole, batch->mesh->bounds.Transformed(instance.ToWorld()).Min().y);
  }
  std::vector<Figure> sorted;
  for (auto& [identity, figure] : figures) sorted.push_back(std::move(figure));
  std::ranges::sort(sorted, std::greater(), &Figure::distance);
  return sorted;
}

}  // namespace

void Painter::DrawOutlines(std::span<const Batch* const> batches, const Camera& camera) {
  const std::vector<Figure> figures = FindFigures(batches);
  if (figures.empty()) return;
  const GLint widthPlace = glGetUniformLocation(_outlineProgram, "width"),
              solePlace = glGetUniformLocation(_outlineProgram, "sole"),
              colorPlace = glGetUniformLocation(_outlineProgram, "color");
  const float pixel = 2 * camera.HalfSizeAt(1).y / static_cast<float>(Screen::Height());
  const float lineWidth = std::max(static_cast<float>(Screen::Height()) / 320, 2.0f);
  const auto draw = [&](const Figure& figure, float width) {
    glUniform1f(widthPlace, width * pixel);
    glUniform1f(solePlace, figure.sole);
    glUniform4f(colorPlace, figure.color.x, figure.color.y, figure.color.z, figure.color.w);
    for (const Batch* part : figure.parts) {
      GpuMesh::BindGrowth(*part->mesh);
      glVertexAttribPointer(growthAttribute, 3, GL_FLOAT, false, 0, nullptr);
      DrawMesh(*part);
    }
  };
  // Nearer ones have higher numbers.
  const auto numberOf = [&](std::size_t i) {
    return static_cast<GLint>(std::max(i + 1 + numbers, figures.size() + 1) - figures.size());
  };

  glUseProgram(_outlineProgram);
  glEnableVertexAttribArray(growthAttribute);
  glEnable(GL_CULL_FACE);
  glDepthMask(false);
  glDepthFunc(GL_LEQUAL);
  glEnable(GL_STENCIL_TEST);
  glStencilMask(numbers);
  glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);

  // Each leaves its number where it is seen,
  glColorMask(false, false, false, false);
  glEnable(GL_POLYGON_OFFSET_FILL);
  glPolygonOffset(-1, -1);
  std::vector<bool> isSeen;
  for (std::size_t i = 0; i < figures.size(); ++i) {
    glStencilFunc(GL_ALWAYS, numberOf(i), numbers);
    isSeen.push_back(_glimpses[figures[i].identity].Look([&] { draw(figures[i], 0); }));
  }
  glDisable(GL_POLYGON_OFFSET_FILL);
  glColorMask(true, true, true, true);

  // and has its line where there is neither itself nor anybody nearer. Water behind it is yet to be drawn.
  glDepthMask(true);
  glEnable(GL_BLEND);
  glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE);
  for (std::size_t i = figures.size(); i-- > 0;) {
    glStencilFunc(GL_GREATER, numberOf(i), numbers);
    if (isSeen[i]) draw(figures[i], lineWidth);
  }
  glStencilMask(~0u);
  glDisable(GL_STENCIL_TEST);
  glDisableVertexAttribArray(growthAttribute);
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
