/*
 * Delivers sounds as blocks of 16-bit samples, either decoded from an Ogg Vorbis file in memory or
 * taken from samples that are already decoded. Stream creates a reader that decodes step by step,
 * Decode empties a reader into a Samples object, and Read gives out such an object through the
 * same interface. So the consumer needn't know which kind it has.
 */
#include "engine/audio/Samples.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <bit>
#include <cstring>

namespace {

class VorbisReader final : public SampleReader {
 public:
  explicit VorbisReader(std::string bytes) : bytes(std::move(bytes)) {
    // The library reads `bytes` through the callbacks, already during this call. There is no
    // callback for closing, because the bytes belong to the reader.
    opened = ov_open_callbacks(this, &file, nullptr, 0, {ReadBytes, Seek, nullptr, Tell}) == 0;
    if (!opened) return;
    channels = ov_info(&file, -1)->channels;
    rate = int(ov_info(&file, -1)->rate);
  }
  // `file` keeps the `this` pointer from opening, so a copy would read through the wrong object.
  VorbisReader(const VorbisReader&) = delete;
  VorbisReader& operator=(const VorbisReader&) = delete;
  ~VorbisReader() override {
    if (opened) ov_clear(&file);
  }

  bool IsOpen() const { return opened; }

  std::span<const int16_t> NextBlock() override {
    constexpr bool kSigned = true;
    long got = OV_HOLE;
    // A hole is a gap in the data, after which decoding can go on. Other errors are negative too,
    // and end the sound below like the end of the file.
    while (got == OV_HOLE) {
      got = ov_read(&file, reinterpret_cast<char*>(block.data()), sizeof block, std::endian::native == std::endian::big,
                    sizeof(int16_t), kSigned, nullptr);
    }
    // `got` counts bytes, so 4096 bytes are 2048 samples.
    return {block.data(), size_t(std::max(got, 0L)) / sizeof(int16_t)};
  }

  void Rewind() override { ov_pcm_seek(&file, 0); }

 private:
  static size_t ReadBytes(void* to, size_t size, size_t count, void* source) {
    VorbisReader& self = *static_cast<VorbisReader*>(source);
    // Like fread, this delivers whole items only: with 10 bytes left and a size of 4, it copies 2
    // items and returns 2.
    count = std::min(count, (self.bytes.size() - self.place) / size);
    std::memcpy(to, self.bytes.data() + self.place, size * count);
    self.place += size * count;
    return count;
  }

  static int Seek(void* source, ogg_int64_t offset, int from) {
    VorbisReader& self = *static_cast<VorbisReader*>(source);
    if (from == SEEK_CUR) offset += ogg_int64_t(self.place);
    if (from == SEEK_END) offset += std::ssize(self.bytes);
    // The position just behind the last byte is allowed, because the library seeks to the end to
    // learn the length.
    if (offset < 0 || offset > std::ssize(self.bytes)) return -1;
    self.place = size_t(offset);
    return 0;
  }

  static long Tell(void* source) { return long(static_cast<VorbisReader*>(source)->place); }

  std::string bytes;
  size_t place = 0;
  OggVorbis_File file{};
  bool opened = false;
  std::array<int16_t, 4096> block{};
};

class MemoryReader final : public SampleReader {
 public:
  explicit MemoryReader(std::shared_ptr<const Samples> whole) : samples(std::move(whole)) {
    channels = samples->channels;
    rate = samples->rate;
  }

  std::span<const int16_t> NextBlock() override {
    // The whole sound is a single block. The second call returns the end, until Rewind allows the
    // block again.
    if (std::exchange(given, true)) return {};
    // The span stays valid as long as the reader, which shares ownership of the samples.
    return samples->values;
  }

  void Rewind() override { given = false; }

 private:
  std::shared_ptr<const Samples> samples;
  bool given = false;
};

}  // namespace

std::unique_ptr<SampleReader> Samples::Stream(std::string content) {
  auto reader = std::make_unique<VorbisReader>(std::move(content));
  if (!reader->IsOpen()) return nullptr;
  return reader;
}

std::shared_ptr<const Samples> Samples::Decode(SampleReader& reader) {
  auto samples = std::make_shared<Samples>();
  samples->channels = reader.channels;
  samples->rate = reader.rate;
  for (auto block = reader.NextBlock(); !block.empty(); block = reader.NextBlock()) {
    // Copies the block, because the next call of NextBlock may overwrite it.
    samples->values.insert(samples->values.end(), block.begin(), block.end());
  }
  // The vector grew with room to spare, which Bytes doesn't count.
  samples->values.shrink_to_fit();
  return samples;
}

std::unique_ptr<SampleReader> Samples::Read(std::shared_ptr<const Samples> samples) {
  return std::make_unique<MemoryReader>(std::move(samples));
}
