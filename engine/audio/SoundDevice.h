#pragma once

#include <SDL_events.h>

#include <array>
#include <atomic>
#include <memory>
#include <string>

#include "engine/audio/SoundOutput.h"

// Plays feeds on the machine's sound device. The constructor may take long, so call it on a worker thread.
class SoundDevice final : public SoundOutput {
 public:
  SoundDevice();
  SoundDevice(const SoundDevice&) = delete;
  SoundDevice& operator=(const SoundDevice&) = delete;
  ~SoundDevice() override;

  // Empty if the device could be opened.
  const std::string& Error() const { return error; }

  void Connect(std::shared_ptr<Feed> feed) override;
  // Frees the channels of sounds that have finished.
  void Update() override;
  void SetPaused(bool paused) override;
  bool IsLost() const override { return lost; }

 private:
  static void LimitStream(void* self, Uint8* stream, int bytes);
  // SDL calls this for every event, also on other threads.
  static int NoteLoss(void* self, SDL_Event* event);

  // More than Audio::kMaxAtOnce, because a sound that has been stopped needs its channel a little longer to fade out.
  static constexpr int kChannels = 48;

  std::string error;
  std::atomic<bool> lost = false;
  std::array<std::shared_ptr<Feed>, kChannels> channels;
};
