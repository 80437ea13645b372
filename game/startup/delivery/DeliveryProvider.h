#pragma once

#include "game/ports/DeliveryPort.h"

// Tells lower layers which areas have been downloaded.
class DeliveryProvider final : public Tracked, public DeliveryPort {
 public:
  DeliveryProvider() { Provide(this); }

  bool IsCurrentAreaAvailable() const override;
  bool IsAreaDownloaded(int area) const override;
  bool IsAreaLoaded(int area) const override;
  bool IsAnyDownloadRunning() const override;
  bool IsAnyDownloadPending() const override;
};
