#pragma once

#include <string>

#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"
#include "game/core/store/DBKeys.h"
#include "game/minigames/tray/board/GameLevelManager.h"
#include "game/minigames/tray/board/ItemTile.h"
#include "game/minigames/tray/board/ItemTileSlot.h"
#include "game/minigames/tray/screen/GamePlayManager.h"
#include "tests/driver/Player.h"
#include "tools/driver/TrayPlay.h"

// Helpers for tests of the tray game. They write tiles as letters: 'A' is the first kind of tile.
namespace TrayStage {

inline constexpr int kLevel = 50;

inline GameLevelManager& Level() { return *GameLevelManager::instance; }
inline char Letter(const ItemTile& tile) { return char('A' + int(tile.itemData.itemType) - 1); }
inline int Coins(Game& game) { return game.Prefs().GetInt(DBKeys::CoinStorage); }

inline std::string Letters(const GameLevelManager::Slots& row) {
  std::string letters;
  for (const Ref<ItemTileSlot>& slot : row) letters += Letter(*slot->itemTile);
  return letters;
}
inline std::string Tray() { return Letters(Level().listItemSlots); }
inline std::string Held() { return Letters(Level().TemplistItemSlots); }
inline std::string Board() {
  std::string letters;
  for (const Ref<ItemTile>& tile : Level().BoardTiles()) letters += Letter(*tile);
  return letters;
}

// Changes the board of kLevel. `floors` holds the number of tiles on each floor. The floors lie exactly on each other.
inline TrayLevel& Shape(Game& game, const std::vector<int>& floors) {
  game.Open("PopupStage");
  TrayLevel& level = *Assets::Load<TrayLevel>("DM_Level/Level50");
  level.listTileMaps.clear();
  for (const int count : floors) {
    auto& cells = level.listTileMaps.emplace_back().cells;
    for (int i = 0; i < count; ++i) cells.push_back({i / 4 - 3, i % 4 - 2});
  }
  return level;
}

// Starts a level with these tiles. The first tiles of `top` cover the first ones of `bottom`. The number of all tiles
// must be a multiple of 3.
inline void Start(Game& game, const std::string& bottom, const std::string& top = {}) {
  Shape(game, {int(bottom.size()), int(top.size())});
  TrayPlay::Start(game, kLevel);
  const std::string letters = bottom + top;
  int index = 0;
  for (const Ref<ItemTile>& tile : Level().BoardTiles())
    tile->SetItemTile_Shuffle({Config::ITEM_TYPE(letters[index++] - 'A' + 1)});
  game.Advance(0.4);
}

// Taps a free tile for each of the letters.
inline void Tap(Game& game, const std::string& letters, double pause = 0.7) {
  for (const char letter : letters) {
    for (const Ref<ItemTile>& tile : Level().BoardTiles()) {
      if (Letter(*tile) != letter || !tile->GetTouch_Avaiable()) continue;
      TrayPlay::Tap(game, *tile);
      break;
    }
    game.Advance(pause);
  }
}

}  // namespace TrayStage
