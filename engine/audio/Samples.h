#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

// A sound on its way to the device: blocks of samples, the channels interleaved. One thread uses it at a time.
class SampleReader {
 public:
  virtual ~SampleReader() = default;

  // Good until the next call; empty at the end.
  virtual std::span<const int16_t> NextBlock() = 0;
  virtual void Rewind() = 0;

  int channels = 1;
  int rate = 44100;
};

// A whole decoded sound, which any number of readers may share.
struct Samples {
  // Decodes the content of an Ogg Vorbis file while it is read. None when it is no such file.
  static std::unique_ptr<SampleReader> Stream(std::string content);
  static std::shared_ptr<const Samples> Decode(SampleReader& reader);
  static std::unique_ptr<SampleReader> Read(std::shared_ptr<const Samples> samples);

  size_t Bytes() const { return values.size() * sizeof(int16_t); }

  std::vector<int16_t> values;
  int channels = 1;
  int rate = 44100;
};
