#include <gtest/gtest.h>

#include "engine/audio/Audio.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/sound/CandyAudioPoolManager.h"
#include "game/board/core/spawning/GameSpawnGeneratView.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/pieces/helpers/BalloonDestroyParticleColorChanger.h"
#include "game/board/pieces/helpers/Match3CandySpines.h"
#include "game/board/shelf/ArcMovement.h"
#include "tests/driver/BoardPlay.h"

namespace {

using enum DropItemType;

TEST(BoardSounds, EachPlaysItsClipsAndGivesItsObjectsBack) {
  using Sounds = Match3BoardSoundEnums;
  PlayBoard(LevelPicture("r g b"), [](Board& board) {
    CandyAudioPoolManager& pool = *CandyAudioPoolManager::Instance;
    for (const Sounds sound : EnumValues<Sounds>()) {
      const bool isSilent = sound == Sounds::MoneyBankDestroy1;
      const bool isDouble = sound == Sounds::PenguinFallAudio || sound == Sounds::LeafAndTeddyFallAudio;
      Audio::ForgetPlayed();
      pool.PlaySound(sound);
      EXPECT_EQ(Audio::Played().size(), isSilent ? 0u : isDouble ? 2u : 1u) << EnumName(sound);
      board.game.Advance(0.15);
    }
    EXPECT_GT(pool.Object().ChildCount(), 0);
    board.game.Until("all are back in the pool", [&] { return pool.Object().ChildCount() == 0; });
  });
}

TEST(Generator, ShowsThreeKindsPiecesFirstAndAThumbnailGrowsBack) {
  const auto level = LevelPicture("r+spawn").With([](CandyLevelData& data) {
    data.squaresItem.back().spawnPattern = {.patternItems = {{None, ObstacleItemType::WaterMelon1},
                                                             {Bomb},
                                                             {RedColor},
                                                             {Bomb},
                                                             {None, ObstacleItemType::CoinObstacle},
                                                             {Propeller}},
                                            .isGenerator = true};
  });
  PlayBoard(level, [](Board& board) {
    GameSpawnGeneratView& view = *board.game.Get<GameSpawnGeneratView>();
    EXPECT_TRUE(view.HasThumbnail(Bomb) && view.HasThumbnail(Propeller));
    EXPECT_TRUE(view.HasThumbnail(ObstacleItemType::WaterMelon1));
    EXPECT_FALSE(view.HasThumbnail(RedColor) || view.HasThumbnail(ObstacleItemType::CoinObstacle));

    GameObject& slot = *view.threeItemSpawnLayoutPlaceholders.front();
    const Ref<GameObject> bomb = slot.Children().front();
    view.AnimateSpawn(Bomb);
    EXPECT_FALSE(bomb->IsActive());
    EXPECT_EQ(slot.ChildCount(), 2);
    board.game.Until("it is back", [&] { return bomb->IsActive(); });
    EXPECT_EQ(slot.ChildCount(), 1);
  });
}

TEST(Spines, EachStageRunsIntoItsLoopAndTheFinaleEndsThemForGood) {
  PlayBoard(LevelPicture("HenBlock:3 .\n. ."), [](Board& board) {
    Match3CandySpines& spines = *board.game.Get<Match3CandySpines>();
    const SkeletonView& skeleton = *spines.spineToPlayAnimation;
    using Names = std::vector<std::string>;
    const auto watch = [&] {
      Names seen;
      for (int frame = 0; frame < 300; ++frame, board.game.Step()) {
        const std::string& name = skeleton.Current(0)->Name();
        if (seen.empty() || seen.back() != name) seen.push_back(name);
      }
      return seen;
    };
    spines.PlaySpineAnimation();
    EXPECT_EQ(watch(), (Names{spines.Hit1, spines.Hit1Idle, spines.Hit1_Idle2_Start, spines.Hit1_Idle2}));
    EXPECT_TRUE(skeleton.Current(0)->loop);

    spines.ResetCounter();
    for (int hit = 0; hit < 3; ++hit) spines.PlaySpineAnimation();
    EXPECT_EQ(watch(), (Names{spines.Hit2, spines.Hit2Idle, spines.Hit2_Idle2_Start, spines.Hit2_Idle2}));

    int finishes = 0;
    spines.PlaySpine2();
    spines.PlayFinalSpineAnimaiton({&spines, [&] { ++finishes; }});
    spines.PlaySpine1();
    spines.PlaySpine2();
    EXPECT_EQ(finishes, 0);
    EXPECT_EQ(watch(), Names{spines.Hit3});
    EXPECT_EQ(finishes, 1);
  });
}

TEST(Spines, ASlotIsHiddenWithoutLosingItsColor) {
  PlayBoard(LevelPicture("HenBlock:3 .\n. ."), [](Board& board) {
    SkeletonView& skeleton = *board.game.Get<Match3CandySpines>()->spineToPlayAnimation;
    const SkeletonSlot& coat = *skeleton.Slot("coat");
    const Color before = coat.color;
    SpineExtension::ToggleSpineSlot(skeleton, "antlers", 0);
    SpineExtension::ToggleSpineSlot(skeleton, "coat", 0);
    EXPECT_EQ(coat.color, before.WithAlpha(0));
  });
}

TEST(Arc, RunsThreeTimesAndThenStandsStill) {
  PlayBoard(LevelPicture("r"), [](Board& board) {
    GameObject& control = GameObject::Create("control");
    control.SetPosition({2, 4, 0});
    GameObject& mover = GameObject::Create("mover");
    ArcMovement& arc = mover.Add<ArcMovement>();
    arc.controlPoint = &control;
    arc.endPoint = {4, 0, 0};
    arc.duration = 1;
    for (int run = 0; run < 3; ++run) {
      board.game.Advance(0.5);
      EXPECT_NEAR(mover.Position().x, 2, 0.1) << run;
      EXPECT_NEAR(mover.Position().y, 2, 0.1) << run;
      board.game.Until("the run has ended", [&] { return arc.currentRepeat > run; });
    }
    mover.SetActive(false);
    mover.SetActive(true);
    board.game.Advance(0.5);
    EXPECT_EQ(mover.Position(), arc.endPoint);
  });
}

TEST(Scraps, BalloonsAndBoomerangsBurstInTheirColor) {
  using Changer = BalloonDestroyParticleColorChanger;
  static const std::pair<const char*, Color Changer::*> kCases[] = {
      {"FlyBalloon1", &Changer::Balllon1Color},
      {"FlyBalloon4", &Changer::Balllon4Color},
      {"Boomerang3", &Changer::Balllon3Color},
      {"Boomerang6", &Changer::Balllon6Color},
  };
  PlayBoard(LevelPicture("r"), [](Board& board) {
    for (const auto& [piece, color] : kCases) {
      SCOPED_TRACE(piece);
      board.Load(LevelPicture(piece));
      DropCandyItemManager::Instance->DestroyDropByPowerBoost({0, 0}, nullptr, nullptr);
      const Changer* const burst = MyBoardManager::Instance->animationsRoot->GetFirstBelow<Changer>();
      ASSERT_TRUE(burst);
      const Particles& scraps = *burst->ParticleSystemsToChangeColor.front();
      EXPECT_TRUE(scraps.Object().IsActiveInTree());
      EXPECT_EQ(scraps.GetColor(), burst->*color);
      board.game.Until("the burst has gone",
                       [] { return !MyBoardManager::Instance->animationsRoot->GetFirstBelow<Changer>(); });
    }
  });
}

}  // namespace
