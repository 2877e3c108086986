/*
 * Times whole pictures, culling alone and particles, and also takes draw calls and memory. Scenes
 * are built by functions that Open registers, loads and steps once, so that a benchmark which
 * starts its timing afterwards does not count the loading. Where there is a window, it is made
 * before the scene opens. Reading a pixel makes the caller wait until the picture is finished.
 */
#include "benchmarks/Bench.h"
#include "engine/Frame.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Sight.h"
#include "engine/picture/Visibility.h"
#include "engine/picture/gpu/PictureWindow.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/picture/renderers/Particles.h"

namespace {

// Place and scale are local, so that the box follows its parent.
MeshRenderer& AddBox(SceneObject& parent, const Ref<Material>& material, Vector3 position, Vector3 size) {
  SceneObject& object = SceneObject::Create("box", &parent);
  object.SetLocalPosition(position);
  object.SetLocalScale(size);
  MeshRenderer& box = object.Add<MeshRenderer>();
  box.mesh = Mesh::Box();
  box.materials = {material};
  box.tint = {Random::Shared().Value(), Random::Shared().Value(), Random::Shared().Value()};
  return box;
}

void AddCamera(Vector3 position, Vector3 target) {
  Camera& camera = SceneObject::Create("camera").Add<Camera>();
  camera.isMain = true;
  camera.object.SetPosition(position);
  camera.object.LookAt(target);
}

/// Walls, crates and towers on 100 x 100 metres, and people of 12 boxes each with a look of their own.
void BuildArena() {
  Random& random = Random::Shared();
  SceneObject& level = SceneObject::Create("level");
  const Ref<Material> plain = Resources::Create<Material>();
  // With its centre at -0.5 and a height of 1 its top is at 0, where the others stand with their
  // centres at half their height.
  AddBox(level, plain, {0, -0.5f, 0}, {100, 1, 100}).isStatic = true;
  for (int i = 0; i < 1500; ++i) {
    // Every thirtieth box may reach 15 metres, which makes 50 possible towers; the rest end at 3.
    const float height = random.Range(0.5f, i % 30 == 0 ? 15.0f : 3.0f);
    // Depth starts at -35, which keeps the strip by the camera at z = -46 open.
    const Vector3 place{random.Range(-50.0f, 50.0f), height / 2, random.Range(-35.0f, 50.0f)};
    AddBox(level, plain, place, {random.Range(0.5f, 4.0f), height, random.Range(0.5f, 4.0f)}).isStatic = true;
  }
  for (int i = 0; i < 10; ++i) {
    SceneObject& person = SceneObject::Create("person");
    person.SetPosition({i * 2.0f - 9, 1, -38 + i % 3 * 2.0f});
    // One for each person, shared by that person's 12 boxes.
    Material& look = Resources::Create<Material>();
    look.shader = "Character";
    look.switches = {"RIMLIGHT_ON"};
    look.colors = {{"_RimColor", Color{1, 0, 0, 1}}, {"_ThroughWallsColor", Color{1, 0, 0, 0.5f}}};
    // Three columns by four rows: part 7 is at x = 0, y = 0.1.
    for (int part = 0; part < 12; ++part)
      AddBox(person, look, {part % 3 * 0.3f - 0.3f, part / 3 * 0.45f - 0.8f, 0}, {0.28f, 0.43f, 0.3f});
  }
  AddCamera({0, 4, -46}, {0, 1, -20});
}

void Open(const char* name, void (*build)()) {
  Scenes::Register(name, build);
  Scenes::Load(name);
  Frame::Step(1 / 60.0f);
}

BENCH("a frame of an arena with 10 characters at 1280 x 720, all around, drawn by the processor", "ms", 50) {
  const auto window = PictureWindow::Offscreen(1280, 720);
  Open("arena", BuildArena);
  constexpr int frames = 120;
  return Milliseconds([&] {
           for (int i = 0; i < frames; ++i) {
             // 120 turns of 3 degrees make a full circle, so each run looks once in all
             // directions.
             Camera::Main()->object.TurnInWorld({0, 360.0f / frames, 0});
             Frame::Step(1 / 60.0f);
             window->Pixel(0, 0);  // waits for the picture
           }
         }) /
         frames;
}

BENCH("the same picture", "draw calls", 150) {
  const auto window = PictureWindow::Offscreen(1280, 720);
  Open("arena", BuildArena);
  Frame::Step(1 / 60.0f);
  return Picture::DrawCalls();
}

/// One of the system where there is a display.
std::unique_ptr<PictureWindow> ShowABox() {
  auto window = std::getenv("DISPLAY") ? PictureWindow::Open("A box", 1280, 720) : PictureWindow::Offscreen(1280, 720);
  Open("box", [] {
    AddBox(SceneObject::Create("level"), Resources::Create<Material>(), {}, Vector3::One);
    AddCamera({2, 2, -4}, {});
  });
  window->Pixel(0, 0);  // waits for the picture
  return window;
}

BENCH("a program's first picture, of a box", "ms", 280) {
  // The returned window is dropped within the timed call, so closing it counts too.
  return MillisecondsOnce([] { ShowABox(); });
}
BENCH("memory of a program with a box in its window", "MB", 55) {
  // Kept in a variable, so that the window is still open when the memory is read.
  const auto window = ShowABox();
  return OwnMegabytes();
}

void BuildCity() {
  SceneObject& level = SceneObject::Create("level");
  const Ref<Material> plain = Resources::Create<Material>();
  // 200 to a row and 3 apart: box 201 is at x = -297, z = 3.
  for (int i = 0; i < 20'000; ++i)
    AddBox(level, plain, {i % 200 * 3.0f - 300, 0, i / 200 * 3.0f}, Vector3::One).isStatic = true;
  for (int i = 0; i < 500; ++i) AddBox(level, plain, {i % 25 - 12.0f, 2, i / 25 + 5.0f}, Vector3::One / 2);
  AddCamera({0, 3, 0}, {0, 3, 10});
}

BENCH("culling and gathering 20,000 static boxes and 500 moving ones", "ms", 0.3) {
  Open("city", BuildCity);
  const std::vector<Ref<MeshRenderer>> boxes = Scenes::FindAll<MeshRenderer>();
  DrawList list;
  float height = 2;
  return Milliseconds([&] {
    height = 4 - height;
    // Takes the last 500, for BuildCity makes the boxes that are not static after all the others.
    // This needs FindAll to list them in the order of their creation.
    for (std::size_t i = boxes.size() - 500; i < boxes.size(); ++i)
      boxes[i]->object.SetLocalPosition(boxes[i]->object.LocalPosition() + Vector3{0, height - 2, 0});
    const Camera& camera = *Camera::Main();
    // The camera looks first, then what it sees is collected into the list and put into batches,
    // all between Begin and End. No frame is stepped here, so the rest of a frame's work stays out
    // of the time.
    Visibility::Begin();
    list.Begin(camera.object.Position(), camera.object.Rotation(), false);
    Visibility::Look(camera);
    Visibility::CollectSeen(camera, Sight(camera), list);
    list.Batches();
    Visibility::End();
  });
}

BENCH("a frame with 50 moving emitters of 150 particles each, without drawing", "ms", 0.05) {
  std::vector<Ref<SceneObject>> emitters;
  for (int i = 0; i < 50; ++i) {
    SceneObject& emitter = SceneObject::Create("emitter");
    Particles& sparks = emitter.Add<Particles>();
    // 200 a second that live 0.75 seconds on average make 150 at a time.
    sparks.rate = 200;
    sparks.lifetime = {0.5f, 1};
    sparks.speed = {1, 3};
    sparks.gravity = {0, -9.81f, 0};
    emitters.push_back(emitter);
  }
  // Two seconds are twice the longest lifetime, so the number of particles is steady when the
  // timing starts.
  for (int i = 0; i < 120; ++i) Frame::Step(1 / 60.0f);
  return Milliseconds([&] {
    for (const Ref<SceneObject>& emitter : emitters) emitter->Move({0.1f, 0, 0});
    Frame::Step(1 / 60.0f);
  });
}

}  // namespace
