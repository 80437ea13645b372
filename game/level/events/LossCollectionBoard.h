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

// On the question before leaving a level: the events' progress and the win streak that would be lost.
class LossCollectionBoard final : public Component {
 public:
  struct BoardItem {
    static void Describe(Description<BoardItem>& type);

    Ref<GameObject> holder;
    Ref<Image> itemImage;
    Ref<Text> amountText;
  };

  static void Describe(Description<LossCollectionBoard>& type);

  // Gathers eventProgress anew.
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
