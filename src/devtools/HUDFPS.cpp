/*
 * Samples the frame rate and writes it to two labels while isActive is set. Update notices a
 * change of that flag and lets Switch start or stop the work. From then on Update adds up the
 * rates of single frames, FPS turns them into a sample every frequency seconds, and updateMidFPS
 * takes the mean of the samples kept.
 */
#include "devtools/HUDFPS.h"

#include <numeric>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/widgets/Label.h"

DESCRIBE(HUDFPS, Component) {
  FIELD(PanelFPS).Required();
  FIELD(lbFPS).Required();
  FIELD(lbAnother).Required();
  OPERATION(updateMidFPS);
}

thread_local bool HUDFPS::isActive = false;

void HUDFPS::Update() {
  if (PanelFPS->IsActiveSelf() != isActive) Switch(isActive);
  if (!isActive || Clock::FrameTime() == 0) return;
  // The pace of the game is divided out: at half pace a frame of 0.01 game seconds gives 0.5 /
  // 0.01 = 50, the rate in real time.
  accum += Clock::TimeScale() / Clock::FrameTime();
  ++frames;
}

void HUDFPS::Switch(bool isOn) {
  PanelFPS->SetActive(isOn);
  _sampling.Stop();
  // Both timers end here before they are started anew; otherwise switching off and on would leave
  // two of each running.
  CancelCalls("updateMidFPS");
  if (!isOn) return;
  _rates = {};
  accum = 0;
  frames = 0;
  _sampling = StartRoutine(FPS());
  CallLater("updateMidFPS", 5, updateTime);
}

/// While the game's time stands still there are no frames to count.
Routine HUDFPS::FPS() {
  // At half a second each these cover the last 160 seconds. Only the mean forgets older samples;
  // the extremes hold since the start.
  constexpr std::size_t mostKept = 320;
  for (;; co_await Seconds(frequency)) {
    if (frames > 0) {
      _rates.current = accum / static_cast<float>(frames);
      _rates.lowest = std::min(_rates.lowest, _rates.current);
      _rates.highest = std::max(_rates.highest, _rates.current);
      _rates.latest.push_back(_rates.current);
      if (_rates.latest.size() > mostKept) _rates.latest.pop_front();
    }
    accum = 0;
    frames = 0;
    UpdateLabels();
  }
}

void HUDFPS::updateMidFPS() {
  const auto& latest = _rates.latest;
  if (!latest.empty())
    _rates.mean = std::accumulate(latest.begin(), latest.end(), 0.0f) / static_cast<float>(latest.size());
}

void HUDFPS::UpdateLabels() const {
  // Before the first sample the rate is 0, which would look slow; the label stays yellow then, as
  // it does from 10 up to 30.
  const bool isSlow = _rates.current < 10 && !_rates.latest.empty();
  lbFPS->color = _rates.current >= 30 ? Color{0, 1, 0} : isSlow ? Color{1, 0, 0} : Color{1, 0.92f, 0.02f};
  lbFPS->text = "FPS: " + Text(_rates.current);
  lbAnother->text = Join("MID: ", Text(_rates.mean), " / MIN: ", Text(_rates.lowest), "\nMAX: ", Text(_rates.highest),
                         " / PING: ", Network::RoundTripTime());
}

std::string HUDFPS::Text(float rate) const { return Fixed(rate, std::clamp(nbDecimal, 0, 10)); }
