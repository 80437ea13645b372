#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>

#include "engine/audio/Feed.h"
#include "engine/audio/SoundClip.h"
#include "engine/objects/Tracked.h"

class SoundOutput;

// Makes heard what the Mix says is playing. It only follows: nothing that the game can ask depends on it.
// Short sounds are decoded on workers and the last ones used are kept; long ones are decoded while they play.
class Loudspeaker final : public Tracked {
 public:
  // Without an output it opens the machine's own, a frame later.
  explicit Loudspeaker(std::shared_ptr<SoundOutput> output = nullptr);
  ~Loudspeaker() override;

  // For each sound that plays, at its start and in every frame.
  void Follow(uint64_t sound, const SoundClip& clip, float time, const Feed::Controls& controls);
  // `ringOut` lets the device, which is always a little behind, come to the sound's end.
  void End(uint64_t sound, bool ringOut);
  void Preload(const SoundClip& clip);
  void Update();

 private:
  struct Line {
    std::shared_ptr<Feed> feed;
    // Of a long sound, from the worker that opens it.
    std::unique_ptr<SampleReader> stream;
    bool requested = false;
  };
  struct Decoded {
    // None while a worker is at it, and for a file that cannot be read.
    std::shared_ptr<const Samples> samples;
    int64_t lastUse = 0;
  };

  void OpenDevice();
  std::unique_ptr<SampleReader> TakeReader(uint64_t sound, Line& line, const SoundClip& clip);
  std::shared_ptr<const Samples> SamplesOf(const SoundClip& clip);
  void KeepAtMost(size_t bytes);

  std::shared_ptr<SoundOutput> device;
  bool opening = false;
  bool failed = false;
  std::map<uint64_t, Line> lines;
  std::map<std::string, Decoded> decoded;
};
