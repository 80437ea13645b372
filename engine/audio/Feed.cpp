/*
 * Resamples the reader's frames to the device's rate by linear interpolation, and moves the gain
 * evenly across each buffer. Steer and Stop only write atomics, which the next Fill picks up, so
 * the two threads need no lock. Fill pulls its frames through NextFrame, which gets a new block
 * from the reader when the old one is used up.
 */
#include "engine/audio/Feed.h"

#include "engine/math/Vec.h"

Feed::Feed(std::unique_ptr<SampleReader> reader, const Controls& controls)
    : reader(std::move(reader)), lastGain(controls.paused ? 0 : controls.gain) {
  Steer(controls);
}

void Feed::Steer(const Controls& controls) {
  gain = controls.gain;
  pitch = controls.pitch;
  loop = controls.loop;
  paused = controls.paused;
}

void Feed::Fill(std::span<float> stereo) {
  const bool stops = stopped;
  const bool halts = stops || paused;
  // The buffer starts at the level where the last one ended. After a pause or stop, one more
  // buffer is read and fades to 0. Only then does Fill write silence without moving on in the
  // file.
  const float from = std::exchange(lastGain, halts ? 0 : gain.load());
  if (finished || (halts && from == 0)) {
    std::ranges::fill(stereo, 0.0f);
  } else {
    // A file with 22050 frames a second at pitch 1 gives 0.5, so each frame of the file spans two
    // frames of output.
    const float stride = pitch * float(reader->rate) / kRate;
    for (size_t i = 0; i + 1 < stereo.size(); i += 2) {
      // `between` starts at 2, so the first Fill reads two frames here and has both neighbours.
      for (; between >= 1; --between) before = std::exchange(after, NextFrame());
      const float level = Lerp(from, lastGain, float(i) / float(stereo.size()));
      stereo[i] = Lerp(before[0], after[0], between) * level;
      stereo[i + 1] = Lerp(before[1], after[1], between) * level;
      between += stride;
    }
  }
  if (stops || exhausted) finished = true;
}

Feed::Frame Feed::NextFrame() {
  if (block.empty() && !exhausted) {
    block = reader->NextBlock();
    // If the block is still empty after the rewind, the file has no samples. The feed then ends
    // instead of rewinding forever.
    if (block.empty() && loop) {
      reader->Rewind();
      block = reader->NextBlock();
    }
    exhausted = block.empty();
  }
  if (exhausted) return {};

  constexpr float kFullScale = 32768;
  const Frame frame{float(block[0]) / kFullScale, float(block[reader->channels > 1 ? 1 : 0]) / kFullScale};
  block = block.subspan(reader->channels);
  return frame;
}
