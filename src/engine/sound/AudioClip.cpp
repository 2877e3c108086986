#include "engine/sound/AudioClip.h"

#include <sndfile.h>

#include <cstring>

namespace {

/// Lets the library read from memory as if from a file.
struct MemoryFile {
  std::string_view bytes;
  sf_count_t position = 0;

  static MemoryFile& Of(void* self) { return *static_cast<MemoryFile*>(self); }
  static sf_count_t Size(void* self) { return std::ssize(Of(self).bytes); }
  static sf_count_t Tell(void* self) { return Of(self).position; }
  static sf_count_t Seek(sf_count_t offset, int whence, void* self) {
    const sf_count_t start = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? Tell(self) : Size(self);
    return Of(self).position = std::clamp<sf_count_t>(start + offset, 0, Size(self));
  }
  static sf_count_t Read(void* to, sf_count_t count, void* self) {
    count = std::min(count, Size(self) - Tell(self));
    std::memcpy(to, Of(self).bytes.data() + Tell(self), count);
    Of(self).position += count;
    return count;
  }
  static sf_count_t Write(const void*, sf_count_t, void*) { return 0; }
};

constexpr int mostClipChannels = 2;
constexpr sf_count_t longestClip = 20 * 60;  // seconds

}  // namespace

DESCRIBE(AudioClip, Asset) {
  FIELD(rate);
  FIELD(channels);
  FIELD(samples);
}

float AudioClip::Length() const {
  return rate > 0 && channels > 0 ? static_cast<float>(samples.size() / channels) / static_cast<float>(rate) : 0;
}

bool AudioClip::Decode(std::string_view file) {
  samples.clear();
  const auto fail = [&](std::string_view reason) {
    Log::Error("the sound \"", name, "\" cannot be read and stays silent: ", reason);
    return false;
  };

  MemoryFile memory{file};
  SF_VIRTUAL_IO access{MemoryFile::Size, MemoryFile::Seek, MemoryFile::Read, MemoryFile::Write, MemoryFile::Tell};
  SF_INFO info{};
  const std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> opened(sf_open_virtual(&access, SFM_READ, &info, &memory),
                                                           sf_close);
  if (!opened) return fail(sf_strerror(nullptr));
  if (info.channels > mostClipChannels) return fail("it has more than two channels");
  if (info.samplerate <= 0 || info.frames <= 0) return fail("it is empty");
  if (info.frames / info.samplerate > longestClip) return fail("it is longer than 20 minutes");

  // The header may promise more than there is.
  std::vector<int16_t> block(4096 * info.channels);
  while (const sf_count_t read = sf_read_short(opened.get(), block.data(), std::ssize(block)))
    samples.insert(samples.end(), block.begin(), block.begin() + read);
  if (samples.empty()) return fail("it holds no samples");
  rate = info.samplerate;
  channels = info.channels;
  return true;
}
