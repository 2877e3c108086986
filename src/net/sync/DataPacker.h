#pragma once

#include <cstdint>
#include <initializer_list>
#include <vector>

/// Small numbers and flags, one behind the other in a few words, for state streams. Nothing says where one begins: the
/// reader unpacks the same fields with the same maxima in the same order.
///
///   DataPacker packer(1);
///   packer.PackInt(health, 1500);
///   packer.PackBool(isShooting);
///   state.Write(packer.GetInt(0));
class DataPacker {
 public:
  /// To write into so many words.
  explicit DataPacker(int size);
  /// To read.
  explicit DataPacker(std::initializer_list<int32_t> words);
  explicit DataPacker(const std::vector<int32_t>& words) : _words(words.begin(), words.end()) {}

  /// As wide as the maximum needs. A value above it arrives if it fits, else without its higher bits.
  void PackInt(int value, int max);
  int UnPackInt(int max);
  void PackBool(bool value) { PackInt(value, 1); }
  bool UnPackBool() { return UnPackInt(1); }

  int32_t GetInt(int number) const;

 private:
  /// Where the next field begins. Throws where there is no room for it.
  int Take(int width);

  std::vector<uint32_t> _words;
  int _index = 0;
};
