#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Text;

// A box for each task of a quest, ticked when it is done. Tasks beyond the last box have none.
class MultiTaskBoxChecker final : public Component {
 public:
  struct Boxes {
    static void Describe(Description<Boxes>& type);

    Ref<GameObject> Box;
    Ref<GameObject> BoxTick;
  };

  static void Describe(Description<MultiTaskBoxChecker>& type);

  void Init(int value, int maxValue);
  // Shows the boxes, and never hides one.
  void SetBoxes();
  void IncreaseValue();
  Tween DoCheckMarkScale();
  // For developers: a tick every three seconds.
  void Test3();

 private:
  void ShowRatio();

  int _maxValue = 0;
  int _value = 0;
  Ref<Text> RatioText;
  std::vector<Boxes> AllBoxes;
};
