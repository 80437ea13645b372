#pragma once

#include "engine/objects/Ref.h"

// The base of a small interface to an area of the game that its callers must not depend on; see README.md.
// The virtual operations of T answer harmlessly by themselves, and do so whenever nobody provides the port.
template <class T>
class Port {
 public:
  virtual ~Port() = default;

  static T& Get() {
    static T harmless;
    return provider ? *provider.Get() : harmless;
  }
  static bool IsProvided() { return provider; }
  // The provider is a Tracked; the port is its own for as long as it lives.
  static void Provide(Ref<T> newProvider) { provider = newProvider; }

 private:
  static inline Ref<T> provider;
};
