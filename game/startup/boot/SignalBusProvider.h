#pragma once

#include "engine/objects/Component.h"

class Signals;

// The signal bus, for plain code that cannot be injected. The first one made stays for the whole process.
class SignalBusProvider final : public Component {
 public:
  static inline Ref<SignalBusProvider> Instance;
  static void Describe(Description<SignalBusProvider>& type);

  void OnCreated() override;

  Signals& GetSignalBusInstance() const;

 private:
  Ref<Signals> _SignalBus;
};
