#pragma once

#include "game/ports/Port.h"

// Tells which areas of the story are on this device. Later areas must be downloaded.
class DeliveryPort : public Port<DeliveryPort> {
 public:
  virtual bool IsCurrentAreaAvailable() const { return false; }
  // These two are about areas that must be downloaded. The first is true if the area is on the device, the second if it
  // is loaded into memory too.
  virtual bool IsAreaDownloaded(int /*area*/) const { return false; }
  virtual bool IsAreaLoaded(int /*area*/) const { return false; }
  virtual bool IsAnyDownloadRunning() const { return false; }
  virtual bool IsAnyDownloadPending() const { return false; }
};
