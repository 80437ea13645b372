#pragma once

#include "engine/device/Ads.h"

// Limits how often the desktop's made-up ad networks have an ad. The first one comes after half an hour of play, and
// then at most one every ten minutes. Full-screen ads have one such limit, banners and native ads another. Rewarded
// videos are always available.
class AdPace final : public Tracked {
 public:
  // The time of play is stored on the device, so it goes on after a restart.
  static AdPace& Current();
  AdPace();

  // Returns how many seconds of play are left until there is an ad of this kind, or 0 if there is one now.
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
