#pragma once

#include "engine/device/Ads.h"

// How often the made-up networks have an ad that nobody has asked for: the first after half an hour of play, and then
// one in ten minutes at most. Full-screen ads and banners count apart; videos for a reward are always there.
class AdPace final : public Tracked {
 public:
  // Of this device, also across starts.
  static AdPace& Current();
  AdPace();

  // In seconds of play; 0 when there is one.
  double WaitFor(AdKind kind) const;
  void NoteShown(AdKind kind);

 private:
  static constexpr double kFirst = 30 * 60;

  struct Seconds {
    static void Describe(Description<Seconds>& type);

    double played = 0;
    double nextScreen = kFirst;
    double nextBanner = kFirst;
  };

  double Played() const;
  void Save() const;

  Seconds kept;
  double begun;
};
