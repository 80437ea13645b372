#include "tests/driver/TileMatchSolver.h"

#include <algorithm>
#include <array>
#include <bitset>
#include <unordered_set>

#include "engine/math/Vec.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/minigames/tilematch/board/LevelScaler.h"
#include "game/minigames/tilematch/board/TileBehavior.h"
#include "game/minigames/tilematch/board/TileEffect.h"
#include "game/minigames/tilematch/flow/LevelController.h"
#include "game/minigames/tilematch/levels/LevelData.h"
#include "game/minigames/tilematch/levels/LevelDatabase.h"

namespace tilematch {

namespace {

using TileSet = std::bitset<256>;
constexpr int kDockSlots = 7;
constexpr int kKinds = 32;
constexpr int kTries = 12;
constexpr int kStepsInATry = 400;

struct Piece {
  int kind = 0;
  bool isHidden = false;
  int partner = -1;
  bool ownsLink = false;
  // `covers` has the tiles that lie on this one. `cost` has all tiles that must be taken to get this one, including
  // itself.
  TileSet covers;
  TileSet cost;
};

struct Position {
  TileSet board;
  std::array<int, kKinds> dock{};
  int loose = 0;
  // For each tile: how many other tiles must still be taken before its crate or ice is gone.
  std::array<int8_t, 256> hold{};
};

class Solver {
 public:
  explicit Solver(const LevelController::Tiles& tiles) : pieces(tiles.size()) {
    for (size_t i = 0; i < tiles.size(); ++i) Read(tiles, i);
    for (size_t pass = 0; pass < LevelController::Level()->layers.size(); ++pass) {
      for (Piece& piece : pieces) {
        for (size_t j = 0; j < pieces.size(); ++j) {
          if (piece.covers[j]) piece.cost |= pieces[j].cost;
        }
      }
    }
  }

  std::optional<std::vector<int>> Solve() {
    for (int attempt = 0; attempt < kTries; ++attempt) {
      seen.clear();
      if (Search(start)) return way;
    }
    return {};
  }

  bool IsWonAtSight() {
    Position at = start;
    while (at.board.any()) {
      if (!Tap(at, TapAtSight(at))) return false;
    }
    return true;
  }

 private:
  void Read(const LevelController::Tiles& tiles, size_t i) {
    const TileBehavior& tile = *tiles[i];
    Piece& piece = pieces[i];
    piece.kind = tile.GetTileData().index;
    start.board[i] = piece.cost[i] = true;
    const TileEffectType effect = tile.Effect() ? tile.Effect()->EffectType() : TileEffectType::None;
    start.hold[i] = effect == TileEffectType::Crate ? 1 : effect == TileEffectType::Ice ? 3 : 0;
    piece.isHidden = effect == TileEffectType::Unknown;
    piece.ownsLink = effect == TileEffectType::Link && tile.Effect()->Object().IsBelow(tile.Object());
    for (size_t j = 0; j < tiles.size(); ++j) {
      const Vec3 apart = tiles[j]->Object().Position() - tile.Object().Position();
      const Vec2 reach = LevelScaler::TileSize() * 0.75f;
      piece.covers[j] =
          tiles[j]->LayerID() < tile.LayerID() && std::abs(apart.x) < reach.x && std::abs(apart.y) < reach.y;
      if (j != i && effect == TileEffectType::Link && tiles[j]->Effect() == tile.Effect())
        piece.cost[piece.partner = int(j)] = true;
    }
  }

  std::vector<int> Free(const Position& at) const {
    std::vector<int> free;
    for (int i = 0; i < std::ssize(pieces); ++i) {
      if (at.board[i] && (pieces[i].covers & at.board).none()) free.push_back(i);
    }
    return free;
  }

  bool CanTap(const Position& at, int i) const {
    return at.hold[i] == 0 && (pieces[i].partner < 0 || (pieces[pieces[i].partner].covers & at.board).none());
  }

  // Moves a tile into the dock. Returns false if the dock is full then.
  bool Take(Position& at, int taken) const {
    const std::vector<int> free = Free(at);
    for (const int i : free) at.hold[i] = int8_t(std::max(at.hold[i] - 1, 0));
    if (free.size() - 1 < 3) at.hold.fill(0);
    at.board[taken] = false;
    int& inDock = at.dock[pieces[taken].kind];
    at.loose += inDock == 2 ? -2 : 1;
    inDock = (inDock + 1) % 3;
    const std::vector<int> next = Free(at);
    if (std::ranges::none_of(next, [&](int i) { return CanTap(at, i); })) {
      for (const int i : next) at.hold[i] = 0;
    }
    return at.loose < kDockSlots;
  }

  bool Tap(Position& at, int tapped) const {
    const int partner = pieces[tapped].partner;
    if (partner < 0) return Take(at, tapped);
    const bool partnerFirst =
        at.dock[pieces[partner].kind] == 2 && (at.dock[pieces[tapped].kind] != 2 || pieces[partner].ownsLink);
    return Take(at, partnerFirst ? partner : tapped) && Take(at, partnerFirst ? tapped : partner);
  }

  // Returns the tile that a beginner would tap: one of three equal tiles that are in sight or in the dock, otherwise
  // one of two, otherwise any. A hidden tile counts like one of a pair or like a single tile, by chance.
  int TapAtSight(const Position& at) {
    std::vector<int> taps = Free(at);
    std::erase_if(taps, [&](int i) { return !CanTap(at, i); });
    std::array<int, kKinds> seenOfKind = at.dock;
    for (const int i : taps) seenOfKind[pieces[i].kind] += !pieces[i].isHidden;
    const auto promise = [&](int i) {
      const int kind = pieces[i].kind;
      return pieces[i].isHidden ? std::pair(chance.NextChance(0.5f) ? 2 : 1, 0)
                                : std::pair(std::min(seenOfKind[kind], 3), at.dock[kind]);
    };
    chance.NextShuffle(taps);
    return *std::ranges::max_element(taps, {}, promise);
  }

  // Returns an effort for each tile: about how many tiles must be taken to complete a triple, if this tile is one of
  // them.
  std::vector<float> Efforts(const Position& at) {
    std::array<std::vector<std::pair<size_t, int>>, kKinds> byKind;
    for (int i = 0; i < std::ssize(pieces); ++i) {
      if (at.board[i]) byKind[pieces[i].kind].emplace_back((pieces[i].cost & at.board).count() + at.hold[i], i);
    }
    std::vector<float> efforts(pieces.size(), 1000);
    for (int kind = 0; kind < kKinds; ++kind) {
      if (byKind[kind].empty()) continue;
      std::ranges::sort(byKind[kind]);
      TileSet plan;
      float effort = chance.NextValue();
      for (int n = 0; n < 3 - at.dock[kind]; ++n) {
        plan |= pieces[byKind[kind][n].second].cost & at.board;
        effort += at.hold[byKind[kind][n].second];
      }
      effort += float(plan.count());
      for (size_t i = 0; i < pieces.size(); ++i) {
        if (plan[i]) efforts[i] = std::min(efforts[i], effort);
      }
    }
    return efforts;
  }

  bool Search(const Position& at) {
    if (at.board.none()) return true;
    if (seen.size() >= kStepsInATry || !seen.insert(at.board).second) return false;
    const std::vector<float> efforts = Efforts(at);
    std::vector<int> taps = Free(at);
    std::ranges::stable_sort(taps, {}, [&](int i) { return efforts[i]; });
    for (const int tap : taps) {
      Position next = at;
      if (!CanTap(at, tap) || !Tap(next, tap)) continue;
      way.push_back(tap);
      if (Search(next)) return true;
      way.pop_back();
    }
    return false;
  }

  std::vector<Piece> pieces;
  Position start;
  std::unordered_set<TileSet> seen;
  std::vector<int> way;
  Random chance{1};
};

}  // namespace

std::optional<std::vector<TileBehavior*>> SolveTileMatchBoard() {
  const LevelController::Tiles tiles = LevelController::GetActiveTiles();
  const std::optional<std::vector<int>> way = Solver(tiles).Solve();
  if (!way) return {};
  std::vector<TileBehavior*> taps;
  for (const int index : *way) taps.push_back(tiles[index]);
  return taps;
}

bool WouldWinTileMatchAtSight() { return Solver(LevelController::GetActiveTiles()).IsWonAtSight(); }

}  // namespace tilematch
