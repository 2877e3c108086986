/*
 * Lays numbers bit by bit into 32-bit words, lowest bit first, and reads them back the same way.
 * Packing and unpacking move one shared index.
 */
#include "net/sync/DataPacker.h"

#include <bit>
#include <stdexcept>

namespace {

// 1500 needs 11 bits and 1 needs one; a maximum of 0 or less takes no room.
int GetNumberOfBits(int max) { return max > 0 ? std::bit_width(static_cast<uint32_t>(max)) : 0; }

}  // namespace

DataPacker::DataPacker(int size) : _words(size) {}

DataPacker::DataPacker(std::initializer_list<int32_t> words) : _words(words.begin(), words.end()) {}

int DataPacker::Take(int width) {
  if (_index + width > std::ssize(_words) * 32) throw std::out_of_range("there are more fields than words for them");
  _index += width;
  return _index - width;
}

void DataPacker::PackInt(int value, int max) {
  const int width = GetNumberOfBits(max), start = Take(width);
  for (int i = 0; i < width; ++i) {
    const uint32_t bit = static_cast<uint32_t>(value) >> i & 1;
    // OR can only set bits, so it relies on words that start as zero. A field of 5 bits at 30 puts
    // two into one word and three into the next.
    _words[(start + i) / 32] |= bit << (start + i) % 32;
  }
}

int DataPacker::UnPackInt(int max) {
  const int width = GetNumberOfBits(max), start = Take(width);
  uint32_t value = 0;
  for (int i = 0; i < width; ++i) value |= (_words[(start + i) / 32] >> (start + i) % 32 & 1) << i;
  return static_cast<int>(value);
}

int32_t DataPacker::GetInt(int number) const { return static_cast<int32_t>(_words.at(number)); }
