/*
 * Builds the GLSL text of the vertex and fragment stage by joining fixed pieces with what a Shader
 * lists. VariantOf packs what a material, a place and the finest picture call for into bits, and
 * Of reads those bits back in the same order as "#define" lines that the pieces test. The other
 * functions join fixed pieces and know no variants. Each vertex stage holds the uniform block
 * View, so its layout must match the values bound to it.
 */
#include "engine/picture/gpu/ShaderSource.h"

#include "engine/picture/Material.h"
#include "engine/picture/gpu/Shader.h"

namespace {

// Has to come first in each text, since nothing but blanks and comments may precede "#version".
// Fragment stages have no default precision for float, nor has either stage one for
// sampler2DShadow.
constexpr const char* begin = "#version 300 es\nprecision highp float;\nprecision highp sampler2DShadow;\n";

/// The same for everything that a camera draws; Painter::View holds the values.
constexpr const char* view = R"(
  layout(std140) uniform View {
    mat4 worldToClip;
    mat4 clipToWorld;
    mat4 worldToShadow;
    vec4 eye;   // and how near to it things thin out
    vec4 toSun;
    vec4 sunLight;
    vec4 skyLight;
    vec4 groundLight;
    vec4 zenith;
    vec4 fogColor;
    vec4 fog;       // where it begins, how much it grows in a metre
    vec4 hour;      // the share that has passed; what turns a whole number of times in one never jumps
    vec4 clouds;    // where their shadows' pattern begins at height 0, a metre's share of it, and whether there are any
    vec4 sunSlope;  // how far its light runs sideways for each metre up
  };
  /// What is seen in that direction where nothing else is.
  vec3 sky(vec3 way) {
    float low = 1.0 - clamp(way.y, 0.0, 1.0);
    vec3 color = mix(fogColor.rgb, zenith.rgb, 1.0 - low * low * low);
    float nearSun = max(dot(way, toSun.xyz), 0.0);
    float glow = nearSun * nearSun * nearSun;  // and on to the twelfth power: "pow" takes longer
    glow *= glow;
    glow *= glow;
    return color + sunLight.rgb * (0.12 * glow + smoothstep(0.9985, 0.9992, nearSun));
  }
)";

// The rows are the upper three of an affine matrix; the fourth would be 0 0 0 1. With row0 (2, 0,
// 0, 5) a position with x = 1 lands at 2 + 5 = 7. Locations must stay apart from those in
// surfaceInput and outlineVertex.
constexpr const char* instance = R"(
  layout(location = 0) in vec3 position;
  layout(location = 5) in vec4 row0;
  layout(location = 6) in vec4 row1;
  layout(location = 7) in vec4 row2;
  vec3 place() {
    vec4 p = vec4(position, 1.0);
    return vec3(dot(row0, p), dot(row1, p), dot(row2, p));
  }
)";

// Joined before the shader's motion, which may read these: Grass takes its height from
// "coordinates".
constexpr const char* surfaceInput = R"(
  layout(location = 1) in vec3 normal;
  layout(location = 2) in vec4 color;
  layout(location = 3) in vec2 coordinates;
  layout(location = 4) in vec2 coordinates2;
  layout(location = 8) in vec4 tint;
  layout(location = 9) in float receivesShadow;
)";

// Needs `moved` from the shader's motion and a parameter "_Color". Dividing by squared lengths
// keeps normals upright on stretched things: with x doubled, (1, 1, 0) becomes (0.25, 1, 0) and
// then (0.5, 1, 0). The tiny numbers prevent a division by zero. The 0.06 metres along the normal
// keep a surface from shadowing itself. A shadowPlace.x of -1 is 1.5 from the map's middle, so
// sunShare gives full sun.
constexpr const char* surfaceVertex = R"(
  uniform vec4 textureTransform;

  out vec3 worldPosition;
  out vec3 worldNormal;
  out vec4 vertexColor;
  out vec4 paint;  // the same in the material's colour
  out vec3 paintInShade;
  out vec3 paintInSun;
  out vec3 paintThrownBack;
  out float haze;  // from 0, where the fog begins, to 1, where it hides all
  out vec2 uv;
  out vec2 uv2;
  out vec3 directLight;
  out vec3 diffuseLight;
  out vec3 shadowPlace;
  out vec2 cloudPlace;

  void main() {
    worldPosition = moved(place());
    gl_Position = worldToClip * vec4(worldPosition, 1.0);
    // Each axis by its length squared, for what is scaled unevenly.
    mat3 turn = transpose(mat3(row0.xyz, row1.xyz, row2.xyz));
    vec3 sizes = max(vec3(dot(turn[0], turn[0]), dot(turn[1], turn[1]), dot(turn[2], turn[2])), vec3(1e-12));
    worldNormal = normalize(turn * (normal / sizes) + vec3(0.0, 1e-9, 0.0));

    vertexColor = color * tint;
    paint = vertexColor * _Color;
    haze = (gl_Position.w - fog.x) * fog.y;
#ifdef WORLD_TEXTURE
    vec3 side = abs(worldNormal);
    vec2 flat2 = side.y > max(side.x, side.z) ? worldPosition.xz : side.x > side.z ? worldPosition.zy : worldPosition.xy;
    uv = flat2 * textureTransform.xy + textureTransform.zw;
#else
    uv = coordinates * textureTransform.xy + textureTransform.zw;
#endif
    uv2 = coordinates2;

    // Faces that look sideways differ a little from each other in the shade too.
    float sideways = 1.0 - 0.09 * abs(worldNormal.x);
    diffuseLight = mix(groundLight.rgb, skyLight.rgb, 0.5 + 0.5 * worldNormal.y) * sideways;
    directLight = sunLight.rgb * max(dot(worldNormal, toSun.xyz), 0.0);
    // For `litAlbedo`. What no point of this variant needs by itself is one sum.
    paintInShade = diffuseLight * 0.75 * paint.rgb;
    paintThrownBack = diffuseLight * 0.4 * paint.rgb * paint.rgb;
    paintInSun = directLight * paint.rgb;
#ifndef HAS_MainTex
    paintInShade += paintThrownBack;
#endif
#if !defined(SHADOWS) && !defined(FINEST)
    paintInShade += paintInSun;
#endif
#ifdef SHADOWS
    shadowPlace = (worldToShadow * vec4(worldPosition + worldNormal * 0.06, 1.0)).xyz;
    if (receivesShadow < 0.5) shadowPlace.x = -1.0;  // beside the map
#endif
#ifdef FINEST
    cloudPlace = (worldPosition.xz - sunSlope.xy * worldPosition.y - clouds.xy) * clouds.z;
#endif
  }
)";

// `litAlbedo` must equal lit(albedo().rgb): 0.75 and 0.4 stand here and in surfaceVertex, and
// change together. Shadows fade out between 0.4 and 0.5 from the map's middle, so its border never
// shows. `grain` gives each pixel its own threshold, which thins things out without blending: at
// 2.4 metres with a reach of 3, pixels whose grain is above a third are dropped, about two thirds
// of them.
constexpr const char* surfaceFragment = R"(
  in vec3 worldPosition;
  in vec3 worldNormal;
  in vec4 vertexColor;
  in vec4 paint;
  in vec3 paintInShade;
  in vec3 paintInSun;
  in vec3 paintThrownBack;
  in float haze;
  in vec2 uv;
  in vec2 uv2;
  in vec3 directLight;
  in vec3 diffuseLight;
  in vec3 shadowPlace;
  in vec2 cloudPlace;
  out vec4 drawn;

#ifdef HAS_MainTex
  uniform sampler2D _MainTex;
  vec4 mainTexture() { return texture(_MainTex, uv); }
  float softDisc() { return 1.0; }
#else
  vec4 mainTexture() { return vec4(1.0); }
  float softDisc() { return smoothstep(0.5, 0.2, length(uv - 0.5)); }
#endif
  vec4 albedo() { return mainTexture() * paint; }

#ifdef SHADOWS
  uniform sampler2DShadow shadowMap;
  float sunShare() {
    vec3 p = shadowPlace;
    float far = smoothstep(0.4, 0.5, max(abs(p.x - 0.5), abs(p.y - 0.5)));
    if (far >= 1.0) return 1.0;
#ifdef FINEST
    // Upright edges throw shadows that run diagonally across the map, in steps. Two looks that lie one and a half steps
    // apart on that way even them out.
    vec3 aside = vec3(0.75, 0.75, 0.0) / float(textureSize(shadowMap, 0).x);
    float share = (texture(shadowMap, p + aside) + texture(shadowMap, p - aside)) / 2.0;
#else
    // Here the map reaches less far and its steps are half as large: a second look would cost much and show little.
    float share = texture(shadowMap, p);
#endif
    return mix(share, 1.0, far);
  }
#else
  float sunShare() { return 1.0; }
#endif
#ifdef FINEST
  uniform sampler2D cloudPattern;
  float cloudless() { return 1.0 - clouds.w * texture(cloudPattern, cloudPlace).r; }
#else
  float cloudless() { return 1.0; }
#endif
  /// What the sky lights has been thrown back and forth between surfaces of that colour, and so has more of it.
  vec3 lit(vec3 color) {
    return color * (diffuseLight * (0.75 + 0.4 * color) + directLight * (sunShare() * cloudless()));
  }

  /// The same for `albedo`, most of it worked out at the corners of triangles: points are far more.
  vec3 litAlbedo() {
    vec3 light = paintInShade;
#if defined(SHADOWS) || defined(FINEST)
    light += paintInSun * (sunShare() * cloudless());
#endif
#ifdef HAS_MainTex
    vec3 pattern = mainTexture().rgb;
    light = pattern * (light + pattern * paintThrownBack);
#endif
    return light;
  }

  /// How much of something gets through the fog, which begins and ends without an edge.
  float clearness() { return 1.0 - smoothstep(0.0, 1.0, haze); }
  vec3 inFog(vec3 color) { return mix(fogColor.rgb, color, clearness()); }

  float grain() { return fract(dot(floor(gl_FragCoord.xy), vec2(0.7549, 0.5698))); }
  /// Gone at seven tenths of that distance, which is at most three times the camera's.
  void thinOutWithin(float reach) {
#ifdef THINS_OUT
    if (distance(eye.xyz, worldPosition) < reach * (0.7 + 0.3 * grain())) discard;
#endif
  }
  /// The same for a crown: one handful of leaves after the other.
  void thinOutWithin(float reach, float leafSize) {
#ifdef THINS_OUT
    vec3 leaf = floor((worldPosition - 0.01 * worldNormal) / leafSize);
    float order = fract(sin(dot(leaf, vec3(12.99, 78.23, 37.72))) * 4375.85);
    if (distance(eye.xyz, (leaf + 0.5) * leafSize) < reach * (0.85 + 0.15 * order)) discard;
#endif
  }

  /// The texture's alpha is the distance to the letter's edge, which lies at a half.
  vec4 letter() {
#ifdef HAS_MainTex
    float distance = texture(_MainTex, uv).a - 0.5 + uv2.x;
    float blur = max(fwidth(distance) * 0.7, 0.001) + uv2.y;
    return vec4(paint.rgb, paint.a * smoothstep(-blur, blur, distance));
#else
    return vec4(0.0);
#endif
  }
)";

// Uses `place` without `moved`, so a shader's motion has no effect here.
constexpr const char* shadowVertex = "void main() { gl_Position = worldToClip * vec4(place(), 1.0); }";

constexpr const char* outlineVertex = R"(
  layout(location = 10) in vec3 growth;
  uniform float width;   // metres for each metre of distance
  uniform float ground;  // the height on which the figure is seen to stand
  out vec3 worldPosition;
  out float haze;
  void main() {
    worldPosition = place();
    float distance = (worldToClip * vec4(worldPosition, 1.0)).w;
    mat3 axes = transpose(mat3(row0.xyz, row1.xyz, row2.xyz));
    vec3 sizes = max(vec3(length(axes[0]), length(axes[1]), length(axes[2])), vec3(1e-6));
    worldPosition += axes * (growth / sizes) * (width * distance);
    // What would grow into the ground lies on it, before the feet: seen from the eye it is the same.
    if (worldPosition.y < ground && ground < eye.y)
      worldPosition = mix(eye.xyz, worldPosition, (eye.y - ground) / (eye.y - worldPosition.y));
    gl_Position = worldToClip * vec4(worldPosition, 1.0);
    haze = (gl_Position.w - fog.x) * fog.y;
  }
)";
// The fog curve is that of `clearness` in surfaceFragment; if they differed, line and figure would
// fade apart.
constexpr const char* outlineFragment = R"(
  uniform vec4 color;
  uniform float top;  // what is higher is left out
  in vec3 worldPosition;
  in float haze;
  out vec4 drawn;
  void main() {
    if (worldPosition.y > top) discard;
    if (distance(eye.xyz, worldPosition) < eye.w) discard;  // where the figure itself thins out
    drawn = vec4(mix(color.rgb, fogColor.rgb, smoothstep(0.0, 1.0, haze)), color.a);
  }
)";

// One triangle with corners (-1, -1), (3, -1) and (-1, 3) covers the whole screen without any
// vertex buffer. As z equals w, it lies at the farthest depth. The way is not normalized here,
// because only the plain difference interpolates correctly between corners.
constexpr const char* skyVertex = R"(
  out vec3 way;
  void main() {
    vec2 corner = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
    gl_Position = vec4(corner, 1.0, 1.0);
    vec4 far = clipToWorld * gl_Position;
    way = far.xyz / far.w - eye.xyz;
  }
)";
// `sky` expects a way of length 1, which interpolation does not keep.
constexpr const char* skyFragment = R"(
  in vec3 way;
  out vec4 drawn;
  void main() {
    drawn = vec4(sky(normalize(way)), 1.0);
  }
)";

}  // namespace

// The order of the calls to `add` is a contract with Of. "Lit" in shadow and near the eye, not
// finest, with "_MainTex" and "LEAVES", gives 1 + 2 + 8 + 32 = 43.
ShaderSource::Variant ShaderSource::VariantOf(const Shader& shader, const Material& material, Place place,
                                              bool isFinest) {
  Variant variant = 0, bit = 0;
  // The bit advances for unused features too, so each keeps its place. Widening before the shift
  // matters from the 32nd bit on; beyond 64 bits there is no room.
  const auto add = [&](bool isUsed) { variant |= Variant{isUsed} << bit++; };
  const auto calls = [&](std::string_view function) { return shader.surface.find(function) != std::string_view::npos; };
  // Without a bracket, so that it finds `litAlbedo` as well as `lit`. Shaders that use neither
  // share one variant in and out of shadow.
  add(place.mayLieInShadow && calls("lit"));
  add(place.mayThinOut && calls("thinOutWithin("));
  add(isFinest);
  for (const std::string_view texture : shader.textures) add(bool(material.FindTexture(std::string(texture))));
  // Goes by the shader's list: switches it does not know are ignored, and one named twice counts
  // once.
  for (const std::string_view name : shader.switches) add(std::ranges::count(material.switches, name) > 0);
  return variant;
}

ShaderSource ShaderSource::Of(const Shader& shader, Variant variant) {
  std::string defines;
  const auto define = [&](std::string_view prefix, std::string_view name) {
    // Takes the lowest bit and shifts the rest down, so each call uses up one bit, even when it
    // defines nothing.
    if (std::exchange(variant, variant >> 1) & 1) defines += Join("#define ", prefix, name, "\n");
  };
  define("", "SHADOWS");
  define("", "THINS_OUT");
  define("", "FINEST");
  // Names bring their own underscore: "_MainTex" becomes "HAS_MainTex".
  for (const std::string_view texture : shader.textures) define("HAS", texture);
  for (const std::string_view name : shader.switches) define("", name);

  std::string parameters;
  // Each is a vec4, even a single number, which surfaces therefore read as ".x".
  for (const Shader::Parameter& parameter : shader.parameters)
    parameters += Join("uniform vec4 ", parameter.name, ";\n");
  // surfaceFragment declares "_MainTex" itself, and a second declaration would clash. The others
  // are declared even where the material has none, so a surface may name them without a test.
  for (const std::string_view texture : shader.textures)
    if (texture != "_MainTex") parameters += Join("uniform sampler2D ", texture, ";\n");
  // GLSL wants names declared before their use: parameters precede the motion that reads them, and
  // the motion precedes the `main` that calls it.
  return {
      Join(begin, defines, view, instance, surfaceInput, parameters, shader.motion, surfaceVertex),
      Join(begin, defines, view, parameters, surfaceFragment, shader.surface, "\nvoid main() { drawn = surface(); }")};
}

ShaderSource ShaderSource::ThroughWalls() {
  return {
      Join(begin, view, instance, shadowVertex),
      Join(begin, "uniform vec4 _ThroughWallsColor;\nout vec4 drawn;\nvoid main() { drawn = _ThroughWallsColor; }")};
}

ShaderSource ShaderSource::Outline() {
  return {Join(begin, view, instance, outlineVertex), Join(begin, view, outlineFragment)};
}

ShaderSource ShaderSource::Shadow() {
  // The empty `main` writes no colour; depth comes from the position alone.
  return {Join(begin, view, instance, shadowVertex), Join(begin, "void main() {}")};
}

// Leaves out `instance`, since the corners come from gl_VertexID.
ShaderSource ShaderSource::Sky() { return {Join(begin, view, skyVertex), Join(begin, view, skyFragment)}; }
