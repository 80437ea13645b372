#include "engine/audio/Audio.h"
#include "engine/draw/Particles.h"
#include "game/board/core/goals/CoinItemBaseView.h"
#include "game/board/core/goals/Match3TargetItemsView.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/shelf/Match3ParticleDespawner.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/shell/audio/AudioManager.h"
#include "tests/driver/Player.h"
#include "tests/game/board/core/Flow.h"

namespace {

int FirstLevelThatIs(CandyLevelDifficulty difficulty) {
  const MyCandyLevelMaster& master = *MyCandyLevelMaster::Instance;
  int level = 1;
  while (level < master.GetMaxLevelCount(CandyLevelTypeEnum::MainUser) &&
         master.GetLevelDifficulty(level) != difficulty)
    ++level;
  return level;
}

TEST(Difficulty, AHardLevelHasItsSignItsMusicAndDoubleCoins) {
  Play({.data = Player()}, [](Game& game) {
    GameSteps::GoHome(game);
    GameSteps::EnterLevel(game, FirstLevelThatIs(CandyLevelDifficulty::HardLevel));
    game.Until("its music plays", [] { return Audio::IsPlaying("music/gameplay-hard"); });
    EXPECT_TRUE(game.Find("Stall/hard")->IsActiveInTree());
    AudioManager::Instance->ResumeMusic();
    EXPECT_EQ(Audio::TimesPlayed("music/gameplay-hard"), 2);

    const int before = DataStoreManager::GetAmount(ScoreTypeEnum::Coin);
    Match3TargetItemsView& panel = *Goals().targetsItemView;
    State().CompleteLevel();
    game.Until("the coins are shown", [&] { return panel.GetCoinItemView() != nullptr; });
    panel.AddToCoinItem(CoinGiverTypeEnum::Bomb);
    EXPECT_EQ(panel.GetCoinItemView()->amount, 62);
    State().ShowLevelSuccessPopup();
    game.Advance(1);
    EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), before + 62);
  });
}

TEST(TimedParticles, LiveOutTheirTimeUnlessToldToStay) {
  PlayBoard(TwoMatches(), [](Board& board) {
    const auto spawn = [] {
      Particles& burst = Particles::Spawn("sparkle", {});
      burst.whenDone = Particles::WhenDone::Stay;
      return Ref<GameObject>(&burst.Object());
    };
    const Ref<GameObject> pooled = spawn();
    const Ref<GameObject> once = spawn();
    const Ref<GameObject> kept = spawn();
    pooled->Add<Match3ParticleDespawner>();
    once->Add<Match3ParticlesDestroyer>();
    kept->Add<Match3ParticlesDestroyer>().Stop();
    board.game.Advance(8);
    EXPECT_TRUE(pooled && pooled->IsActiveInTree() && once);
    board.game.Advance(5);
    EXPECT_FALSE(pooled && pooled->IsActiveInTree());
    EXPECT_FALSE(once);
    EXPECT_TRUE(kept);
  });
}

}  // namespace
