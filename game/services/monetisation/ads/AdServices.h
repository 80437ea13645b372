#pragma once

#include <memory>

#include "engine/objects/Component.h"

class AdsProvider;
class IronSourceAdsProvider;

// The root of the template "ads/services", which outlives scenes and restarts. It owns the one provider of the run.
class AdServices final : public Component {
 public:
  // Nothing on a device without ad networks, and nothing the second time.
  static void Create();

  AdServices();
  ~AdServices() override;

 private:
  std::unique_ptr<AdsProvider> first;
  std::unique_ptr<IronSourceAdsProvider> second;
};
