#pragma once

#include "engine/objects/Component.h"

class GameObject;

// A button with which players can change their answer about personal ads. It is only visible where the law requires
// that.
class PrivacyOptionsButton final : public Component {
 public:
  static void Describe(Description<PrivacyOptionsButton>& type);

  void OnCreated() override;
  void Press();

 private:
  Ref<GameObject> button;
};
