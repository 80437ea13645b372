#pragma once

#include <vector>

#include "engine/objects/Component.h"

class Scroll;

// A second after its start, lets a column of buttons scroll if there are enough of them.
class ButtonScrollEnabler final : public Component {
 public:
  static void Describe(Description<ButtonScrollEnabler>& type);

  void OnStart() override;

 private:
  Routine Decide();

  Ref<Scroll> Scroller;
  // Shown only while it scrolls.
  std::vector<Ref<GameObject>> ScrollLines;
  int ButtonsRequiredForScollEnable = 0;
  Ref<GameObject> ButtonsParent;
};
