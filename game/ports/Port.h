#pragma once

#include "engine/objects/Ref.h"
#include "engine/objects/Strings.h"
#include "game/ports/PortWatch.h"

// The base class of all ports. Through a port, a folder calls functions of a folder above it without including it. See
// README.md.
//
// Each virtual function of T needs a default that does no harm. The default runs while nobody provides the port.
template <class T>
class Port {
 public:
  virtual ~Port() = default;

  static T& Get() {
    static T harmless;
    if (standIn) return *standIn.Get();
    if (provider) return *provider.Get();
    PortWatch::ReportMissing(TypeName<T>());
    return harmless;
  }
  static bool IsProvided() { return standIn || provider; }
  // Lets `newProvider` handle all calls, until it is destroyed or another object is provided.
  static void Provide(Ref<T> newProvider) { provider = newProvider; }
  // For tests and tools. Lets `newStandIn` handle all calls instead of the provider, until it is destroyed.
  static void StandIn(Ref<T> newStandIn) { standIn = newStandIn; }

 private:
  static inline Ref<T> provider;
  static inline Ref<T> standIn;
};
