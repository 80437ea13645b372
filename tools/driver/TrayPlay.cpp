/*
 * Starts tray levels, works out an order of taps that clears the board, and taps it tile by tile.
 * The solver copies the list of tiles and the contents of the tray and searches on these copies,
 * so the running level changes only when PlaySolution taps. Each call solves the board as it
 * stands at that moment, which lets a script play a few tiles and go on later. The monkey doesn't
 * use the solver and picks a free tile at random.
 */
#include "tools/driver/TrayPlay.h"

#include <algorithm>
#include <array>
#include <bitset>
#include <unordered_set>

#include "engine/draw/Camera.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/time/Random.h"
#include "game/core/store/DBKeys.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tray/board/GameLevelManager.h"
#include "game/minigames/tray/board/ItemTile.h"
#include "game/minigames/tray/board/ItemTileSlot.h"
#include "tools/driver/Game.h"
#include "tools/driver/Monkey.h"
#include "tools/driver/Script.h"

namespace {

constexpr double kTrayEntrySeconds = 1.2;
constexpr double kTrayTapSeconds = 0.35;

// Searches in depth for an order that clears the board. What lies in the tray follows from the tiles that are left, so
// each set of these is searched only once.
class TraySolver {
 public:
  explicit TraySolver(const GameLevelManager& level)
      : tiles(level.BoardTiles()), covers(tiles.size()), slots(level.SlotLength) {
    for (const Ref<ItemTileSlot>& slot : level.listItemSlots) ++inTray[int(slot->itemTile->itemData.itemType)];
    // Compares each pair of tiles once, so that the search needs only bit operations later. A Set
    // has room for 192 tiles, and the board must not have more.
    for (size_t below = 0; below < tiles.size(); ++below) {
      left.set(below);
      for (size_t above = 0; above < tiles.size(); ++above) covers[below][above] = Covers(*tiles[above], *tiles[below]);
    }
  }

  std::optional<GameLevelManager::Tiles> Solve() { return Search() ? std::optional(order) : std::nullopt; }

 private:
  using Set = std::bitset<192>;
  static constexpr size_t kMaxPositions = 300'000;

  // Tells whether one tile blocks another from any higher floor, not just the next one. With a
  // TILE_SIZE of 100 the limit is 75: a tile shifted by 50 on both axes still covers, but one
  // shifted by 100 on either axis doesn't.
  static bool Covers(const ItemTile& above, const ItemTile& below) {
    const auto place = [](const ItemTile& tile) { return tile.Object().Parent()->LocalPosition() + tile.BoardPlace(); };
    const Vec3 apart = place(above) - place(below);
    return above.floorIndex > below.floorIndex &&
           std::max(std::abs(apart.x), std::abs(apart.y)) < 0.75f * ItemTile::TILE_SIZE;
  }

  int KindOf(int tile) const { return int(tiles[tile]->itemData.itemType); }

  // Returns the tiles that can be tapped, in the order in which the search tries them. First come kinds of which three
  // tiles are free or in the tray. Of these, the kind with the most tiles in the tray comes first, and of equal tiles
  // the highest one.
  std::vector<int> FreeTiles() const {
    std::vector<int> free;
    std::array inReach = inTray;
    // Runs from the last tile to the first, and the stable sort below keeps this order among
    // equals.
    for (int tile = int(tiles.size()) - 1; tile >= 0; --tile) {
      if (!left[tile] || (covers[tile] & left).any()) continue;
      free.push_back(tile);
      ++inReach[KindOf(tile)];
    }
    // Two tiles in the tray and one free give (3, 2), which goes before five free ones with (3,
    // 0), and both go before (2, 1). The cap at 3 keeps a larger supply from counting for more
    // than a complete triple.
    const auto promise = [&](int tile) { return std::pair(std::min(3, inReach[KindOf(tile)]), inTray[KindOf(tile)]); };
    std::ranges::stable_sort(free, std::greater(), promise);
    return free;
  }

  bool Search() {
    if (left.none()) return true;
    int used = 0;
    for (const int count : inTray) used += count;
    // A full tray is a dead end, but only if tiles are left, so the empty board is tested first. A
    // set that was seen before has failed already, since a success ends the whole search. Beyond
    // kMaxPositions the search gives up, so a false result doesn't prove that there is no way.
    if (used >= slots || seen.size() > kMaxPositions || !seen.insert(left).second) return false;
    for (const int tile : FreeTiles()) {
      int& count = inTray[KindOf(tile)];
      // The third tile of a kind clears all three: the count goes from 2 to 0, not to 3. The old
      // value is kept to undo the step.
      const int before = std::exchange(count, (count + 1) % 3);
      left.reset(tile);
      order.push_back(tiles[tile]);
      if (Search()) return true;
      order.pop_back();
      left.set(tile);
      count = before;
    }
    return false;
  }

  GameLevelManager::Tiles tiles, order;
  std::vector<Set> covers;
  int slots;
  Set left;
  std::array<int, TileGames::kFaceCount + 1> inTray{};
  std::unordered_set<Set> seen;
};

Script::Answer TrayVerb(Game& game, Words& words) {
  const int level = int(words.Number());
  words.End();
  TrayPlay::Start(game, level);
  return {};
}

Script::Answer TrayTapVerb(Game& game, Words& words) {
  const int taps = words.IsEmpty() ? -1 : int(words.Number());
  words.End();
  if (!GameLevelManager::instance || !TrayPlay::PlaySolution(game, taps))
    throw DriverFailure("no way to clear a tray board was found");
  return {};
}

// A trick for the monkey, whose random taps seldom hit a free tile.
std::optional<std::string> TapAFreeTile(Random& dice) {
  if (!GameLevelManager::instance || !Config::IsPlaying()) return std::nullopt;
  GameLevelManager::Tiles tiles = GameLevelManager::instance->BoardTiles();
  std::erase_if(tiles, [](const Ref<ItemTile>& tile) { return !tile->IsOnFloor() || !tile->GetTouch_Avaiable(); });
  if (tiles.empty()) return std::nullopt;
  const Camera& camera = *Camera::Main();
  const Vec2 point = camera.WorldToScreen(tiles[dice.Next(0, int(tiles.size()))]->Object().Position());
  // The monkey's command counts y from the top, so the camera's y is turned over here. Tap below
  // passes the point to TapAt as it is.
  return Concat("tap ", int(point.x), ",", int(camera.ScreenBox().max.y - point.y));
}

const bool kTrayVerbsAdded = Monkey::AddTrick(0.6f, TapAFreeTile) && Script::AddVerb("tray LEVEL", TrayVerb) &&
                             Script::AddVerb("tray-tap [COUNT]", TrayTapVerb);

}  // namespace

void TrayPlay::Start(Game& game, int level) {
  GameSteps::PrepareStore();
  game.Prefs().Set(DBKeys::TileMatchLevel, level);
  if (level > 1) Config::SetTut_1_Finished();
  game.Open("PlayLoader");
  UntilPlaying(game);
}

void TrayPlay::UntilPlaying(Game& game) {
  game.Until("a tray level is dealt",
             [] { return GameLevelManager::instance && Config::gameState == Config::GAME_STATE::START; });
  game.Until("it takes touches", &Config::IsPlaying);
  game.Advance(kTrayEntrySeconds);
}

void TrayPlay::Tap(Game& game, const ItemTile& tile) {
  game.TapAt(Camera::Main()->WorldToScreen(tile.Object().Position()));
}

std::optional<std::vector<Ref<ItemTile>>> TrayPlay::Solve() { return TraySolver(*GameLevelManager::instance).Solve(); }

bool TrayPlay::PlaySolution(Game& game, int taps) {
  const auto order = Solve();
  if (!order) return false;
  for (const Ref<ItemTile>& tile : *order) {
    // With 2, the loop taps two tiles and stops when the count has reached 0. A count of -1 only
    // moves further from 0, so the whole order is played.
    if (taps-- == 0) break;
    Tap(game, *tile);
    game.Advance(kTrayTapSeconds);
    // The rest of the order relies on this tile being gone, so a tap without effect must stop the
    // play here.
    if (tile->IsOnFloor()) throw DriverFailure("the free tile " + tile->Object().Path() + " took no tap");
  }
  return true;
}
