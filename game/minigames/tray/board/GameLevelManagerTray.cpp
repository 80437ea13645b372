/*
 * Moves tiles between the board, the tray and the holding row, and decides between match, loss and
 * win. A tile gets a new slot object or brings the one it has, and the slot is listed when the
 * tile takes off, so later steps count tiles in flight. When ItemTile reports a landing to
 * SetMoveItemSlot_Finished, the tray is searched for three of a kind, which leads to the win check
 * or the loss check. listItemSlots and listCheckUndo_ItemTileSlots hold the same slots in
 * different orders, so EnterTray and LeaveTray change both.
 */
#include <algorithm>

#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tray/board/GameLevelManager.h"
#include "game/minigames/tray/board/ItemTile.h"
#include "game/minigames/tray/board/ItemTileSlot.h"
#include "game/minigames/tray/screen/GamePlayManager.h"

namespace {

constexpr int kMatchLength = 3;
constexpr float kMakeRoomDelay = 0.01f;
constexpr float kCloseGapDelay = 0.3f;
constexpr float kWinDelay = 0.5f;

// Returns the place behind the last tile of the same kind, or behind all tiles if there is none.
int FindIndexAddItemTileSlot(const GameLevelManager::Slots& row, const ItemTile& tile) {
  // In a row A, B, B, C a new B gets index 3 and a D gets index 4. This keeps tiles of a kind side
  // by side.
  for (int i = int(row.size()); i > 0; --i) {
    if (row[i - 1]->itemTile->itemData == tile.itemData) return i;
  }
  return int(row.size());
}

void RemoveSlot(GameLevelManager::Slots& row, const ItemTileSlot& slot) {
  std::erase_if(row, [&](const Ref<ItemTileSlot>& listed) { return listed.Get() == &slot; });
}

}  // namespace

GameObject& GameLevelManager::TrayRow() const { return *SlotGroup->Child(2); }

ItemTileSlot& GameLevelManager::CreateSlot(ItemTile& tile, GameObject& row, int index) {
  ItemTileSlot& slot = *itemTileSlotTemplate->Spawn<ItemTileSlot>(&row);
  slot.Object().SetLocalPosition(ItemTileSlot::PlaceOf(index));
  slot.SetItemTile(tile);
  return slot;
}

void GameLevelManager::AddItemSlot(ItemTile& tile) {
  if (IsItemTileMoveToSlot()) {
    const int index = FindIndexAddItemTileSlot(listItemSlots, tile);
    EnterTray(CreateSlot(tile, TrayRow(), index), index);
  }
  if (Config::CheckTutorial_2()) GamePlayManager::instance->ShowTut2();
}

void GameLevelManager::AddItemTempToSlot(ItemTileSlot& slot) {
  if (!IsItemTileMoveToSlot()) return;
  const int index = FindIndexAddItemTileSlot(listItemSlots, *slot.itemTile);
  // The slot object moves over with its tile instead of being made anew. It must also leave the
  // holding row's list, or its place there would stay taken.
  slot.PutInto(TrayRow(), index);
  RemoveSlot(TemplistItemSlots, slot);
  SetListTempItemSlot_ResetPosition_Now();
  EnterTray(slot, index);
}

void GameLevelManager::AddInTempItemSlot(ItemTile& tile) {
  if (!HasRoomInHoldingRow()) return;
  const int index = FindIndexAddItemTileSlot(TemplistItemSlots, tile);
  EnterHoldingRow(CreateSlot(tile, *TempSlotGroup, index), index);
}

void GameLevelManager::AddInBoxToTemp(ItemTileSlot& slot) {
  if (!HasRoomInHoldingRow()) return;
  const int index = FindIndexAddItemTileSlot(TemplistItemSlots, *slot.itemTile);
  LeaveTray(slot);
  SetListItemSlot_ResetPosition_Now();
  slot.PutInto(*TempSlotGroup, index);
  EnterHoldingRow(slot, index);
  CheckRedEffect(true);
}

// Because the slot is listed at take-off, a quick second tap already finds it taken. The slots to
// its right move on when the row is renumbered.
void GameLevelManager::EnterTray(ItemTileSlot& slot, int index) {
  slot.itemTile->SetMoveToSlot(index);
  listCheckUndo_ItemTileSlots.push_back(&slot);
  listItemSlots.insert(listItemSlots.begin() + index, &slot);
  SetListItemSlot_ResetPosition_Now();
}

void GameLevelManager::EnterHoldingRow(ItemTileSlot& slot, int index) {
  slot.itemTile->SetMoveToTempSlot(index);
  TemplistItemSlots.insert(TemplistItemSlots.begin() + index, &slot);
  SetListTempItemSlot_ResetPosition_Now();
}

void GameLevelManager::LeaveTray(ItemTileSlot& slot) {
  RemoveSlot(listItemSlots, slot);
  RemoveSlot(listCheckUndo_ItemTileSlots, slot);
}

ItemTileSlot* GameLevelManager::HoldingSlotOf(const ItemTile& tile) const {
  for (const Ref<ItemTileSlot>& slot : TemplistItemSlots) {
    if (slot->itemTile.Get() == &tile) return slot;
  }
  return nullptr;
}

void GameLevelManager::SetListItemSlot_ResetPosition() {
  ResetPositions(&GameLevelManager::listItemSlots, kCloseGapDelay);
}

void GameLevelManager::SetListItemSlot_ResetPosition_Now() {
  ResetPositions(&GameLevelManager::listItemSlots, kMakeRoomDelay);
}

void GameLevelManager::SetListTempItemSlot_ResetPosition_Now() {
  ResetPositions(&GameLevelManager::TemplistItemSlots, kMakeRoomDelay);
}

void GameLevelManager::ResetPositions(Slots GameLevelManager::* row, float delay) {
  Tween::After(this, delay, [this, row] {
    int index = 0;
    for (const Ref<ItemTileSlot>& slot : this->*row) slot->ResetPosSlot(index++);
  }).SetScaled();
}

void GameLevelManager::SetMoveItemSlot_Finished(const ItemTile& tile) {
  const Slots group = FindMatch3_ItemTile_Slots(tile);
  // Tiles in flight count, so the first of three to land can start the match for them all.
  if (group.size() < kMatchLength) {
    TileGames::Sound("land");
    return CheckGameOver_IEnumerator();
  }
  for (const Ref<ItemTileSlot>& slot : group) {
    // `group` is a copy, so removing slots from the tray doesn't disturb this loop.
    LeaveTray(*slot);
    slot->SetItemSlot_Match3();
  }
  TileGames::Sound("match");
  SetListItemSlot_ResetPosition();
  CheckGameWin();
  GamePlayManager::instance->SetAddScore();
  CheckRedEffect(true);
}

GameLevelManager::Slots GameLevelManager::FindMatch3_ItemTile_Slots(const ItemTile& tile) const {
  Slots group;
  for (const Ref<ItemTileSlot>& slot : listItemSlots) {
    // Stops at three, so a fourth tile of the kind stays in the tray.
    if (group.size() < kMatchLength && slot->itemTile->itemData == tile.itemData) group.push_back(slot);
  }
  return group;
}

int GameLevelManager::CountItemTileSlot_Have_ItemData(TileMatchItemData itemData) const {
  return int(
      std::ranges::count_if(listItemSlots, [&](const auto& slot) { return slot->itemTile->itemData == itemData; }));
}

void GameLevelManager::CheckRedEffect(bool forceFalse) {
  GameObject& warning = *SlotGroup->Child(0);
  // With seven slots the warning comes at six tiles. Its sound plays just on the change from
  // hidden to shown.
  const bool isShown = !forceFalse && int(listItemSlots.size()) >= SlotLength - 1;
  if (isShown && !warning.IsActive()) TileGames::Sound("warning");
  warning.SetActive(isShown);
}

bool GameLevelManager::CheckGameOver() {
  CheckRedEffect(false);
  // A full tray is no loss if three of its tiles will match as soon as they have landed. This happens after quick taps.
  return !IsItemTileMoveToSlot() && !IsMatchDue();
}

bool GameLevelManager::IsMatchDue() const {
  return std::ranges::any_of(listItemSlots, [&](const auto& slot) {
    return CountItemTileSlot_Have_ItemData(slot->itemTile->itemData) >= kMatchLength;
  });
}

void GameLevelManager::CheckGameOver_IEnumerator() {
  // CheckGameOver stands first because it also updates the warning, which then happens even when
  // `isSafe` prevents the loss.
  if (CheckGameOver() && !isSafe) SetGameOver();
}

void GameLevelManager::SetGameOver() { GamePlayManager::instance->SetGameLose(); }

void GameLevelManager::SetGameWin() { GamePlayManager::instance->SetGameWin(); }

bool GameLevelManager::CheckGameFinished() const {
  return std::ranges::all_of(listFloors, [](const Ref<GameObject>& floor) { return floor->ChildCount() == 0; });
}

// With empty floors and three of a kind on their way, the landing will play the match, and
// CheckGameWin will then win the level.
bool GameLevelManager::IsSafe() const { return isSafe || (CheckGameFinished() && IsMatchDue()); }

void GameLevelManager::CheckGameWin() {
  if (!CheckGameFinished()) return;
  // Tiles may still land during the half second before SetGameWin, and without this a full tray
  // would end the level as lost.
  isSafe = true;
  GamePlayManager::instance->CountWin();
  Tween::After(this, kWinDelay, &GameLevelManager::SetGameWin).SetScaled();
}
