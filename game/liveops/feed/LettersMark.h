#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

// Shows a mark while the inbox has a letter that the player hasn't seen, or whose gift isn't claimed.
class LettersMark final : public Component {
 public:
  static void Describe(Description<LettersMark>& type);

  void OnCreated() override;

 private:
  void Show() const;

  Ref<GameObject> mark;
};
