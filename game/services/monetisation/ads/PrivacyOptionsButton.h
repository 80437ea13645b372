#pragma once

#include "engine/objects/Component.h"

class GameObject;

// The way back to the question about personal ads. `button` shows only where the law wants it.
class PrivacyOptionsButton final : public Component {
 public:
  static void Describe(Description<PrivacyOptionsButton>& type);

  void OnCreated() override;
  void Press();

 private:
  Ref<GameObject> button;
};
