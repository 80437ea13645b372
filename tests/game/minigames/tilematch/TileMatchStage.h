#pragma once

#include <map>
#include <set>
#include <string>

#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "game/core/items/PUType.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/minigames/tilematch/board/TileBehavior.h"
#include "game/minigames/tilematch/dock/DockBehavior.h"
#include "game/minigames/tilematch/flow/LevelController.h"
#include "game/minigames/tilematch/levels/LevelDatabase.h"
#include "game/minigames/tilematch/powerups/PUController.h"

// Helpers for tests of the tile-match game.
namespace tilematch {

inline int Stock(PUType type) { return PUController::GetPowerUpBehavior(type)->Settings().Amount(); }
inline int PriceOf(PUType type) { return PUController::GetPowerUpBehavior(type)->Settings().price; }
inline int Coins() { return MyDB::GetIntData(DBKeys::CoinStorage); }

// Returns the tiles in the dock as letters, by their kinds.
inline std::string DockText() {
  std::string text;
  for (const TileBehavior* const tile : LevelController::Dock().Tiles()) text += char('A' + tile->GetTileData().index);
  return text;
}

inline void ExpectNoTileLostOrDoubled() {
  std::map<int, int> kinds;
  std::set<const TileBehavior*> all;
  for (const auto& tiles : {LevelController::GetActiveTiles(), LevelController::Dock().Tiles()}) {
    for (const TileBehavior* const tile : tiles) {
      ++kinds[tile->GetTileData().index];
      EXPECT_TRUE(all.insert(tile).second);
      EXPECT_NEAR(tile->Object().LocalScale().x, 1, 0.01);
      EXPECT_NEAR(tile->Object().LocalAngle(), 0, 0.01);
    }
  }
  for (const auto [kind, count] : kinds) EXPECT_EQ(count % 3, 0) << kind;
  EXPECT_EQ(Scenes::FindAll<TileBehavior>().size(), all.size());
}

}  // namespace tilematch
