#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

class Text;

// The number of waiting lives, on a button away from the HUD.
class MailCounter final : public Component {
 public:
  static void Describe(Description<MailCounter>& type);

  void OnCreated() override;

 private:
  void ShowCount();

  Ref<GameObject> badge;
  Ref<Text> amount;
};
