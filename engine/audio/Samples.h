#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

// Reads a sound block by block. If it has two channels, their samples take turns. Don't use a reader on two threads at
// once.
class SampleReader {
 public:
  virtual ~SampleReader() = default;

  // Returns the next samples, which are valid until the next call. Returns an empty span at the end.
  virtual std::span<const int16_t> NextBlock() = 0;
  virtual void Rewind() = 0;

  int channels = 1;
  int rate = 44100;
};

// A completely decoded sound. Any number of readers can share it.
struct Samples {
  // Returns a reader that decodes an Ogg Vorbis file while it is read. `content` is the whole file. Returns null if it
  // isn't such a file.
  static std::unique_ptr<SampleReader> Stream(std::string content);
  static std::shared_ptr<const Samples> Decode(SampleReader& reader);
  static std::unique_ptr<SampleReader> Read(std::shared_ptr<const Samples> samples);

  size_t Bytes() const { return values.size() * sizeof(int16_t); }

  std::vector<int16_t> values;
  int channels = 1;
  int rate = 44100;
};
