#pragma once

#include "engine/objects/Component.h"

class MyBoardItemSquareModel;
class MyBoardItemSquareView;
class Text;

// Shows information about a square on its tile. The developer chooses in the board's panel what that is: the square's
// state, or its score as a target for propellers.
class MyBoardItemSquareDebugView final : public Component {
 public:
  static void Describe(Description<MyBoardItemSquareDebugView>& type);
  // Shows or hides the view on this tile. Creates the view when it is shown for the first time.
  static void ShowOn(MyBoardItemSquareView& tile, bool shown);

  void SetSquare(MyBoardItemSquareModel& square);

  void OnUpdate() override;
  void OnDisabled() override;

 private:
  Ref<GameObject> debugCanvasObject;
  Ref<GameObject> lockItemImage;
  Ref<GameObject> dropItemImage;
  Ref<GameObject> containerItemImage;
  Ref<GameObject> stabilityItemImage;
  Ref<GameObject> mergeLockItemImage;
  Ref<Text> PropellerTargetScoreText;
  Ref<MyBoardItemSquareModel> itemSquareModel;
};
