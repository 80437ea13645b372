#pragma once

#include <vector>

#include "engine/objects/Component.h"

class Scroll;

// Lets a column of buttons scroll if there are enough of them. Checks that once, a second after its start.
class ButtonScrollEnabler final : public Component {
 public:
  static void Describe(Description<ButtonScrollEnabler>& type);

  void OnStart() override;

 private:
  Routine Decide();

  Ref<Scroll> Scroller;
  // Shown only if the column can scroll.
  std::vector<Ref<GameObject>> ScrollLines;
  int ButtonsRequiredForScollEnable = 0;
  Ref<GameObject> ButtonsParent;
};
