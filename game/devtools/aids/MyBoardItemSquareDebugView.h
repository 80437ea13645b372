#pragma once

#include "engine/objects/Component.h"

class MyBoardItemSquareModel;
class MyBoardItemSquareView;
class Text;

// Lies on a tile and shows what the debug panel asks for: the square's state, or its worth to a propeller.
class MyBoardItemSquareDebugView final : public Component {
 public:
  static void Describe(Description<MyBoardItemSquareDebugView>& type);
  // A tile gets its view when it is first wanted.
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
