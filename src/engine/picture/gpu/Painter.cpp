/*
 * Draws the lists of a frame with the graphics library: first the sun's depth maps, then what each
 * camera sees. Begin opens the frame and forgets the shadowed region; DrawStillShadows must come
 * before DrawShadows, which copies from its map, and Draw uses the resulting map and matrix. For
 * each list the view and all instances are sent once, and the batches then find their instances by
 * offset. Programs are linked when a shader variant is first needed and kept. Much state of the
 * library stays as the last call left it, so each step sets what it relies on.
 */
#include "engine/picture/gpu/Painter.h"

#include <stdexcept>

#include "engine/core/Clock.h"
#include "engine/device/Screen.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "engine/picture/Material.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/Sight.h"
#include "engine/picture/Surroundings.h"
#include "engine/picture/gpu/Shader.h"
#include "engine/picture/gpu/ShaderSource.h"

using Batch = DrawList::Batch;

namespace {

// The textures of a material take the units from 0 upwards, so a seventh one would run into these.
constexpr int shadowMapUnit = 7, cloudPatternUnit = 6;
constexpr int viewBinding = 0;

Vector4 Wide(Vector3 v, float w = 0) { return {v.x, v.y, v.z, w}; }
Vector4 Wide(const Color& c) { return {c.r, c.g, c.b, c.a}; }

/// A camera at a wall sees from close up. If depths began there, too few would be left for the paint on far walls.
constexpr float closestSorted = 0.1f;

void Enable(GLenum what, bool isOn) { isOn ? glEnable(what) : glDisable(what); }
void SetUniform(GLint location, const Vector4& v) { glUniform4f(location, v.x, v.y, v.z, v.w); }
/// Leaves the alpha of the window alone.
void SetBlending(GLenum ofWhatIsThere) { glBlendFuncSeparate(GL_SRC_ALPHA, ofWhatIsThere, GL_ZERO, GL_ONE); }

/// Parts of a mesh that are drawn together.
class PartList {
 public:
  // Joins a part to the range before it where the two touch. Parts of 300, 150 and 60 corners that
  // begin at 0, 300 and 900 give two ranges: 450 corners from the start, and 60 from byte 3600.
  void Add(const GpuMesh::Part& part) {
    if (part.firstCorner == _end) {
      _lengths.back() += part.corners;
    } else {
      _lengths.push_back(part.corners);
      _beginnings.push_back(reinterpret_cast<const void*>(part.firstCorner * sizeof(int32_t)));
    }
    _end = part.firstCorner + part.corners;
  }

  void Draw() const {
    glMultiDrawElementsEXT(GL_TRIANGLES, _lengths.data(), GL_UNSIGNED_INT, _beginnings.data(),
                           static_cast<GLsizei>(_lengths.size()));
  }

 private:
  std::vector<GLsizei> _lengths;
  std::vector<const void*> _beginnings;
  // No part begins at -1, so the first one opens a range and back() is not called on an empty
  // list.
  int _end = -1;
};

GLuint Compile(GLenum type, const std::string& name, const std::string& source) {
  const GLuint shader = glCreateShader(type);
  const char* text = source.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  GLint isFine = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &isFine);
  if (isFine) return shader;
  char message[1000];
  glGetShaderInfoLog(shader, sizeof(message), nullptr, message);
  throw std::runtime_error(Join("the shader ", name, " does not compile: ", message));
}

GLuint Link(const std::string& name, const ShaderSource& source) {
  const GLuint program = glCreateProgram();
  const GLuint vertex = Compile(GL_VERTEX_SHADER, name, source.vertex);
  const GLuint fragment = Compile(GL_FRAGMENT_SHADER, name, source.fragment);
  for (const GLuint shader : {vertex, fragment}) glAttachShader(program, shader);
  glLinkProgram(program);
  for (const GLuint shader : {vertex, fragment}) {  // the program no longer needs them
    glDetachShader(program, shader);
    glDeleteShader(shader);
  }
  GLint isFine = 0;
  glGetProgramiv(program, GL_LINK_STATUS, &isFine);
  if (!isFine) throw std::runtime_error(Join("the shader ", name, " does not link"));
  // All programs read the view from the same binding, so one SetView serves them all.
  glUniformBlockBinding(program, glGetUniformBlockIndex(program, "View"), viewBinding);
  return program;
}

}  // namespace

Painter::ShadowMap::ShadowMap(int size)
    : texture(glGenTextures, glDeleteTextures), frame(glGenFramebuffers, glDeleteFramebuffers) {
  glBindTexture(GL_TEXTURE_2D, texture);
  glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT16, size, size);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  // The sampler answers with the outcome of a depth comparison instead of the depth, and linear
  // filtering mixes the outcomes of neighbours. Without the comparison, a depth texture with
  // linear filtering would be incomplete.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture, 0);
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

Painter::Painter()
    : _vertexArray(glGenVertexArrays, glDeleteVertexArrays),
      _view(glGenBuffers, glDeleteBuffers),
      _instances(glGenBuffers, glDeleteBuffers),
      _white(glGenTextures, glDeleteTextures) {
  _shadowProgram = Link("Shadow", ShaderSource::Shadow());
  _skyProgram = Link("Sky", ShaderSource::Sky());
  _throughWallsProgram = Link("ThroughWalls", ShaderSource::ThroughWalls());
  _outlineProgram = Link("Outline", ShaderSource::Outline());

  const uint32_t white = ~0u;
  glBindTexture(GL_TEXTURE_2D, _white);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, &white);
  // The filter that is set by default asks for smaller levels, and this texture has only one.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);

  // This array stays bound, so Bind only has to set the pointers. Attributes 0 to 4 advance with
  // each vertex, 5 to 9 with each instance.
  glBindVertexArray(_vertexArray);
  for (GLuint attribute = 0; attribute < 10; ++attribute) {
    glEnableVertexAttribArray(attribute);
    glVertexAttribDivisor(attribute, attribute >= 5);
  }
  glBindBufferBase(GL_UNIFORM_BUFFER, viewBinding, _view);
  glFrontFace(GL_CW);
  _canClampDepth = epoxy_has_gl_extension("GL_EXT_depth_clamp");
  _canDrawParts = epoxy_has_gl_extension("GL_EXT_multi_draw_arrays");
}

ShaderSource::Place Painter::PlaceOf(const Bounds& bounds, bool receivesShadow) const {
  return {receivesShadow && _shadowed && _shadowed->Touches(bounds), _thinned.Intersects(bounds)};
}

// A batch is drawn with one program, so a single instance that may lie in shadow or thin out
// decides for all of them.
ShaderSource::Place Painter::PlaceOf(const Batch& batch) const {
  ShaderSource::Place all;
  for (const DrawList::Instance& instance : batch.instances) {
    const auto one = PlaceOf(batch.mesh->bounds.Transformed(instance.ToWorld()), instance.receivesShadow);
    all = {all.mayLieInShadow || one.mayLieInShadow, all.mayThinOut || one.mayThinOut};
  }
  return all;
}

const Painter::Program& Painter::ProgramFor(const Batch& batch, ShaderSource::Place place) {
  const ShaderSource::Variant variant =
      ShaderSource::VariantOf(*batch.shader, *batch.material, place, Screen::QualityLevel() > 1);
  // The variant depends on the place and the quality level too, so one shader may have several
  // programs here.
  const auto [known, isNew] = _programs.try_emplace({batch.shader, variant});
  Program& program = known->second;
  if (!isNew) return program;

  program.id = Link(std::string(batch.shader->name), ShaderSource::Of(*batch.shader, variant));
  program.textureTransform = glGetUniformLocation(program.id, "textureTransform");
  for (const Shader::Parameter& parameter : batch.shader->parameters) {
    std::string name(parameter.name);
    const GLint location = glGetUniformLocation(program.id, name.c_str());
    // The linker drops parameters that a variant does not use. They have no location and need not
    // be set later.
    if (location >= 0) program.parameters.emplace_back(std::move(name), location);
  }
  // The uniforms below go to the program in use, so this must come first.
  glUseProgram(program.id);
  for (const std::string_view texture : batch.shader->textures) {
    std::string name(texture);
    const GLint location = glGetUniformLocation(program.id, name.c_str());
    if (location < 0) continue;
    // The unit is the position in program.textures, and Use binds in that same order. If the
    // second of three textures is unused, the third gets unit 1 and no gap is left.
    glUniform1i(location, static_cast<GLint>(program.textures.size()));
    program.textures.push_back(std::move(name));
  }
  glUniform1i(glGetUniformLocation(program.id, "shadowMap"), shadowMapUnit);
  glUniform1i(glGetUniformLocation(program.id, "cloudPattern"), cloudPatternUnit);
  return program;
}

void Painter::SetView(const View& view) {
  glBindBuffer(GL_UNIFORM_BUFFER, _view);
  glBufferData(GL_UNIFORM_BUFFER, sizeof(view), &view, GL_DYNAMIC_DRAW);
}

// The order must be that of Batches, since firstInstance counts through it.
void Painter::SendInstances(const std::vector<const Batch*>& batches) {
  std::vector<DrawList::Instance> all;
  for (const Batch* batch : batches) all.insert(all.end(), batch->instances.begin(), batch->instances.end());
  glBindBuffer(GL_ARRAY_BUFFER, _instances);
  glBufferData(GL_ARRAY_BUFFER, all.size() * sizeof(DrawList::Instance), all.data(), GL_STREAM_DRAW);
}

void Painter::Begin() {
  drawCalls = 0;
  _shadowed.reset();
  // In frame 10 those of frames 9 and 10 stay and older ones go.
  std::erase_if(_glimpses, [](const auto& known) { return known.second.frame < Clock::FrameNumber() - 1; });
}

void Painter::Clear() {
  glClearColor(0, 0, 0, 1);
  glClear(GL_COLOR_BUFFER_BIT);
}

// The caller has bound the target and put the first depths into it, either cleared or copied.
// Afterwards the window is the target again.
void Painter::DrawFromSun(DrawList& list, const Matrix& worldToClip, int mapSize) {
  View view;
  view.worldToClip = worldToClip;
  SetView(view);
  const std::vector<const Batch*> batches = list.Batches();
  SendInstances(batches);

  glViewport(0, 0, mapSize, mapSize);
  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_LESS);
  glEnable(GL_CULL_FACE);
  glEnable(GL_POLYGON_OFFSET_FILL);
  // Pushes the stored depths a little away from the sun, or lit surfaces would throw shadows on
  // themselves through rounding.
  glPolygonOffset(1.5f, 2);
  glUseProgram(_shadowProgram);
  for (const Batch* batch : batches) DrawMesh(*batch);
  glDisable(GL_POLYGON_OFFSET_FILL);
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

void Painter::DrawStillShadows(DrawList& list, const Matrix& worldToClip) {
  // Without a still map, DrawShadows clears its own map instead of copying.
  if (list.IsEmpty()) return _stillShadows.reset();
  if (!_stillShadows) _stillShadows.emplace(stillShadowMapSize);
  glBindFramebuffer(GL_FRAMEBUFFER, _stillShadows->frame);
  // Clearing obeys this mask, and see-through batches may have left it off.
  glDepthMask(GL_TRUE);
  glClear(GL_DEPTH_BUFFER_BIT);
  DrawFromSun(list, worldToClip, stillShadowMapSize);
}

void Painter::DrawShadows(DrawList& list, const Matrix& worldToClip, int column, int row) {
  if (!_shadows) _shadows.emplace(shadowMapSize);
  glBindFramebuffer(GL_FRAMEBUFFER, _shadows->frame);
  glDepthMask(GL_TRUE);
  if (_stillShadows) {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _stillShadows->frame);
    // Copies a square of the still map texel by texel, starting at column and row. Moving things
    // are then drawn over it with the depth test, so the one nearer to the sun remains. Depths can
    // only be copied with GL_NEAREST.
    glBlitFramebuffer(column, row, column + shadowMapSize, row + shadowMapSize, 0, 0, shadowMapSize, shadowMapSize,
                      GL_DEPTH_BUFFER_BIT, GL_NEAREST);
  } else {
    glClear(GL_DEPTH_BUFFER_BIT);
  }
  DrawFromSun(list, worldToClip, shadowMapSize);

  // From -1..1 to the 0..1 of the map and its depths.
  _worldToShadow = Matrix::Pose(Vector3::One / 2, Quaternion::Identity, Vector3::One / 2) * worldToClip;
  // Without its row for depth the matrix gives each point the depth 0, which lies inside the view.
  // So only the position across the sun's rays decides whether bounds touch the shadowed region,
  // and not how far along them they lie.
  Matrix fromAbove = worldToClip;
  for (const int depth : {2, 6, 10, 14}) fromAbove[depth] = 0;
  _shadowed.emplace(fromAbove);
}

void Painter::Draw(DrawList& list, const Camera& camera, const Sight& sight) {
  const Surroundings::Values& around = Surroundings::Now();
  const bool hasFog = around.hasFog && !camera.isOrthographic;
  View view;
  // With a near distance of 0.03 the depths begin at 0.1 instead. What lies between is not cut
  // off, but gets the nearest depth.
  const bool clampsDepth = _canClampDepth && !camera.isOrthographic && camera.nearDistance < closestSorted;
  if (_canClampDepth) Enable(GL_DEPTH_CLAMP_EXT, clampsDepth);
  view.worldToClip = camera.ProjectionMatrix(clampsDepth ? closestSorted : camera.nearDistance) * camera.ViewMatrix();
  view.clipToWorld = view.worldToClip.Inverse();
  view.worldToShadow = _worldToShadow;
  view.eye = Wide(camera.object.Position());
  view.eye.w = camera.thinsOutWithin;
  // PlaceOf asks this when it chooses programs, so it must be set before the batches are drawn.
  _thinned = {camera.object.Position(), Vector3::One * (3 * camera.thinsOutWithin)};
  view.toSun = Wide(-Light::SunDirection());
  view.sunLight = Wide(Light::SunLight());
  view.skyLight = Wide(around.skyLight);
  view.groundLight = Wide(around.groundLight);
  view.zenith = Wide(around.zenith);
  view.fogColor = Wide(around.horizon);
  // The second number is one over the length of the fog: from 50 to 250 it is 0.005. Zero means no
  // fog, and the lower limit keeps the division finite when start and end meet.
  view.fog = {around.fogStart, hasFog ? 1 / std::max(around.fogEnd - around.fogStart, 0.01f) : 0};
  // Only the fraction of the hour is left: a game time of 5400 gives 0.5.
  view.hour = {static_cast<float>(std::fmod(Clock::GameTime() / 3600, 1))};
  const Vector4& toSun = view.toSun;
  // A sun near the horizon would make the slope grow without bound. With toSun.x at 0.6 and
  // toSun.y at 0.1, the slope is 3 and not 6.
  const float height = std::max(toSun.y, 0.2f);
  view.sunSlope = {toSun.x / height, toSun.z / height};
  const Surroundings::Values::Clouds& clouds = around.clouds;
  const bool hasClouds = clouds.pattern && !camera.isOrthographic;
  // Follows the sun's rays from the clouds down to height 0. Clouds at x = 100 and height 50 with
  // a slope of 0.5 throw their shadow at 75. The last number switches them on or off.
  view.clouds = {clouds.place.x - view.sunSlope.x * clouds.place.y, clouds.place.z - view.sunSlope.y * clouds.place.y,
                 1 / clouds.width, hasClouds ? 1.0f : 0.0f};
  SetView(view);

  const std::vector<const Batch*> batches = list.Batches();
  SendInstances(batches);
  glViewport(0, 0, Screen::Width(), Screen::Height());
  glDepthMask(GL_TRUE);
  const bool hasSky = camera.clearsColor && camera.showsSky && !camera.isOrthographic;
  glClearColor(camera.background.r, camera.background.g, camera.background.b, 1);
  glEnable(GL_DEPTH_TEST);
  // The stencil is cleared with the depths, so marks from another camera do not count. Where the
  // sky will be drawn the colours need no clearing.
  glClear(GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT | (camera.clearsColor && !hasSky ? GL_COLOR_BUFFER_BIT : 0));
  glActiveTexture(GL_TEXTURE0 + shadowMapUnit);
  glBindTexture(GL_TEXTURE_2D, _shadows ? _shadows->texture : GLuint());
  glActiveTexture(GL_TEXTURE0 + cloudPatternUnit);
  glBindTexture(GL_TEXTURE_2D, hasClouds ? GpuTexture::Of(*clouds.pattern) : GLuint(_white));

  // The sky fills what solid things leave free, before anything lets it shine through.
  const auto firstClear = std::ranges::find_if(
      batches, [](const Batch* batch) { return batch->shader->blending != Shader::Blending::Solid; });
  // Both searches rely on the order of the batches: solid ones, then see-through ones that need no
  // sorting, then sorted ones.
  const auto firstSorted =
      std::find_if(firstClear, batches.end(), [](const Batch* b) { return b->shader->IsSorted(); });
  DrawBatches({batches.begin(), firstClear}, sight);
  if (hasSky) DrawSky();
  DrawBatches({firstClear, firstSorted}, sight);
  DrawOutlines({firstClear, firstSorted}, camera);
  DrawBatches({firstSorted, batches.end()}, sight);
}

void Painter::DrawBatches(std::span<const Batch* const> batches, const Sight& sight) {
  while (!batches.empty()) {
    // The group holds at least its first batch, so the loop comes to an end.
    const auto end = std::ranges::find_if(batches, [&](const Batch* b) { return b->order != batches[0]->order; });
    const std::span group(batches.begin(), end);
    // First where walls hide them: afterwards they would hide themselves.
    for (const Batch* batch : group)
      if (batch->shader->showsThroughWalls) DrawThroughWalls(*batch);
    for (const Batch* batch : group) DrawSeen(*batch, sight);
    batches = batches.subspan(group.size());
  }
}

void Painter::Use(const Batch& batch, ShaderSource::Place place) {
  const Shader& shader = *batch.shader;
  const Material& material = *batch.material;
  const Program& program = ProgramFor(batch, place);
  glUseProgram(program.id);
  glUniform4f(program.textureTransform, material.textureScale.x, material.textureScale.y, material.textureOffset.x,
              material.textureOffset.y);
  // Set each time, because materials that share a program differ in their values.
  for (const auto& [name, location] : program.parameters) SetUniform(location, material.Vector(name));
  for (std::size_t unit = 0; unit < program.textures.size(); ++unit) {
    const Ref<Texture> texture = material.FindTexture(program.textures[unit]);
    // The unit must be chosen before GpuTexture::Of, which binds the texture to the current unit
    // when it sends it.
    glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
    const GLuint id = texture ? GpuTexture::Of(*texture) : 0;
    // A texture that is not there, or has no pixels, is replaced by the white one.
    glBindTexture(GL_TEXTURE_2D, id ? id : GLuint(_white));
  }

  Enable(GL_CULL_FACE, !shader.isTwoSided);
  Enable(GL_BLEND, shader.blending != Shader::Blending::Solid);
  SetBlending(shader.blending == Shader::Blending::Glow ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA);
  // See-through things leave no depth behind, or they would hide others that are drawn after them.
  glDepthMask(!shader.IsSorted());
  glDepthFunc(shader.isHiddenByNearer ? GL_LEQUAL : GL_ALWAYS);
}

void Painter::DrawThroughWalls(const Batch& batch) {
  const Vector4 color = batch.material->Vector("_ThroughWallsColor");
  if (color.w <= 0) return;
  glUseProgram(_throughWallsProgram);
  SetUniform(glGetUniformLocation(_throughWallsProgram, "_ThroughWallsColor"), color);
  glEnable(GL_CULL_FACE);
  glEnable(GL_BLEND);
  SetBlending(GL_ONE_MINUS_SRC_ALPHA);
  glDepthMask(GL_FALSE);
  // Turns the usual test round: only what lies behind a depth already drawn is painted.
  glDepthFunc(GL_GREATER);
  glEnable(GL_STENCIL_TEST);  // limbs behind limbs would count twice
  glStencilMask(throughWallsMark);
  // Passes where the mark is not yet set, and a painted pixel then gets it. So each pixel is
  // tinted once, even by several batches, until the stencil is cleared.
  glStencilFunc(GL_NOTEQUAL, throughWallsMark, throughWallsMark);
  glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
  DrawMesh(batch);
  // Clearing the stencil obeys this mask too, so all bits must be open again for the next camera.
  glStencilMask(~0u);
  glDisable(GL_STENCIL_TEST);
}

void Painter::DrawSeen(const Batch& batch, const Sight& sight) {
  const std::vector<GpuMesh::Part>& parts = Bind(batch);
  // Parts are chosen for one instance, as others would see different ones. In all other cases the
  // whole mesh is drawn, and its place is taken from all instances together.
  if (parts.size() == 1 || batch.instances.size() > 1 || !_canDrawParts) {
    Use(batch, PlaceOf(batch));
    DrawMesh(batch);
    return;
  }
  const DrawList::Instance& instance = batch.instances[0];
  const Matrix toWorld = instance.ToWorld();
  // Parts with the same place share a program, so each program is set up once and draws its parts
  // in one call.
  std::map<ShaderSource::Place, PartList> seen;
  for (const GpuMesh::Part& part : parts) {
    const Bounds bounds = part.bounds.Transformed(toWorld);
    if (sight.Sees(bounds)) seen[PlaceOf(bounds, instance.receivesShadow)].Add(part);
  }
  for (const auto& [place, together] : seen) {
    Use(batch, place);
    // Not an instanced call: attributes 5 to 9 stay at the first instance their pointers lead to,
    // which is the one of this batch.
    together.Draw();
    ++drawCalls;
  }
}

void Painter::DrawMesh(const Batch& batch) {
  const std::vector<GpuMesh::Part>& parts = Bind(batch);
  if (parts.empty()) return;
  ++drawCalls;
  // The parts lie one behind the other from corner 0, so the end of the last is the count for the
  // whole mesh: 300 + 150 = 450.
  glDrawElementsInstanced(GL_TRIANGLES, parts.back().firstCorner + parts.back().corners, GL_UNSIGNED_INT, nullptr,
                          static_cast<GLsizei>(batch.instances.size()));
}

const std::vector<GpuMesh::Part>& Painter::Bind(const Batch& batch) {
  using Instance = DrawList::Instance;
  using Vertex = GpuMesh::Vertex;
  const std::vector<GpuMesh::Part>& parts =
      GpuMesh::Bind(*batch.mesh, batch.shader->IsSorted() ? GpuMesh::Order::Own : GpuMesh::Order::Any);
  if (parts.empty()) return parts;
  const auto attribute = [](GLuint place, GLint parts, GLenum type, bool isShare, std::size_t size,
                            std::size_t offset) {
    glVertexAttribPointer(place, parts, type, isShare, static_cast<GLsizei>(size), reinterpret_cast<void*>(offset));
  };
  // A pointer keeps the buffer that is bound when it is set. These five take the vertices that
  // GpuMesh::Bind left bound; the instances are bound only after them.
  attribute(0, 3, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, position));
  attribute(1, 3, GL_BYTE, true, sizeof(Vertex), offsetof(Vertex, normal));
  attribute(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), offsetof(Vertex, color));
  attribute(3, 2, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, uv));
  attribute(4, 2, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, uv2));

  glBindBuffer(GL_ARRAY_BUFFER, _instances);
  // The draw calls here take no first instance, so the pointers begin at the batch's own. With
  // firstInstance 5 they skip five instances.
  const std::size_t first = batch.firstInstance * sizeof(Instance);
  for (GLuint row = 0; row < 3; ++row)
    attribute(5 + row, 4, GL_FLOAT, false, sizeof(Instance), first + row * 4 * sizeof(float));
  attribute(8, 4, GL_UNSIGNED_BYTE, true, sizeof(Instance), first + offsetof(Instance, tint));
  attribute(9, 1, GL_UNSIGNED_INT, false, sizeof(Instance), first + offsetof(Instance, receivesShadow));

  // Mirroring turns the corners of a triangle the other way round, so culling would otherwise
  // remove the front sides.
  glFrontFace(batch.isMirrored ? GL_CCW : GL_CW);
  return parts;
}

void Painter::DrawSky() {
  glUseProgram(_skyProgram);
  glDepthFunc(GL_LEQUAL);
  // The sky leaves no depth, so what follows is still tested against the solid things alone.
  glDepthMask(GL_FALSE);
  glDisable(GL_CULL_FACE);
  glDisable(GL_BLEND);
  glDrawArrays(GL_TRIANGLES, 0, 3);
  ++drawCalls;
}
