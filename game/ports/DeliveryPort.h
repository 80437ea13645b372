#pragma once

#include "game/ports/Port.h"

// The content bundles of the areas.
class DeliveryPort : public Port<DeliveryPort> {
 public:
  virtual bool IsDownloadableArea(int /*area*/) const { return false; }
  virtual bool IsAreaAvailableInAssetBundle(int /*area*/) const { return true; }
  virtual bool IsAreaLocallyCached(int /*area*/) const { return true; }
  virtual bool IsAreaBundleLoaded(int /*area*/) const { return false; }
  virtual bool IsCurrentAreaAvailable() const { return true; }
};
