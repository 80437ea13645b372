/*
 * Builds the board of a tray level, deals the kinds of its tiles and guides the player's first
 * picks in tutorial 1. OnStart reads the cells, deals the kinds, creates the floors and spawns the
 * tiles on them, in that order, and starts play after a delay. The tray and the board are placed
 * by separate calls: InitSlotPosition for the tray, FitBoard and ApplyWideBoardRule for the board.
 * During the tutorial, SetNextTut1 moves the hand from tile to tile until its list is empty.
 */
#include "game/minigames/tray/board/GameLevelManager.h"

#include <algorithm>

#include "engine/draw/Sorting.h"
#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Template.h"
#include "engine/time/Random.h"
#include "game/core/services/DebugClass.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tray/board/ItemTile.h"
#include "game/minigames/tray/board/TakeRandom.h"
#include "game/minigames/tray/screen/GamePlayManager.h"

REGISTER(GameLevelManager);

namespace {

constexpr float kHoldingRowHeight = 1.6f;
constexpr float kTrayHiddenY = -16;
constexpr float kTrayEntryDelay = 0.2f;
constexpr float kTrayEntrySeconds = 0.3f;
// Each floor is drawn a little higher than the one below. This is too little to change which tiles cover each other.
constexpr float kFloorLift = 0.04f;
constexpr float kLargestBoardScale = 1.25f;
constexpr int kMaxUsualRows = 8;
constexpr Vec3 kWideBoardPlace{0, -0.5f, 0};
// The distance from the centre of a tile to its edges.
constexpr Vec2 kTileReach{0.6f, 0.68f};

constexpr float kFirstEntryDelay = 0.01f;
constexpr float kEntryDelayPerColumn = 0.02f;
constexpr float kEntryDelayInColumn = 0.1f;
constexpr float kStartDelayPerFloor = 0.2f;
constexpr float kStartDelay = 1.05f;

// An index from 0, so the lesson tiles lie on the second floor.
constexpr int kLessonFloor = 1;
constexpr int kLessonTiles = 3;
constexpr int kFirstLessonNumber = 100;

TileMatchItemData KindOfFace(int number) { return {Config::ITEM_TYPE(number)}; }

}  // namespace

void GameLevelManager::Describe(Description<GameLevelManager>& type) {
  type.Field("itemTileTemplate", &GameLevelManager::itemTileTemplate)
      .Field("itemTileSlotTemplate", &GameLevelManager::itemTileSlotTemplate)
      .Field("SlotGroupTemplate", &GameLevelManager::SlotGroupTemplate)
      .Field("TempSlotGroupTemplate", &GameLevelManager::TempSlotGroupTemplate)
      .Field("board", &GameLevelManager::board);
}

void GameLevelManager::OnCreated() {
  instance = this;
  TempSlotGroup = &TempSlotGroupTemplate->Spawn(&Object());
  SlotGroup = &SlotGroupTemplate->Spawn(&Object());
}

void GameLevelManager::OnStart() {
  if (!GamePlayManager::instance) return;
  // Lifts the tray to the tutorial's layer. SetNextTut1 puts it back when the last lesson tile is
  // done.
  if (Config::CheckTutorial_1()) SetTrayLayer("TutUI");
  std::vector<ItemTileData> tiles = ReadDataTileMap();
  // A level that can't be dealt is left before any floor or tile is created.
  if (!GenerateItemData(tiles)) return TileGames::GoHome();
  // Must come before the tiles are spawned, because they find their parents in listFloors.
  CreateFloors();
  FloorGenerateItemTileDatas(tiles);
  ShowSlotBG();
  TileGames::Sound("deal");
  // More floors take longer to deal: three floors give 3 * 0.2 + 1.05 = 1.65 seconds.
  Tween::After(this, listFloors.size() * kStartDelayPerFloor + kStartDelay, [] {
    GamePlayManager::instance->SetStartPlayingGame();
  }).SetScaled();
}

void GameLevelManager::InitSlotPosition(Vec3 pos) {
  posSlotBG = pos;
  DebugClass::DebugNormalMessage("POs :: ", pos.y);
  SlotGroup->SetPosition({0, pos.y, 0});
  TempSlotGroup->SetPosition({0, pos.y + kHoldingRowHeight, 0});
}

void GameLevelManager::FitBoard(const Box& room) {
  Vec2 reach;
  for (const TrayFloor& floor : level.listTileMaps) {
    for (const auto& [x, y] : floor.cells) {
      // The reach is measured from the board's centre to the farther side. Columns from 0 to 3
      // therefore count like columns from -3 to 3, and the board stays centred.
      reach = {std::max(reach.x, std::abs(x + floor.offset.x)), std::max(reach.y, std::abs(y + floor.offset.y))};
    }
  }
  const Vec2 size = (reach * ItemTile::TILE_SIZE + kTileReach) * 2;
  // The tighter direction decides. A board of 8 by 10 in a room of 6 by 10 gets min(0.75, 1, 1.25)
  // = 0.75. The last value keeps small boards from growing too large.
  board->SetLocalScale(std::min({room.Size().x / size.x, room.Size().y / size.y, kLargestBoardScale}));
  board->SetPosition((room.min + room.max) / 2);
}

// Replaces the scale and place that FitBoard sets, so whichever of the two runs last wins.
void GameLevelManager::ApplyWideBoardRule() {
  const auto hasTallColumn = [](const TrayFloor& floor) {
    return std::ranges::any_of(floor.cells, [&](const auto& low) {
      return std::ranges::any_of(
          floor.cells, [&](const auto& high) { return high[0] == low[0] && high[1] - low[1] >= kMaxUsualRows; });
    });
  };
  if (std::ranges::none_of(level.listTileMaps, hasTallColumn)) return;
  board->SetLocalScale(1);
  board->SetLocalPosition(kWideBoardPlace);
}

void GameLevelManager::CreateFloors() {
  for (const TrayFloor& map : level.listTileMaps) {
    GameObject& floor = GameObject::Create(Concat("floor", listFloors.size() + 1), board);
    // The list's size is the index of the new floor, so the first floor isn't lifted and the third
    // is lifted by 0.08.
    floor.SetLocalPosition(map.offset * ItemTile::TILE_SIZE + Vec2(0, kFloorLift * listFloors.size()));
    listFloors.push_back(&floor);
  }
}

std::vector<ItemTileData> GameLevelManager::ReadDataTileMap() const {
  std::vector<ItemTileData> tiles;
  for (int floor = 0; floor < int(level.listTileMaps.size()); ++floor) {
    auto cells = level.listTileMaps[floor].cells;
    // Sorts a copy by column, then by row. FloorGenerateItemTileDatas needs the columns together,
    // because it starts a new delay at each change of column.
    std::ranges::sort(cells);
    // Numbers start at 1 and run on across the floors.
    for (const auto& [x, y] : cells) tiles.push_back({floor, int(tiles.size()) + 1, {x, y}});
  }
  return tiles;
}

bool GameLevelManager::GenerateItemData(std::vector<ItemTileData>& tiles) const {
  DebugClass::DebugNormalMessage("GenerateItemDataGenerateItemData:", tiles.size());
  // Kinds are dealt in threes. Seven tiles would give only two triples, and the pool would be one
  // face short.
  if (tiles.size() % 3 != 0) {
    Log::Error("Số phần tử phải là x3: ", tiles.size());
    return false;
  }
  // Depends on the level alone, so these tiles are also there when level 1 is replayed after the
  // tutorial.
  const bool hasLessonTiles = Config::playedLevel == 1;
  if (tiles.empty() || level.listItemDataOnMaps.empty() ||
      (hasLessonTiles && level.listTileMaps.size() <= kLessonFloor)) {
    Log::Error("Tray level ", Config::playedLevel, " lacks tiles, kinds or floors");
    return false;
  }

  std::vector<int> kinds;
  // Puts the kinds in random order, so chance decides which ones get an extra triple or are left
  // out.
  for (std::vector<int> left = level.listItemDataOnMaps; !left.empty();) kinds.push_back(TakeRandom(left));
  std::vector<int> pool;
  // With 12 tiles and the kinds A, B and C, the four triples are A, B, C and A: six tiles of A and
  // three each of B and C. With more kinds than triples, the last kinds aren't used.
  for (size_t triple = 0; triple < tiles.size() / 3; ++triple) pool.insert(pool.end(), 3, kinds[triple % kinds.size()]);
  // The pool holds as many faces as there are tiles, so it empties with the last one.
  for (ItemTileData& tile : tiles) tile.itemData = KindOfFace(TakeRandom(pool));
  if (!hasLessonTiles) return true;

  const TileMatchItemData kind = KindOfFace(Random::Pick(level.listItemDataOnMaps));
  // Added after the deal, so these three share one kind and the others still form triples. They
  // lie in row 0 at columns 0, -1 and -2. They must stay last, because FloorGenerateItemTileDatas
  // knows them by their position.
  for (int i = 0; i < kLessonTiles; ++i) tiles.push_back({kLessonFloor, kFirstLessonNumber + i, {-i, 0}, kind});
  return true;
}

void GameLevelManager::FloorGenerateItemTileDatas(const std::vector<ItemTileData>& tiles) {
  float columnDelay = kFirstEntryDelay, delayInColumn = 0;
  int lastColumn = 0;
  for (size_t i = 0; i < tiles.size(); ++i) {
    if (std::exchange(lastColumn, tiles[i].posTile.x) != tiles[i].posTile.x) {
      columnDelay += kEntryDelayPerColumn;
      delayInColumn = 0;
    }
    delayInColumn += kEntryDelayInColumn;
    ItemTile& tile = *itemTileTemplate->Spawn<ItemTile>(listFloors[tiles[i].floorIndex]);
    tile.InitTile(tiles[i], columnDelay + delayInColumn);
    tile.Object().SetName(Concat(i));
    // With 15 tiles, these are the indices 12, 13 and 14. If the tutorial is already done, they
    // are spawned like the other tiles.
    if (Config::CheckTutorial_1() && i + kLessonTiles >= tiles.size()) {
      listItemTile_Tutorials.push_back(&tile);
      tile.SetItemTileTut();
    }
  }
}

void GameLevelManager::ShowSlotBG() {
  SlotGroup->SetLocalPosition({0, kTrayHiddenY, 0});
  // posSlotBG is read at each step of the tween, so a position that InitSlotPosition sets during
  // the entry is still used.
  Tween::Value(this, 0.f, 1.f, kTrayEntrySeconds,
               [this](float share) { SlotGroup->SetPosition({0, Lerp(kTrayHiddenY, posSlotBG.y, share), 0}); })
      .SetDelay(kTrayEntryDelay)
      .SetEase(Ease::OutQuart);
}

// Takes the second child of the tray group, so the order of children in its template matters.
void GameLevelManager::SetTrayLayer(std::string_view layer) { Sorting::Of(*SlotGroup->Child(1)).SetLayer(layer); }

GameLevelManager::Tiles GameLevelManager::BoardTiles() const {
  Tiles tiles;
  for (const Ref<GameObject>& floor : listFloors) {
    // Reads the floors' current children, so a tile that has been moved to another parent isn't
    // returned.
    for (const auto& child : floor->ChildList()) tiles.push_back(child->Get<ItemTile>());
  }
  return tiles;
}

void GameLevelManager::ShowTut1_HandGuild() {
  if (!handGuild) handGuild = GameObject::Spawn("HandGuide", &Object());
  // Use the place on the board, because the tile itself may still be falling.
  const ItemTile& next = *listItemTile_Tutorials.front();
  const Vec3 place = listFloors[next.floorIndex]->ToWorld(next.BoardPlace());
  handGuild->SetPosition({place.x, place.y, 0});
}

void GameLevelManager::ShowTut1_HandGuild_First() {
  if (!handGuild) handGuild = GameObject::Spawn("HandGuide", &Object());
  // A fixed place that doesn't depend on the list of lesson tiles, so this also works while the
  // list is empty.
  handGuild->SetLocalPosition({ItemTile::TILE_SIZE, ItemTile::TILE_SIZE, 0});
}

void GameLevelManager::SetNextTut1(ItemTile& tile) {
  // Removes the given tile wherever it is in the list, so the order of picking doesn't matter. The
  // hand then goes to the first one left.
  std::erase_if(listItemTile_Tutorials, [&](const Ref<ItemTile>& listed) { return listed.Get() == &tile; });
  if (!listItemTile_Tutorials.empty()) return ShowTut1_HandGuild();
  // The hand is created on first use, so there may be none to destroy.
  if (handGuild) handGuild->Destroy();
  GamePlayManager::instance->HideTut1();
  SetTrayLayer("Default");
}
