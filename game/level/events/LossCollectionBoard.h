#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/level/events/LossableEventData.h"

class Grid;
class Image;
class Text;

struct GridLayoutInfo {
  NAMED_ENUM_IN_CLASS(Constraint, Flexible = 0, FixedColumnCount = 1, FixedRowCount = 2);

  static void Describe(Description<GridLayoutInfo>& type);

  int totalItem = 0;
  Constraint constraintType{};
  int constraintAmount = 0;
};

// A warning before the player leaves a level. Shows the event progress and the win streak that would be lost.
class LossCollectionBoard final : public Component {
 public:
  struct BoardItem {
    static void Describe(Description<BoardItem>& type);

    Ref<GameObject> holder;
    Ref<Image> itemImage;
    Ref<Text> amountText;
  };

  static void Describe(Description<LossCollectionBoard>& type);

  // Updates `eventProgress`, and returns whether there is anything to lose.
  bool IsAnyEventActive();
  void SetBoard();

  void OnEnabled() override;

  std::vector<LossableEventData> eventProgress;

 private:
  std::vector<GridLayoutInfo> possibleGridLayout;
  Ref<Grid> boardGrid;
  std::vector<BoardItem> itemInsideBoard;
  bool initOnEnable = false;
  Ref<GameObject> m_strekObject;
  Ref<Text> m_streakText;
};
