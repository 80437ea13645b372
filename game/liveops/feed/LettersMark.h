#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

// Shows its mark while letters wait for the player.
class LettersMark final : public Component {
 public:
  static void Describe(Description<LettersMark>& type);

  void OnCreated() override;

 private:
  void Show() const;

  Ref<GameObject> mark;
};
