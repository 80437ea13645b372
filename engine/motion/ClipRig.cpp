/*
 * Turns each clip into links from its tracks to channels, and plays the links of the clip chosen
 * last. Use must come before Show, which does nothing while there are no links. Clips that change
 * the same target share a channel, so the rest value outlives a change of clip.
 */
#include "engine/motion/ClipRig.h"

#include "engine/objects/Fault.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"

void ClipRig::Use(const ClipPtr& clip, bool keepOthers) {
  // The span stays valid when `clips` grows, because moving a BoundClip keeps its vector's memory.
  links = Bind(clip).links;
  ++uses;
  for (const Link& link : links) {
    // Look again for what was missing. Objects or components may have been added or replaced since the last use.
    if (link.channel->IsBound() || link.channel->Bind(root) || link.track->optional) continue;
    Fault::Report(Concat(link.track->origin, ": \"", root.Name(), "\" has nothing for this track to drive"));
  }
  if (!keepOthers) ReleaseAllBut(links);
}

void ClipRig::Show(float time) {
  const uint32_t use = uses;
  for (size_t i = 0; uses == use && i < links.size(); ++i) links[i].channel->Show(*links[i].track, time);
}

void ClipRig::ReturnToRest() {
  links = {};
  ++uses;
  ReleaseAllBut({});
}

const ClipRig::BoundClip& ClipRig::Bind(const ClipPtr& clip) {
  if (const auto known = std::ranges::find(clips, clip, &BoundClip::clip); known != clips.end()) return *known;
  BoundClip& bound = clips.emplace_back(BoundClip{clip, {}});
  // Both pointers last: the BoundClip holds the clip and thus its tracks, and a channel doesn't
  // move when `channels` grows.
  for (const ClipTrack& track : clip->tracks) bound.links.push_back({&track, &ChannelFor(track.target)});
  return bound;
}

ClipChannel& ClipRig::ChannelFor(const ClipTarget& target) {
  for (const auto& channel : channels) {
    if (channel->Target() == target) return *channel;
  }
  return *channels.emplace_back(std::make_unique<ClipChannel>(target));
}

void ClipRig::ReleaseAllBut(std::span<const Link> kept) {
  const uint32_t use = uses;
  for (size_t i = 0; uses == use && i < channels.size(); ++i) {
    if (std::ranges::find(kept, channels[i].get(), &Link::channel) == kept.end()) channels[i]->Release();
  }
}
