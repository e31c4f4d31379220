/*
 * Writes a WAV file with a 44-byte header and 16-bit samples, lowest byte first whatever the
 * machine's own order.
 */
#pragma once

#include <cstdint>
#include <fstream>
#include <string>
#include <vector>

#include "base/Rounding.h"

inline void Put(std::ofstream& file, uint32_t value, int bytes) {
  for (int i = 0; i < bytes; ++i) file.put(char(value >> (8 * i)));
}

// One channel; samples from -1 to 1. Throws where the file can't be written.
inline void WriteWav(const std::string& path, const std::vector<float>& samples, int frequency) {
  std::ofstream file(path, std::ios::binary);
  const auto size = uint32_t(samples.size() * 2);
  file << "RIFF";
  // Counts everything after this field: 36 more bytes of header, then the samples.
  Put(file, 36 + size, 4);
  file << "WAVEfmt ";
  Put(file, 16, 4);
  Put(file, 1, 2);  // whole numbers
  Put(file, 1, 2);  // one channel
  Put(file, uint32_t(frequency), 4);
  Put(file, uint32_t(frequency) * 2, 4);
  Put(file, 2, 2);
  Put(file, 16, 2);
  file << "data";
  Put(file, size, 4);
  // The cast keeps the low bits of negative numbers: -1 is written as FF FF.
  for (const float sample : samples) Put(file, uint32_t(base::ToNearestAway<int32_t>(sample * 32767)), 2);
  // Flushing brings out late write errors, and a failed opening shows here too.
  if (!file.flush()) throw std::ios_base::failure(path);
}
