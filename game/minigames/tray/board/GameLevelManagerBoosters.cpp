/*
 * Carries out the helpers that change a level beside the normal tap: undo, extraction, shuffle,
 * the extra slot, revive and suggestions. Undo takes slots from the end of
 * listCheckUndo_ItemTileSlots, while the suggestion code reads tray, floors and holding row, and
 * sends its choice through the same moves as a tap. BoardTiles lists the bottom floor first, so
 * the code walks it backwards where it wants tiles from the top. Revive needs its steps in order:
 * guard, empty the tray, drop the guard, shuffle.
 */
#include <algorithm>
#include <ranges>

#include "engine/objects/GameObject.h"
#include "game/core/services/DebugClass.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tray/board/GameLevelManager.h"
#include "game/minigames/tray/board/ItemTile.h"
#include "game/minigames/tray/board/ItemTileSlot.h"
#include "game/minigames/tray/board/TakeRandom.h"
#include "game/minigames/tray/screen/GamePlayManager.h"

namespace {

using TileList = GameLevelManager::Tiles;

constexpr int kExtractedTiles = 3;
constexpr float kReviveStepSeconds = 0.1f;

// Groups tiles by their kind. Kinds and tiles stay in the order in which they were added.
class TilesByKind {
 public:
  void Add(ItemTile& tile) {
    const auto list = std::ranges::find(lists, tile.itemData, KindOf);
    list == lists.end() ? lists.push_back({&tile}) : list->push_back(&tile);
  }
  // These three return an empty list if there aren't enough tiles of the kind.
  TileList First(TileMatchItemData kind, int count) const {
    const TileList* const list = Find(kind, count);
    return list ? TileList(list->begin(), list->begin() + count) : TileList();
  }
  TileList Last(TileMatchItemData kind, int count) const {
    // Reversed, so the tile added last comes first. AI_Suggest adds from the top floor down, which
    // makes these the deepest tiles of the kind.
    const TileList* const list = Find(kind, count);
    return list ? TileList(list->rbegin(), list->rbegin() + count) : TileList();
  }
  TileList FirstTriple() const {
    const auto list = std::ranges::find_if(lists, [](const TileList& each) { return each.size() >= 3; });
    return list == lists.end() ? TileList() : First(KindOf(*list), 3);
  }

 private:
  static TileMatchItemData KindOf(const TileList& list) { return list.front()->itemData; }
  const TileList* Find(TileMatchItemData kind, int least) const {
    const auto list = std::ranges::find(lists, kind, KindOf);
    return list != lists.end() && int(list->size()) >= least ? &*list : nullptr;
  }

  std::vector<TileList> lists;
};

// Returns the kinds in the tray from left to right, up to the first one that comes again. For A, B, B, C it returns A
// and B.
std::vector<TileMatchItemData> LeadingKinds(const GameLevelManager::Slots& tray) {
  std::vector<TileMatchItemData> kinds;
  for (const Ref<ItemTileSlot>& slot : tray) {
    if (std::ranges::count(kinds, slot->itemTile->itemData) > 0) break;
    kinds.push_back(slot->itemTile->itemData);
  }
  return kinds;
}

}  // namespace

bool GameLevelManager::SetUndo() {
  if (!CheckUndoAvaiable() || !HasRoomInHoldingRow()) return false;
  AddInBoxToTemp(*listCheckUndo_ItemTileSlots.back());
  TileGames::Sound("undo");
  return true;
}

void GameLevelManager::SetUndoAll() {
  while (CheckUndoAvaiable()) {
    ItemTileSlot& slot = *listCheckUndo_ItemTileSlots.back();
    // The floor must be the parent before SetItemTile_Undo_Now is called, because that sets a
    // position relative to the parent.
    slot.itemTile->Object().SetParent(listFloors[slot.itemTile->floorIndex]);
    slot.itemTile->SetItemTile_Undo_Now();
    LeaveTray(slot);
    slot.Object().Destroy();
  }
  CheckRedEffect(true);
}

void GameLevelManager::SetExtractor() {
  const Tiles tiles = BoardTiles();
  if (!HasRoomInHoldingRow() || tiles.empty()) return TileGames::Sound("refuse");
  // Takes from the top floor down, whether or not the tiles can be tapped. With six of seven
  // places taken in the holding row, the first tile fits and AddInTempItemSlot leaves the other
  // two on the board.
  for (const Ref<ItemTile>& tile : tiles | std::views::reverse | std::views::take(kExtractedTiles))
    AddInTempItemSlot(*tile);
  TileGames::Sound("undo");
  GamePlayManager::instance->SetExtractorSuccess();
}

bool GameLevelManager::CanShuffle() const {
  const Tiles tiles = BoardTiles();
  return std::ranges::any_of(tiles, [&](const Ref<ItemTile>& tile) { return tile->itemData != tiles[0]->itemData; });
}

bool GameLevelManager::SetShuffle() {
  if (!CanShuffle()) return false;
  const Tiles tiles = BoardTiles();
  std::vector<TileMatchItemData> items;
  // Collected before a face is dealt out, because SetItemTile_Shuffle overwrites itemData at once.
  for (const Ref<ItemTile>& tile : tiles) items.push_back(tile->itemData);
  for (const Ref<ItemTile>& tile : tiles) tile->SetItemTile_Shuffle(TakeRandom(items));
  TileGames::Sound("shuffle");
  return true;
}

void GameLevelManager::BoosterSlotAdd() {
  SlotLength = kUsualSlots + 1;
  // Six tiles trigger the warning with seven slots, but not with eight, so it is worked out anew.
  CheckRedEffect(false);
  TileGames::Sound("slot");
}

void GameLevelManager::Revive() { Run(Revive_IEnumerator()); }

Routine GameLevelManager::Revive_IEnumerator() {
  // Keeps a tile that lands during the pause from ending the level. Once SetUndoAll has emptied
  // the tray, the guard can go.
  isSafe = true;
  co_await Seconds(kReviveStepSeconds);
  SetUndoAll();
  isSafe = false;
  co_await Seconds(kReviveStepSeconds);
  SetShuffle();
}

void GameLevelManager::SetSuggest() {
  Tiles considered = BoardTiles();
  Tiles answer = Suggest(considered);
  if (answer.empty()) {
    // AI_Suggest reads the list from its end, so these appended tiles are looked at before those
    // of the board.
    for (const Ref<ItemTileSlot>& slot : TemplistItemSlots) considered.push_back(slot->itemTile);
    answer = Suggest(considered);
  }
  if (answer.empty()) return TileGames::Sound("refuse");
  GamePlayManager::instance->SetSuggestSuccess();
  TileGames::Sound("hint");
  for (const Ref<ItemTile>& tile : answer) tile->SetItemTileSuggest();
}

ItemTile* GameLevelManager::NextOfFreeTriple() const {
  Tiles free = BoardTiles();
  for (const Ref<ItemTileSlot>& slot : TemplistItemSlots) free.push_back(slot->itemTile);
  std::erase_if(free, [](const Ref<ItemTile>& tile) { return !tile->GetTouch_Avaiable(); });
  const auto canMatch = [&](const Ref<ItemTile>& tile) {
    // With one tile of the kind in the tray, two are missing, so it takes two free tiles and two
    // free slots. Five tiles in the tray still pass with seven slots, six don't.
    const int missing = 3 - CountItemTileSlot_Have_ItemData(tile->itemData);
    const auto isEqual = [&](const Ref<ItemTile>& other) { return other->itemData == tile->itemData; };
    return std::ranges::count_if(free, isEqual) >= missing && int(listItemSlots.size()) + missing <= SlotLength;
  };
  const auto next = std::ranges::find_if(free, canMatch);
  return next == free.end() ? nullptr : next->Get();
}

GameLevelManager::Tiles GameLevelManager::Suggest(const Tiles& considered) const {
  DebugClass::DebugNormalMessage("listSuggest_ItemTiles:", considered.size());
  const Tiles answer = AI_Suggest(considered);
  DebugClass::DebugNormalMessage("listItemTileSuggests:", answer.size());
  return answer;
}

// Prefers tiles that can be tapped and finish a kind from the tray. After that, the fill of the
// tray decides between a new triple and tiles that may be covered. Each answer fits into the free
// slots, so SetSuggest can send all of it to the tray.
GameLevelManager::Tiles GameLevelManager::AI_Suggest(const Tiles& considered) const {
  if (!IsItemTileMoveToSlot()) return {};
  TilesByKind touchable, all;
  for (const Ref<ItemTile>& tile : considered | std::views::reverse) {
    if (tile->GetTouch_Avaiable()) touchable.Add(*tile);
    all.Add(*tile);
  }

  const int inTray = int(listItemSlots.size());
  const std::vector<TileMatchItemData> leading = LeadingKinds(listItemSlots);
  for (const TileMatchItemData kind : leading) {
    const int missing = 3 - CountItemTileSlot_Have_ItemData(kind);
    // A kind with three tiles still in flight needs none. With five in the tray, a kind present
    // once passes, as 5 + 2 = 7; with six it is skipped.
    if (missing < 1 || inTray + missing > kUsualSlots) continue;
    if (Tiles free = touchable.First(kind, missing); !free.empty()) return free;
  }

  if (inTray + 3 <= kUsualSlots) {
    const Tiles free = touchable.FirstTriple();
    return free.empty() ? all.FirstTriple() : free;
  }
  // With seven slots this is the case of five tiles: a pair makes seven and matches the one
  // already there.
  if (inTray < SlotLength - 1) {
    for (const Ref<ItemTileSlot>& slot : listItemSlots) {
      if (Tiles pair = all.Last(slot->itemTile->itemData, 2); !pair.empty()) return pair;
    }
    return {};
  }
  // One slot is left, so only a kind that is in the tray twice can be finished.
  DebugClass::DebugNormalMessage("Tim 1 item mo cho xuong");
  for (const TileMatchItemData kind : leading) {
    if (CountItemTileSlot_Have_ItemData(kind) != 2) continue;
    DebugClass::DebugNormalMessage("countItemData == 2");
    DebugClass::DebugNormalMessage("itemData:ITEM_", int(kind.itemType));
    if (Tiles third = all.Last(kind, 1); !third.empty()) return third;
  }
  return {};
}
