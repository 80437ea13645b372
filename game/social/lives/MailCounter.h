#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

class Text;

// Shows the number of waiting lives on a button outside the HUD, for example in the community popup.
class MailCounter final : public Component {
 public:
  static void Describe(Description<MailCounter>& type);

  void OnCreated() override;

 private:
  void ShowCount();

  Ref<GameObject> badge;
  Ref<Text> amount;
};
