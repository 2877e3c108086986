/*
 * Plays clips through OpenAL on a stock of channels, which are OpenAL sources made once when the
 * device opens. A channel goes from the free ones to a caller, who keeps its number, with 0 for
 * none. Stop brings it back at once; LetEnd puts it among the ending ones, which are looked
 * through when a channel is next asked for. All this state hangs on the thread's open device and
 * goes with it, so callers must set their numbers to 0 once HasMoved has given true.
 */
#include "engine/sound/SoundDevice.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <AL/efx.h>

#include <chrono>
#include <optional>

#include "engine/sound/AudioClip.h"

namespace {

struct Buffer {
  Ref<AudioClip> clip;
  ALuint name;
};

struct Device {
  ALCdevice* device;
  ALCcontext* context;
  std::vector<Buffer> buffers;
  std::vector<ALuint> free;    // channels that play nothing
  std::vector<ALuint> ending;  // and those that soon will
  ALuint filter = 0;           // lends its settings to one channel after the other
};
thread_local std::unique_ptr<Device> open;

using WallClock = std::chrono::steady_clock;
thread_local std::optional<WallClock::time_point> nextTry;  // to find other hardware, while all is unplugged

constexpr int mostChannels = 64;
constexpr float slowest = 0.01f;

// Gives the OpenAL buffer with the clip's samples, which are unpacked at the first use and shared
// by the channels that play it. Buffers whose clip is gone are deleted on the way.
ALuint BufferOf(const AudioClip& clip) {
  std::erase_if(open->buffers, [](const Buffer& b) {
    if (b.clip) return false;
    // Clears an older error, so that the one asked for below can only come from the deletion.
    alGetError();
    alDeleteBuffers(1, &b.name);  // fails while a channel still plays the end of it
    return alGetError() == AL_NO_ERROR;
  });
  for (const Buffer& b : open->buffers)
    if (b.clip.Get() == &clip) return b.name;
  ALuint name = 0;
  alGenBuffers(1, &name);
  const std::vector<int16_t> samples = clip.Unpacked();
  alBufferData(name, clip.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data(),
               static_cast<ALsizei>(samples.size() * sizeof(int16_t)), clip.rate);
  open->buffers.push_back({const_cast<AudioClip*>(&clip), name});
  return name;
}

/// Back to the free ones, without a clip that might be released.
void Free(ALuint channel) {
  // OpenAL refuses to change the buffer of a channel that plays, so it is stopped first.
  alSourceStop(channel);
  alSourcei(channel, AL_BUFFER, 0);
  open->free.push_back(channel);
}

void TakeBackEndedChannels() {
  std::erase_if(open->ending, [](ALuint channel) {
    ALint state = 0;
    alGetSourcei(channel, AL_SOURCE_STATE, &state);
    if (state == AL_PLAYING) return false;
    Free(channel);
    return true;
  });
}

ALuint TakeChannel() {
  // This does more than ask: channels that have ended are among the free ones afterwards.
  if (!SoundDevice::HasFreeChannel()) return 0;
  const ALuint channel = open->free.back();
  open->free.pop_back();
  return channel;
}

void SetBrightness(ALuint channel, float brightness) {
  alFilterf(open->filter, AL_LOWPASS_GAINHF, std::clamp(brightness, 0.0f, 1.0f));
  // OpenAL copies the filter's settings when it is attached, so it must be attached anew after
  // each change.
  alSourcei(channel, AL_DIRECT_FILTER, static_cast<ALint>(open->filter));
}

void Open(ALCdevice* device, const std::vector<ALCint>& wishes) {
  ALCcontext* context = device ? alcCreateContext(device, wishes.data()) : nullptr;
  if (!context || !alcMakeContextCurrent(context)) {
    if (!nextTry) Log::Info("there is no sound hardware: the game runs silently");
    if (context) alcDestroyContext(context);
    if (device) alcCloseDevice(device);
    return;
  }
  open = std::make_unique<Device>(Device{device, context});
  alGenFilters(1, &open->filter);
  alFilteri(open->filter, AL_FILTER_TYPE, AL_FILTER_LOWPASS);
  // How loud a sound is at its distance is worked out by the game.
  alDistanceModel(AL_NONE);
  for (int i = 0; i < mostChannels; ++i) {
    ALuint channel = 0;
    alGenSources(1, &channel);
    // There may be fewer than 64 to get; the game then makes do with those made so far.
    if (alGetError() != AL_NO_ERROR) break;
    open->free.push_back(channel);
  }
}

}  // namespace

void SoundDevice::Open() {
  // Many sounds at once grow dense instead of being cut off.
  if (!open) ::Open(alcOpenDevice(nullptr), {ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0});
}

void SoundDevice::OpenForMeasuring() {
  if (open) return;
  ::Open(alcLoopbackOpenDeviceSOFT(nullptr),
         {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT, ALC_FREQUENCY,
          SoundDevice::measuredRate, ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0});
}

std::vector<float> SoundDevice::Render(float seconds) {
  const int count = open ? Rounded(seconds * measuredRate) : 0;
  // Half a second makes 24000 frames of two samples each, so 48000 floats.
  std::vector<float> samples(2 * count);
  if (count > 0) alcRenderSamplesSOFT(open->device, samples.data(), count);
  return samples;
}

void SoundDevice::Close() {
  if (!open) return;
  // A context should not be current when it is destroyed, and must be gone before its device
  // closes.
  alcMakeContextCurrent(nullptr);
  alcDestroyContext(open->context);
  alcCloseDevice(open->device);
  open.reset();
}

bool SoundDevice::IsOpen() { return open != nullptr; }

// Looks for other hardware in the same call that finds the device lost, then no sooner than two
// seconds after each failure. Only such a loss sets nextTry, so a machine that was silent from the
// start is not searched again.
bool SoundDevice::HasMoved() {
  if (open) {
    ALCint isConnected = ALC_TRUE;
    alcGetIntegerv(open->device, ALC_CONNECTED, 1, &isConnected);
    if (isConnected) return false;
    Close();
    nextTry = WallClock::now();
  }
  if (!nextTry || WallClock::now() < *nextTry) return false;
  Open();
  if (!open) {
    nextTry = WallClock::now() + std::chrono::seconds(2);
    return false;
  }
  nextTry.reset();
  return true;
}

void SoundDevice::SetPaused(bool isPaused) {
  if (open) (isPaused ? alcDevicePauseSOFT : alcDeviceResumeSOFT)(open->device);
}

// A new channel starts at fromTime; one that is already taken ignores it and only follows the
// changes, so a jump in time needs Stop before. Where no channel is taken the number stays 0, and
// the next call tries again.
void SoundDevice::Play(uint32_t& channel, const AudioClip& clip, double fromTime, const Heard& heard) {
  if (!open) return;
  const bool isNew = channel == 0;
  if (isNew) {
    if (heard.volume <= 0 || heard.pitch < slowest) return;  // it takes a channel once it is heard
    channel = TakeChannel();
    if (channel == 0) return;
    alSourcei(channel, AL_BUFFER, static_cast<ALint>(BufferOf(clip)));
    alSourcef(channel, AL_SEC_OFFSET, static_cast<float>(fromTime));
    alSourcei(channel, AL_SOURCE_RELATIVE, AL_TRUE);
  }
  alSourcef(channel, AL_GAIN, std::clamp(heard.volume, 0.0f, 1.0f));
  alSourcei(channel, AL_LOOPING, heard.isLooping);
  SetBrightness(channel, heard.brightness);
  // OpenAL is right-handed: forward is -z.
  alSource3f(channel, AL_POSITION, heard.way.x, heard.way.y, -heard.way.z);
  alSourcef(channel, AL_SOURCE_RADIUS, heard.width);
  // Left to itself OpenAL places only mono clips; a stereo clip that has a way must be forced.
  alSourcei(channel, AL_SOURCE_SPATIALIZE_SOFT, heard.way == Vector3::Zero ? AL_AUTO_SOFT : AL_TRUE);

  // Below 0.01 the sound is paused and keeps its last pitch, as OpenAL takes none of 0 or less.
  const bool stands = heard.pitch < slowest;
  if (!stands) alSourcef(channel, AL_PITCH, heard.pitch);
  ALint state = 0;
  alGetSourcei(channel, AL_SOURCE_STATE, &state);
  if (stands && state == AL_PLAYING) alSourcePause(channel);
  // A channel that has run out is stopped, not paused, and so is not started a second time.
  if (!stands && (isNew || state == AL_PAUSED)) alSourcePlay(channel);
}

void SoundDevice::Stop(uint32_t& channel) {
  if (const ALuint taken = std::exchange(channel, 0); open && taken) Free(taken);
}

void SoundDevice::LetEnd(uint32_t& channel) {
  if (const ALuint taken = std::exchange(channel, 0); open && taken) open->ending.push_back(taken);
}

bool SoundDevice::HasFreeChannel() {
  if (!open) return false;
  TakeBackEndedChannels();
  return !open->free.empty();
}
