#include <array>

#include "engine/picture/gpu/Shader.h"

/// Each shader is one function `vec4 surface()`. What it can use stands in ShaderSource.cpp.
namespace {

constexpr Vector4 white{1, 1, 1, 1};

const std::array shaders{
    // The world: a texture times colours, in the light of the sun and the sky.
    // In the finest picture the player's body keeps some light from what is close to it.
    Shader{.name = "Lit",
           .surface = R"(
             vec4 surface() {
             #ifdef LEAVES
               thinOutWithin(3.0 * min(eye.w, 2.6), 0.2);
             #endif
               vec3 c = litAlbedo();
             #ifdef FINEST
               vec3 axis = _CubicAOCapsule_p2top1.xyz, fromFoot = worldPosition - _CubicAOCapsule_p1.xyz;
               if (dot(axis, axis) > 0.01 && dot(fromFoot, fromFoot) < 12.0) {  // else too far for any body
                 vec3 way = axis * clamp(dot(fromFoot, axis) * _CubicAOCapsule_packed.x, 0.0, 1.0) - fromFoot;
                 float near = max(1.0 - length(way) / _CubicAOCapsule_packed.y, 0.0);
                 float facing = max(dot(normalize(way + 1e-5), worldNormal), 0.0);
                 c *= 1.0 - 0.7 * _CubicAOCapsule_packed.z * near * near * facing;
               }
             #endif
               return vec4(inFog(c), 1.0);
             })",
           .parameters =
               {{"_Color", white}, {"_CubicAOCapsule_p1"}, {"_CubicAOCapsule_p2top1"}, {"_CubicAOCapsule_packed"}},
           .textures = {"_MainTex"},
           .switches = {"WORLD_TEXTURE", "LEAVES"}},
    // Trees and grass: they thin out, and are gone "_MaxDIstance" metres from the eye.
    Shader{.name = "Foliage",
           .surface = R"(
             vec4 surface() {
               thinOutWithin(3.0 * min(eye.w, 2.6), 0.2);
               if (distance(eye.xyz, worldPosition) > _MaxDIstance.x * (1.0 - 0.1 * grain())) discard;
               return vec4(inFog(litAlbedo()), 1.0);
             })",
           .parameters = {{"_Color", white}, {"_MaxDIstance", {100}}}},
    // Blades whose texture coordinates say how high a point is above their root, in metres. They give way to whoever
    // walks at "_PlayerPos", sway, and dwindle from "_MaxDIstance" metres before the eye on. Some steps away they are
    // low already: the plainest picture has none, and would show who lies in them.
    Shader{.name = "Grass",
           .surface = "vec4 surface() { return vec4(inFog(litAlbedo()), 1.0); }",
           .isTwoSided = true,
           .parameters = {{"_Color", white}, {"_MaxDIstance", {30}}, {"_PlayerPos", {0, -1000, 0}}},
           .motion = R"(
             vec3 moved(vec3 point) {
               float height = coordinates.y;
               vec3 root = point - vec3(0.0, height, 0.0);
               vec3 way = root - _PlayerPos.xyz;
               float trodden = (1.0 - smoothstep(0.25, 1.1, length(way.xz))) * step(abs(way.y), 1.0);
               vec2 lean = 0.9 * trodden * normalize(way.xz + 0.001);
               vec2 swayed = 6.2831853 * hour.x * vec2(974.0, 745.0);
               lean += 0.14 * vec2(sin(swayed.x + 0.5 * root.x + 0.3 * root.z), cos(swayed.y + 0.4 * root.z));
               float away = distance(eye.xyz, root);
               height *= 1.0 - 0.7 * smoothstep(6.0, 16.0, away);
               height *= 1.0 - smoothstep(0.0, 8.0, away - _MaxDIstance.x);
               return root + vec3(lean.x, 1.0 - 0.7 * trodden, lean.y) * height;
             })"},
    // A flat picture of a thing, which has its own light.
    Shader{.name = "Billboard",
           .surface = R"(
             vec4 surface() {
               vec4 c = albedo();
               if (c.a < 0.5) discard;
               return vec4(inFog(c.rgb), 1.0);
             })",
           .isTwoSided = true,
           .parameters = {{"_Color", white}},
           .textures = {"_MainTex"}},
    Shader{.name = "Unlit",
           .surface = "vec4 surface() { return vec4(inFog(albedo().rgb), 1.0); }",
           .parameters = {{"_Color", white}},
           .textures = {"_MainTex"},
           .switches = {"WORLD_TEXTURE"}},
    Shader{.name = "Glass",
           .surface = "vec4 surface() { vec4 c = albedo(); return vec4(inFog(lit(c.rgb)), c.a); }",
           .blending = Shader::Blending::SeeThrough,
           .order = 3000,
           .parameters = {{"_Color", white}},
           .textures = {"_MainTex"},
           .switches = {"WORLD_TEXTURE"}},

    // What lies dark on the ground below somebody: full within "_Size" xy of the middle, gone z farther out. It fades
    // where its owner, if it has one at "_PlayerPosition", is more than "_Size" w metres up.
    Shader{.name = "GroundShadow",
           .surface = R"(
             vec4 surface() {
               float beyond = length(max(abs(uv - 0.5) - _Size.xy, 0.0));
               float high = max(_PlayerPosition.y - worldPosition.y - _Size.w, 0.0) * _PlayerPosition.w;
               float share = (1.0 - smoothstep(0.0, _Size.z, beyond)) / (1.0 + 0.25 * high * high);
               return vec4(_Color.rgb, _Color.a * share * clearness());
             })",
           .blending = Shader::Blending::SeeThrough,
           .order = 2800,
           .isTwoSided = true,
           .parameters = {{"_Color", {0, 0, 0, 0.45f}}, {"_Size", {0, 0, 0.5f, 0}}, {"_PlayerPosition"}}},

    // Light that streams past dark edges from two points "_lPos", unless they lie behind the eye, where their z is not
    // positive. "_Pass" 0 leaves what is bright around them, 1 smears it away from them, and 2 adds it to the screen.
    Shader{.name = "DarkShafts",
           .surface = R"(
             vec2 wayTo(vec4 light) { return light.z > 0.0 ? light.xy - uv : vec2(9.0); }
             vec4 surface() {
               vec3 c = texture(_Image, uv).rgb;
               if (_Pass.x > 1.5) return vec4(c * vec3(1.0, 0.95, 0.8), 0.1 * _ShaftIntensity.x);
               vec2 one = wayTo(_lPos1), other = wayTo(_lPos2);
               vec2 way = dot(one, one) < dot(other, other) ? one : other;
               if (_Pass.x < 0.5) {
                 float near = 1.0 - smoothstep(0.1, 0.55, length(way * vec2(1.5, 1.0)));
                 return vec4(c * (near * smoothstep(0.55, 0.85, dot(c, vec3(0.3, 0.6, 0.1)))), 1.0);
               }
               float begin = texture(_BlueNoise, gl_FragCoord.xy / 64.0).r;
               for (float i = 0.0; i < 7.0; ++i)
                 c += texture(_Image, uv + way * ((i + begin) * 40.0 * _ShaftLength.x)).rgb;
               return vec4(c / 8.0, 1.0);
             })",
           .blending = Shader::Blending::Glow,
           .order = 3000,
           .isTwoSided = true,
           .isHiddenByNearer = false,
           .parameters = {{"_Color", white}, {"_Pass"}, {"_lPos1"}, {"_lPos2"}, {"_ShaftLength"}, {"_ShaftIntensity"}},
           .textures = {"_Image", "_BlueNoise"}},

    // Puffs in the sky, into which they fade up to "_Reach" metres from the eye.
    Shader{.name = "Cloud",
           .surface = R"(
             vec4 surface() {
               vec3 way = worldPosition - eye.xyz;
               float far = smoothstep(0.4, 1.0, length(way.xz) / _Reach.x);
               return vec4(mix(vertexColor.rgb, sky(normalize(way)), far), 1.0);
             })",
           .order = 2300,  // what lies before them hides most
           .parameters = {{"_Color", white}, {"_Reach", {500}}}},

    // Seen through, but for where it mirrors the sky; two sheets of "_MainTex" drift across each other as ripples.
    Shader{.name = "Water",
           .surface = R"(
             vec4 surface() {
               float ripple = 0.0;
             #ifdef HAS_MainTex
               vec2 drift = hour.x * vec2(43.0, 18.0);
               ripple = texture(_MainTex, uv + drift).r + texture(_MainTex, uv * vec2(0.37, 0.61) - drift.yx).r - 1.0;
             #endif
               float mirrored = 1.0 - abs(normalize(eye.xyz - worldPosition).y);
               mirrored *= mirrored * mirrored;
               vec3 c = lit(vertexColor.rgb * (1.0 + 0.22 * ripple)) + 0.2 * smoothstep(0.5, 0.62, ripple);
               return vec4(inFog(mix(c, fogColor.rgb, 0.25 * mirrored)), mix(vertexColor.a, 1.0, 0.8 * mirrored));
             })",
           .blending = Shader::Blending::SeeThrough,
           .order = 2900,
           .parameters = {{"_Color", white}},
           .textures = {"_MainTex"},
           .switches = {"WORLD_TEXTURE"}},

    // People and their weapons, and vehicles. "_Redness" 1 lays "_Color" over them.
    Shader{.name = "Character",
           .surface = R"(
             vec4 surface() {
             #ifdef VEHICLE
               thinOutWithin(2.5 * min(eye.w, 1.2));  // who gets out would look at the seats from within
             #else
               thinOutWithin(eye.w);
             #endif
               vec3 c = vertexColor.rgb * mainTexture().rgb;
               c = mix(c, (0.35 + 0.65 * dot(c, vec3(0.3, 0.6, 0.1))) * _Color.rgb, 0.75 * _Redness.x);
               return vec4(inFog(lit(c)), _Alpha.x);
             })",
           .blending = Shader::Blending::Fading,
           .order = 2350,
           .showsThroughWalls = true,
           .hasOutline = true,
           .parameters = {{"_Color", white},
                          {"_Alpha", {1}},
                          {"_Redness", {0}},
                          {"_RimColor", {0, 0, 0, 0}},
                          {"_ThroughWallsColor", {0, 0, 0, 0}}},
           .textures = {"_MainTex"},
           .switches = {"VEHICLE"}},
    // A bar that is full from the left up to "_Cutoff", or a disc up to that share of a turn.
    Shader{.name = "Fill",
           .surface = R"(
             vec4 surface() {
               vec4 c = albedo();
             #ifdef RADIAL
               vec2 way = uv - 0.5;
               float place = fract(atan(way.x, way.y) / 6.2831853);
               c.a *= smoothstep(0.5, 0.48, length(way)) * smoothstep(0.28, 0.3, length(way));
             #else
               float place = uv.x;
             #endif
               return place < _Cutoff.x ? c : vec4(_EmptyColor.rgb, _EmptyColor.a * c.a);
             })",
           .blending = Shader::Blending::SeeThrough,
           .order = 3000,
           .isTwoSided = true,
           .parameters = {{"_Color", white}, {"_Cutoff", {1}}, {"_EmptyColor", {0, 0, 0, 0.35f}}},
           .textures = {"_MainTex"},
           .switches = {"RADIAL"}},

    // Particles, trails and lines: their vertices carry the colours. Without a texture particles are round and soft.
    Shader{.name = "Particle",
           .surface = "vec4 surface() { vec4 c = albedo(); c.a *= softDisc(); return vec4(inFog(c.rgb), c.a); }",
           .blending = Shader::Blending::SeeThrough,
           .order = 3000,
           .isTwoSided = true,
           .parameters = {{"_Color", white}},
           .textures = {"_MainTex"}},
    Shader{.name = "Glow",
           .surface = "vec4 surface() { vec4 c = albedo(); return vec4(c.rgb, c.a * softDisc() * clearness()); }",
           .blending = Shader::Blending::Glow,
           .order = 3000,
           .isTwoSided = true,
           .parameters = {{"_Color", white}},
           .textures = {"_MainTex"}},
    Shader{.name = "Line",
           .surface = "vec4 surface() { vec4 c = albedo(); return vec4(inFog(c.rgb), c.a); }",
           .blending = Shader::Blending::SeeThrough,
           .order = 3000,
           .isTwoSided = true,
           .parameters = {{"_Color", white}},
           .textures = {"_MainTex"}},
    // The light around loot: "_GlossTex" from its foot to its tip, and waves that run up at "_Speed".
    Shader{.name = "Quormex/GlossnesShader",
           .surface = R"(
             vec4 surface() {
               vec4 c = albedo();
             #ifdef HAS_GlossTex
               c *= texture(_GlossTex, uv);
             #endif
               c.a *= 0.85 + 0.15 * sin(6.2831853 * (2.0 * uv.y - 3600.0 * hour.x * _Speed.x));
               return vec4(inFog(c.rgb), c.a);
             })",
           .blending = Shader::Blending::SeeThrough,
           .order = 3000,
           .isTwoSided = true,
           .parameters = {{"_Color", white}, {"_Speed", {0}}},
           .textures = {"_MainTex", "_GlossTex"}},

    // A wall of light around the origin of its object, "_Scale" metres wide: a grid that climbs, and fades with height.
    Shader{.name = "ZoneWall",
           .surface = R"(
             vec4 surface() {
               vec2 cell = abs(fract(vec2(uv.x * 3.14159 * _Scale.x, worldPosition.y - 7200.0 * hour.x) / 8.0) - 0.5);
               float line = smoothstep(0.46, 0.5, max(cell.x, cell.y));
               float low = clamp(1.0 - worldPosition.y / 90.0, 0.0, 1.0);
               return vec4(vertexColor.rgb * (1.0 + 0.6 * line), (0.16 + 0.34 * line) * low + 0.25 * low * low * low);
             })",
           .blending = Shader::Blending::SeeThrough,
           .order = 3000,
           .isTwoSided = true,
           .parameters = {{"_Color", white}, {"_Scale", {1}}}},

    // The interface: vertex colours and a texture, no light, nothing hidden by depth.
    Shader{.name = "Widget",
           .surface = "vec4 surface() { return albedo(); }",
           .blending = Shader::Blending::SeeThrough,
           .order = 3000,
           .isTwoSided = true,
           .isHiddenByNearer = false,
           .parameters = {{"_Color", white}},
           .textures = {"_MainTex"}},
    // The same with the transparency of a second texture: white shows, black hides. Without one, with its own.
    Shader{.name = "Unlit/TransparentRGBMasked",
           .surface = R"(
             vec4 surface() {
               float shown = mainTexture().a;
             #ifdef HAS_Mask
               vec4 mask = texture(_Mask, uv);
               shown = mask.r * mask.a;
             #endif
               return vec4(albedo().rgb, vertexColor.a * _Color.a * shown);
             })",
           .blending = Shader::Blending::SeeThrough,
           .order = 3000,
           .isTwoSided = true,
           .isHiddenByNearer = false,
           .parameters = {{"_Color", white}},
           .textures = {"_MainTex", "_Mask"}},
    // Letters of a Font. The second coordinates say how much bolder than drawn, and how much softer: outline and
    // shadow.
    Shader{.name = "Text",
           .surface = "vec4 surface() { return letter(); }",
           .blending = Shader::Blending::SeeThrough,
           .order = 3000,
           .isTwoSided = true,
           .isHiddenByNearer = false,
           .parameters = {{"_Color", white}},
           .textures = {"_MainTex"}},
    Shader{.name = "WorldText",
           .surface = "vec4 surface() { vec4 c = letter(); return vec4(inFog(c.rgb), c.a); }",
           .blending = Shader::Blending::SeeThrough,
           .order = 3000,
           .isTwoSided = true,
           .parameters = {{"_Color", white}},
           .textures = {"_MainTex"}},
};

}  // namespace

std::span<const Shader> Shader::All() { return shaders; }

const Shader* Shader::Named(std::string_view name) {
  const auto found = std::ranges::find(shaders, name, &Shader::name);
  return found != shaders.end() ? &*found : nullptr;
}

const Shader::Parameter* Shader::Find(std::string_view parameter) const {
  const auto found = std::ranges::find(parameters, parameter, &Parameter::name);
  return found != parameters.end() ? &*found : nullptr;
}
