#pragma once

#include "game/ports/Port.h"

// Which of the downloadable areas are on the device.
class DeliveryPort : public Port<DeliveryPort> {
 public:
  virtual bool IsCurrentAreaAvailable() const { return false; }
  // A downloadable area whose bundle is in the cache; and one whose bundle has been read as well.
  virtual bool IsAreaDownloaded(int /*area*/) const { return false; }
  virtual bool IsAreaLoaded(int /*area*/) const { return false; }
  virtual bool IsAnyDownloadRunning() const { return false; }
  virtual bool IsAnyDownloadPending() const { return false; }
};
