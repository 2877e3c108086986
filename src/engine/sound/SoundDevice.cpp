#include "engine/sound/SoundDevice.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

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
};
thread_local std::unique_ptr<Device> open;

constexpr int mostChannels = 64;
constexpr float slowest = 0.01f;

ALuint BufferOf(const AudioClip& clip) {
  std::erase_if(open->buffers, [](const Buffer& b) {
    if (b.clip) return false;
    alGetError();
    alDeleteBuffers(1, &b.name);  // fails while a channel still plays the end of it
    return alGetError() == AL_NO_ERROR;
  });
  for (const Buffer& b : open->buffers)
    if (b.clip.Get() == &clip) return b.name;
  ALuint name = 0;
  alGenBuffers(1, &name);
  alBufferData(name, clip.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, clip.samples.data(),
               static_cast<ALsizei>(clip.samples.size() * sizeof(int16_t)), clip.rate);
  open->buffers.push_back({const_cast<AudioClip*>(&clip), name});
  return name;
}

/// Back to the free ones, without a clip that might be released.
void Free(ALuint channel) {
  alSourceStop(channel);
  alSourcei(channel, AL_BUFFER, 0);
  open->free.push_back(channel);
}

ALuint TakeChannel() {
  std::erase_if(open->ending, [](ALuint channel) {
    ALint state = 0;
    alGetSourcei(channel, AL_SOURCE_STATE, &state);
    if (state == AL_PLAYING) return false;
    Free(channel);
    return true;
  });
  if (open->free.empty()) return 0;
  const ALuint channel = open->free.back();
  open->free.pop_back();
  return channel;
}

}  // namespace

void SoundDevice::Open() {
  if (open) return;
  ALCdevice* device = alcOpenDevice(nullptr);
  ALCcontext* context = device ? alcCreateContext(device, nullptr) : nullptr;
  if (!context || !alcMakeContextCurrent(context)) {
    Log::Info("there is no sound hardware: the game runs silently");
    if (context) alcDestroyContext(context);
    if (device) alcCloseDevice(device);
    return;
  }
  open = std::make_unique<Device>(Device{device, context});
  // How loud a sound is at its distance is worked out by the game.
  alDistanceModel(AL_NONE);
  for (int i = 0; i < mostChannels; ++i) {
    ALuint channel = 0;
    alGenSources(1, &channel);
    if (alGetError() != AL_NO_ERROR) break;
    open->free.push_back(channel);
  }
}

void SoundDevice::Close() {
  if (!open) return;
  alcMakeContextCurrent(nullptr);
  alcDestroyContext(open->context);
  alcCloseDevice(open->device);
  open.reset();
}

bool SoundDevice::IsOpen() { return open != nullptr; }

void SoundDevice::SetPaused(bool isPaused) {
  if (open) (isPaused ? alcDevicePauseSOFT : alcDeviceResumeSOFT)(open->device);
}

void SoundDevice::Play(uint32_t& channel, const AudioClip& clip, double fromTime, const Heard& heard) {
  if (!open) return;
  const bool isNew = channel == 0;
  if (isNew) {
    if (heard.volume <= 0) return;  // it takes a channel once it is heard
    channel = TakeChannel();
    if (channel == 0) return;
    alSourcei(channel, AL_BUFFER, static_cast<ALint>(BufferOf(clip)));
    alSourcef(channel, AL_SEC_OFFSET, static_cast<float>(fromTime));
    alSourcei(channel, AL_SOURCE_RELATIVE, AL_TRUE);
  }
  alSourcef(channel, AL_GAIN, std::clamp(heard.volume, 0.0f, 1.0f));
  alSourcei(channel, AL_LOOPING, heard.isLooping);
  // OpenAL is right-handed: forward is -z.
  alSource3f(channel, AL_POSITION, heard.direction.x, heard.direction.y, -heard.direction.z);
  alSourcei(channel, AL_SOURCE_SPATIALIZE_SOFT, heard.direction == Vector3::Zero ? AL_AUTO_SOFT : AL_TRUE);

  const bool stands = heard.pitch < slowest;
  if (!stands) alSourcef(channel, AL_PITCH, heard.pitch);
  ALint state = 0;
  alGetSourcei(channel, AL_SOURCE_STATE, &state);
  if (stands && state == AL_PLAYING) alSourcePause(channel);
  if (!stands && (isNew || state == AL_PAUSED)) alSourcePlay(channel);
}

void SoundDevice::Stop(uint32_t& channel) {
  if (const ALuint taken = std::exchange(channel, 0); open && taken) Free(taken);
}

void SoundDevice::LetEnd(uint32_t& channel) {
  if (const ALuint taken = std::exchange(channel, 0); open && taken) open->ending.push_back(taken);
}
