#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Signals;

// Slides the board from area to area under a camera that stands still. MyBoardManager is the way to it.
class BoardAreaMover final : public Component {
 public:
  static void Describe(Description<BoardAreaMover>& type);

  // From the last area down to the first, where play begins.
  void StartSweep(Callback<> onComplete);
  // To the next area, once the board is quiet. Ignored while it slides, or waits to.
  void MoveOn();
  void Stop();
  bool IsMovingOn() const { return task == Task::MovingOn; }
  bool IsIdle() const { return task == Task::None; }

 private:
  enum class Task { None, Sweeping, MovingOn };

  Routine Sweep(Callback<> onComplete);
  Routine ChangeArea();
  Routine BoardMoveAnimation(int oldIndex, int newIndex);

  Ref<Signals> signalBus;
  Task task = Task::None;
};
