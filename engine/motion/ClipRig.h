#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/motion/ClipChannel.h"

// Applies clips to an animator's object and the objects below it. It looks for these objects when a clip is first used.
// After that, playing the clip needs no search and allocates nothing.
class ClipRig {
 public:
  explicit ClipRig(GameObject& root) : root(root) {}

  // Selects the clip that Show applies. Values that this clip doesn't change return to the rest pose, unless
  // `keepOthers` is true.
  void Use(const ClipPtr& clip, bool keepOthers = false);
  void Show(float time);
  void ReturnToRest();

 private:
  struct Link {
    const ClipTrack* track;
    ClipChannel* channel;
  };
  struct BoundClip {
    ClipPtr clip;
    std::vector<Link> links;
  };

  const BoundClip& Bind(const ClipPtr& clip);
  ClipChannel& ChannelFor(const ClipTarget& target);
  void ReleaseAllBut(std::span<const Link> kept);

  std::span<const Link> links;
  // Incremented by each Use and ReturnToRest. While a loop applies a pose, code of the game may play another clip. The
  // loop sees that this number has changed, and stops.
  uint32_t uses = 0;
  GameObject& root;
  std::vector<std::unique_ptr<ClipChannel>> channels;
  std::vector<BoundClip> clips;
};
