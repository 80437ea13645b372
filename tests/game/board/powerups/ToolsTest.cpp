#include "engine/audio/Audio.h"
#include "engine/ui/Text.h"
#include "game/board/blocks/SquareGroupBlockManager.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/state/PowerUpSquares.h"
#include "game/board/pieces/obstacles/ObstacleFamilies.h"
#include "game/board/powerups/AddRemoveLock.h"
#include "game/board/powerups/Match3BoardItemSpriteHandler.h"
#include "game/board/powerups/Match3BoosterItem.h"
#include "game/board/powerups/PowerUpBoard.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/services/GameDelegates.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/level/debug/Match3CandyDebugManager.h"
#include "game/level/extramoves/LevelScreenExtraMoveHandler.h"
#include "game/level/newitem/NewItemUnlockView.h"
#include "game/ports/AdsPort.h"
#include "game/ports/BoosterRushPort.h"
#include "game/ports/ShopPort.h"
#include "tests/driver/BoosterPlay.h"
#include "tests/driver/Player.h"

namespace {

using enum Match3BoosterType;
using Drop = DropItemType;

MyMatch3BoosterManager& Boosters() { return *MyMatch3BoosterManager::Instance; }
int Owned(Match3BoosterType booster) { return DataStoreManager::GetAmount(booster); }
bool IsLocked() { return Match3GameplayStateManager::Instance->IsUserInterActionLocked(); }

LevelPicture Field() {
  return LevelPicture(R"(r g b y p r g
                         b y p r g b y
                         p r g b y p r)");
}

TEST(Tools, EachIsTakenOnlyWhereItDoesSomething) {
  struct Case {
    const char* word;
    bool hammer;
    bool others;
  };
  PlayBoard(Field(), [](Board& board) {
    for (const Case& row : {Case{"r", true, true},
                            {"B", true, false},
                            {"BlueCup", false, false},
                            {".", false, false},
                            {"BlueCup+CrossRope1", true, false},
                            {"IceLayer1", true, false},
                            {"ChestObstacle2", false, false}}) {
      board.Load(LevelPicture(Concat(row.word, " g b")));
      EXPECT_EQ(Boosters().CanUseHammerBoosterOn({0, 0}), row.hammer) << row.word;
      EXPECT_EQ(Boosters().CanUseCrossBoosterHammerBoosterOn({0, 0}), row.others) << row.word;
    }
    EXPECT_FALSE(Boosters().CanUseOn(DoublePropellers, {1, 0}));
    board.Load(LevelPicture("BigPenguin:1 . HenBlock:3 .\n. . . ."));
    EXPECT_FALSE(Boosters().CanUseHammerBoosterOn({1, 0}));
    EXPECT_TRUE(Boosters().CanUseHammerBoosterOn({3, 0}));
  });
}

TEST(Tools, ARefusedHammerStaysArmedAndOneOnABoxIsSpent) {
  PlayBoard(LevelPicture("BlueCup g SimpleBox1 b"), [](Board& board) {
    Toolbox toolbox;
    board.game.Tap("mallet");
    board.Press({0, 0});
    EXPECT_TRUE(board.game.Find("refused"));
    EXPECT_TRUE(Boosters().IsHammerBoosterSelected());
    EXPECT_EQ(Owned(Mallet), 2);

    board.Press({2, 0});
    EXPECT_TRUE(IsLocked());
    board.Settle();
    EXPECT_EQ(board.Row(0), "BlueCup g . b");
    EXPECT_EQ(board.game.Text("mallet/count"), "1");
    EXPECT_FALSE(Boosters().IsAnyToolArmed() || IsLocked());
    EXPECT_EQ(Match3LimitsDataManager::Instance->GetMadeMoves(), 0);
  });
}

TEST(Tools, EachClearsItsShareAndCountsItsGoal) {
  PlayBoard(Field(), [](Board& board) {
    Toolbox toolbox;
    const auto strike = [&](LevelPicture level, const char* button, SquarePos square) {
      board.Load(level.Goal(Match3TargetItemEnum::AnyPowerUp, 9));
      board.game.Tap(button);
      board.Press(square);
      board.Settle();
      EXPECT_FALSE(IsLocked()) << button;
      return Match3MyTargetItemManager::Instance->currentItembaseTargetsItem.front()->current;
    };
    EXPECT_EQ(strike(Field(), "cross", {3, 1}), 1);
    EXPECT_EQ(PowerUpSquares::Candidates().size(), 12u);
    EXPECT_EQ(strike(Field(), "wand", {0, 2}), 0);
    EXPECT_EQ(board.Count(Drop::RedColor), 0);
    EXPECT_EQ(strike(Field(), "cracker", {0, 0}), 1);
    EXPECT_TRUE(board.At({0, 0}).IsEmpty());
    EXPECT_EQ(strike(LevelPicture("M b g b"), "mallet", {0, 0}), 1);
    EXPECT_EQ(board.Row(0), ". . g .");
    strike(LevelPicture("r SimpleBox1 g"), "mallet", {0, 0});
    EXPECT_EQ(board.Row(0), ". . g");
  });
}

TEST(Tools, OneWhoseSquareHasChangedComesBack) {
  PlayBoard(LevelPicture("r g b"), [](Board& board) {
    Toolbox toolbox;
    board.game.Tap("cracker");
    board.Press({1, 0});
    EXPECT_EQ(Owned(BombBooster), 1);
    PowerUpBoard::RemoveContainer({1, 0});
    board.Settle();
    EXPECT_EQ(board.game.Text("cracker/count"), "2");
    EXPECT_EQ(board.Row(0), "r . b");
    EXPECT_EQ(Audio::TimesPlayed("tool/firecracker"), 0);

    board.game.Tap("cracker");
    board.Press({0, 0});
    board.Settle();
    EXPECT_EQ(Audio::TimesPlayed("tool/firecracker"), 1);
  });
}

// Describes the square's row, and the layers and numbers on the square that only their managers know.
std::string Lying(const Board& board, SquarePos square) {
  std::string words = board.Row(square.SquareRow);
  for (const BoardManagerBase* const manager : BoardManagerBase::All()) words += " " + manager->StatusOf(square);
  return words;
}

constexpr std::pair<Match3BoosterType, const char*> kTools[] = {
    {Mallet, "mallet"}, {CrossBooster, "cross"}, {BombBooster, "cracker"}, {MagicWand, "wand"}};

TEST(Tools, NoneIsSpentOnAGoalWhosePiecesAreAlreadyOnTheirWay) {
  PlayBoard(LevelPicture("r r g r b b y b").Goal(Match3TargetItemEnum::RedColor, 3), [](Board& board) {
    Toolbox toolbox;
    board.Swap({3, 0}, {2, 0});
    board.game.Until("the pieces have left",
                     [] { return Match3MyTargetItemManager::Instance->AreTargetsCompleteWithIntCommitPairs(); });
    board.game.Tap("mallet");
    board.Press({4, 0});
    EXPECT_FALSE(Match3GameplayStateManager::Instance->IsComplete()) << "too late to tell";
    EXPECT_EQ(Owned(Mallet), 2);
    board.game.Until("the level is won", [] { return Match3GameplayStateManager::Instance->IsComplete(); });
    board.game.Step(2);
    EXPECT_FALSE(Boosters().IsAnyToolArmed());
  });
}

TEST(Tools, EachIsSpentOnlyWhereItDoesSomething) {
  std::vector<LevelPicture> levels;
  for (const char* const word : {"r", "B", "r+IceLayer2", "r+BackCarpet", "r+RopeRight", "r+CrossRope1", "Boomerang3",
                                 "FlyBalloon2", "PinkFruit+PinkJelly1"})
    levels.emplace_back(Concat(word, " g b"));
  for (const ObstacleItemType kind : EnumValues<ObstacleItemType>()) {
    const bool isPlaced = ObstacleFamilies::Of(kind) && kind != ObstacleItemType::ItemBlockPlaceholderEnum &&
                          kind != ObstacleItemType::BackCarpet && kind != ObstacleItemType::JarRedBug5;
    if (isPlaced) levels.emplace_back(std::string(EnumName(kind)));
  }
  for (const std::string block : {"MilkBottlesBlock", "JamCupsBlock", "StraberryPieBlock", "WhiteYellowCreamMachine",
                                  "FlowerSeedBlock", "HenBlock", "BigPenguin"})
    levels.emplace_back(block + ":4 . .\n. . .");
  for (const auto record : std::initializer_list<void (*)(CandyLevelData&)>{
           [](auto& level) { level.chocolateBlockItem = {{0, 1, ChocolateType::Horizontal}}; },
           [](auto& level) { level.ChocoKulfiBuckets = {{0, 1, 2, 1}}; },
           [](auto& level) { level.candyCollectorBlockData = {{0, 1, 1, 0, Match3TargetItemEnum::GreenColor, 3}}; },
           [](auto& level) { level.IceFreezerBlockData = {{0, 1, 2}}; },
           [](auto& level) { level.WoodCutterBlocks = {{0, 1, 3, BlockDirection::Right}}; },
           [](auto& level) { level.BlueCartoonBlocks = {{0, 1, 3, BlockDirection::Right}}; }})
    levels.push_back(LevelPicture(". . . r g b\n. . . y p r").With(record));

  PlayBoard(Field(), [&](Board& board) {
    Toolbox toolbox;
    for (LevelPicture& level : levels) {
      for (const auto& [tool, button] : kTools) {
        for (const bool isHitMeanwhile : {false, true}) {
          toolbox.Stock(tool, 2);
          board.Load(level.Goal(Match3TargetItemEnum::LetterBox, 9));
          const SquarePos square{0, MyBoardManager::Instance->currentLevel->boardHeight - 1};
          // Obstacles refuse hits for a moment after the level was loaded. Wait only where the tool may be used at all,
          // which saves time.
          if (Boosters().CanUseOn(tool, square)) board.game.Advance(1.3);
          std::string before = Lying(board, square);
          const std::string what = Concat(button, " on ", before, isHitMeanwhile ? ", hit meanwhile" : "");
          board.game.Tap(button);
          board.Press(square);
          if (Boosters().IsAnyToolArmed()) {
            EXPECT_EQ(Owned(tool), 2) << what;
            Boosters().SetSelection(tool, false);
            break;
          }
          board.game.Advance(0.3);
          if (isHitMeanwhile) {
            board.Hit(square);
            before = Lying(board, square);
          }
          board.Settle();
          const bool hasChanged = Lying(board, square) != before;
          EXPECT_TRUE(Owned(tool) == 1 ? hasChanged : isHitMeanwhile || !hasChanged)
              << what << ": " << before << " -> " << Lying(board, square);
        }
      }
    }
  });
}

TEST(Tools, AHammerComesBackFromAPillarThatHasJustBeenHit) {
  const auto pillar = [](CandyLevelData& level) { level.PillerBalloonBlocks = {{0, 0, 3, BlockDirection::Right}}; };
  PlayBoard(LevelPicture(". . . r g b").With(pillar), [](Board& board) {
    Toolbox toolbox;
    for (const bool isHitMeanwhile : {true, false}) {
      board.game.Advance(1);
      board.game.Tap("mallet");
      board.Press({2, 0});
      board.game.Advance(0.3);
      if (isHitMeanwhile) board.Hit({2, 0});
      board.Settle();
      EXPECT_EQ(Owned(Mallet), isHitMeanwhile ? 2 : 1);
    }
  });
}

TEST(Tools, OneThatStrikesWhereThePiecesFallClearsSomethingOrComesBack) {
  // However far the first column falls, nothing in this level matches.
  const LevelPicture level("r p o\ng o p\nb p o\ny o p\nr p o");
  PlayBoard(level, [&](Board& board) {
    Toolbox toolbox;
    const auto countPieces = [] {
      int count = 0;
      for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) count += square.HasDropItem();
      return count;
    };
    for (const auto& [tool, button] : kTools) {
      for (int frames = 0; frames < 40; frames += 5) {
        toolbox.Stock(tool, 2);
        board.Load(level);
        board.game.Tap(button);
        for (const SquarePos gone : {SquarePos{0, 0}, {0, 1}}) PowerUpBoard::RemoveContainer(gone);
        Match3BoardGravityController::Instance->ActivateGravity();
        for (int frame = 0; frame < frames; ++frame) board.game.Step();
        board.Press({0, 2});
        board.Settle();
        EXPECT_EQ(Owned(tool) < 2, countPieces() < 13) << button << " after " << frames << " frames";
        if (Boosters().IsAnyToolArmed()) Boosters().SetSelection(tool, false);
      }
    }
  });
}

TEST(Tools, AllStandInTheRackAndTheLockedOnesShowTheirLevel) {
  PlayBoard(Field(), [](Board& board) {
    Toolbox toolbox;
    for (const Match3BoosterType tool : {CrossBooster, BombBooster, MagicWand}) toolbox.Lock(tool);
    board.game.Step();
    EXPECT_TRUE(board.game.Find("mallet"));
    EXPECT_FALSE(board.game.Find("mallet/when"));
    EXPECT_EQ(board.game.Text("cross/when"), "Lv 13");
    EXPECT_EQ(board.game.Text("cracker/when"), "Lv 18");
    EXPECT_EQ(board.game.Text("wand/when"), "Lv 22");
  });
}

TEST(Tools, OnlyOneIsArmedAndTheBackgroundPutsItAway) {
  PlayBoard(Field(), [](Board& board) {
    Toolbox toolbox;
    toolbox.Lock(CrossBooster);
    for (int tap = 0; tap < 2; ++tap) board.game.Tap("mallet");
    EXPECT_TRUE(Boosters().hammerBoosterUIitem->IsSelected()) << "a double tap laid it down again";
    board.game.Tap("wand");
    EXPECT_TRUE(Boosters().IsMultiColorBoosterHammerBoosterSelected());
    EXPECT_FALSE(Boosters().hammerBoosterUIitem->IsSelected());
    board.game.Advance(0.5);
    EXPECT_TRUE(board.game.Find("wand/rays"));
    board.game.TapAt({900, 20});
    EXPECT_FALSE(Boosters().IsAnyToolArmed());
    board.game.Advance(0.5);
    EXPECT_FALSE(board.game.Find("rays")) << "a tool at rest looks armed";
    board.game.Tap("cross");
    board.game.UntilShows("unlocks at level 13");
    EXPECT_FALSE(Boosters().IsAnyToolArmed());

    // As if the last mallet had been used on another device.
    board.game.Tap("mallet");
    EXPECT_TRUE(Boosters().IsAnyToolArmed());
    DataStoreManager::SetAmount(Mallet, -Owned(Mallet));
    EXPECT_FALSE(Boosters().IsAnyToolArmed());
  });
}

TEST(Tools, OneThatIsPickedUpBeforeTheBoardMovesOnStrikesInItsNextArea) {
  const auto level = LevelPicture("SimpleBox1 r r g r # SimpleBox1 b b y b")
                         .Goal(Match3TargetItemEnum::SimpleBox, 3)
                         .With([](CandyLevelData& data) { data.multiBoardBase = {{1, 0, 0, 4, 0}, {2, 6, 0, 10, 0}}; });
  PlayBoard(level, [](Board& board) {
    Toolbox toolbox;
    board.Settle();
    board.Swap({4, 0}, {3, 0});
    board.game.Tap("mallet");
    board.game.Until("the next area takes input",
                     [] { return MyBoardManager::Instance->activeBoardAreaIndex == 2 && !IsLocked(); });
    board.Press({6, 0});
    board.Settle();
    EXPECT_EQ(Owned(Mallet), 1);
    EXPECT_EQ(board.Row(0), ". . . . g # . b b y b");

    board.Swap({10, 0}, {9, 0});
    board.Settle();
    EXPECT_EQ(board.Row(0), ". . . . g # . . . . y") << "the tiles lie over the candies";
  });
}

TEST(Tools, OneEmptyButtonOffersAnAdOnce) {
  struct PayingAds : Tracked, AdsPort {
    bool Exists(AdProvider) const override { return true; }
    void WatchAdToGetReward(AdProvider, Ref<IAdRewardProvider> receiver, WatchAdTypes, Callback<bool>) override {
      receiver->GiveAdWatchReward();
    }
  };
  PlayBoard(Field(), [](Board& board) {
    PayingAds ads;
    AdsPort::StandIn(&ads);
    Toolbox toolbox;
    LevelScreenExtraMoveHandler::Instance->ChangeAdBooster(None);
    toolbox.Stock(Mallet, 0);
    toolbox.Stock(MagicWand, 0);
    board.game.Advance(0.5);
    EXPECT_TRUE(board.game.Find("mallet/ad") && board.game.Find("wand/plus"));
    board.game.Tap("mallet");
    EXPECT_EQ(board.game.Text("mallet/count"), "0");
    board.game.Advance(1);
    EXPECT_EQ(board.game.Text("mallet/count"), "1");
    toolbox.Stock(Mallet, 0);
    board.game.Advance(0.5);
    EXPECT_TRUE(board.game.Find("mallet/plus"));
  });
}

TEST(Tools, APurchaseIsCountedUpOneByOne) {
  struct Shop : Tracked, ShopPort {
    bool OpenBoosterPurchase(Match3BoosterType) override { return true; }
  };
  PlayBoard(Field(), [](Board& board) {
    Shop shop;
    ShopPort::StandIn(&shop);
    Toolbox toolbox;
    toolbox.Stock(Mallet, 0);
    Boosters().hammerBoosterUIitem->OnButtonClick();
    toolbox.Stock(Mallet, 3);
    Boosters().RefreshScreenViewsAfterBuy();
    board.game.Advance(0.12);
    std::string counts;
    for (int step = 0; step < 5; ++step) {
      counts += board.game.Text("mallet/count");
      board.game.Advance(0.25);
    }
    EXPECT_EQ(counts, "01233");
    EXPECT_FALSE(IsLocked());
  });
}

TEST(Tools, OnesCanStillBeBoughtAfterTheLastMoveAndAnArmedOneDoesNotHoldTheLevelUp) {
  struct Shop : Tracked, ShopPort {
    bool OpenBoosterPurchase(Match3BoosterType) override { return isAsked = true; }
    bool isAsked = false;
  };
  PlayBoard(Field(), [](Board& board) {
    Shop shop;
    ShopPort::StandIn(&shop);
    Toolbox toolbox;
    toolbox.Stock(CrossBooster, 0);
    Match3LimitsDataManager::Instance->SetMovesLeft(0);
    board.game.Tap("cross");
    EXPECT_TRUE(shop.isAsked);
    board.game.Tap("mallet");
    EXPECT_TRUE(Boosters().IsAnyToolArmed());
    Match3LimitsDataManager::Instance->TestCheck();
    board.game.Advance(0.2);
    EXPECT_TRUE(PlayState()->HasEnded());
    EXPECT_FALSE(Boosters().IsAnyToolArmed());
    EXPECT_EQ(Owned(Mallet), 2);
  });
}

void Enter(Board& board, LevelPicture level, const Match3BoosterItemSelection& choice) {
  board.Load(level);
  MyCandyLevelMaster::Instance->ResetCurrentLevelData(choice);
}

TEST(PreLevelBoosters, AreSpentUnlessUnlimitedAndStandOnTheBoard) {
  Play({.data =
            Player().Level(3).Boosters(BombAndRocket, 2).Boosters(DoublePropellers, 2).Boosters(MultiColorBooster, 2),
        .open = "MainScene"},
       [](Game& game) {
         game.UntilScene("MainScene");
         const Match3BoosterItemSelection choice{
             {{BombAndRocket, false}, {DoublePropellers, false}, {MultiColorBooster, true}}};
         game.Open("LevelEnterPopup");
         game.UntilPopup("LevelEnterPopup");
         game.Tap("LevelEnterPopup/play");
         game.Get<MyCandyLevelMaster>()->selectedBoostersToLoad = choice;
         int used = 0;
         GameDelegates::onMultipleBoosterUsed.Add(Forever(), [&](Match3BoosterType) { ++used; });
         game.Until("the level has begun",
                    [] { return MyMatch3BoosterManager::Instance && Boosters().CheckAnyBoosterSelected(); });
         Match3TutorialController::Instance->EndTutorials();
         game.Until("the boosters are placed", [] { return !PowerUpSquares::Uncovered().empty() && !IsLocked(); });
         EXPECT_EQ(std::tuple(Owned(BombAndRocket), Owned(DoublePropellers), Owned(MultiColorBooster)),
                   std::tuple(1, 1, 2));
         for (const Drop kind : {Drop::Bomb, Drop::RocketHorizontal, Drop::RocketVertical, Drop::MultiColorBooster})
           EXPECT_EQ(PowerUpSquares::Uncovered(kind).size(), 1u) << EnumName(kind);
         EXPECT_EQ(used, 2) << "what costs nothing is not used up";
       });
}

TEST(PreLevelBoosters, WaitForTheirMoveAndSpareWhatIsNoFreeCandy) {
  PlayBoard(Field(), [](Board& board) {
    Enter(board, Field().With([](CandyLevelData& level) { level.activeBoostersAt = 3; }),
          {{{MultiColorBooster, false}}});
    for (int move = 1; move <= 3; ++move) {
      EXPECT_EQ(board.Count(Drop::MultiColorBooster), 0);
      Match3LimitsDataManager::Instance->TriggerMove();
      board.game.Advance(2);
    }
    EXPECT_EQ(board.Count(Drop::MultiColorBooster), 1);
    EXPECT_FALSE(IsLocked());

    board.Load(LevelPicture("BlueCup r SimpleBox1"));
    Boosters().CreatePowerUpAt({0, 0}, Drop::Bomb);
    EXPECT_EQ(board.Row(0), "BlueCup B SimpleBox1");

    Enter(board, LevelPicture("BlueCup SimpleBox1").With([](CandyLevelData& level) { level.activeBoostersAt = 9; }),
          {{{BombAndRocket, false}}});
    bool completed = false;
    Boosters().ActiveBoosters({&Boosters(), [&] { completed = true; }});
    EXPECT_TRUE(completed);
  });
}

TEST(PreLevelBoosters, TheStreakNeedsASquareForEachTierAndComesOnce) {
  struct Streak : Tracked, BoosterRushPort {
    int BoosterRushCurrentLevel() const override { return 3; }
    bool BoosterRushIsUnlocked() const override { return true; }
    void PlayBoosterRushAnimation(Callback<> onComplete) override {
      ++baskets;
      onComplete();
    }
    int baskets = 0;
  };
  PlayBoard(Field(), [](Board& board) {
    Streak streak;
    int completions = 0;
    for (const auto& [picture, baskets] : {std::pair{"r g", 0}, {"r g b y", 1}, {"r g b y", 1}}) {
      board.Load(LevelPicture(picture));
      MyCandyLevelMaster::Instance->currentLevelNo = 1;
      BoosterRushPort::StandIn(&streak);
      Boosters().ActiveStreakBoosters({&streak, [&] { ++completions; }});
      EXPECT_EQ(streak.baskets, baskets) << picture;
    }
    EXPECT_EQ(completions, 3);
  });
}

TEST(BoughtPowerUps, LandOnTheFreeCandiesAndTheOthersOnceThereIsOne) {
  PlayBoard(LevelPicture("BlueCup r SimpleBox1").Refilled(), [](Board& board) {
    Boosters().CreatePowerUpsForOOM({Drop::Bomb, Drop::Propeller});
    board.game.Until("they have landed", [] { return !IsLocked(); });
    EXPECT_EQ(board.Row(0), "BlueCup B SimpleBox1");
    board.Settle();
    board.Hit({2, 0});
    Match3LimitsDataManager::Instance->TriggerMove();
    board.game.Advance(2);
    EXPECT_EQ(board.Row(0), "BlueCup B P");
    EXPECT_FALSE(IsLocked());
  });
}

TEST(BoardSprites, EveryBinderHasItsPicture) {
  PlayBoard(Field(), [](Board&) {
    const Match3BoardItemSpriteHandler& sprites = *Match3BoardItemSpriteHandler::Instance;
    EXPECT_TRUE(sprites.GetDropCandyItemSprite(Drop::RandomDropColor));
    EXPECT_FALSE(sprites.GetBoardCandyObstacleItemSprite(ObstacleItemType::None));
    for (const ObstacleFamily& family : ObstacleFamilies::All()) {
      if (family.goalPicture.empty() && !(family.traits & ObstacleFamilies::ShownOnSpawner)) continue;
      for (const ObstacleLayer& layer : ObstacleFamilies::LayersOf(family))
        EXPECT_TRUE(sprites.GetBoardCandyObstacleItemSprite(layer.type)) << EnumName(layer.type);
    }
    // A picture that is missing would be reported as a fault, and fail the test.
    for (int kind = 0; kind <= int(ObstacleItemType::CoinObstacle); ++kind) {
      sprites.GetBoardCandyObstacleItemSprite(ObstacleItemType(kind));
      sprites.GetDropCandyItemSprite(Drop(kind));
    }
  });
}

TEST(AddRemoveLock, CountsAKeyOnceAndReportsOnlyChanges) {
  struct Listener : Tracked {
    std::vector<bool> heard;
  } listener;
  AddRemoveLock lock({&listener, [&](bool open) { listener.heard.push_back(open); }});
  lock.AddLock("story");
  lock.AddLock("story");
  lock.RemoveLock("story");
  lock.SetState(true);
  EXPECT_EQ(listener.heard, (std::vector{false, true}));
}

TEST(NewItemSign, ShowsTheNearestOfSixLevels) {
  Play({.data = Player().Level(20), .open = "MainScene"}, [](Game& game) {
    game.UntilScene("MainScene");
    const Ref<NewItemUnlockView> sign = game.Get<NewItemUnlockView>();
    sign->newItemUnlockData = std::make_shared<NewItemUnlockData>();
    sign->newItemUnlockData->itemUnlockInfos = {
        {ObstacleItemType::SimpleBox1, 24}, {ObstacleItemType::Clock1, 21}, {ObstacleItemType::Clock1, 6}};
    for (const auto& [level, text] :
         {std::pair{20, "New item<br>at level 21"}, {21, "New item in this level!"}, {15, ""}, {5, ""}}) {
      game.Prefs().Set("Level", level);
      sign->CheckForNewItemUnlockView();
      const GameObject& news = *sign->Object().Find("news");
      EXPECT_EQ(news.IsActiveInTree() ? news.Get<Text>()->GetText() : "", text) << level;
    }
  });
}

TEST(BoardDebugPanel, ChangesTheBoardAndStaysAtTheFirstLevel) {
  PlayBoard(LevelPicture("r g"), [](Board& board) {
    Match3CandyDebugManager::Instance->ShowDebugUI();
    board.game.Tap("commands/powerUps");
    EXPECT_EQ(PowerUpSquares::Uncovered().size(), 2u);
    for (const auto& [button, level] :
         {std::pair{"previous", 1}, {"next", 2}, {"jump", 2}, {"previous", 1}, {"previous", 1}}) {
      board.game.Tap(Concat("commands/", button));
      EXPECT_EQ(MyCandyLevelMaster::Instance->currentLevelNo, level) << button;
    }
  });
}

}  // namespace
