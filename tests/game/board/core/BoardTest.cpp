#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteView.h"
#include "engine/inject/Signals.h"
#include "engine/time/Clock.h"
#include "engine/ui/Rect.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/areas/MultiBoardMaskHandler.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/matching/Match3BoardTemplatesManager.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/views/MyBoardItemSquareHighlightAnimCompo.h"
#include "game/board/core/views/MyCandySquareBorderView.h"
#include "game/board/pieces/drops/DropCandyItemModelFactory.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemModelFactory.h"
#include "game/core/pool/GarbageBoy.h"
#include "game/ports/LevelProgressPort.h"
#include "tests/driver/BoardPlay.h"

namespace {

LevelPicture Filled(int width, int height, const std::string& word = ".") {
  std::string picture;
  for (int i = 1; i <= width * height; ++i) picture += word + (i % width == 0 ? "\n" : " ");
  return LevelPicture(picture);
}

MyBoardManager& Geometry() { return *MyBoardManager::Instance; }

// Leaves red pieces on just these squares. They have no views, so nothing falls or matches by itself.
void LayRed(const std::vector<SquarePos>& squares) {
  for (MyBoardItemSquareModel& square : Geometry()) square.container = nullptr;
  for (const SquarePos pos : squares) {
    auto& container = pos.squareItemModel()->container = std::make_shared<DropCandyItemContainerModel>();
    container->dropItemModel = DropCandyItemModelFactory::Create(DropItemType::RedColor);
    container->stable = true;
  }
}

TEST(LevelModel, AFileGivesItsSquaresAndAVoidRing) {
  const auto level = Filled(9, 9, "?").With([](CandyLevelData& data) {
    data.squaresItem[0].exitPoint = true;
    data.squaresItem[1].spawnPattern.emplace();
  });
  PlayBoard(level, [](Board& board) {
    const CandyLevelModelData& model = *Geometry().currentLevel;
    EXPECT_EQ(model.squaresModel.size(), 81u + 144u);
    EXPECT_EQ(std::ranges::count_if(model.squaresModel, &MyBoardItemSquareModel::IsPlayable), 81);
    EXPECT_EQ(&model.squaresModel.front(), &board.At({0, 0}));
    EXPECT_TRUE(board.At({0, 0}).isExitZone);
    EXPECT_FALSE(board.At({1, 0}).spawnPatternType);
    EXPECT_FALSE(board.At({-3, 11}).IsPlayable());
    EXPECT_FALSE(SquarePos::New(-4, 0).squareItemModel() || SquarePos::New(500, 3).squareItemModel());
    EXPECT_FALSE(Geometry().ValidatePosition(9, 4) || Geometry().ValidatePosition(21, 3));
    EXPECT_EQ(model.tutorialMaxLevel, INT32_MAX);
    EXPECT_EQ(model.boardBaseAreas.size(), 1u);
    for (const MyBoardItemSquareModel& square : Geometry()) {
      EXPECT_FALSE(Match3BoardTemplatesManager::Instance->CheckInitialBoardMatches(square.pos)) << square.pos;
    }
  });
}

TEST(BoardGeometry, SquaresMapToTheWorldAndBack) {
  PlayBoard(Filled(8, 9), [](Board&) {
    EXPECT_EQ(Geometry().SquarePositionToRealLocalPosition(0, 0), Vec2(-4, -4));
    EXPECT_EQ(Geometry().SquarePositionToRealLocalPosition(7, 8), Vec2(3, 4));
    Geometry().Match3Roots->SetPosition({2, -9});
    for (const MyBoardItemSquareModel& square : Geometry()) {
      for (const Vec2 off : {Vec2(), Vec2(0.5f, 0.5f), Vec2(-0.49f, -0.49f)}) {
        EXPECT_EQ(
            Geometry().RealPositionToSquarePosition(Geometry().SquarePositionToRealGlobalPosition(square.pos) + off),
            square.pos);
      }
    }
  });
}

TEST(BoardGeometry, TheCameraLeavesRoomForSideColumnsAndGenerators) {
  PlayBoard(Filled(9, 9), [](Board& board) {
    Camera& camera = *Geometry().match3BoardCamera;
    EXPECT_NEAR(camera.Size(), 5, 0.001f);
    board.Load(Filled(9, 9).With([](CandyLevelData& data) {
      data.GetBlock(8, 4).spawn = true;
      data.GetBlock(8, 4).spawnPattern = CandySpawnPatternTypeData{.isGenerator = true};
    }));
    EXPECT_FLOAT_EQ(camera.Size(), 5.25f);
    EXPECT_FLOAT_EQ(camera.Object().Position().y, 0.25f);

    board.Load(Filled(5, 5));
    camera.SetViewport({{0, 0}, {0.5f / camera.Aspect(), 1}});
    Geometry().CalculateCameraPosition(0);
    EXPECT_NEAR(camera.Size(), 13.5f, 0.01f);
  });
}

TEST(BoardGeometry, WideAndTallBoardsKeepClearOfTheStallAndTheEdges) {
  for (const Device& device : {Device::Phone(), Device::LongPhone(), Device::Tablet()}) {
    const auto check = [](Board& board) {
      const auto isClear = [&] {
        const Vec2 rimCorner = Geometry().WorldPositionToScreenCoordinates(
            Geometry().SquarePositionToRealGlobalPosition(0, 0) - Vec2(0.7f, 0.7f));
        return rimCorner.x > board.game.Find("Stall")->Get<Rect>()->ScreenBox().max.x && rimCorner.y > 24;
      };
      for (const SquarePos size : {SquarePos{10, 8}, SquarePos{9, 9}, SquarePos{14, 7}, SquarePos{11, 11}}) {
        board.Load(Filled(size.SquareCol, size.SquareRow));
        EXPECT_TRUE(isClear()) << size;
      }
      // As if a foldable phone were opened, and closed again.
      for (const Device& other : {Device::Tablet(), Device::LongPhone()}) {
        Device::Change(other);
        board.game.Step(2);
        EXPECT_TRUE(isClear()) << other.width;
      }
    };
    PlayBoard(Filled(3, 3), check, {.device = device});
  }
}

TEST(BoardPools, TheBinsAreSizedForTheLevel) {
  PlayBoard(Filled(4, 4, "?+IceLayer2"), [](Board& board) {
    const auto prepared = [](const char* bin) {
      return GarbageBoy::RecycleBinForSceneObjectName(bin)->instancesCountToPreallocate;
    };
    EXPECT_EQ(prepared("IceParticle"), 16);
    board.Load(LevelPicture("r+BreakableRopeRight g # SimpleBox3 SimpleBox1"));
    for (const char* const bin : {"SimpleColorDrop", "Container", "SquareHighlightAnimation"})
      EXPECT_EQ(prepared(bin), 4) << bin;
    EXPECT_EQ(prepared("SimpleBoxParticle"), 2);
    EXPECT_EQ(prepared("BreakableRopeParticlesVertical"), 1);
    EXPECT_EQ(prepared("IceParticle"), 0);
  });
}

TEST(BoardLocks, LabelsAndKeysAreSetsThatEndWithTheirOwner) {
  PlayBoard(Filled(3, 3), [](Board&) {
    BoardAnimationTrackMaster& keys = *BoardAnimationTrackMaster::Instance;
    GameObject& piece = GameObject::Create("piece");
    for (const char* const label : {"swap", "fall", "swap"}) {
      Geometry().LockSquare({1, 1}, label, &piece);
      keys.AsignAnimation(piece, label);
    }
    EXPECT_EQ(Geometry().LockCount({1, 1}), 2);
    EXPECT_EQ(keys.GetAssignedAnimaitonCount(), 2);
    Geometry().UnlockSquare({1, 1}, "swap");
    keys.ClearAgginmentsFor("wa");
    EXPECT_EQ(Geometry().PrintLocks(), "fall\n");
    EXPECT_EQ(keys.PrintAnims(), Concat(piece.Id(), " fall\n"));
    piece.EndUse();
    EXPECT_FALSE(Geometry().IsLocked({1, 1}) || keys.IsAnyPlaying());
  });
}

TEST(BoardViews, TheRimFollowsTheShapeAndATileShinesOnce) {
  PlayBoard(LevelPicture(". # .\n# . ."), [](Board& board) {
    std::map<SquarePos, std::string> rim;
    for (const auto* const piece : Scenes::FindAll<MyCandySquareBorderView>()) {
      const SpritePtr& sprite = piece->SpriteRef->GetSprite();
      rim[piece->pos] = sprite ? Concat(sprite->name, " ", int(piece->Object().LocalAngle())) : "";
    }
    EXPECT_EQ(rim.size(), 12u);
    EXPECT_EQ((rim[{-1, -1}]), "");
    EXPECT_EQ((rim[{0, 0}]), "board/cross 90");
    EXPECT_EQ((rim[{1, 0}]), "board/inner-corner 270");
    EXPECT_EQ((rim[{1, -1}]), "board/side 180");
    EXPECT_EQ((rim[{2, 1}]), "board/outer-corner 0");

    const auto lights = [] { return Scenes::FindAll<MyBoardItemSquareHighlightAnimCompo>().size(); };
    Geometry().AnimateSquareView({0, 0});
    Geometry().AnimateSquareView({1, 0});
    board.game.Advance(0.7);
    Geometry().AnimateSquareView({1, 0});
    board.game.Advance(0.7);
    EXPECT_EQ(lights(), 1u);
    board.game.Advance(0.4);
    EXPECT_EQ(lights(), 0u);
  });
}

TEST(MatchTemplates, EveryShapeIsFoundFromEachOfItsSquares) {
  PlayBoard(Filled(7, 7), [](Board&) {
    const Match3BoardTemplatesManager& templates = *Match3BoardTemplatesManager::Instance;
    ASSERT_EQ(templates.allTemplates.size(), 35u);
    EXPECT_EQ(templates.primitiveTemplates[1].positions[1], SquarePos::Up);
    EXPECT_EQ(templates.complexTemplates[22].powerBoost, DropItemType::RocketHorizontal);
    for (const Match3BoardItemTemplate& shape : templates.allTemplates) {
      const std::vector<SquarePos> squares = MyFittedSwapTemplate{&shape}.SquaresAt({3, 3});
      LayRed(squares);
      for (const SquarePos tested : squares) {
        const auto fit = templates.FindFittedTemplate(tested);
        ASSERT_TRUE(fit && fit->itemtemplate == &shape) << &shape - templates.allTemplates.data() << tested;
        EXPECT_EQ(fit->SquaresAt(tested), squares);
      }
    }
    LayRed({});
  });
}

TEST(MatchTemplates, OnlyFreePiecesAtRestMatch) {
  PlayBoard(Filled(5, 5), [](Board& board) {
    const auto found = [] {
      const auto fit = Match3BoardTemplatesManager::Instance->FindFittedTemplate({1, 1});
      return fit ? Concat(fit->itemtemplate->positions.size(), " ", EnumName(fit->itemtemplate->powerBoost)) : "";
    };
    LayRed({{1, 1}, {0, 1}, {2, 1}, {1, 0}, {1, 2}});
    EXPECT_EQ(found(), "3 None");

    LayRed({{0, 1}, {1, 1}, {2, 1}, {3, 1}});
    DropCandyItemContainerModel& last = *board.At({3, 1}).container;
    last.AddObstacleModelItem(BoardCandyObstacleItemModelFactory::Create(ObstacleItemType::CrossRope1, {3, 1}));
    EXPECT_EQ(found(), "4 RocketVertical");
    last.stable = false;
    EXPECT_EQ(found(), "");
    last.AddObstacleModelItem(
        BoardCandyObstacleItemModelFactory::Create(ObstacleItemType::ItemBlockPlaceholderEnum, {3, 1}));
    EXPECT_EQ(found(), "3 None");
    const Lock lock = Geometry().HoldSquare({0, 1}, "held", Forever());
    EXPECT_EQ(found(), "");
    LayRed({});
  });
}

TEST(BoardAreas, TheBoardOpensOnTheLastAreaAndMovesOnWhenItIsQuiet) {
  const auto level = Filled(3, 27).With([](CandyLevelData& data) {
    for (const int area : {0, 1, 2}) data.multiBoardBase.push_back({area + 1, 0, area * 9, 2, area * 9 + 8});
  });
  PlayBoard(level, [](Board& board) {
    MyBoardManager& geometry = Geometry();
    std::vector<int> signalled;
    Signals::Process().Subscribe<OnActiveBoardChangeSignal>(
        &geometry, [&](const OnActiveBoardChangeSignal& signal) { signalled.push_back(signal.NewBoardIndex); });
    EXPECT_EQ(geometry.activeBoardAreaIndex, 3);
    const Vec2 window = geometry.SquarePositionToRealGlobalPosition(0, 18);
    for (const int area : {2, 1})
      board.game.Until("the sweep goes on", [&] { return geometry.activeBoardAreaIndex == area; });
    board.Settle();
    EXPECT_EQ(geometry.SquarePositionToRealGlobalPosition(0, 0), window);
    EXPECT_TRUE(geometry.ValidatePosition(1, 8) && !geometry.ValidatePosition(1, 9));
    const Margins mask = geometry.multiBoardMaskHandler->BoardAreaGetMaskSize;
    EXPECT_EQ(Vec3(mask.left, mask.right, mask.bottom), Vec3(0, 1, 0));
    EXPECT_NEAR(mask.top, 0.5f + 4.6f / 10, 0.001f);

    Match3LimitsDataManager::Instance->AddMove(5, false);
    board.game.Advance(0.5);
    EXPECT_TRUE(board.game.Shows("+5")) << "bought moves begin in the middle of the screen, not of all areas";
    board.Settle();

    Lock busy = BoardAnimationTrackMaster::Instance->Hold("falling", Forever());
    geometry.NextBoardArea();
    geometry.NextBoardArea();
    board.game.Advance(3);
    EXPECT_EQ(geometry.activeBoardAreaIndex, 1);
    busy.Release();
    board.game.Until("it slides", [&] { return geometry.activeBoardAreaIndex == 2; });
    const double began = Clock::Now();
    board.game.Until("it has arrived", [&] { return !geometry.IsBoardMoving(); });
    EXPECT_NEAR(Clock::Now() - began, 1.8, 0.04);

    for (int tries = 0; tries < 2; ++tries) {
      geometry.NextBoardArea();
      board.Settle();
    }
    EXPECT_TRUE(geometry.IsLastBoardIndex());
    EXPECT_EQ(signalled, (std::vector{2, 3}));

    MyCandyLevelMaster::Instance->ResetCurrentLevelData({});
    board.game.Advance(1.5);
    board.Load(Filled(3, 3));
    board.game.Advance(3);
    EXPECT_EQ(geometry.activeBoardAreaIndex, 0) << "a new level ends the sweep of the one before";
  });
}

TEST(BoardAreas, LeavingAJoinedAreaWipesItsJelliesAndRibbons) {
  for (const bool isSeparated : {false, true}) {
    const auto level =
        LevelPicture(R"(SimpleBox1  #  PinkJelly2  #  SimpleBox1    #  SimpleBox1
                                       PinkJelly6  #  Ribbon4     #  YellowJelly1  #  SimpleBox2)")
            .With([=](CandyLevelData& data) { data.multiBoardBase = {{1, 0, 0, 6, 0, isSeparated}, {2, 0, 1, 6, 1}}; });
    PlayBoard(level, [=](Board& board) {
      board.Settle();
      Geometry().NextBoardArea();
      board.Settle();
      EXPECT_EQ(Geometry().activeBoardAreaIndex, 2);
      for (const int col : {0, 2, 4}) EXPECT_EQ(board.At({col, 0}).HasObstacleItem(), isSeparated) << board.Row(0);
      EXPECT_EQ(board.Obstacle({6, 0}), ObstacleItemType::SimpleBox2);
      EXPECT_EQ(board.Obstacle({2, 1}), ObstacleItemType::PinkJelly2);
    });
  }
}

TEST(BoardAreas, APairDarkensTheGroundBesideItsAreaToo) {
  const auto level = LevelPicture(R"(r g r g r  #  g r g r g
                                     g r H V g  #  r g r g r
                                     r g r g r  #  g r g r g)")
                         .With([](CandyLevelData& data) { data.multiBoardBase = {{1, 0, 0, 4, 2}, {2, 6, 0, 10, 2}}; });
  PlayBoard(level, [](Board& board) {
    board.Settle();
    const float edge = Geometry().multiBoardMaskHandler->BoardAreaGetMaskSize.right;
    const auto brightnessBeyondTheEdge = [&] {
      const Picture picture = Screen::Capture();
      const Color color = picture.At(int(picture.Width() * (edge + 0.03f)), picture.Height() / 2).ToColor();
      return color.r + color.g + color.b;
    };
    const float before = brightnessBeyondTheEdge();
    board.Swap({2, 1}, {3, 1});
    board.game.Advance(0.4);
    EXPECT_LT(brightnessBeyondTheEdge(), before * 0.9f);
  });
}

TEST(LevelModel, RandomColoursAvoidMatchesWithFixedPiecesListedAfterThem) {
  const auto level = LevelPicture(R"(r r ? g g
                                     r ? ? ? g
                                     ? ? b ? ?
                                     ? ? b ? ?
                                     ? ? ? y y)");
  PlayBoard(level, [&](Board& board) {
    for (int deal = 0; deal < 30; ++deal, board.Load(level)) {
      for (const MyBoardItemSquareModel& square : Geometry()) {
        ASSERT_TRUE(square.HasDropItem()) << square.pos;
        ASSERT_FALSE(Match3BoardTemplatesManager::Instance->CheckInitialBoardMatches(square.pos)) << square.pos;
      }
    }
  });
}

TEST(LevelMaster, PastTheLastLevelRandomOnesDoNotRepeat) {
  PlayBoard(Filled(3, 3), [](Board& board) {
    MyCandyLevelMaster& master = *MyCandyLevelMaster::Instance;
    board.game.Until("it is ready", [&] { return master.IsReady(); });
    const int last = master.GetMaxLevelCount(CandyLevelTypeEnum::MainUser);
    EXPECT_EQ(master.GetDebugLevelCount(CandyLevelTypeEnum::MainUser), last) << "the setting \"MaxLevel\"";
    LevelProgressPort::Get().JumpToLevel(last);
    EXPECT_EQ(master.GetLevelNumberToLoad(), last);
    LevelProgressPort::Get().JumpToLevel(last + 1);
    std::vector<int> played;
    for (int win = 0; win < 200; ++win, master.OnLevelComplete()) {
      const int level = master.GetLevelNumberToLoad();
      EXPECT_EQ(master.GetLevelNumberToLoad(), level);
      EXPECT_LT(level, last);
      EXPECT_EQ(std::count(played.end() - std::min(win, 4), played.end(), level), 0);
      played.push_back(level);
    }
  });
}

TEST(LevelMaster, LevelsAreEnteredAndLeftBehindTheCurtain) {
  Play({}, [](Game& game) {
    for (const int level : {1, 2}) {
      GameSteps::EnterLevel(game, level);
      EXPECT_EQ(MyCandyLevelMaster::Instance->currentLevelNo, level);
      EXPECT_EQ(MyCandyLevelMaster::Instance->currentLevelNoData->name, Concat("Master_", level, "_WXYZ"));
    }
    for (const CandyLevelInfo& info : MyCandyLevelMaster::Instance->GetLevelsInfo(CandyLevelTypeEnum::MainUser)
                                          .value_or(std::vector<CandyLevelInfo>())) {
      EXPECT_TRUE(MyCandyLevelMaster::Instance->GetLevelData(info.levelNo)) << "level " << info.levelNo;
    }
  });
}

}  // namespace
