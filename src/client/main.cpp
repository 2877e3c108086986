#include <malloc.h>

#include <atomic>
#include <chrono>
#include <cmath>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <random>
#include <thread>

#include "backend/ZAVServer.h"
#include "client/FirstScene.h"
#include "client/InputScript.h"
#include "client/LocalServices.h"
#include "client/Options.h"
#include "client/Profile.h"
#include "client/SleepWatch.h"
#include "devtools/Tools.h"
#include "engine/Frame.h"
#include "engine/core/Clock.h"
#include "engine/core/Failures.h"
#include "engine/core/Scenes.h"
#include "engine/device/Application.h"
#include "engine/device/Screen.h"
#include "engine/http/Http.h"
#include "engine/http/HttpForm.h"
#include "engine/maths/Random.h"
#include "engine/network/LocalNetwork.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/picture/gpu/PictureWindow.h"
#include "engine/sound/SoundDevice.h"
#include "engine/store/Secrets.h"

namespace {

using Time = std::chrono::steady_clock;

std::atomic<bool> wasInterrupted = false;

void Interrupt(int signal) {
  wasInterrupted = true;
  std::signal(signal, SIG_DFL);  // the second time it ends at once
}

/// Those of this machine, unless it plays on those of another.
std::unique_ptr<LocalServices> FindServices(const Options& options) {
  if (!options.services) return std::make_unique<LocalServices>(options.keys, options.profile, !options.room.empty());
  Network::SetServer(*options.services);
  Http::SetServer(*options.services);
  return nullptr;
}

InputScript ReadInput(const std::string& file) {
  std::ifstream lines(file);
  if (!file.empty() && !lines) throw WrongOption("The input file " + file + " cannot be read.");
  return InputScript(lines);
}

/// What a frame should last: as many pictures of the display as the game's wish has room for, and a little less, so
/// that the display itself does the last bit of waiting.
double FrameLength(const PictureWindow& window) {
  const double picture = 1.0 / window.RefreshRate();
  const double pictures = std::floor(1.0 / Screen::TargetFrameRate() / picture + 0.1);
  return (std::max(pictures, 1.0) - 0.1) * picture;
}

/// Waits until a frame of that length is over, and gives the time since the last one.
float WaitForFrame(Time::time_point& last, double length) {
  std::this_thread::sleep_until(last +
                                std::chrono::duration_cast<Time::duration>(std::chrono::duration<double>(length)));
  const Time::time_point now = Time::now();
  return std::chrono::duration<float>(now - std::exchange(last, now)).count();
}

/// No frame runs while the player is elsewhere.
void StayInBackground(PictureWindow& window) {
  Frame::Pause();
  while (window.IsInBackground() && !window.IsClosed() && !wasInterrupted) {
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    window.TakeEvents();
  }
  Frame::Resume();
}

/// `greeting` is a signed request to services that others may run, which shows whether the keys are theirs.
void Play(const Options& options, PictureWindow& window, InputScript& input, const HttpRequest* greeting,
          LocalServices* services) {
  const bool endsWithInput = options.isHeadless && !options.frames && !options.input.empty();
  Time::time_point last = Time::now();
  SleepWatch sleep;
  for (int frame = 1;; ++frame) {
    window.TakeEvents();
    if (sleep.HasSlept(Clock::DeviceTime(), Clock::SteadyTime()) || window.IsInBackground()) {
      StayInBackground(window);
      last = Time::now();
    }
    const float steady = 1.0f / Screen::TargetFrameRate();
    const float measured = WaitForFrame(last, options.isHeadless ? steady : FrameLength(window));
    const bool hasOthers = Room::PlayerCount() > 1;  // then it has to keep to the clock
    Frame::Step(options.isHeadless && !hasOthers ? steady : measured);
    Contain({nullptr, "input file"}, [&] { input.Step(); });
    if (services && !Network::IsConnected() && frame % Screen::TargetFrameRate() == 0) services->Find();
    if (greeting && greeting->status == 403) return;
    if (frame == options.frames || (endsWithInput && input.HasEnded())) return;
    if (Application::IsQuitting() || window.IsClosed() || wasInterrupted) return;
    window.Present();
  }
}

int Run(const Options& options) {
  InputScript input = ReadInput(options.input);
  OpenFirstScene(options.scene, options.room, options.mode);
  if (options.hasTools) Tools::Open();
  const Profile profile(options.profile);
  Secrets::OpenShared(options.keys, options.services ? Secrets::Missing::Throws : Secrets::Missing::IsMadeUp);
  const auto services = FindServices(options);
  LocalNetwork::SetOpener(&LocalNetwork::OpenOfMachine);
  const auto greeting =
      options.services || !options.room.empty() ? ZAVServer::Post(HttpForm().Add("action", "get_time")) : nullptr;
  const auto window = options.isHeadless ? PictureWindow::Offscreen(options.width, options.height)
                                         : PictureWindow::Open("Tessergrad", options.width, options.height);
  window->drawsEveryFrame = !options.isHeadless;

  if (!options.isHeadless) {
    SoundDevice::Open();
    Random::Shared().Seed(std::random_device()());  // a headless run repeats itself
  }

  Play(options, *window, input, greeting.get(), services.get());
  if (!options.screenshot.empty()) window->SaveScreenshot(options.screenshot);

  const std::string figures = Join("frames ", Clock::FrameNumber(), ", scene ", Scenes::Active(), ", objects ",
                                   Scenes::ObjectCount(), ", players ", Room::PlayerCount());
  Frame::Quit();
  SoundDevice::Close();
  if (greeting && greeting->status == 403)
    throw std::runtime_error(
        Join("the keys in ", options.keys, " are not those of ", Http::Server(), "; copy .play/services from there"));
  if (options.isHeadless) std::printf("%s, failures %d\n", figures.c_str(), Failures::Count());
  return Failures::Count() > 0;
}

}  // namespace

/// Memory that one frame gives back is needed by the next: fetching it anew from the system can take longer than
/// drawing.
static void KeepFreedMemory() {
  mallopt(M_TRIM_THRESHOLD, 64 << 20);
  mallopt(M_MMAP_THRESHOLD, 16 << 20);
}

int main(int count, char** arguments) {
  KeepFreedMemory();
  for (const int signal : {SIGINT, SIGTERM}) std::signal(signal, &Interrupt);
  try {
    const Options options = Options::Read(count, arguments);
    if (options.wantsHelp) return std::puts(Options::help + 1) < 0;
    Log::SetLevel(options.logLevel);
    return Run(options);
  } catch (const WrongOption& wrong) {
    std::fprintf(stderr, "%s\n", wrong.what());
    return 2;
  } catch (const std::exception& failure) {
    std::fprintf(stderr, "The game cannot run: %s\n", failure.what());
    return 1;
  }
}
