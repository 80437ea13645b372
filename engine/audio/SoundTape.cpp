/*
 * Mixes all connected feeds into the shared list of samples, as many as the elapsed time calls
 * for.
 */
#include "engine/audio/SoundTape.h"

#include "engine/audio/Feed.h"
#include "engine/time/Clock.h"

void SoundTape::Update() {
  if (isPaused) return;
  constexpr size_t kStereo = 2;
  owed += double(Clock::UnscaledDelta()) * Feed::kRate;
  // With 800.75 owed, 800 frames are written now and 0.75 is kept.
  const size_t frames = size_t(owed);
  owed -= double(frames);

  const size_t from = samples->size();
  samples->resize(from + frames * kStereo);
  const std::span<float> mixed = std::span(*samples).subspan(from);
  Samples one(mixed.size());
  for (const std::shared_ptr<Feed>& feed : feeds) {
    std::ranges::fill(one, 0.0f);
    feed->Fill(one);
    std::ranges::transform(mixed, one, mixed.begin(), std::plus());
  }
  // Only after Fill, so that a feed's last samples are still mixed in.
  std::erase_if(feeds, [](const std::shared_ptr<Feed>& feed) { return feed->IsFinished(); });
  Limit(mixed);
}
