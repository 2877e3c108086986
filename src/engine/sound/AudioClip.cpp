/*
 * Decodes sound files into 16-bit samples and can keep these as FLAC in memory instead. All of it
 * goes through libsndfile, which reads and writes a MemoryFile by callbacks. A clip holds its
 * sound either in samples or in packed: Decode fills the first, Pack moves it to the second, and
 * Unpacked returns the samples from whichever is in use without changing the clip.
 */
#include "engine/sound/AudioClip.h"

#include <sndfile.h>

#include <cstring>

namespace {

/// Lets the library read and write memory as if it were a file.
struct MemoryFile {
  std::string bytes;
  sf_count_t position = 0;

  static MemoryFile& Of(void* self) { return *static_cast<MemoryFile*>(self); }
  static sf_count_t Size(void* self) { return std::ssize(Of(self).bytes); }
  static sf_count_t Tell(void* self) { return Of(self).position; }
  static sf_count_t Seek(sf_count_t offset, int whence, void* self) {
    const sf_count_t start = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? Tell(self) : Size(self);
    // Kept within the bytes, so Read never gets a negative count: it returns 0 at the end.
    return Of(self).position = std::clamp<sf_count_t>(start + offset, 0, Size(self));
  }
  static sf_count_t Read(void* to, sf_count_t count, void* self) {
    count = std::min(count, Size(self) - Tell(self));
    std::memcpy(to, Of(self).bytes.data() + Tell(self), count);
    Of(self).position += count;
    return count;
  }
  static sf_count_t Write(const void* from, sf_count_t count, void* self) {
    MemoryFile& file = Of(self);
    // Writing may also replace earlier bytes after a seek back: 4 bytes at position 10 of 12
    // overwrite two and grow the file to 14.
    file.bytes.resize(std::max(Size(self), file.position + count));
    std::memcpy(file.bytes.data() + file.position, from, count);
    file.position += count;
    return count;
  }

  using Opened = std::unique_ptr<SNDFILE, int (*)(SNDFILE*)>;
  // The library keeps `this` for its callbacks, so the MemoryFile must stay in place and outlive
  // the handle. Callers declare it first, so that it is destroyed last.
  Opened Open(int mode, SF_INFO& info) {
    SF_VIRTUAL_IO access{Size, Seek, Read, Write, Tell};
    return {sf_open_virtual(&access, mode, &info, this), sf_close};
  }
};

constexpr int mostClipChannels = 2;
constexpr sf_count_t longestClip = 20 * 60;  // seconds

/// The header may promise more than there is.
std::vector<int16_t> ReadAll(SNDFILE* file, int channels) {
  // The library counts single samples here, not frames, and wants whole frames, hence a block that
  // is a multiple of the channels.
  std::vector<int16_t> samples, block(4096 * channels);
  while (const sf_count_t read = sf_read_short(file, block.data(), std::ssize(block)))
    samples.insert(samples.end(), block.begin(), block.begin() + read);
  return samples;
}

}  // namespace

DESCRIBE(AudioClip, Asset) {
  FIELD(rate);
  FIELD(channels);
  FIELD(samples);
  FIELD(otherTakes);
  FIELD(packed);
  FIELD(packedLength);
}

float AudioClip::Length() const {
  if (rate <= 0 || channels <= 0) return 0;
  // 44100 samples in two channels are 22050 for each, which is one second at a rate of 22050.
  const auto length = packed.IsEmpty() ? samples.size() / channels : packedLength;
  return static_cast<float>(length) / static_cast<float>(rate);
}

bool AudioClip::Decode(std::string_view file) {
  // Emptied before anything can fail, so each failure leaves a silent clip of length 0.
  samples.clear();
  packed = {};
  const auto fail = [&](std::string_view reason) {
    Log::Error("the sound \"", name, "\" cannot be read and stays silent: ", reason);
    return false;
  };

  MemoryFile memory{std::string(file)};
  SF_INFO info{};
  const MemoryFile::Opened opened = memory.Open(SFM_READ, info);
  if (!opened) return fail(sf_strerror(nullptr));
  if (info.channels > mostClipChannels) return fail("it has more than two channels");
  if (info.samplerate <= 0 || info.frames <= 0) return fail("it is empty");
  if (info.frames / info.samplerate > longestClip) return fail("it is longer than 20 minutes");

  samples = ReadAll(opened.get(), info.channels);
  if (samples.empty()) return fail("it holds no samples");
  rate = info.samplerate;
  channels = info.channels;
  return true;
}

// Without samples nothing happens, so a second call keeps what the first one packed. If packing
// throws, the clip still has its samples, because its fields change only after the file is
// complete.
void AudioClip::Pack() {
  if (samples.empty()) return;
  MemoryFile memory;
  SF_INFO info{.samplerate = rate, .channels = channels, .format = SF_FORMAT_FLAC | SF_FORMAT_PCM_16};
  MemoryFile::Opened opened = memory.Open(SFM_WRITE, info);
  if (!opened || sf_write_short(opened.get(), samples.data(), std::ssize(samples)) != std::ssize(samples))
    throw std::runtime_error(Join("the sound \"", name, "\" cannot be packed: ", sf_strerror(opened.get())));
  opened.reset();  // writes the end
  packedLength = static_cast<int>(samples.size()) / channels;
  packed = Bytes(memory.bytes);
  samples = {};
}

std::vector<int16_t> AudioClip::Unpacked() const {
  if (packed.IsEmpty()) return samples;
  MemoryFile memory{std::string(packed.Text())};
  SF_INFO info{};
  const MemoryFile::Opened opened = memory.Open(SFM_READ, info);
  return opened && info.channels == channels ? ReadAll(opened.get(), channels) : std::vector<int16_t>();
}
