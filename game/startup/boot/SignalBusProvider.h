#pragma once

#include "engine/objects/Component.h"

class Signals;

// Provides the signal bus to code without injection. The first provider lives as long as the process.
class SignalBusProvider final : public Component {
 public:
  static inline Ref<SignalBusProvider> Instance;
  static void Describe(Description<SignalBusProvider>& type);

  void OnCreated() override;

  Signals& GetSignalBusInstance() const;

 private:
  Ref<Signals> _SignalBus;
};
