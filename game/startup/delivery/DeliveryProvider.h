#pragma once

#include "game/ports/DeliveryPort.h"

// Tells the lower layers which areas have been downloaded, and whether downloads are running or needed. They ask
// through DeliveryPort.
class DeliveryProvider final : public Tracked, public DeliveryPort {
 public:
  DeliveryProvider() { Provide(this); }

  bool IsCurrentAreaAvailable() const override;
  bool IsAreaDownloaded(int area) const override;
  bool IsAreaLoaded(int area) const override;
  bool IsAnyDownloadRunning() const override;
  bool IsAnyDownloadPending() const override;
};
