#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Signals;

// Some levels are played in parts, called areas. This component slides the board under the fixed camera until the next
// area is in view. Call it through MyBoardManager.
class BoardAreaMover final : public Component {
 public:
  static void Describe(Description<BoardAreaMover>& type);

  // Shows the whole level before play begins: slides from the last area to the first.
  void StartSweep(Callback<> onComplete);
  // Slides to the next area as soon as nothing moves on the board. Does nothing if a slide is already running or
  // waiting.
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
