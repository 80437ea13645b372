#pragma once

#include <vector>

#include "engine/objects/Component.h"

class Text;

// Writes the player's unique id on sign-out buttons.
class LogOutButtonIDSet final : public Component {
 public:
  static void Describe(Description<LogOutButtonIDSet>& type);

  void SetID();

  void OnEnabled() override;

 private:
  std::vector<Ref<Text>> LogOutText;
  std::vector<Ref<Text>> LogOutText2;
};
