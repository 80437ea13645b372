#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>

#include "engine/audio/Feed.h"
#include "engine/audio/SoundClip.h"
#include "engine/objects/Tracked.h"

class SoundOutput;

// Plays on the sound device what the Mixer says is playing. The game never asks this class anything, so it behaves the
// same without sound.
// Short sounds are decoded on worker threads, and the last ones used are kept. Long ones are decoded while they play.
class Loudspeaker final : public Tracked {
 public:
  // Plays on `output`. If it is null, opens the machine's sound device after the first frame. While there is none,
  // looks for one again and again, because the player may plug in headphones later.
  explicit Loudspeaker(std::shared_ptr<SoundOutput> output = nullptr);
  ~Loudspeaker() override;

  // Call this for each playing sound, at its start and then in every frame. Starts the sound on the device, or passes
  // on its present volume and pitch.
  void Follow(uint64_t sound, const SoundClip& clip, float time, const Feed::Controls& controls);
  // Ends a sound. The device is always a little late: with `ringOut` it still plays the sound to its end, otherwise it
  // fades the sound out at once.
  void End(uint64_t sound, bool ringOut);
  void Preload(const SoundClip& clip);
  void Update();

 private:
  struct Line {
    std::shared_ptr<Feed> feed;
    // Only for a long sound: its reader, from the time when a worker thread has opened the file until `feed` takes it.
    std::unique_ptr<SampleReader> stream;
    bool requested = false;
  };
  struct Decoded {
    // Null while a worker thread is decoding the file, and if the file can't be read.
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
  // When OpenDevice may be called again, as a time of Clock::SinceStart.
  double nextTry = 0;
  std::map<uint64_t, Line> lines;
  std::map<std::string, Decoded> decoded;
};
