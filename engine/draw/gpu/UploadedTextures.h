#pragma once

#include <cstddef>
#include <vector>

class Texture;

// The textures that are on the graphics card. A texture that hasn't been drawn for some time is removed, or sooner if
// memory is short. This is only done if the texture can be read again.
class UploadedTextures {
 public:
  // While all textures take less than this, unused ones stay for a while. So nothing must be decoded again when the
  // player goes back and forth. The largest room alone needs 118 MB.
  static constexpr size_t kRoomyBytes = size_t(136) << 20;

  void Add(const Texture& texture, size_t bytes);
  // Takes the texture off the list. Its memory on the card is freed by the next Tidy, because a waiting batch may still
  // need it.
  void Remove(const Texture& texture);
  // Call this after each picture. `now` is Clock::SinceStart.
  void Tidy(double now);
  size_t Bytes() const { return bytes; }

 private:
  struct Entry {
    const Texture* texture;
    size_t bytes;
  };

  const Texture* LongestIdle() const;

  std::vector<Entry> textures;
  std::vector<unsigned> removed;
  size_t bytes = 0;
};
