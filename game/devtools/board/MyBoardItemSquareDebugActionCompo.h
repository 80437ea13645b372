#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/objects/Component.h"
#include "game/level/debug/Match3DebugActionMod.h"

class MyBoardItemSquareModel;

// In the development build, every tile of the board has this component. If the developer has chosen an action in
// EditorMatch3DebugTool, it carries out that action when the tile is touched. Each choice works for one touch.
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
