#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/objects/Component.h"
#include "game/level/debug/Match3DebugActionMod.h"

class MyBoardItemSquareModel;

// Lies on every tile in the development build, and does there what EditorMatch3DebugTool has chosen, once.
class MyBoardItemSquareDebugActionCompo final : public Component, public PointerTarget {
 public:
  void SetSquare(MyBoardItemSquareModel& square);
  void ClearSquare();

  void OnPressed(const Touch&) override;

 private:
  void Apply(Match3DebugActionMod mode);
  void EraseDrop();

  Ref<MyBoardItemSquareModel> squareModel;
  int randomDropIndex = 0;
};
