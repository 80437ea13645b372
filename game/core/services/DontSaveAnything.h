#pragma once

#include "engine/objects/Component.h"

// For developers: put this component into a scene and set `IsDontSaveAnything`. The game then doesn't store which gifts
// of an episode were claimed. In the development build, JsonSupport::Write does nothing either. The first instance
// stays for the whole process.
class DontSaveAnything final : public Component {
 public:
  static inline Ref<DontSaveAnything> instance;
  static void Describe(Description<DontSaveAnything>& type);
  // Returns false if there is no instance.
  static bool IsOn() { return instance && instance->IsDontSaveAnything; }

  void OnCreated() override;

  bool IsDontSaveAnything = false;
};
