#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/minigames/tray/board/TrayLevel.h"

class ItemTile;
class ItemTileSlot;
class Template;

// A running level: its floors, the tray and the holding row above it.
class GameLevelManager final : public Component {
 public:
  using Tiles = std::vector<Ref<ItemTile>>;
  using Slots = std::vector<Ref<ItemTileSlot>>;
  static constexpr int kUsualSlots = 7;
  static constexpr int TempStoreSlotNumber = 7;
  static inline Ref<GameLevelManager> instance;
  static void Describe(Description<GameLevelManager>& type);

  void OnCreated() override;
  void OnStart() override;

  // Building. SetLevel comes before the start.
  void SetLevel(const TrayLevel& record) { level = record; }
  void InitSlotPosition(Vec3 pos);
  // As large as its floors fit into this part of the world.
  void FitBoard(const Box& room);
  // For play tests: a board with a column of more than eight rows is shown unscaled.
  void ApplyWideBoardRule();
  // Bottom floor first, each in the order of its children.
  Tiles BoardTiles() const;

  // The first tutorial.
  void ShowTut1_HandGuild();
  // At cell (1, 1), wherever the tiles lie.
  void ShowTut1_HandGuild_First();
  void SetNextTut1(ItemTile& tile);

  // Tray and holding row. A tile for which there is no room stays where it is.
  bool IsItemTileMoveToSlot() const { return int(listItemSlots.size()) < SlotLength; }
  void AddItemSlot(ItemTile& tile);
  void AddItemTempToSlot(ItemTileSlot& slot);
  void AddInTempItemSlot(ItemTile& tile);
  void AddInBoxToTemp(ItemTileSlot& slot);
  ItemTileSlot* HoldingSlotOf(const ItemTile& tile) const;
  void SetMoveItemSlot_Finished(const ItemTile& tile);
  Slots FindMatch3_ItemTile_Slots(const ItemTile& tile) const;
  int CountItemTileSlot_Have_ItemData(TileMatchItemData itemData) const;
  void CheckRedEffect(bool forceFalse);
  bool CheckGameOver();
  // Loses the level if CheckGameOver says so.
  void CheckGameOver_IEnumerator();
  void SetGameOver();
  bool CheckGameFinished() const;
  void SetGameWin();
  // The win follows in a moment, or a revive is at work.
  bool IsSafe() const;

  // Boosters. SetUndo and SetShuffle answer whether a tile has changed.
  bool CheckUndoAvaiable() const { return !listCheckUndo_ItemTileSlots.empty(); }
  bool SetUndo();
  void SetUndoAll();
  void SetExtractor();
  // Whether there are different faces on the board.
  bool CanShuffle() const;
  bool SetShuffle();
  void BoosterSlotAdd();
  void ResetSlot() { SlotLength = kUsualSlots; }
  void SetSuggest();
  bool CheckSuggestAvaiable() const { return !Suggest(BoardTiles()).empty(); }
  // A free tile of three equal ones that only have to be taken, or none.
  ItemTile* NextOfFreeTriple() const;
  // One to three of these tiles that make or prepare a match, or none.
  Tiles AI_Suggest(const Tiles& considered) const;
  void Revive();

  int SlotLength = kUsualSlots;
  // Both lists run from left to right; tiles that are still flying count.
  Slots listItemSlots;
  Slots TemplistItemSlots;
  Tiles listItemTile_Tutorials;

 private:
  void CreateFloors();
  std::vector<ItemTileData> ReadDataTileMap() const;
  bool GenerateItemData(std::vector<ItemTileData>& tiles) const;
  void FloorGenerateItemTileDatas(const std::vector<ItemTileData>& tiles);
  void ShowSlotBG();
  void SetTrayLayer(std::string_view layer);

  GameObject& TrayRow() const;
  bool HasRoomInHoldingRow() const { return int(TemplistItemSlots.size()) < TempStoreSlotNumber; }
  ItemTileSlot& CreateSlot(ItemTile& tile, GameObject& row, int index);
  void EnterTray(ItemTileSlot& slot, int index);
  void EnterHoldingRow(ItemTileSlot& slot, int index);
  void LeaveTray(ItemTileSlot& slot);
  void SetListItemSlot_ResetPosition();
  void SetListItemSlot_ResetPosition_Now();
  void SetListTempItemSlot_ResetPosition_Now();
  void ResetPositions(Slots GameLevelManager::* row, float delay);
  // Three of a kind are in the tray, though they may still be flying.
  bool IsMatchDue() const;
  void CheckGameWin();
  Tiles Suggest(const Tiles& considered) const;
  Routine Revive_IEnumerator();

  TrayLevel level;
  std::shared_ptr<const Template> itemTileTemplate;
  std::shared_ptr<const Template> itemTileSlotTemplate;
  std::shared_ptr<const Template> SlotGroupTemplate;
  std::shared_ptr<const Template> TempSlotGroupTemplate;
  // The parent of the floors.
  Ref<GameObject> board;
  std::vector<Ref<GameObject>> listFloors;
  // The slots' group, whose children are: 0 the red warning, 1 the picture, 2 the parent of the slots.
  Ref<GameObject> SlotGroup;
  Ref<GameObject> TempSlotGroup;
  Vec3 posSlotBG;
  // The tray's slots in the order in which they came.
  Slots listCheckUndo_ItemTileSlots;
  Ref<GameObject> handGuild;
  // From the match that empties the board, and during a revive, a full tray loses nothing.
  bool isSafe = false;
};
