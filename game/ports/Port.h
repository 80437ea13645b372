#pragma once

#include "engine/objects/Ref.h"
#include "engine/objects/Strings.h"
#include "game/ports/PortWatch.h"

// The base of a small interface to an area of the game that its callers must not depend on; see README.md.
// The virtual operations of T answer harmlessly by themselves, and do so whenever nobody provides the port.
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
  // The provider is a Tracked of the process. The latest one holds, for as long as it lives.
  static void Provide(Ref<T> newProvider) { provider = newProvider; }
  // For tests and tools: answers in the provider's place, for as long as it lives.
  static void StandIn(Ref<T> newStandIn) { standIn = newStandIn; }

 private:
  static inline Ref<T> provider;
  static inline Ref<T> standIn;
};
