#pragma once

#include <cstdint>

/// The clocks of this client. All but the device's stand still while a frame runs.
class Clock {
 public:
  /// Seconds of game time: scaled, and behind real time after a hitch.
  static double GameTime();
  /// The last frame's length in game time. Inside a physics step, the length of the step.
  static float FrameTime();
  /// Seconds since the start that the application was in the foreground: neither scaled nor cut.
  static double RealTime();
  static float RealFrameTime();
  static int FrameNumber();

  static float TimeScale();
  static void SetTimeScale(float scale);

  /// Unix seconds by the device; runs in the background too.
  static int64_t DeviceTime();
  /// The same in the device's own time zone.
  static int64_t LocalDeviceTime();
  /// Seconds that nobody can set back, also within a frame and on other threads: for servers and measurements.
  static double SteadyTime();

  static constexpr float PhysicsStep = 0.02f;
  static constexpr float LongestFrame = 0.333f;

  /// For tests: the device's clock stands at this time until it is set again.
  static void SetDeviceTime(int64_t unixSeconds, int zoneSeconds = 0);

 private:
  friend class Frame;
  static void Advance(float realSeconds);
  /// Takes one physics step off the time that is due; says whether there was one.
  static bool BeginPhysicsStep();
  static void EndPhysicsSteps();
};
