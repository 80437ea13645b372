/*
 * Fills a board with the win streak and with one place for each entry of event progress.
 * IsAnyEventActive fetches the entries into `eventProgress`, and SetBoard only reads them, so the
 * list must be filled before SetBoard runs. With `initOnEnable`, that means before the object is
 * enabled.
 */
#include "game/level/events/LossCollectionBoard.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/store/MyDB.h"
#include "game/level/events/EventProgressFetcher.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(LossCollectionBoard);

namespace {

constexpr int kMinShownStreak = 5;

}  // namespace

void GridLayoutInfo::Describe(Description<GridLayoutInfo>& type) {
  using Self = GridLayoutInfo;
  type.Field("totalItem", &Self::totalItem)
      .Field("constraintType", &Self::constraintType)
      .Field("constraintAmount", &Self::constraintAmount);
}

void LossCollectionBoard::BoardItem::Describe(Description<BoardItem>& type) {
  using Self = BoardItem;
  type.Field("holder", &Self::holder).Field("itemImage", &Self::itemImage).Field("amountText", &Self::amountText);
}

void LossCollectionBoard::Describe(Description<LossCollectionBoard>& type) {
  using Self = LossCollectionBoard;
  type.Field("possibleGridLayout", &Self::possibleGridLayout)
      .Field("boardGrid", &Self::boardGrid)
      .Field("itemInsideBoard", &Self::itemInsideBoard)
      .Field("initOnEnable", &Self::initOnEnable)
      .Field("m_strekObject", &Self::m_strekObject)
      .Field("m_streakText", &Self::m_streakText);
}

bool LossCollectionBoard::IsAnyEventActive() {
  eventProgress = EventProgressFetcher::GetDataAtStake();
  return !eventProgress.empty();
}

void LossCollectionBoard::OnEnabled() {
  if (initOnEnable) SetBoard();
}

void LossCollectionBoard::SetBoard() {
  const int streak = MyDB::GetIntData("CurrentWinStreak");
  // A streak of 4 stays hidden, a streak of 5 is shown.
  m_strekObject->SetActive(streak >= kMinShownStreak);
  m_streakText->SetText(Concat(streak));
  // The streak is already up to date here, but the places and the grid stay as they were.
  if (eventProgress.empty()) return ToastMessageController::Show("No Event Progress Found ! Contact to Game Support!");

  for (size_t i = 0; i < itemInsideBoard.size(); ++i) {
    const BoardItem& place = itemInsideBoard[i];
    // Places beyond the entries are hidden, as they may still show an earlier list. If there are
    // more entries than places, the rest are not shown.
    place.holder->SetActive(i < eventProgress.size());
    if (i >= eventProgress.size()) continue;
    place.itemImage->SetSprite(eventProgress[i].eventIcon);
    place.amountText->SetText(Concat("+", eventProgress[i].amount));
  }

  using enum GridLayoutInfo::Constraint;
  for (const GridLayoutInfo& setting : possibleGridLayout) {
    // A layout applies only to its exact number of entries. If none fits, the grid keeps its
    // present shape.
    if (setting.totalItem != int(eventProgress.size())) continue;
    // Both limits are cleared first, so that a column count from an earlier layout can't remain
    // beside a new row count. Flexible leaves both at 0.
    boardGrid->SetColumns(0);
    boardGrid->SetRows(0);
    if (setting.constraintType == FixedColumnCount) boardGrid->SetColumns(setting.constraintAmount);
    if (setting.constraintType == FixedRowCount) boardGrid->SetRows(setting.constraintAmount);
  }
}
