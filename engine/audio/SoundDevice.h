#pragma once

#include <array>
#include <memory>
#include <string>

class Feed;

// The machine's sound output with the mixer's channels. Making one may take long, so a worker does it.
class SoundDevice {
 public:
  SoundDevice();
  SoundDevice(const SoundDevice&) = delete;
  SoundDevice& operator=(const SoundDevice&) = delete;
  ~SoundDevice();

  // Empty when it is open.
  const std::string& Error() const { return error; }

  // Plays the feed until it is finished. It stays unheard when all channels are taken.
  void Connect(std::shared_ptr<Feed> feed);
  void FreeFinishedChannels();
  void SetPaused(bool paused);

 private:
  // More than play at once: a sound that has been stopped or has given way takes a moment to fade.
  static constexpr int kChannels = 48;

  std::string error;
  std::array<std::shared_ptr<Feed>, kChannels> channels;
};
