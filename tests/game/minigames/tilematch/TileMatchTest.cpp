#include <algorithm>
#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/audio/Audio.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "engine/time/Random.h"
#include "game/core/items/PUType.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/minigames/kit/pages/UIController.h"
#include "game/minigames/kit/save/SaveController.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tilematch/board/LevelSpawnAnimation.h"
#include "game/minigames/tilematch/board/TileBehavior.h"
#include "game/minigames/tilematch/board/TileEffect.h"
#include "game/minigames/tilematch/dock/DockBehavior.h"
#include "game/minigames/tilematch/flow/GameController.h"
#include "game/minigames/tilematch/flow/LevelController.h"
#include "game/minigames/tilematch/levels/ElementPosition.h"
#include "game/minigames/tilematch/levels/LevelData.h"
#include "game/minigames/tilematch/levels/LevelDatabase.h"
#include "game/minigames/tilematch/pages/UIComplete.h"
#include "game/minigames/tilematch/pages/UIGameOver.h"
#include "game/minigames/tilematch/powerups/PUController.h"
#include "game/minigames/tilematch/tutorial/BaseTutorial.h"
#include "game/minigames/tilematch/tutorial/TutorialController.h"
#include "tests/driver/Play.h"
#include "tests/driver/TileMatchPlayer.h"
#include "tests/driver/TileMatchSolver.h"
#include "tests/game/minigames/tilematch/TileMatchStage.h"
#include "tools/driver/GameSteps.h"

namespace tilematch {

namespace {

using enum TileEffectType;
using Placed = PreloadedLevelData::Tile;

TileBehavior& At(int x, int y = 0, int layer = 0) {
  return *Ref<TileBehavior>(LevelController::GetTile({x, y, layer}));
}

LevelData Grids(const std::vector<LayerSize>& sizes) {
  LevelData level;
  for (const auto [width, height] : sizes)
    level.layers.push_back({std::vector(height, LayerRow{std::vector<CellData>(width)})});
  return level;
}

void LoadBoard(Game& game, const std::vector<LayerSize>& sizes, const std::vector<Placed>& tiles) {
  static LevelData level;
  LevelController::UnloadLevel();
  level = Grids(sizes);
  GameController::LoadCustomLevel(level, {tiles}, nullptr, true);
  AwaitBoard(game);
}

// Loads a board with one layer. Each letter is a tile of that kind, "." is an empty cell, and nine cells make a row.
void LoadRow(Game& game, const std::string& kinds, const std::map<int, TileEffectType>& effects = {}) {
  std::vector<Placed> tiles;
  for (int i = 0; i < std::ssize(kinds); ++i) {
    if (kinds[i] != '.')
      tiles.push_back({{i % 9, i / 9, 0}, kinds[i] - 'A', effects.contains(i) ? effects.at(i) : None});
  }
  LoadBoard(game, {{9, 2}}, tiles);
}

void TapCells(Game& game, std::initializer_list<int> cells) {
  for (const int cell : cells) TapTile(game, At(cell % 9, cell / 9));
}

void FollowLesson(Game& game) {
  const auto pointedAt = [&]() -> GameObject* {
    GameObject* const hand = Scenes::Find("Pointers/hand");
    return hand ? hand : Scenes::Find("Pointers/mirroredHand");
  };
  for (int guard = 0; guard < 200 && !game.Shows("Complete the level to continue"); ++guard) {
    if (const GameObject* const hand = pointedAt()) game.TapAt(Camera::Main()->WorldToScreen(hand->Position()));
    game.Advance(0.2);
  }
  AwaitBoard(game);
  game.Step();
  for (const TileBehavior* const tile : LevelController::GetActiveTiles()) TapTile(game, *tile);
  game.UntilShows("Good job!");
  game.UntilShows("Level 1");
}

TEST(TileMatch, TheLessonAndTenLevelsArePlayedByTapsAndTheWayHomeIsSound) {
  Play({}, [](Game& game) {
    EnterTileMatch(game, 1);
    EXPECT_TRUE(game.Shows("Clear the whole board!"));
    TapTile(game, At(0, 0, 1));
    EXPECT_EQ(DockText(), "") << "the cheese is blocked";
    FollowLesson(game);
    EXPECT_EQ(Stock(PUType::Hint), 3);
    for (int level = 1; level <= 10; ++level) {
      AwaitBoard(game);
      game.UntilShows(Concat("Level ", level));
      const int coins = Coins() + LevelController::Level()->coinsReward;
      ASSERT_TRUE(WinTileMatchLevel(game)) << level;
      EXPECT_EQ(MyDB::GetIntData(DBKeys::TileMatchLevel), level + 1);
      game.Tap(level < 10 ? "next" : "home");
      game.TapAt({10, 10});
      game.Until("the page has gone", [] { return !Scenes::Find("UIComplete"); });
      EXPECT_EQ(Coins(), coins);
    }
    game.UntilScene("PreLoader");
    GameSteps::PassStartScreen(game);
    game.UntilScene("MainScene");
    EXPECT_FALSE(Audio::IsPlaying("music/gameplay"));

    // As if the tray game had raised the level, which both games share. The coins must also fly on this second visit.
    game.Prefs().Set(DBKeys::TileMatchLevel, 51);
    TileGames::Load("Game");
    game.Tap("dockGame/play");
    game.UntilScene("TileMatch");
    AwaitBoard(game);
    EXPECT_TRUE(game.Shows("Level 51"));
    ASSERT_TRUE(WinTileMatchLevel(game));
    Audio::ForgetPlayed();
    game.Tap("next");
    game.UntilShows("Level 52");
    game.Until("each of ten coins is heard", [] { return Audio::TimesPlayed("reward/coin") == 10; });
  });
}

class TileMatchLevels : public testing::TestWithParam<std::vector<int>> {};

TEST_P(TileMatchLevels, CanBeWonWithoutPowerUps) {
  Play({}, [](Game& game) {
    EnterTileMatch(game, 2);
    for (const int level : GetParam()) {
      bool won = false;
      // Some deals can't be won, so try up to three.
      for (int deal = 0; deal < 3 && !won; ++deal) {
        UIController::GetPage<UIComplete>().DisableCanvas();
        GameController::LoadLevel(level - 1);
        AwaitBoard(game);
        ASSERT_EQ(LevelController::GetActiveTiles().size() % 3, 0u) << level;
        won = WinTileMatchLevel(game);
      }
      EXPECT_TRUE(won) << level;
    }
  });
}
INSTANTIATE_TEST_SUITE_P(TileMatch, TileMatchLevels,
                         testing::Values(std::vector{11, 12, 13, 14, 15, 16, 17, 18, 19, 20},
                                         std::vector{21, 22, 23, 24, 25, 26, 27, 28, 29, 30},
                                         std::vector{31, 32, 33, 34, 35, 36, 37, 38, 39, 40},
                                         std::vector{41, 55, 78, 100, 124, 163, 200, 1500}));

TEST(TileMatch, ABeginnerWinsMostOfTheFirstLevelsAndHalfOfTheLater) {
  Play({}, [](Game& game) {
    EnterTileMatch(game, 2);
    constexpr int kDeals = 25;
    const auto expectWins = [&](int first, double wanted) {
      int wins = 0;
      std::string each;
      for (int level = first; level < first + 10; ++level) {
        const int before = wins;
        for (int deal = 0; deal < kDeals; ++deal) {
          GameController::LoadLevel(level - 1);
          wins += WouldWinTileMatchAtSight();
        }
        each += Concat(" ", level, ":", (wins - before) * 100 / kDeals);
        // Lets the flights of the tiles end.
        game.Step();
      }
      EXPECT_NEAR(double(wins) / (10 * kDeals), wanted, 0.07) << "per cent:" << each;
    };
    // If one of these fails, change the number of kinds in content/tilematch. More kinds make a level harder.
    expectWins(1, 0.8);
    expectWins(11, 0.67);
    expectWins(21, 0.5);
    expectWins(31, 0.5);
    expectWins(121, 0.5);
  });
}

TEST(TileMatch, EachKindOfObstacleIsExplainedOnceAndWheneverATapIsRefused) {
  const PlayOptions options;
  const std::string unknown = "Take a", link = "Chained tiles", covered = "There are other tiles";
  Play(options, [&](Game& game) {
    EnterTileMatch(game, 12);
    game.UntilShows(link);
    game.Advance(5);
    EXPECT_FALSE(game.Shows(link));
    const LevelController::Tiles tiles = LevelController::GetActiveTiles();
    (*std::ranges::find_if_not(tiles, &TileBehavior::IsClickable))->OnObjectClicked();
    game.UntilShows(covered);
    game.Advance(5);
    // Two chained tiles lie on a hidden one, and leave together. The hidden tile is then free, and gets explained.
    TapTile(game, **std::ranges::find_if(
                      tiles, [](const TileBehavior* tile) { return tile->Effect() && tile->IsClickable(); }));
    game.UntilShows(unknown);
    SaveController::Save(true);
    game.Advance(1);
  });
  Play(options, [&](Game& game) {
    EnterTileMatch(game, 11);
    game.Advance(1);
    EXPECT_FALSE(game.Shows(link));
  });
}

TEST(TileMatch, AWinCountsFromTheLastTapOn) {
  const PlayOptions options;
  Play(options, [](Game& game) {
    EnterTileMatch(game, 2);
    const auto taps = SolveTileMatchBoard();
    for (const TileBehavior* const tile : *taps) {
      game.Advance(0.5);
      TapTile(game, *tile);
    }
    game.Step(2);
    EXPECT_TRUE(GameController::IsGameActive());
    game.Kill();
  });
  Play(options, [](Game& game) {
    EnterTileMatch(game, 3);
    EXPECT_EQ(LevelController::MaxReachedLevelIndex(), 2);
    EXPECT_EQ(Coins(), 100 + 15);
  });
}

TEST(TileMatch, ATileIsCoveredByWhatLiesOverIt) {
  Play({}, [](Game& game) {
    EnterTileMatch(game, 2);
    const std::pair<ElementPosition, bool> cases[] = {{{2, 2, 0}, true},  {{1, 1, 1}, true},  {{2, 1, 1}, true},
                                                      {{1, 2, 1}, true},  {{2, 2, 1}, true},  {{1, 1, 0}, false},
                                                      {{3, 2, 0}, false}, {{3, 2, 1}, false}, {{0, 1, 1}, false}};
    for (const auto& [upper, covers] : cases) {
      LoadBoard(game, {{6, 6}, {5, 5}, {6, 6}}, {{{2, 2, 2}}, {upper}});
      EXPECT_EQ(At(2, 2, 2).IsClickable(), !covers) << upper.ToString();
    }
  });
}

TEST(TileMatch, TheDockGroupsKindsAndMakesRoomWhileAMatchVanishes) {
  Play({}, [](Game& game) {
    EnterTileMatch(game, 2);
    LoadRow(game, "AABACDEFGHI");
    TapCells(game, {0, 1, 2, 3});
    EXPECT_EQ(DockText(), "AAAB");
    TapCells(game, {4, 5, 6, 7, 8});
    EXPECT_EQ(DockText(), "AAABCDEFG");
    EXPECT_EQ(LevelController::Dock().SlotCount(), 10);
    game.Advance(1.5);
    EXPECT_EQ(DockText(), "BCDEFG");
    EXPECT_EQ(LevelController::Dock().SlotCount(), 7);
    TapCells(game, {9});
    game.UntilShows("No room left");
  });
}

TEST(TileMatch, UndoAndHintLeaveAVanishingMatchAlone) {
  Play({}, [](Game& game) {
    EnterTileMatch(game, 2);
    for (const double wait : {0.0, 0.3}) {
      LoadRow(game, "BAAABB");
      EXPECT_FALSE(PUController::UsePowerUp(PUType::Undo)) << "the dock is empty";
      TapCells(game, {0, 1, 2, 3});
      game.Advance(wait);
      EXPECT_EQ(DockBehavior::GetHintSlots().size(), 1u);
      EXPECT_TRUE(PUController::UsePowerUp(PUType::Undo));
      game.Advance(1.5);
      EXPECT_EQ(DockText(), "");
      EXPECT_EQ(LevelController::GetActiveTiles().size(), 3u);
    }
    EXPECT_EQ(Stock(PUType::Undo), 1);

    LoadRow(game, "ABCDEFAA");
    TapCells(game, {0, 1, 2, 3, 4, 5});
    EXPECT_FALSE(PUController::UsePowerUp(PUType::Hint)) << "two tiles do not fit one slot";
    EXPECT_TRUE(PUController::UsePowerUp(PUType::ExtraSlot));
    EXPECT_FALSE(PUController::UsePowerUp(PUType::ExtraSlot));
    EXPECT_TRUE(PUController::UsePowerUp(PUType::Hint));
    game.Advance(1.5);
    EXPECT_EQ(DockText(), "BCDEF");
    EXPECT_EQ(LevelController::Dock().SlotCount(), 8);
    GameController::LoadLevel(6);
    EXPECT_EQ(LevelController::Dock().SlotCount(), 7);

    AwaitBoard(game);
    PUController::SetPowerUpAmount(PUType::ExtraSlot, 1);
    game.Tap("ExtraSlot");
    game.Tap("ExtraSlot");
    EXPECT_TRUE(game.Find("purchase/buy")) << "the next level's slot";
    game.Tap("purchase/close");

    LoadRow(game, "AAA");
    TapCells(game, {0, 1, 2});
    PUController::SetPowerUpAmount(PUType::ExtraSlot, 1);
    for (const PUType type : EnumValues<PUType>())
      EXPECT_FALSE(PUController::UsePowerUp(type)) << EnumName(type) << " is wasted on a won level";
    GameController::ReturnToMenu();
    game.Advance(2);
    EXPECT_EQ(Scenes::Active().Name(), "TileMatch") << "the last match was left behind";
  });
}

TEST(TileMatch, EffectsHoldTilesBackButNeverStallTheBoard) {
  Play({}, [](Game& game) {
    EnterTileMatch(game, 2);
    LoadRow(game, "ABCDDDEEE", {{0, Crate}, {1, Ice}, {2, Unknown}});
    TapCells(game, {0, 1});
    EXPECT_EQ(DockText(), "");
    TapCells(game, {3, 4});
    EXPECT_TRUE(At(0).CanBeTaken());
    EXPECT_FALSE(At(1).CanBeTaken());
    TileBehavior& hidden = At(2);
    EXPECT_NE(hidden.IconSpriteRenderer().GetSprite(), hidden.GetTileData().face);
    TapCells(game, {2});
    EXPECT_EQ(hidden.IconSpriteRenderer().GetSprite(), hidden.GetTileData().face);
    EXPECT_TRUE(At(1).CanBeTaken());

    LoadRow(game, "AAAB", {{0, Ice}, {1, Ice}, {2, Ice}});
    TapCells(game, {3});
    EXPECT_TRUE(At(0).CanBeTaken()) << "nothing is left to crack the ice with";

    // The first tile is chained to the B beside it. This B goes into the dock first and completes three of a kind. So
    // one free slot is enough for both.
    LoadRow(game, "AB.BBCDEF", {{0, Link}});
    EXPECT_TRUE(PUController::UsePowerUp(PUType::Shuffle));
    EXPECT_EQ(At(0).GetTileData().index, 0);
    EXPECT_EQ(At(1).GetTileData().index, 1);
    AwaitBoard(game);
    TapCells(game, {3, 4, 5, 6, 7, 8, 0});
    game.Advance(1.5);
    EXPECT_TRUE(GameController::IsGameActive());
    EXPECT_EQ(DockText().size(), 5u);
  });
}

TEST(TileMatch, ADoubleTapTakesOneTileOfAStack) {
  Play({}, [](Game& game) {
    EnterTileMatch(game, 2);
    LoadBoard(game, {{6, 6}, {5, 5}, {6, 6}}, {{{2, 2, 0}, 0}, {{2, 2, 2}, 1}});
    const Vec2 stack = Camera::Main()->WorldToScreen(At(2, 2, 0).Object().Position());
    for (const char* const dock : {"A", "AB"}) {
      for (int tap = 0; tap < 2; ++tap) {
        game.TapAt(stack);
        game.Advance(0.1);
      }
      EXPECT_EQ(DockText(), dock);
      game.Advance(0.5);
    }
  });
}

TEST(TileMatch, HastyTapsNeverLoseATileOrLeaveTheBoardDeaf) {
  Play({}, [](Game& game) {
    EnterTileMatch(game, 2);
    Random finger(7);
    for (const PUType type : EnumValues<PUType>()) PUController::SetPowerUpAmount(type, 999);
    for (int round = 0; round < 150; ++round) {
      if (round % 10 == 0 || UIController::GetPage<UIComplete>().IsPageDisplayed()) {
        UIController::ResetPages();
        GameController::LoadLevel(std::array{1, 10, 12, 22, 39}[round / 10 % 5]);
      }
      if (UIController::GetPage<UIGameOver>().IsOpen()) UIController::GetPage<UIGameOver>().GiveAdWatchReward();
      for (int tap = 0; tap < 12 && GameController::IsGameActive(); ++tap) {
        LevelController::Tiles free = LevelController::GetClickableTiles();
        finger.NextShuffle(free);
        std::ranges::stable_sort(free, {},
                                 [](const TileBehavior* tile) { return -LevelController::Dock().CountTiles(*tile); });
        if (free.empty() || finger.NextChance(0.2f)) {
          game.TapAt(Camera::Main()->WorldToScreen(Scenes::Find(Concat("place", finger.Next(0, 4)))->Position()));
        } else {
          TapTile(game, *free[finger.NextChance(0.7f) ? 0 : free.size() - 1]);
        }
        game.Step(finger.Next(0, 3) * finger.Next(0, 8));
      }
      game.Advance(2);
      SCOPED_TRACE(round);
      ExpectNoTileLostOrDoubled();
      if (!GameController::IsGameActive()) continue;
      const LevelController::Tiles left = LevelController::GetActiveTiles();
      const auto takeable = std::ranges::find_if(left, &TileBehavior::CanBeTaken);
      ASSERT_NE(takeable, left.end());
      TapTile(game, **takeable);
      game.Step(2);
      ASSERT_TRUE((*takeable)->IsSubmitted());
    }
  });
}

TEST(TileMatch, ASkippedLessonIsOverAndReplayKeepsARandomLevel) {
  Play({}, [](Game& game) {
    EnterTileMatch(game, 1);
    TapTile(game, At(0, 1, 1));
    game.Tap("skip");
    AwaitBoard(game);
    EXPECT_TRUE(game.Shows("Level 1"));
    ExpectNoTileLostOrDoubled();

    GameController::LoadLevel(999);
    AwaitBoard(game);
    const LevelData* const drawn = LevelController::Level();
    EXPECT_TRUE(drawn->useInRandomizer);
    LoseTileMatchLevel(game);
    game.Tap("replay");
    AwaitBoard(game);
    EXPECT_EQ(LevelController::Level(), drawn);
    EXPECT_EQ(DockText(), "");

    LevelDatabase unmarked{std::make_shared<LevelList>(LevelList{{Grids({{1, 1}}), Grids({{1, 1}})}})};
    EXPECT_LT(unmarked.GetRandomLevelIndex(2, -1, false), 2);
  });
}

TEST(TileMatch, TheLessonCannotBeLostAndOneThatIsTriedAgainBeginsAnew) {
  Play({}, [](Game& game) {
    EnterTileMatch(game, 1);
    GameController::OnLevelFailed();
    game.Tap("replay");
    // The player takes these tiles of the second board before the one that the hand points at. The first list fills the
    // dock as far as possible. The second one takes two tiles of a kind whose third tile is the first one on the board.
    using Cells = std::vector<std::pair<int, int>>;
    for (const Cells& cells : {Cells{{0, 2}, {3, 1}, {3, 2}, {0, 1}, {1, 0}}, Cells{{3, 1}, {1, 0}}}) {
      AwaitBoard(game);
      EXPECT_TRUE(game.Shows("Clear the whole board!"));
      for (const int row : {1, 0}) {
        for (int x = 0; x < 3; ++x) TapTile(game, At(x, row, 1));
      }
      game.UntilShows("Take those on top first.");
      AwaitBoard(game);
      for (const auto [x, y] : cells) TapTile(game, At(x, y, 1));
      TapTile(game, At(1, 1, 0));
      game.Advance(2);
      EXPECT_TRUE(GameController::IsGameActive());
      FollowLesson(game);
      TutorialController::GetTutorial(TutorialID::FirstLevel)->StartTutorial();
    }
  });
}

TEST(TileMatch, EveryWayOfAppearingEndsWithTheBoardInPlace) {
  Play({}, [](Game& game) {
    EnterTileMatch(game, 9);
    const LevelController::Tiles free = LevelController::GetClickableTiles();
    const Vec3 place = free.front()->Object().Position();
    for (const char* const kind : {"Instant", "Layer", "Shuffle", "Simple"}) {
      const TemplatePtr way =
          Template::Parse(kind, Concat(R"({ "components": { ")", kind, R"(SpawnAnimation": {} } })"));
      int ends = 0;
      way->Spawn<LevelSpawnAnimation>()->Play(LevelController::GetLevelRepresentation(), {Forever(), [&] { ++ends; }});
      game.Advance(5);
      EXPECT_EQ(ends, 1) << kind;
      EXPECT_EQ(LevelController::GetClickableTiles(), free) << kind;
      EXPECT_EQ(free.front()->Object().Position(), place) << kind;
      ExpectNoTileLostOrDoubled();
    }
  });
}

}  // namespace

}  // namespace tilematch
