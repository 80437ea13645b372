#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Ease.h"
#include "engine/time/Routine.h"

class Rect;

// Slides texts in, one after the other.
class StoryTextMover final : public Component {
 public:
  struct Movements {
    static void Describe(Description<Movements>& type);

    float WaitDuration = 0;
    float targetPosition = 0;
    // The text's x before it moved. Set when the movement begins.
    std::optional<float> StartPosition;
    Ref<Rect> rectTransform;
    float HoldDuration = 0;
  };

  static void Describe(Description<StoryTextMover>& type);

  // Moves the texts, beginning with the one at `RunningIndex`.
  void Execute();
  void TestExecute();
  void ResetAllTextMovements();

  int RunningIndex = 0;

 private:
  Routine MoveAll();

  float duration = 1;
  Ease MoveEase = Ease::OutBounce;
  std::vector<Movements> AllTextMovements;
  Running moving;
};
