#include "content/ui/icons/Icons.h"

using namespace Figures;

namespace {

Figure Gear(Vector2 center, float radius) {
  Figure gear = Disc(center, radius * 0.76f);
  for (int i = 0; i < 4; ++i) gear = gear | Turned(Box(center, {radius * 0.42f, radius * 2}, 1.5f), i * 45.0f, center);
  return gear - Disc(center, radius * 0.32f);
}

Figure Star(Vector2 center, float radius, int points = 5, float depth = 0.48f) {
  std::vector<Vector2> corners;
  for (int i = 0; i < points * 2; ++i) {
    const float angle = Pi / 2 + i * Pi / points, length = i % 2 ? radius * depth : radius;
    corners.push_back(center + Vector2{std::cos(angle), std::sin(angle)} * length);
  }
  return Polygon(corners, 1.5f);
}

Figure Heart(Vector2 c, float size) {
  const float r = size * 0.29f;
  return Mirrored(Disc(c + Vector2{-size * 0.23f, size * 0.14f}, r), c.x) |
         Polygon({c + Vector2{-size * 0.45f, size * 0.02f}, c + Vector2{0, size * 0.2f},
                  c + Vector2{size * 0.45f, size * 0.02f}, c + Vector2{0, -size * 0.43f}});
}

Figure Arrow() { return Stroke({{8, 24}, {38, 24}}, 6) | Stroke({{26, 37}, {39, 24}, {26, 11}}, 6); }
Figure Chevron() { return Stroke({{17, 10}, {31, 24}, {17, 38}}, 7); }
Figure Cross(float degrees = 0) { return Turned(Box({24, 24}, {34, 7}, 2) | Box({24, 24}, {7, 34}, 2), degrees); }

Figure Person(Vector2 at, float size) {
  return Disc(at + Vector2{0, size * 0.22f}, size * 0.2f) |
         (Box(at + Vector2{0, -size * 0.3f}, {size * 0.72f, size * 0.56f}, size * 0.24f) &
          Box(at + Vector2{0, -size * 0.22f}, {size, size * 0.4f}));
}

Figure Speaker() { return Polygon({{7, 18}, {14, 18}, {24, 9}, {24, 39}, {14, 30}, {7, 30}}, 1.5f); }
Figure Microphone() {
  return Box({24, 30}, {13, 24}, 6.5f) | Arc({24, 28}, 13, 180, 360) | Stroke({{24, 15}, {24, 7}}) |
         Stroke({{16, 7}, {32, 7}});
}
Figure Slash() { return Stroke({{9, 39}, {39, 9}}, 4); }
Figure Without(const Figure& figure) { return (figure - Grown(Slash(), 3)) | Slash(); }

Figure Lock(float open) {
  return (Box({24, 17}, {30, 22}, 4) - (Disc({24, 19}, 3.2f) | Box({24, 14}, {3, 7}, 1))) |
         Arc({24 + open, 28}, 9, 0, 180, 5);
}
Figure Bubble() { return Box({24, 27}, {38, 26}, 8) | Polygon({{12, 18}, {12, 6}, {24, 17}}, 1); }
Figure Eye() {
  const Figure lens = Disc({24, 10}, 25) & Disc({24, 38}, 25);
  return (lens - Scaled(lens, 0.78f)) | Disc({24, 24}, 6.5f);
}
Figure Car() {
  return (Polygon({{10, 25}, {15, 36}, {33, 36}, {38, 25}}, 2) - Polygon({{15, 26}, {18, 33}, {30, 33}, {33, 26}})) |
         Box({24, 20}, {38, 13}, 4) | Box({12, 12}, {7, 8}, 2) | Box({36, 12}, {7, 8}, 2);
}
Figure Bullet(Vector2 at) {
  return Box(at + Vector2{0, -6}, {9, 16}, 1) |
         (Disc(at + Vector2{0, 3}, 4.5f) |
          Polygon({at + Vector2{-4.5f, 3}, at + Vector2{0, 15}, at + Vector2{4.5f, 3}}));
}

// People in small: head, body, legs
Figure Runner() {
  return Disc({31, 40}, 5) | Stroke({{28, 32}, {22, 21}}, 8) | Stroke({{28, 32}, {37, 27}, {41, 31}}, 4.5f) |
         Stroke({{27, 32}, {16, 33}, {12, 26}}, 4.5f) | Stroke({{23, 20}, {31, 14}, {29, 5}}, 5.5f) |
         Stroke({{22, 20}, {17, 11}, {7, 10}}, 5.5f);
}
Figure Standing() {
  return Disc({24, 41}, 5) | Stroke({{24, 32}, {24, 22}}, 10) | Mirrored(Stroke({{17, 32}, {15, 20}}, 4.5f)) |
         Mirrored(Stroke({{21, 20}, {20, 5}}, 5.5f));
}
Figure Crouching() {
  return Disc({28, 35}, 5) | Stroke({{25, 26}, {17, 16}}, 9) | Stroke({{18, 15}, {30, 18}, {28, 6}}, 5.5f) |
         Stroke({{17, 14}, {13, 6}, {21, 6}}, 5) | Stroke({{26, 27}, {36, 24}}, 4.5f);
}
Figure Lying() {
  return Disc({39, 21}, 5) | Stroke({{30, 15}, {18, 13}}, 8.5f) | Stroke({{17, 12}, {5, 12}}, 5.5f) |
         Stroke({{31, 14}, {40, 11}}, 4.5f);
}
Figure Jumping() {
  return Disc({25, 38}, 5) | Stroke({{24, 30}, {23, 21}}, 9) | Stroke({{27, 31}, {37, 38}}, 4.5f) |
         Stroke({{20, 31}, {11, 37}}, 4.5f) | Stroke({{25, 20}, {33, 16}, {30, 8}}, 5.5f) |
         Stroke({{21, 20}, {14, 13}, {8, 16}}, 5.5f);
}

Figure Rifle() {
  return Turned(Box({25, 26}, {36, 6}, 1) | Box({42, 27}, {8, 3}, 1) |
                    Polygon({{5, 18}, {5, 29}, {15, 28}, {15, 23}}, 1) |
                    Polygon({{23, 24}, {30, 24}, {27, 12}, {21, 13}}, 1) |
                    Polygon({{15, 24}, {19, 24}, {17, 15}, {13, 15}}, 1) | Box({22, 31}, {10, 3}, 1),
                25);
}
Figure Pistol() {
  return Box({25, 31}, {32, 9}, 2) | Polygon({{10, 28}, {21, 28}, {17, 10}, {8, 11}}, 2) |
         Arc({24, 24}, 5, 180, 360, 3);
}
Figure Knife() {
  return Turned(
      Polygon({{21, 19}, {27, 19}, {27, 38}, {21, 45}}, 0.5f) | Box({24, 17}, {15, 4}, 1) | Box({24, 9}, {6, 14}, 2),
      -45);
}
Figure Grenade() {
  return (Disc({22, 18}, 13) - (Box({22, 18}, {30, 2}) | Box({22, 18}, {2, 30}))) | Box({22, 34}, {9, 6}, 1) |
         Arc({33, 37}, 5, 0, 360, 3) | Stroke({{20, 38}, {31, 38}}, 3);
}

std::map<std::string, Figure> Draw() {
  const Vector2 middle{24, 24};
  return {
      // Signs
      {"check", Stroke({{9, 24}, {20, 13}, {39, 35}}, 7)},
      {"close", Cross(45)},
      {"plus", Cross()},
      {"minus", Box(middle, {34, 7}, 2)},
      {"next", Chevron()},
      {"back", Turned(Chevron(), 180)},
      {"up", Turned(Chevron(), 90)},
      {"down", Turned(Chevron(), -90)},
      {"arrow", Arrow()},
      {"arrow_up", Turned(Arrow(), 90)},
      {"menu", Stroke({{9, 36}, {39, 36}}, 6) | Stroke({{9, 24}, {39, 24}}, 6) | Stroke({{9, 12}, {39, 12}}, 6)},
      {"more", Disc({11, 24}, 4.5f) | Disc(middle, 4.5f) | Disc({37, 24}, 4.5f)},
      {"info", Disc({24, 37}, 4) | Box({24, 19}, {7, 24}, 2)},
      {"warning", Polygon({{24, 41}, {6, 9}, {42, 9}}, 3) - (Box({24, 25}, {5, 13}, 2) | Disc({24, 13}, 3))},
      {"question", Arc({24, 31}, 8.5f, -60, 180, 6) | Stroke({{28, 24}, {24, 20}, {24, 17}}, 6) | Disc({24, 8}, 4)},
      {"refresh", Arc(middle, 14, 40, 330, 5.5f) | Polygon({{42, 30}, {27, 30}, {37, 41}}, 1)},
      {"search", Arc({20, 28}, 11, 0, 360, 5.5f) | Stroke({{29, 19}, {40, 8}}, 7)},
      {"download",
       Stroke({{24, 41}, {24, 19}}, 6) | Stroke({{13, 27}, {24, 16}, {35, 27}}, 6) | Stroke({{9, 8}, {39, 8}}, 6)},
      {"trash", (Box({24, 18}, {26, 28}, 4) - (Stroke({{19, 26}, {19, 11}}, 3) | Stroke({{29, 26}, {29, 11}}, 3))) |
                    Box({24, 37}, {34, 5}, 2) | Box({24, 40}, {12, 6}, 2)},
      {"edit",
       Turned(Box({24, 28}, {10, 26}, 1) | Polygon({{19, 13}, {29, 13}, {24, 4}}, 0.5f) | Box({24, 43}, {10, 3}, 1),
              -45)},

      // Places and things of the menus
      {"home", Polygon({{5, 23}, {24, 41}, {43, 23}}, 1.5f) | (Box({24, 16}, {26, 20}, 2) - Box({24, 12}, {8, 13}, 1))},
      {"settings", Gear(middle, 19)},
      {"shop", Polygon({{12, 33}, {41, 33}, {36, 17}, {15, 17}}, 1) | Stroke({{5, 40}, {10, 40}, {16, 16}}, 4) |
                   Disc({18, 9}, 3.8f) | Disc({33, 9}, 3.8f)},
      {"bag", (Box({24, 20}, {32, 30}, 8) - Box({24, 14}, {20, 11}, 2)) | Arc({24, 33}, 8, 0, 180, 4) |
                  Box({24, 16}, {5, 5}, 1)},
      {"person", Person(middle, 40)},
      {"people", Person({15, 23}, 27) | Person({34, 23}, 27) | (Person({24, 20}, 32) | Grown(Person({24, 20}, 32), 0))},
      {"chat", Bubble() - (Disc({15, 27}, 2.8f) | Disc({24, 27}, 2.8f) | Disc({33, 27}, 2.8f))},
      {"mail", Box(middle, {38, 28}, 4) - (Stroke({{8, 34}, {24, 22}, {40, 34}}, 3.5f))},
      {"bell",
       Mirrored(Disc({24, 27}, 11) | Polygon({{13, 27}, {9, 14}, {24, 14}, {24, 30}}, 1)) | Disc({24, 9}, 4.5f)},
      {"trophy", (Box({24, 31}, {22, 20}, 3) | Disc({24, 23}, 11)) | Mirrored(Arc({12, 31}, 6, 70, 290, 3.5f)) |
                     Box({24, 11}, {6, 8}) | Box({24, 7}, {22, 5}, 1.5f)},
      {"crown",
       Polygon({{7, 13}, {5, 35}, {15, 25}, {24, 40}, {33, 25}, {43, 35}, {41, 13}}, 1) | Box({24, 9}, {34, 4}, 1)},
      {"star", Star({24, 23}, 20)},
      {"heart", Heart({24, 25}, 42)},
      {"gift", ((Box({24, 18}, {32, 24}, 2) | Box({24, 31}, {38, 8}, 2)) - Box({24, 20}, {5, 32})) |
                   Mirrored(Arc({17, 38}, 5, 0, 360, 3.5f))},
      {"calendar", (Box({24, 22}, {36, 32}, 4) - Box({24, 18}, {28, 17}, 1)) | Mirrored(Box({15, 39}, {5, 9}, 2)) |
                       Box({18, 19}, {6, 6}, 1) | Box({30, 19}, {6, 6}, 1)},
      {"clock", (Disc(middle, 19) - Disc(middle, 14)) | Stroke({{24, 33}, {24, 24}, {31, 19}}, 4.5f)},
      {"lock", Lock(0)},
      {"unlock", Lock(-9)},
      {"play", Polygon({{14, 8}, {40, 24}, {14, 40}}, 2)},
      {"pause", Mirrored(Box({15, 24}, {10, 32}, 2))},
      {"exit", (Box({18, 24}, {24, 36}, 4) - Box({20, 24}, {18, 26}, 1)) | Stroke({{20, 24}, {39, 24}}, 5) |
                   Stroke({{33, 32}, {41, 24}, {33, 16}}, 5)},
      {"flag", Stroke({{11, 6}, {11, 42}}, 4.5f) | Polygon({{14, 40}, {40, 33}, {14, 20}}, 1)},
      {"map", Polygon({{5, 36}, {17, 41}, {17, 13}, {5, 8}}, 1) | Polygon({{20, 41}, {29, 36}, {29, 8}, {20, 13}}, 1) |
                  Polygon({{32, 36}, {43, 41}, {43, 13}, {32, 8}}, 1)},
      {"pin", (Disc({24, 29}, 14) | Polygon({{12, 23}, {36, 23}, {24, 4}}, 1)) - Disc({24, 29}, 5.5f)},
      {"list", Disc({9, 36}, 3.5f) | Disc({9, 24}, 3.5f) | Disc({9, 12}, 3.5f) | Stroke({{19, 36}, {41, 36}}, 5) |
                   Stroke({{19, 24}, {41, 24}}, 5) | Stroke({{19, 12}, {41, 12}}, 5)},
      {"grid", Mirrored(Box({14, 34}, {16, 16}, 3) | Box({14, 14}, {16, 16}, 3))},
      {"coin", (Disc(middle, 19) - (Disc(middle, 15) - Disc(middle, 13))) - Box(middle, {5, 15}, 1)},
      {"gem", Polygon({{24, 6}, {5, 29}, {13, 40}, {35, 40}, {43, 29}}, 1) -
                  (Stroke({{7, 29}, {41, 29}}, 2) | Stroke({{16, 29}, {24, 9}, {32, 29}}, 2))},
      {"cash", (Box(middle, {40, 24}, 3) - Disc(middle, 8)) | Disc(middle, 4.5f)},
      {"medal",
       (Disc({24, 18}, 13) - Star({24, 18}, 8)) | Mirrored(Polygon({{10, 43}, {18, 43}, {23, 32}, {17, 29}}, 0.5f))},

      // Sound and talk
      {"sound", Speaker() | Arc({24, 24}, 8, -50, 50, 4) | Arc({24, 24}, 16, -50, 50, 4)},
      {"sound_off", Speaker() | Stroke({{31, 30}, {43, 18}}, 4) | Stroke({{31, 18}, {43, 30}}, 4)},
      {"music", Disc({13, 12}, 6.5f) | Disc({34, 16}, 6.5f) | Stroke({{18, 12}, {18, 36}, {39, 40}, {39, 16}}, 4) |
                    Polygon({{18, 29}, {18, 36}, {39, 40}, {39, 33}})},
      {"microphone", Microphone()},
      {"microphone_off", Without(Microphone())},
      {"eye", Eye()},
      {"eye_off", Without(Eye())},

      // Hands on the controls
      {"shoot", Bullet({13, 22}) | Bullet({24, 26}) | Bullet({35, 22})},
      {"aim", Arc(middle, 13, 0, 360, 4) | Stroke({{24, 43}, {24, 31}}) | Stroke({{24, 5}, {24, 17}}) |
                  Stroke({{5, 24}, {17, 24}}) | Stroke({{43, 24}, {31, 24}})},
      {"reload", Arc(middle, 16, 110, 400, 4.5f) | Polygon({{44, 30}, {28, 30}, {36, 42}}, 0.5f) |
                     Scaled(Bullet({24, 22}), 0.75f)},
      {"rifle", Rifle()},
      {"pistol", Pistol()},
      {"knife", Knife()},
      {"fist", (Box({24, 27}, {32, 22}, 7) | Box({24, 12}, {20, 14}, 3)) -
                   (Stroke({{16.5f, 40}, {16.5f, 27}}, 2) | Stroke({{24, 40}, {24, 27}}, 2) |
                    Stroke({{31.5f, 40}, {31.5f, 27}}, 2) | Stroke({{10, 22}, {28, 22}}, 2))},
      {"grenade", Grenade()},
      {"jump", Jumping()},
      {"crouch", Crouching()},
      {"lie", Lying()},
      {"stand", Standing()},
      {"run", Runner()},
      {"hand", Box({24, 16}, {22, 20}, 7) | Box({15.5f, 30}, {4.6f, 18}, 2.3f) | Box({21.2f, 33}, {4.6f, 20}, 2.3f) |
                   Box({26.9f, 33}, {4.6f, 20}, 2.3f) | Box({32.6f, 30}, {4.6f, 18}, 2.3f) |
                   Stroke({{15, 13}, {7, 23}}, 5)},
      {"door",
       (Box({24, 24}, {28, 38}, 2) - Box({24, 23}, {20, 32})) | Polygon({{15, 9}, {15, 38}, {28, 33}, {28, 5}}, 0.5f)},
      {"camera", (Box({24, 21}, {38, 26}, 5) | Box({24, 34}, {16, 8}, 3)) - (Disc({24, 21}, 9) - Disc({24, 21}, 5.5f))},
      {"shield", Mirrored(Polygon({{24, 43}, {8, 37}, {9, 20}, {24, 5}}, 1))},
      {"medkit",
       (Box({24, 21}, {38, 28}, 5) - (Box({24, 21}, {18, 6}) | Box({24, 21}, {6, 18}))) | Arc({24, 33}, 7, 0, 180, 4)},
      {"skull", (Disc({24, 27}, 16) | Box({24, 12}, {18, 14}, 3)) -
                    (Mirrored(Disc({17, 25}, 4.8f)) | Polygon({{24, 20}, {21, 15}, {27, 15}}) |
                     Stroke({{21, 10}, {21, 5}}, 2) | Stroke({{27, 10}, {27, 5}}, 2))},
      {"lightning", Polygon({{28, 44}, {10, 21}, {22, 21}, {19, 4}, {38, 28}, {26, 28}}, 1)},
      {"fire", Polygon({{24, 44}, {33, 30}, {37, 34}, {39, 19}, {32, 7}, {16, 7}, {9, 18}, {13, 28}, {18, 25}}, 2) -
                   Polygon({{25, 24}, {30, 15}, {26, 8}, {21, 8}, {18, 15}}, 0.5f)},

      // Vehicles
      {"car", Car()},
      {"wheel", (Disc(middle, 20) - Disc(middle, 15)) | Disc(middle, 5.5f) | Stroke({{7, 26}, {41, 26}}, 4.5f) |
                    Stroke({{24, 24}, {24, 7}}, 5)},
      {"fuel", (Box({18, 23}, {24, 34}, 3) - Box({18, 31}, {15, 10}, 1)) |
                   Stroke({{30, 18}, {37, 18}, {38, 31}, {33, 37}}, 3.5f) | Stroke({{4, 7}, {32, 7}}, 4)},
      {"horn",
       Polygon({{8, 20}, {20, 20}, {36, 9}, {36, 39}, {20, 28}, {8, 28}}, 1.5f) | Arc({36, 24}, 7, -60, 60, 3.5f)},
      {"helicopter", Stroke({{6, 39}, {42, 39}}, 4) | Stroke({{26, 38}, {26, 32}}, 4) |
                         (Disc({28, 23}, 11) - Polygon({{30, 30}, {38, 24}, {30, 22}})) |
                         Stroke({{19, 25}, {5, 28}, {5, 33}}, 4.5f) | Stroke({{17, 7}, {38, 7}}, 3.5f) |
                         Stroke({{24, 13}, {23, 8}}, 3) | Stroke({{32, 13}, {33, 8}}, 3)},
      {"parachute", (Disc({24, 26}, 19) & Box({24, 36}, {48, 20})) | Stroke({{7, 26}, {24, 9}, {41, 26}}, 2.5f) |
                        Stroke({{18, 26}, {24, 9}, {30, 26}}, 2.5f) | Disc({24, 8}, 4)},
  };
}

}  // namespace

const std::map<std::string, Figure>& Icons() {
  static const std::map<std::string, Figure> icons = Draw();
  return icons;
}
