#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/minigames/tray/board/TrayLevel.h"

class ItemTile;
class ItemTileSlot;
class Template;

// A running level of the tray game. Its tiles are on the floors of the board, which are its layers, in the tray, or in
// the holding row above the tray.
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

  // Call this before OnStart, which creates the tiles of the level.
  void SetLevel(const TrayLevel& record) { level = record; }
  void InitSlotPosition(Vec3 pos);
  // Puts the board into the middle of `room`, a part of the world, and scales it so that all floors fit in.
  void FitBoard(const Box& room);
  // For play tests: undoes the scaling if one of the board's columns spans more than eight rows.
  void ApplyWideBoardRule();
  // Returns the tiles on the board, the bottom floor first. Tiles of a floor have the order of its children.
  Tiles BoardTiles() const;

  // Points the first tutorial's hand at the next tile to tap.
  void ShowTut1_HandGuild();
  // Puts the first tutorial's hand at cell (1, 1), even if there is no tile.
  void ShowTut1_HandGuild_First();
  // Called when the player has tapped a tile of the first tutorial. Points at the next one, or ends the tutorial.
  void SetNextTut1(ItemTile& tile);

  // True if the tray has a free slot.
  bool IsItemTileMoveToSlot() const { return int(listItemSlots.size()) < SlotLength; }
  // These two move a tile to the tray, from the board or the holding row. If there is no room, the tile stays.
  void AddItemSlot(ItemTile& tile);
  void AddItemTempToSlot(ItemTileSlot& slot);
  // These two move a tile to the holding row, from the board or the tray. If there is no room, the tile stays.
  void AddInTempItemSlot(ItemTile& tile);
  void AddInBoxToTemp(ItemTileSlot& slot);
  ItemTileSlot* HoldingSlotOf(const ItemTile& tile) const;
  // Called when the tile has landed in the tray. Plays its match. If there is none, checks whether the level is lost.
  void SetMoveItemSlot_Finished(const ItemTile& tile);
  Slots FindMatch3_ItemTile_Slots(const ItemTile& tile) const;
  int CountItemTileSlot_Have_ItemData(TileMatchItemData itemData) const;
  // Shows the red warning if at most one slot of the tray is free. Hides it if `forceFalse` is true.
  void CheckRedEffect(bool forceFalse);
  // Returns true if the tray is full and has no match. Also updates the red warning.
  bool CheckGameOver();
  // Ends the level as lost if CheckGameOver returns true, unless `isSafe` is set.
  void CheckGameOver_IEnumerator();
  void SetGameOver();
  // True if there are no tiles left on the board.
  bool CheckGameFinished() const;
  void SetGameWin();
  // True if the level can't be lost now, because the win is certain or a revive is running.
  bool IsSafe() const;

  // True if there is a tile in the tray that can be undone.
  bool CheckUndoAvaiable() const { return !listCheckUndo_ItemTileSlots.empty(); }
  // Moves the tile that came last from the tray to the holding row. Returns false if there is no tile, or no room.
  bool SetUndo();
  // Returns all tiles of the tray to the board.
  void SetUndoAll();
  // Moves up to three tiles from the board to the holding row.
  void SetExtractor();
  // True if the tiles on the board have different faces. Otherwise a shuffle would change nothing.
  bool CanShuffle() const;
  // Shuffles the faces of the tiles on the board. Returns false if that would change nothing.
  bool SetShuffle();
  void BoosterSlotAdd();
  void ResetSlot() { SlotLength = kUsualSlots; }
  void SetSuggest();
  bool CheckSuggestAvaiable() const { return !Suggest(BoardTiles()).empty(); }
  // Returns a tile that the player can tap to complete a match with free tiles only. Returns null if there is none.
  ItemTile* NextOfFreeTriple() const;
  // Returns one to three of the `considered` tiles that complete or prepare a match. Empty if there are none.
  Tiles AI_Suggest(const Tiles& considered) const;
  void Revive();

  int SlotLength = kUsualSlots;
  // These two are the slots of the tray, and of the holding row above it, from left to right. Tiles that are still
  // flying there count too.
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
  // True if the tray has three tiles of a kind, even if they are still flying there.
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
  // The tray. Its children are 0 the red warning, 1 the picture, 2 the parent of the slots.
  Ref<GameObject> SlotGroup;
  Ref<GameObject> TempSlotGroup;
  Vec3 posSlotBG;
  // The slots of the tray in the order in which the tiles came. Undo begins with the last one.
  Slots listCheckUndo_ItemTileSlots;
  Ref<GameObject> handGuild;
  // While this is true, the level isn't lost when the tray is full. Set after the match that empties the board, and
  // during a revive.
  bool isSafe = false;
};
