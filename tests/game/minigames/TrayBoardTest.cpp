#include <algorithm>
#include <map>

#include "engine/draw/Camera.h"
#include "engine/input/InputFeed.h"
#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"
#include "engine/run/Device.h"
#include "engine/time/Random.h"
#include "engine/ui/Rect.h"
#include "game/core/items/ITEMHELP_TYPE.h"
#include "game/minigames/tray/screen/StarGroup.h"
#include "tests/game/minigames/TrayStage.h"

namespace TrayStage {
namespace {

std::vector<int> SortedCounts(const std::string& letters) {
  std::map<char, int> counts;
  for (const char letter : letters) ++counts[letter];
  std::vector<int> sorted;
  for (const auto& [letter, count] : counts) sorted.push_back(count);
  std::ranges::sort(sorted, std::greater());
  return sorted;
}

int Stock(ITEMHELP_TYPE booster) { return Config::GetCount_ItemHelp(booster); }
bool IsWarning() { return Scenes::Find("SlotGroup(Clone)/warning"); }

TEST(TrayBoard, DealsTriplesEvenlyOverTheKinds) {
  Play({.data = Player()}, [](Game& game) {
    Shape(game, {27}).listItemDataOnMaps = {1, 2, 3, 4};
    TrayPlay::Start(game, kLevel);
    EXPECT_EQ(SortedCounts(Board()), (std::vector{9, 6, 6, 6}));
    Shape(game, {6}).listItemDataOnMaps = {1, 2, 3, 4, 5};
    TrayPlay::Start(game, kLevel);
    EXPECT_EQ(SortedCounts(Board()), (std::vector{3, 3}));
  });
}

TEST(TrayBoard, ALevelThatCannotBeDealtLeadsHome) {
  Play({.data = Player()}, [](Game& game) {
    Shape(game, {7});
    game.Prefs().Set(DBKeys::TileMatchLevel, kLevel);
    Config::SetTut_1_Finished();
    game.Open("Play");
    game.UntilScene("MainScene");
    EXPECT_EQ(std::ranges::count_if(Log::Recent(), [](const std::string& line) { return line.ends_with("x3: 7"); }), 1);
  });
}

TEST(TrayBoard, EqualTilesStandTogetherAndThreeVanish) {
  Play({.data = Player()}, [](Game& game) {
    Start(game, "AAABBBCCCDDD");
    Tap(game, "BAB");
    EXPECT_EQ(Tray(), "BBA");
    Tap(game, "B", 0.1);
    EXPECT_EQ(Tray(), "BBBA");
    game.Advance(1.5);
    EXPECT_EQ(Tray(), "A");
    EXPECT_EQ(Scenes::FindAll<ItemTile>().size(), 9u);

    const Ref<ItemTile> first = Level().BoardTiles()[2];
    Tap(game, "CCC", 0);
    game.Until("the first has landed", [&] { return first->itemTileState == ItemTile::State::SLOT; });
    EXPECT_EQ(Tray(), "A");
  });
}

TEST(TrayBoard, TheTrayStaysInItsPlaceWhenTheScreenIsUnfolded) {
  Play({.data = Player()}, [](Game& game) {
    Start(game, "AAABBB");
    Tap(game, "A");
    for (const Device& device : {Device::Tablet(), Device::LongPhone()}) {
      Device::Change(device);
      game.Step(2);
      const Vec2 place = Scenes::Find("trayPlace")->Get<Rect>()->ScreenBox().Center();
      const Vec2 tray = Camera::Main()->WorldToScreen(Scenes::Find("SlotGroup(Clone)")->Position());
      EXPECT_NEAR(tray.y, place.y, 1);
      const Vec2 undo = Scenes::Find("undo")->Get<Rect>()->ScreenBox().min;
      for (const Ref<ItemTile>& tile : Level().BoardTiles())
        EXPECT_LT(Camera::Main()->WorldToScreen(tile->Object().Position()).x, undo.x);
    }
    Tap(game, "AA");
    EXPECT_EQ(Tray(), "");
  });
}

TEST(TrayBoard, TapsOfTwoThumbsCountThoughTheyOverlap) {
  Play({.data = Player()}, [](Game& game) {
    Start(game, "AAABBBCCC");
    const auto point = [](int tile) {
      return Camera::Main()->WorldToScreen(Level().BoardTiles()[tile]->Object().Position());
    };
    const Vec2 left = point(0);
    const Vec2 right = point(8);
    InputFeed::Press(left, 1);
    game.Advance(0.1);
    InputFeed::Press(right, 0);
    game.Advance(0.1);
    InputFeed::Release(left, 1);
    game.Advance(0.1);
    InputFeed::Release(right, 0);
    game.Advance(1);
    EXPECT_EQ(Tray(), "AC");
  });
}

TEST(TrayBoard, SixWarnTheSeventhLosesButFourOfAKindInFlightDoNot) {
  Play({.data = Player()}, [](Game& game) {
    Start(game, "AAAABCDEFGHI");
    Tap(game, "BCAA");
    Tap(game, "DAA", 0);
    game.Advance(1);
    EXPECT_EQ(Tray(), "BCAD");
    Tap(game, "E");
    EXPECT_FALSE(IsWarning());
    Tap(game, "F");
    EXPECT_TRUE(IsWarning() && Config::IsPlaying());
    Tap(game, "GH", 0);
    game.Advance(1);
    EXPECT_EQ(Config::gameState, Config::GAME_STATE::LOSE);
    EXPECT_EQ(Board(), "HI");
  });
}

TEST(TrayBoard, ACoveredTileWakesATenthOfASecondAfterItsCoverHasLeft) {
  Play({.data = Player()}, [](Game& game) {
    Start(game, "ABCDE", "F");
    const Ref<ItemTile> below = Level().BoardTiles().front();
    EXPECT_FALSE(below->GetTouch_Avaiable());
    EXPECT_TRUE(Level().BoardTiles()[1]->GetTouch_Avaiable());
    Level().BoardTiles().back()->SetTouchItemTile();
    TrayPlay::Tap(game, *below);
    EXPECT_EQ(Tray(), "F");
    game.Advance(0.1);
    TrayPlay::Tap(game, *below);
    EXPECT_EQ(Tray(), "FA");
  });
}

TEST(TrayBoosters, UndoAndLifterFillTheHoldingRowAndCostOnlyWhenATileMoves) {
  Play({.data = Player()}, [](Game& game) {
    Start(game, "ABCDEFGHIJ", "KL");
    game.Tap("undo");
    EXPECT_EQ(Stock(ITEMHELP_TYPE::UNDO), 3);
    Tap(game, "CD", 0);
    GamePlayManager::instance->TouchUndo();
    game.Advance(0.5);
    EXPECT_EQ(Tray() + "|" + Held(), "C|D");
    TrayPlay::Tap(game, *Level().TemplistItemSlots[0]->itemTile);
    EXPECT_EQ(Tray() + "|" + Held(), "CD|");

    for (int i = 0; i < 4; ++i) {
      game.Tap("extractor");
      game.Advance(0.3);
    }
    game.Tap("undo");
    EXPECT_EQ(Board() + "|" + Tray() + "|" + Held(), "ABE|CD|LKJIHGF");
    EXPECT_EQ(Stock(ITEMHELP_TYPE::Extractor), 1);
    EXPECT_EQ(Stock(ITEMHELP_TYPE::UNDO), 2);

    game.Tap("extraSlot");
    EXPECT_EQ(Level().SlotLength, 8);
    EXPECT_EQ(Stock(ITEMHELP_TYPE::AddOneSlot), 3);
    EXPECT_FALSE(game.Find("extraSlot"));
  });
}

TEST(TrayBoosters, NoneIsSpentOnALevelThatIsAsGoodAsWon) {
  Play({.data = Player()}, [](Game& game) {
    Start(game, "BBBAAA");
    game.Tap("extractor");
    game.Advance(0.5);
    EXPECT_EQ(Board() + "|" + Held(), "BBB|AAA");
    const auto stocks = [] {
      return std::tuple(Stock(ITEMHELP_TYPE::UNDO), Stock(ITEMHELP_TYPE::SUGGEST), Stock(ITEMHELP_TYPE::AddOneSlot));
    };
    const auto before = stocks();
    Tap(game, "BBB", 0);
    for (const char* const moment : {"in flight", "matched"}) {
      EXPECT_TRUE(Config::IsPlaying());
      GamePlayManager& buttons = *GamePlayManager::instance;
      EXPECT_FALSE(buttons.TouchAddOneSlot());
      buttons.TouchSuggest();
      buttons.TouchUndo();
      EXPECT_EQ(stocks(), before) << moment;
      game.Advance(0.5);
    }
  });
}

TEST(TrayBoosters, ShuffleCostsNothingWhereAllFacesAreEqualAndTheHandLeavesItAlone) {
  Play({.data = Player()}, [](Game& game) {
    Start(game, "ABC");
    for (const std::string left : {"ABC", ""}) {
      const int stock = Stock(ITEMHELP_TYPE::SHUFFLE);
      game.Tap("shuffle");
      EXPECT_EQ(Stock(ITEMHELP_TYPE::SHUFFLE), stock - !left.empty());
      game.Tap("extractor");
      game.Advance(0.5);
    }
    game.Advance(10);
    const float hand = Scenes::Find("HandGuide2(Clone)")->Position().y;
    const auto heightOf = [&](const char* button) { return game.Find(button)->Get<Rect>()->WorldCenter().y; };
    EXPECT_LT(std::abs(hand - heightOf("suggest")), std::abs(hand - heightOf("shuffle")));
  });
}

TEST(TrayBoosters, SuggestPicksByWhatTheTrayHolds) {
  struct Case {
    std::string bottom, top, tapped, picked;
  };
  const Case cases[] = {{"AAABBB", "", "AA", "A"},
                        {"AAABBB", "", "A", "AA"},
                        // The tray holds A, A and B, and the third A is covered. The search gives up on the pair of A's
                        // without looking for B's, and picks three new tiles.
                        {"AAABBBCCCDD", "E", "AAB", "CCC"},
                        {"CAACCBBD", "E", "", "CCC"},
                        {"AABCDEFA", "G", "BCDEF", ""},
                        {"BBBCDEFA", "G", "BCDEF", "BB"},
                        {"AAACDEFH", "G", "AACDEF", "A"},
                        {"ABCDEFAAB", "", "ABCDEF", ""}};
  Play({.data = Player().With("SUGGEST", 50)}, [&](Game& game) {
    for (const Case& c : cases) {
      SCOPED_TRACE(c.bottom + " " + c.tapped);
      Start(game, c.bottom, c.top);
      Tap(game, c.tapped);
      std::string picked;
      for (const Ref<ItemTile>& tile : Level().AI_Suggest(Level().BoardTiles())) picked += Letter(*tile);
      EXPECT_EQ(picked, c.picked);
      const int stock = Stock(ITEMHELP_TYPE::SUGGEST);
      game.Tap("suggest");
      EXPECT_EQ(Tray().size(), c.tapped.size() + c.picked.size());
      EXPECT_EQ(Stock(ITEMHELP_TYPE::SUGGEST), stock - !c.picked.empty());
    }
  });
}

TEST(TrayScore, DrainsAfterFiveSecondsAndStaysEmptyWhileTheHandHints) {
  Play({.data = Player()}, [](Game& game) {
    Start(game, "AAABBBCCC");
    const StarGroup& bar = *game.Get<StarGroup>();
    game.Advance(7);
    EXPECT_FALSE(Scenes::Find("HandGuide(Clone)"));
    game.Advance(2);
    // No booster is needed for tiles that lie free, so the hand points at the first tile.
    EXPECT_EQ(Scenes::Find("HandGuide(Clone)")->Position().XY(), Level().BoardTiles()[0]->Object().Position().XY());
    EXPECT_NEAR(bar.Score(), 94.4, 0.2);
    Tap(game, "AAA", 0);
    game.Advance(4);
    EXPECT_NEAR(bar.Score(), 97, 0.4);
    EXPECT_FALSE(Scenes::Find("HandGuide(Clone)"));
    game.Advance(100);
    Tap(game, "BBB");
    EXPECT_TRUE(bar.Score() == 0 && Config::IsPlaying());
  });
}

TEST(TrayLevels, AllThousandKeepTheRules) {
  Play({.data = Player()}, [](Game&) {
    for (int number = 1; number <= Config::MAX_LEVEL; ++number) {
      const auto level = Assets::Load<TrayLevel>(Concat("DM_Level/Level", number));
      ASSERT_TRUE(level) << number;
      size_t tiles = 0;
      for (const TrayFloor& floor : level->listTileMaps) {
        tiles += floor.cells.size();
        for (const auto& [x, y] : floor.cells) EXPECT_TRUE(std::abs(x) <= 3 && std::abs(y) <= 2) << number;
      }
      EXPECT_TRUE(tiles % 3 == 0 && tiles >= 3 * level->listItemDataOnMaps.size()) << number;
    }
  });
}

TEST(TrayLevels, TheSolverClearsTheDrawnOnesAndASampleOfTheRest) {
  Play({.data = Player()}, [](Game& game) {
    for (int number = 1; number <= Config::MAX_LEVEL; number += number < 20 ? 1 : 49) {
      TrayPlay::Start(game, number);
      EXPECT_TRUE(TrayPlay::Solve()) << number;
    }
  });
}

// Checks that the number of tiles of each kind can be divided by three, that each tile is in one place, and that
// exactly the uncovered tiles take touches.
void ExpectASoundBoard() {
  const std::string all = Board() + Tray() + Held();
  for (const int count : SortedCounts(all)) ASSERT_EQ(count % 3, 0) << all;
  ASSERT_EQ(Scenes::FindAll<ItemTile>().size(), all.size());
  const GameLevelManager::Tiles tiles = Level().BoardTiles();
  for (const Ref<ItemTile>& tile : tiles) {
    const bool isCovered = std::ranges::any_of(tiles, [&](const Ref<ItemTile>& other) {
      const Vec3 apart = tile->Object().ToLocal(other->Object().Position());
      return other->floorIndex > tile->floorIndex && std::abs(apart.x) < 0.9f && std::abs(apart.y) < 0.9f;
    });
    ASSERT_TRUE(tile->IsOnFloor() && tile->GetTouch_Avaiable() != isCovered) << tile->Object().Path();
    ASSERT_NEAR(tile->Object().LocalPosition().y, tile->BoardPlace().y, 0.01);
  }
  for (const Ref<ItemTileSlot>& slot : Level().TemplistItemSlots) ASSERT_TRUE(slot->itemTile->GetTouch_Avaiable());
  ASSERT_TRUE(!Config::IsPlaying() || Level().IsItemTileMoveToSlot());
}

TEST(TrayBoard, HastyFingersNeverLoseOrDoubleATile) {
  Player player = Player().Coins(9000);
  for (const char* booster : {"UNDO", "SUGGEST", "SHUFFLE", "Extractor"}) player.With(booster, 900);
  Play({.data = player}, [](Game& game) {
    Random chance(7);
    Config::SetTut_1_Finished();
    const std::vector<std::string> buttons{"undo", "undo", "suggest", "suggest", "shuffle", "extractor", "extraSlot"};
    const auto press = [&](const std::string& name) {
      if (game.Find(name)) game.TapAt(game.PointOf(name));
    };
    for (const int level : {9, 28, 140, 777}) {
      game.Prefs().Set(DBKeys::TileMatchLevel, level);
      game.Open("PlayLoader");
      game.UntilScene("Play");
      game.Step(2);
      // The last tiles may still be falling.
      game.Until("it takes touches", &Config::IsPlaying);
      for (int action = 1; action <= 400 && Config::gameState != Config::GAME_STATE::WIN; ++action) {
        const std::vector<ItemTile*> tiles = Scenes::FindAll<ItemTile>();
        if (!Config::IsPlaying()) {
          press("revive");
        } else if (tiles.empty() || chance.NextChance(0.25f)) {
          press(buttons[chance.Next(0, int(buttons.size()))]);
        } else {
          TrayPlay::Tap(game, *tiles[chance.Next(0, int(tiles.size()))]);
        }
        game.Step(chance.Next(0, 4));
        if (action % 40 != 0) continue;
        game.Advance(2.5);
        ASSERT_NO_FATAL_FAILURE(ExpectASoundBoard()) << level << ", " << action;
      }
    }
  });
}

}  // namespace
}  // namespace TrayStage
