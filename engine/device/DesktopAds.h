#pragma once

#include <map>

#include "engine/device/Ads.h"

// Shows the made-up advertisers of content/settings/ads.json in turn.
class DesktopAds final : public Ads, public Tracked {
 public:
  explicit DesktopAds(AdNetwork network) : network(network) {}

  bool IsPresent() const override;
  Promise<> Start() override;
  bool IsStarted() const override { return started; }
  Ad& Unit(AdKind kind, std::string_view id) override;

 private:
  class DesktopAd;

  AdContent NextContent();

  AdNetwork network;
  bool started = false;
  size_t served = 0;
  Ref<Ad> fullScreen;
  // Each ad has its own place on the heap, so adding others doesn't move it.
  std::map<std::pair<AdKind, std::string>, std::unique_ptr<Ad>> units;
};
