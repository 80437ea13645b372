#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Text;

// Shows a box for each task of a quest, with a tick if the task is done. If the quest has more tasks than there are
// boxes, the last tasks have none.
class MultiTaskBoxChecker final : public Component {
 public:
  struct Boxes {
    static void Describe(Description<Boxes>& type);

    Ref<GameObject> Box;
    Ref<GameObject> BoxTick;
  };

  static void Describe(Description<MultiTaskBoxChecker>& type);

  void Init(int value, int maxValue);
  // Shows the boxes and ticks for the present numbers of tasks. Never hides any, even if a number is lower than before.
  void SetBoxes();
  void IncreaseValue();
  Tween DoCheckMarkScale();
  // For developers. Shows three boxes, and ticks one of them every three seconds.
  void Test3();

 private:
  void ShowRatio();

  int _maxValue = 0;
  int _value = 0;
  Ref<Text> RatioText;
  std::vector<Boxes> AllBoxes;
};
