/*
 * Finds how slow this machine is beside the one where the goals were set, and stretches goals to
 * match. MeasureYardstick forks a child that times Work and Drawing, divides each by its usual
 * milliseconds and leaves both factors in shared memory for the parent. GoalOf later multiplies a
 * goal by one of them.
 */
#include "benchmarks/Yardstick.h"

#include <epoxy/gl.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <map>
#include <random>
#include <string_view>
#include <vector>

#include "engine/Client.h"
#include "engine/picture/gpu/PictureWindow.h"

namespace {

constexpr double usualWork = 14.4, usualDrawing = 78;  // milliseconds, where the goals were set

/// Arithmetic, memory in order and out of it.
void Work() {
  // Left at its default seed, which gives the same numbers on each machine.
  std::mt19937 random;
  std::vector<uint32_t> numbers(200'000);
  std::ranges::generate(numbers, random);
  std::map<uint32_t, uint32_t> places;
  for (size_t i = 0; i < 20'000; ++i) places[numbers[i]] = i;
  std::ranges::sort(numbers);
  // Volatile, so that the compiler cannot drop a loop whose result nobody reads.
  volatile uint32_t sum = 0;
  // The lowest bit is set to keep the divisor from being 0.
  for (const auto& [number, place] : places) sum = sum + numbers[place] % (number | 1);
}

/// Full pictures, each pixel with some light and a look into a texture.
struct Drawing {
  // The window is a member with an initializer, so it exists before this body makes its first GL
  // call.
  Drawing() {
    program = glCreateProgram();
    // One triangle without any buffer: vertices 0, 1 and 2 land at (-1, -1), (3, -1) and (-1, 3),
    // which covers the whole picture.
    Add(GL_VERTEX_SHADER, R"(#version 300 es
      out vec2 at;
      void main() {
        at = vec2(gl_VertexID % 2, gl_VertexID / 2) * 2.0;
        gl_Position = vec4(at * 2.0 - 1.0, 0, 1);
      })");
    Add(GL_FRAGMENT_SHADER, R"(#version 300 es
      precision highp float;
      in vec2 at;
      uniform sampler2D image;
      out vec4 colour;
      void main() {
        vec3 way = normalize(vec3(at - 0.5, 1));
        float light = pow(max(dot(way, normalize(vec3(1, 2, 3))), 0.0), 8.0);
        colour = vec4(texture(image, at * 4.0).rgb * light, 1);
      })");
    glLinkProgram(program);
    glUseProgram(program);
    GLuint image = 0;
    glGenTextures(1, &image);
    glBindTexture(GL_TEXTURE_2D, image);
    const std::vector<uint32_t> pixels(256 * 256, 0xff808080);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, 256, 256, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    glGenerateMipmap(GL_TEXTURE_2D);
  }

  void operator()() const {
    for (int i = 0; i < 10; ++i) glDrawArrays(GL_TRIANGLES, 0, 3);
    window->Pixel(0, 0);  // waits for the picture
  }

  void Add(GLenum kind, const char* text) const {
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    glAttachShader(program, shader);
  }

  std::unique_ptr<PictureWindow> window = PictureWindow::Offscreen(1280, 720);
  GLuint program = 0;
};

}  // namespace

Yardstick MeasureYardstick() {
  // Mapped before the fork and shared, since the child's writes to ordinary memory would not reach
  // the parent.
  void* shared = mmap(nullptr, sizeof(Yardstick), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  if (shared == MAP_FAILED) throw std::runtime_error("there is no memory to measure this machine with");
  // Both factors start at 1 and stay so if the child ends before it has measured.
  Yardstick& measured = *new (shared) Yardstick;
  if (const pid_t child = fork(); child == 0) {
    Client().Run([&] {
      measured.work = Milliseconds(Work) / usualWork;
      const Drawing draw;
      measured.drawing = Milliseconds([&] { draw(); }) / usualDrawing;
    });
    // Leaves at once, without the exit handlers and static destructors inherited from the parent.
    _exit(EXIT_SUCCESS);
  } else {
    waitpid(child, nullptr, 0);
  }
  return measured;
}

double Yardstick::GoalOf(const Bench& bench) const {
  const std::string_view unit = bench.unit;
  // Other units keep their goal. With a work factor of 1.5, a goal of 8 ms becomes 12.
  if (unit != "s" && unit != "ms" && unit != "µs" && unit != "cores") return bench.goal;
  const bool isDrawn = std::string_view(bench.name).ends_with("drawn by the processor");
  return bench.goal * (isDrawn ? drawing : work);
}
