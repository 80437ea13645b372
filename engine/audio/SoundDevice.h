#pragma once

#include <SDL_stdinc.h>

#include <array>
#include <memory>
#include <string>

#include "engine/audio/SoundOutput.h"

// The machine's sound output with the mixer's channels. Making one may take long, so a worker does it.
class SoundDevice final : public SoundOutput {
 public:
  SoundDevice();
  SoundDevice(const SoundDevice&) = delete;
  SoundDevice& operator=(const SoundDevice&) = delete;
  ~SoundDevice() override;

  // Empty when it is open.
  const std::string& Error() const { return error; }

  void Connect(std::shared_ptr<Feed> feed) override;
  // Frees the channels of what has finished.
  void Update() override;
  void SetPaused(bool paused) override;

 private:
  static void LimitStream(void* self, Uint8* stream, int bytes);

  // More than play at once: a sound that has been stopped or has given way takes a moment to fade.
  static constexpr int kChannels = 48;

  std::string error;
  std::array<std::shared_ptr<Feed>, kChannels> channels;
};
