#pragma once

#include <array>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/maths/Matrix.h"
#include "engine/picture/Frustum.h"
#include "engine/picture/ImageEffect.h"
#include "engine/picture/gpu/DrawList.h"
#include "engine/picture/gpu/Gpu.h"
#include "engine/picture/gpu/ShaderSource.h"

class Camera;
class Sight;

/// Draws lists into the window, with what it keeps in the graphics library for that.
class Painter final : public ScreenImages {
 public:
  static constexpr int shadowMapSize = 2048;
  static constexpr int stillShadowMapSize = 2560;   // with room to move the other one about in it
  static constexpr GLuint throughWallsMark = 0x80;  // in the stencil; the other bits tell figures apart

  Painter();

  /// A frame without shadows.
  void Begin();
  /// Black until a camera draws.
  void Clear();
  /// The sun's view of what stands still, kept until it is drawn anew.
  void DrawStillShadows(DrawList& list, const Matrix& worldToClip);
  /// The part of that which begins at a pixel, and over it what `list` holds. The cameras drawn after it get these
  /// shadows.
  void DrawShadows(DrawList& list, const Matrix& worldToClip, int column, int row);
  void Draw(DrawList& list, const Camera& camera, const Sight& sight);
  void Draw(const Material& material, Image from, Image to) override;  // PainterImages.cpp

  /// Calls to the graphics library since the last frame.
  int drawCalls = 0;

 private:
  struct Program {
    GLuint id = 0;
    GLint textureTransform = -1;
    std::vector<std::pair<std::string, GLint>> parameters;
    std::vector<std::string> textures;  // by unit
  };
  /// As the shaders know it.
  struct View {
    Matrix worldToClip, clipToWorld, worldToShadow;
    Vector4 eye, toSun, sunLight, skyLight, groundLight, zenith, fogColor, fog, hour, clouds, sunSlope;
  };

  /// A map of the sun's view, and the frame that draws into it.
  struct ShadowMap {
    explicit ShadowMap(int size);
    GpuObject texture, frame;
  };

  /// A copy of the screen, or a step of an effect.
  struct ScreenImage {
    ScreenImage(int width, int height);
    int width, height;
    GpuObject texture, frame;
  };

  /// Whether anything of a figure is in view: no line may stick out from behind the wall that hides it.
  class Glimpse {
   public:
    int frame = 0;  // the last one in which it was drawn

    /// Says whether something was seen of it lately.
    bool Look(const std::function<void()>& draw);

   private:
    GpuObject _query{glGenQueries, glDeleteQueries};
    bool _isAsked = false, _wasSeen = false;
  };

  const ScreenImage& Get(Image image);
  ShaderSource::Place PlaceOf(const Bounds& bounds, bool receivesShadow) const;
  ShaderSource::Place PlaceOf(const DrawList::Batch& batch) const;
  const Program& ProgramFor(const DrawList::Batch& batch, ShaderSource::Place place);
  void SetView(const View& view);
  void SendInstances(const std::vector<const DrawList::Batch*>& batches);
  void DrawFromSun(DrawList& list, const Matrix& worldToClip, int mapSize);
  void DrawBatches(std::span<const DrawList::Batch* const> batches, const Sight& sight);
  /// Takes its shader, textures and ways of drawing.
  void Use(const DrawList::Batch& batch, ShaderSource::Place place);
  void DrawThroughWalls(const DrawList::Batch& batch);
  /// Without what is out of sight, and each part with the least that its place asks of the shader.
  void DrawSeen(const DrawList::Batch& batch, const Sight& sight);
  /// Whole, with what is in use.
  void DrawMesh(const DrawList::Batch& batch);
  /// Answers the parts of its mesh.
  const std::vector<GpuMesh::Part>& Bind(const DrawList::Batch& batch);
  void DrawSky();

  // --- Around figures (PainterOutlines.cpp) ---
  struct Figure;
  static std::vector<Figure> FindFigures(std::span<const DrawList::Batch* const> batches);
  void DrawOutlines(std::span<const DrawList::Batch* const> batches, const Camera& camera);
  void MarkFigures(std::vector<Figure>& figures);
  void DrawLines(const std::vector<Figure>& figures, const Camera& camera);
  /// What lies below that height.
  void DrawBelow(const Figure& figure, float top);
  void SetOutline(const char* parameter, float value);

  std::map<std::pair<const Shader*, uint64_t>, Program> _programs;  // by shader and variant
  GpuObject _vertexArray, _view, _instances, _white;
  std::optional<ShadowMap> _shadows, _stillShadows;   // none before there is anything to draw in them
  std::array<std::optional<ScreenImage>, 3> _images;  // by name, like those
  GLuint _shadowProgram, _skyProgram, _throughWallsProgram, _outlineProgram;
  std::map<std::pair<const void*, bool>, Glimpse> _glimpses;  // by figure, of all of it or of its soles
  Matrix _worldToShadow;
  std::optional<Frustum> _shadowed;  // what the shadows' map covers, from the sky to the ground; none without one
  Bounds _thinned;                   // around the eye, where things thin out
  bool _canClampDepth = false, _canDrawParts = false;
};
