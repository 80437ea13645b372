/*
 * Keeps a list of the textures on the card with their total size, and after a picture drops the
 * ones idle for too long. Remove only collects names, and Tidy then deletes them in one call.
 */
#include "engine/draw/gpu/Residents.h"

#include "engine/draw/Texture.h"
#include "engine/draw/gpu/Gl.h"

namespace {

// If all textures take more than this, only those that the last picture has used stay on the card.
constexpr size_t kTightBytes = size_t(184) << 20;
constexpr double kIdleSeconds = 30;
constexpr double kIdleSecondsWhenShort = 1;

}  // namespace

void Residents::Add(const Texture& texture, size_t size) {
  residents.push_back({&texture, size});
  bytes += size;
}

void Residents::Remove(const Texture& texture) {
  const auto found = std::ranges::find(residents, &texture, &Resident::texture);
  if (found == residents.end()) return;
  bytes -= found->bytes;
  residents.erase(found);
  removed.push_back(std::exchange(texture.upload, {}).name);
}

void Residents::Tidy(double now) {
  while (const Texture* const texture = LongestIdle()) {
    const double idle = now - texture->upload.lastUse;
    // Above 184 MB, any idle time is too long, above 136 MB one second, and otherwise 30. So at
    // 150 MB a texture that was idle for 5 seconds goes, but at 100 MB it stays.
    if (bytes > kTightBytes ? idle <= 0 : idle < (bytes > kRoomyBytes ? kIdleSecondsWhenShort : kIdleSeconds)) break;
    Remove(*texture);
  }
  if (!removed.empty()) gl.DeleteTextures(GLsizei(removed.size()), removed.data());
  removed.clear();
}

const Texture* Residents::LongestIdle() const {
  const Texture* longest = nullptr;
  for (const auto& [texture, size] : residents) {
    if (texture->source && (!longest || texture->upload.lastUse < longest->upload.lastUse)) longest = texture;
  }
  return longest;
}
