#pragma once

#include <cstddef>
#include <vector>

class Texture;

// The textures that stand on the card. Those that can be read again leave it when they have not been drawn for long,
// and sooner while memory is short.
class Residents {
 public:
  // As long as all take less, idle ones stay for a while, so that going to and fro decodes nothing. The largest room
  // needs 118 MB by itself.
  static constexpr size_t kRoomyBytes = size_t(136) << 20;

  void Add(const Texture& texture, size_t bytes);
  // The texture's memory is given back by the next Tidy, since a waiting batch may still need it.
  void Remove(const Texture& texture);
  // After a picture. `now` is on Clock::SinceStart.
  void Tidy(double now);
  size_t Bytes() const { return bytes; }

 private:
  struct Resident {
    const Texture* texture;
    size_t bytes;
  };

  const Texture* LongestIdle() const;

  std::vector<Resident> residents;
  std::vector<unsigned> removed;
  size_t bytes = 0;
};
