#pragma once

#include "engine/objects/Component.h"

// A development switch, set in a scene. The first one stays for the whole process.
class DontSaveAnything final : public Component {
 public:
  static inline Ref<DontSaveAnything> instance;
  static void Describe(Description<DontSaveAnything>& type);
  // False while there is none.
  static bool IsOn() { return instance && instance->IsDontSaveAnything; }

  void OnCreated() override;

  bool IsDontSaveAnything = false;
};
