#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/motion/ClipChannel.h"

// Puts the poses of clips on the objects below an animator. The tracks of a clip are resolved when it is first used;
// after that nothing is looked up or allocated.
class ClipRig {
 public:
  explicit ClipRig(GameObject& root) : root(root) {}

  // From now on Show means this clip. What it does not drive returns to rest, unless `keepOthers`.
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
  // Game code that a pose runs may play another clip; the count tells the interrupted loop.
  uint32_t uses = 0;
  GameObject& root;
  std::vector<std::unique_ptr<ClipChannel>> channels;
  std::vector<BoundClip> clips;
};
