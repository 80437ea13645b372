/*
 * Records which textures are on the card and what they take, and removes the longest idle ones
 * after a picture until the next may stay.
 */
#include "engine/draw/gpu/UploadedTextures.h"

#include "engine/draw/Texture.h"
#include "engine/draw/gpu/Gl.h"

namespace {

// If all textures take more than this, only those that the last picture has used stay on the card.
constexpr size_t kTightBytes = size_t(184) << 20;
constexpr double kIdleSeconds = 30;
constexpr double kIdleSecondsWhenShort = 1;

}  // namespace

void UploadedTextures::Add(const Texture& texture, size_t size) {
  textures.push_back({&texture, size});
  bytes += size;
}

void UploadedTextures::Remove(const Texture& texture) {
  const auto found = std::ranges::find(textures, &texture, &Entry::texture);
  if (found == textures.end()) return;
  bytes -= found->bytes;
  textures.erase(found);
  // Resetting `upload` makes the renderer upload the texture again at its next use, while the old
  // name waits here for Tidy.
  removed.push_back(std::exchange(texture.upload, {}).name);
}

void UploadedTextures::Tidy(double now) {
  while (const Texture* const texture = LongestIdle()) {
    const double idle = now - texture->upload.lastUse;
    // Each removal lowers the total, so the limit can grow from one second to 30 within this loop.
    // The rest was used later, so the first that may stay ends it.
    if (bytes > kTightBytes ? idle <= 0 : idle < (bytes > kRoomyBytes ? kIdleSecondsWhenShort : kIdleSeconds)) break;
    Remove(*texture);
  }
  if (!removed.empty()) gl.DeleteTextures(GLsizei(removed.size()), removed.data());
  removed.clear();
}

const Texture* UploadedTextures::LongestIdle() const {
  const Texture* longest = nullptr;
  for (const auto& [texture, size] : textures) {
    if (texture->source && (!longest || texture->upload.lastUse < longest->upload.lastUse)) longest = texture;
  }
  return longest;
}
