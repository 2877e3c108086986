/*
 * Draws triangles into a picture without graphics hardware. The meshes are broken into facets in
 * world space, a lens projects them, and a depth test leaves for each sample the nearest facet. A
 * second pass through a lens at the sun finds what lies in shadow, and the samples are then
 * coloured and averaged into pixels. Samples point to facets and facets to surfaces, so those
 * lists must neither move nor go away until the picture is resolved.
 */
#include "content/picture/Rasteriser.h"

#include "content/Palette.h"

namespace {

// Four samples make a pixel. Lens sizes and the outline are counted in samples, so the outline of
// 4 is two pixels wide.
constexpr int samplesPerSide = 2;
constexpr int outlineWidth = 2 * samplesPerSide;
// Below any real nearness. Zero would not do, since without perspective the nearness is the
// negated depth and may itself be negative.
constexpr float nothingThere = -1e30f;

struct Corner {
  Vector3 place;
  Vector3 normal;
  Color color;
  Vector2 uv;
};

Corner Between(const Corner& a, const Corner& b, float t) {
  return {Lerp(a.place, b.place, t), Lerp(a.normal, b.normal, t), Lerp(a.color, b.color, t), a.uv + (b.uv - a.uv) * t};
}

struct Facet {
  std::array<Corner, 3> corners;
  const PlacedMesh* surface;
};

// One corner in world space. With several places the bone of the vertex picks its matrix, with a
// single one that matrix serves the whole mesh. What the mesh lacks is replaced: a normal straight
// up, the plain surface colour, a uv of zero.
Corner CornerOf(const PlacedMesh& surface, int index) {
  const Mesh& mesh = surface.mesh;
  const Matrix& place = surface.places.at(surface.places.size() > 1 ? mesh.bones.at(index) : 0);
  return {place.TransformPoint(mesh.vertices[index]),
          mesh.normals.empty() ? Vector3::Up : place.TransformDirection(mesh.normals[index]).Normalized(),
          mesh.colors.empty() ? surface.color : surface.color * mesh.colors[index],
          mesh.uv.empty() ? Vector2() : mesh.uv[index]};
}

std::vector<Facet> FacetsOf(const std::vector<PlacedMesh>& surfaces) {
  std::size_t count = 0;
  for (const PlacedMesh& surface : surfaces) count += surface.mesh.triangles.size() / 3;
  std::vector<Facet> facets;
  facets.reserve(count);
  for (const PlacedMesh& surface : surfaces) {
    const std::vector<int32_t>& indices = surface.mesh.triangles;
    for (std::size_t i = 0; i + 2 < indices.size(); i += 3)
      facets.push_back(
          {{CornerOf(surface, indices[i]), CornerOf(surface, indices[i + 1]), CornerOf(surface, indices[i + 2])},
           &surface});
  }
  return facets;
}

/// Turns places of the world into pixels, with a z that is greater for what is nearer.
struct Lens {
  // The inverse of the camera's turn, as it takes directions of the world into those of the
  // camera.
  Quaternion toView;
  std::optional<Vector3> eye;  // none: no perspective
  Rect frame;                  // in perspective: one metre before the eye
  int width = 0, height = 0;

  Vector3 Seen(Vector3 place) const { return toView * (place - eye.value_or(Vector3())); }
  // In perspective z becomes 1 / depth, which unlike the depth itself runs evenly across the
  // picture and can be interpolated there. With a frame from -1 to 1, a place 2 to the right and 4
  // ahead lands at 0.5, three quarters across the picture. The depth must be above zero, which
  // CutAtTheEye sees to.
  Vector3 Project(Vector3 place) const {
    Vector3 p = Seen(place);
    p = eye ? Vector3{p.x / p.z, p.y / p.z, 1 / p.z} : Vector3{p.x, p.y, -p.z};
    return {(p.x - frame.x) / frame.width * static_cast<float>(width),
            (p.y - frame.y) / frame.height * static_cast<float>(height), p.z};
  }
};

// The rectangle that holds the places as the camera sees them. It needs at least one place. The
// smallest side of 0.001 keeps a flat thing seen edge on from causing a division by zero.
Rect FrameAround(const std::vector<Vector3>& places, const Quaternion& toView) {
  Bounds bounds{toView * places.at(0), {}};
  for (const Vector3& place : places) bounds.Include(toView * place);
  return {bounds.Min().x, bounds.Min().y, std::max(bounds.Size().x, 0.001f), std::max(bounds.Size().y, 0.001f)};
}

// Finds the frame in one of three ways: from the field of view, as given by the shot, or fitted
// around the thing. Just the last one changes the size of the picture.
Lens LensFor(const Shot& shot, const std::vector<Facet>& facets) {
  Lens lens{Quaternion::Euler(shot.turn).Inverse(), shot.eye, shot.frame.value_or(Rect()), shot.width * samplesPerSide,
            shot.height * samplesPerSide};
  const float width = static_cast<float>(lens.width), height = static_cast<float>(lens.height);
  if (shot.eye) {
    // Pi / 360 halves the angle as well as turning it into radians: 50 degrees reach tan 25, about
    // 0.47, up and down at one metre.
    const float up = std::tan(shot.fieldOfView * Pi / 360), across = up * width / height;
    lens.frame = {-across, -up, 2 * across, 2 * up};
  }
  if (shot.eye || shot.frame) return lens;

  std::vector<Vector3> places;
  for (const Facet& facet : facets)
    for (const Corner& corner : facet.corners) places.push_back(corner.place);
  const Rect thing = FrameAround(places, lens.toView);
  // Room for the outline and one more pixel on both sides, 12 samples in all.
  constexpr float margins = 2 * (outlineWidth + samplesPerSide);
  // Samples for each metre, by the tighter side. A thing 1 wide and 2 high in a picture of 224 has
  // 448 samples each way: 436 / 2 gives 218, so the lens becomes 230 by 448 and the picture 115 by
  // 224.
  const float scale = std::min((width - margins) / thing.width, (height - margins) / thing.height);
  lens.width = Rounded((thing.width * scale + margins) / samplesPerSide) * samplesPerSide;
  lens.height = Rounded((thing.height * scale + margins) / samplesPerSide) * samplesPerSide;
  // The rounded size is turned back into metres, so that the scale stays the same both ways and
  // the thing stays in the middle.
  const Vector2 size{static_cast<float>(lens.width) / scale, static_cast<float>(lens.height) / scale};
  lens.frame = {thing.Center().x - size.x / 2, thing.Center().y - size.y / 2, size.x, size.y};
  return lens;
}

/// What is left of them in front of the eye.
std::vector<Facet> CutAtTheEye(const std::vector<Facet>& facets, const Lens& lens) {
  // Metres ahead of the eye. Nearer places would make the division by the depth explode, and those
  // behind would appear mirrored.
  constexpr float nearest = 0.2f;
  std::vector<Facet> kept;
  std::vector<Corner> left;
  for (const Facet& facet : facets) {
    left.clear();
    for (int i = 0; i < 3; ++i) {
      const Corner &from = facet.corners[i], &to = facet.corners[(i + 1) % 3];
      const float a = lens.Seen(from.place).z - nearest, b = lens.Seen(to.place).z - nearest;
      if (a >= 0) left.push_back(from);
      // The edge crosses the limit, so a new corner is put there. With a = 0.3 and b = -0.1 it
      // lies at 0.75 of the way. The signs differ here, so a - b is not zero.
      if ((a >= 0) != (b >= 0)) left.push_back(Between(from, to, a / (a - b)));
    }
    // Three corners may have become four, which make two facets around the first; with none left
    // the loop adds nothing.
    for (std::size_t i = 2; i < left.size(); ++i) kept.push_back({{left[0], left[i - 1], left[i]}, facet.surface});
  }
  return kept;
}

/// What a pixel shows.
struct Sample {
  float nearness = nothingThere;
  const Facet* facet = nullptr;
  float second = 0, third = 0;  // how much of those corners

  // Mixes the three corners in two steps. With second 0.3 and third 0.4 the first step goes 0.3 /
  // 0.6 = 0.5 of the way to b, and the second leaves weights of 0.3, 0.3 and 0.4. The lower limit
  // guards the division when the sample lies on the third corner. There must be a facet.
  Corner Point() const {
    const auto& [a, b, c] = facet->corners;
    return Between(Between(a, b, second / std::max(1 - third, 1e-6f)), c, third);
  }
};

/// Calls `touch(pixel, nearness, second, third)` for every pixel that it covers.
void DrawFacet(const Facet& facet, const Lens& lens, const auto& touch) {
  const Vector3 a = lens.Project(facet.corners[0].place), b = lens.Project(facet.corners[1].place),
                c = lens.Project(facet.corners[2].place);
  // Twice the area, with a sign for the winding. The same sign is in the shares below and cancels
  // out, so facets are drawn from both sides.
  const float area = (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y);
  if (area == 0) return;
  const int left = std::max(Floored(std::min({a.x, b.x, c.x})), 0),
            right = std::min(Floored(std::max({a.x, b.x, c.x})), lens.width - 1);
  const int bottom = std::max(Floored(std::min({a.y, b.y, c.y})), 0),
            top = std::min(Floored(std::max({a.y, b.y, c.y})), lens.height - 1);
  for (int y = bottom; y <= top; ++y)
    for (int x = left; x <= right; ++x) {
      // Measured at the middle of the sample. The shares of the second and third corner are found
      // from it, and the first has the rest.
      const float across = static_cast<float>(x) + 0.5f - a.x, up = static_cast<float>(y) + 0.5f - a.y;
      const float second = (across * (c.y - a.y) - up * (c.x - a.x)) / area;
      const float third = (up * (b.x - a.x) - across * (b.y - a.y)) / area;
      constexpr float seam = 1e-5f;  // no gap between neighbours
      if (second < -seam || third < -seam || second + third > 1 + seam) continue;
      const float nearness = a.z + second * (b.z - a.z) + third * (c.z - a.z);
      // Even steps in the picture are not even steps on a surface that leads away, so the shares
      // are weighted with 1 / depth. Halfway between corners at depths 1 and 3 the nearness is
      // 2/3, and the far corner counts 0.5 * (1/3) / (2/3) = 0.25.
      if (lens.eye) touch(y * lens.width + x, nearness, second * b.z / nearness, third * c.z / nearness);
      else touch(y * lens.width + x, nearness, second, third);
    }
}

std::vector<Sample> LookThrough(const Lens& lens, const std::vector<Facet>& facets) {
  std::vector<Sample> samples(lens.width * lens.height);
  for (const Facet& facet : facets)
    DrawFacet(facet, lens, [&](int pixel, float nearness, float second, float third) {
      // At equal nearness the earlier facet stays, so the order of the surfaces decides between
      // faces that coincide.
      if (nearness > samples[pixel].nearness) samples[pixel] = {nearness, &facet, second, third};
    });
  return samples;
}

/// The same without what is seen there, which a large map has no room for.
std::vector<float> NearnessThrough(const Lens& lens, const std::vector<Facet>& facets) {
  std::vector<float> nearest(lens.width * lens.height, nothingThere);
  for (const Facet& facet : facets)
    DrawFacet(facet, lens, [&](int pixel, float nearness, float, float) {
      if (nearness > nearest[pixel]) nearest[pixel] = nearness;
    });
  return nearest;
}

/// The sun, and what it reaches of the places that are seen.
class Sunlight {
 public:
  // The frame goes around the places that are seen, to spend the map on them, but the facets drawn
  // into it may lie outside the view and still throw a shadow. The map needs the lens, so _lens
  // has to be declared before _nearest.
  Sunlight(const Quaternion& turn, const std::vector<Facet>& facets, const std::vector<Vector3>& places, int size)
      : _towards(turn * -Vector3::Forward),
        _lens{turn.Inverse(), std::nullopt, FrameAround(places, turn.Inverse()), size, size},
        _nearest(NearnessThrough(_lens, facets)) {}

  float On(const Corner& point) const {
    const Vector3 normal = point.normal.Normalized();
    // The metres that one pixel of the map spans along its longer side. A frame of 30 by 20 on a
    // map of 600 gives 0.05: the point is lifted by 0.075, and what shades it must be more than
    // 0.05 nearer to the sun.
    const float pixel = std::max(_lens.frame.width, _lens.frame.height) / static_cast<float>(_lens.width);
    const Vector3 p = _lens.Project(point.place + normal * (1.5f * pixel));  // or a surface shades itself
    const int x = Floored(p.x), y = Floored(p.y);
    // A point that falls outside the map counts as sunlit.
    const bool isShaded =
        x >= 0 && y >= 0 && x < _lens.width && y < _lens.height && _nearest[y * _lens.width + x] > p.z + pixel;
    return isShaded ? 0 : std::max(Dot(normal, _towards), 0.0f);
  }

 private:
  Vector3 _towards;
  Lens _lens;
  std::vector<float> _nearest;
};

/// What falls on a thing that is shown by itself, or on a scene.
Color LightOn(const Corner& point, const Shot& shot, float direct) {
  // From 0.58 on faces that look down to 0.74 on those that look up, so the sides of a thing
  // differ even in shadow.
  const float sky = 0.66f + 0.08f * point.normal.y;
  const Color around = shot.eye ? Lerp(shot.air.groundLight, shot.air.skyLight, 0.5f + 0.5f * point.normal.y)
                                : Color{0.96f * sky, sky, 1.08f * sky};
  const Color sun = shot.eye ? shot.sunLight : Color{0.44f, 0.42f, 0.37f};
  return {around.r + direct * sun.r, around.g + direct * sun.g, around.b + direct * sun.b};
}

// Multiplies the colour of the point with its texture, then with the light. Surfaces that are not
// lit return before the shadows are looked up.
Color Shade(const Sample& sample, const Shot& shot, const Sunlight& sun) {
  const Corner point = sample.Point();
  Color color = point.color;
  if (const Texture* texture = sample.facet->surface->texture)
    color =
        color * texture->Pixel(Floored((point.uv.x - std::floor(point.uv.x)) * static_cast<float>(texture->width)),
                               Floored((point.uv.y - std::floor(point.uv.y)) * static_cast<float>(texture->height)));
  if (!sample.facet->surface->isLit) return color.WithAlpha(1);
  return (color * LightOn(point, shot, sun.On(point))).WithAlpha(1);
}

// Looks for the thing within a circle of outlineWidth samples, kept inside the picture. The test
// for the distance rounds the corners of the outline.
bool IsNearTheThing(const std::vector<Sample>& samples, const Lens& lens, int x, int y) {
  for (int v = std::max(y - outlineWidth, 0); v <= std::min(y + outlineWidth, lens.height - 1); ++v)
    for (int u = std::max(x - outlineWidth, 0); u <= std::min(x + outlineWidth, lens.width - 1); ++u)
      if (samples[v * lens.width + u].facet && (u - x) * (u - x) + (v - y) * (v - y) <= outlineWidth * outlineWidth)
        return true;
  return false;
}

Color SkyAt(const Lens& lens, const Surroundings::Values& day, int y) {
  const float up = lens.frame.y + lens.frame.height * static_cast<float>(y) / static_cast<float>(lens.height);
  // The colour depends on the row alone. The height of the view direction is stretched by 2.5, so
  // the zenith colour is reached at 0.4, and below the horizon its own colour stays.
  return Lerp(day.horizon, day.zenith, Clamp01(2.5f * (lens.toView.Inverse() * Vector3{0, up, 1}).y));
}

/// Each pixel is the mean of its samples.
void Resolve(const Lens& lens, const std::function<Color(int x, int y)>& sampleAt, Texture& picture) {
  picture.Resize(lens.width / samplesPerSide, lens.height / samplesPerSide);
  for (int y = 0; y < picture.height; ++y)
    for (int x = 0; x < picture.width; ++x) {
      Color mean;
      // A running mean: the samples enter with 1, 1/2, 1/3 and 1/4, which gives all four the same
      // weight. Alpha is averaged too, which softens the edges.
      for (int i = 0; i < samplesPerSide * samplesPerSide; ++i)
        mean = Lerp(mean, sampleAt(x * samplesPerSide + i % samplesPerSide, y * samplesPerSide + i / samplesPerSide),
                    1 / static_cast<float>(i + 1));
      picture.SetPixel(x, y, mean);
    }
}

// Two passes: the mean of the fully opaque pixels must be complete before the others are filled
// with it. A partly covered pixel keeps its colour in proportion to its alpha.
void FillGaps(Texture& picture) {
  Color mean;
  float count = 0;
  const auto forEach = [&](auto&& look) {
    for (int y = 0; y < picture.height; ++y)
      for (int x = 0; x < picture.width; ++x) look(x, y, picture.Pixel(x, y));
  };
  forEach([&](int, int, const Color& color) {
    if (color.a == 1) mean = Lerp(mean, color, 1 / ++count);
  });
  forEach([&](int x, int y, const Color& color) {
    if (color.a < 1) picture.SetPixel(x, y, Lerp(mean, color, color.a).WithAlpha(1));
  });
}

}  // namespace

void Rasterise(const std::vector<PlacedMesh>& surfaces, const Shot& shot, Texture& picture) {
  constexpr float shadowReach = 160;  // a sea up to the horizon would leave no pixels for the shadows nearby
  const std::vector<Facet> all = FacetsOf(surfaces);
  const Lens lens = LensFor(shot, all);
  // Without an eye there is no division by the depth, so nothing has to be cut.
  const std::vector<Facet> cut = shot.eye ? CutAtTheEye(all, lens) : std::vector<Facet>();
  const std::vector<Sample> samples = LookThrough(lens, shot.eye ? cut : all);

  std::vector<Vector3> seen;
  seen.reserve(samples.size());
  for (const Sample& sample : samples)
    if (sample.facet && (!shot.eye || sample.nearness > 1 / shadowReach)) seen.push_back(sample.Point().place);
  if (seen.empty()) throw std::runtime_error("the camera of the picture sees nothing");
  // The sun turns with the camera, so each view of a thing is lit from the same side. It is not
  // the direction of the light in the scene.
  const Vector3 sunTurn = shot.eye || shot.frame ? Vector3{50, shot.turn.y + 40, 0} : Vector3{38, shot.turn.y - 35, 0};
  // Takes the facets before the cut, so that things behind the eye can throw shadows into the
  // view. The map has one and a half times the longer side: 672 for 448 samples.
  const Sunlight sun(Quaternion::Euler(sunTurn), all, seen, std::max(lens.width, lens.height) * 3 / 2);

  const auto sampleAt = [&](int x, int y) {
    const Sample& sample = samples[y * lens.width + x];
    if (sample.facet) return Shade(sample, shot, sun);
    if (shot.eye) return SkyAt(lens, shot.air, y);
    // Empty samples are dark and clear, or opaque where they belong to the outline, which a
    // picture with a given frame does not get.
    return Palette::Ink.WithAlpha(!shot.frame && IsNearTheThing(samples, lens, x, y) ? 1 : 0);
  };
  Resolve(lens, sampleAt, picture);
  if (shot.isFilled) FillGaps(picture);
}
