#include "engine/audio/Audio.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/screens/rating/RateUs.h"
#include "tests/driver/Player.h"
#include "tests/game/shell/popups/Stage.h"

namespace {

constexpr float kNear = 0.01f;

void MeetEveryGoal() {
  Match3MyTargetItemManager& goals = *Match3MyTargetItemManager::Instance;
  for (const GoalModelPtr& goal : goals.GetUnfinishedTargets()) {
    goals.AddToTargetItem(goal->match3targetItemType, goal->amount);
  }
}

TEST(MusicOfTheGame, TheGardenIsHeardOnTheStartScreenOnly) {
  Play({.data = Player().Level(2)}, [](Game& game) {
    game.Until("the garden is heard", [] { return HeardVolume("ambience/garden") > 0; });
    GameSteps::GoHome(game);
    game.Advance(2);
    EXPECT_EQ(HeardVolume("ambience/garden"), 0);
    EXPECT_NEAR(HeardVolume("ambience/water"), 0.4f, kNear);
  });
}

TEST(MusicOfTheGame, TheAmbienceObeysTheMusicSwitch) {
  Play({.data = Player().Level(2)}, [](Game& game) {
    game.Until("the garden is heard", [] { return HeardVolume("ambience/garden") > 0; });
    AudioManager::Instance->SetMusicOn(false);
    game.Advance(2);
    EXPECT_EQ(HeardVolume("ambience/garden"), 0);
    AudioManager::Instance->SetMusicOn(true);
    game.Until("it is heard again", [] { return HeardVolume("ambience/garden") > 0; });
  });
}

// Returns the name of the theme that can be heard, without its folder. Returns an empty text if there is none.
std::string AudibleTheme() {
  constexpr std::string_view kFolder = "music/";
  std::string theme;
  for (const Audio::Heard& sound : Audio::Playing()) {
    if (sound.volume > 0.1f && sound.name.starts_with(kFolder)) theme = sound.name.substr(kFolder.size());
  }
  return theme;
}

TEST(MusicOfTheGame, TheHomesThemesTakeTurnsAlsoAcrossScenesOfTheStory) {
  Play({.data = Player().Level(2)}, [](Game& game) {
    GameSteps::GoHome(game);
    std::vector<std::string> heard;
    for (int second = 0; second < 600; ++second) {
      game.Advance(1);
      const std::string theme = AudibleTheme();
      if (!theme.empty() && (heard.empty() || heard.back() != theme)) heard.push_back(theme);
      // At the end of a scene the game asks for this theme again. The themes must still take turns.
      if (second % 70 == 0) AudioManager::Instance->ChangeMusic(MusicThemeAudioClipEnum::MapThemeOne, 0.5f, true);
    }
    EXPECT_THAT(heard,
                testing::ElementsAre("map-one", "map-two", "story", "main-screen", "map-one", "map-two", "story"));
  });
}

TEST(MusicOfTheGame, TheNextLevelHasAnotherTheme) {
  Play({.data = Player().Level(28)}, [](Game& game) {
    GameSteps::GoHome(game);
    std::string last;
    for (int level = 28; level < 32; ++level) {
      GameSteps::EnterLevel(game, level);
      game.Until("its theme is up", [] { return AudibleTheme().starts_with("gameplay"); }, 30);
      EXPECT_NE(AudibleTheme(), last) << level;
      last = AudibleTheme();
    }
  });
}

TEST(MusicOfTheGame, TheTileGamesHaveOneThemeAtATime) {
  Play({.data = Player().Level(2)}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Open("Game");
    game.Tap("dockGame/play");
    game.UntilScene("TileMatch");
    game.Advance(2);
    std::string heard;
    for (const Audio::Heard& sound : Audio::Playing()) {
      if (sound.volume > 0 && sound.name.starts_with("music/")) heard += sound.name + " ";
    }
    EXPECT_EQ(heard, "music/event ");
  });
}

TEST(MusicOfTheGame, AfterAWonLevelTheMapThemeSurvivesTheSwitch) {
  Play({.data = Player().Level(2)}, [](Game& game) {
    GameSteps::GoHome(game);
    GameSteps::EnterLevel(game, 2);
    game.Until("play is open", [] { return !Match3GameplayStateManager::Instance->IsUserInterActionLocked(); });
    game.Until("the level's theme is up", [] { return HeardVolume("music/gameplay-two") > 0.5f - kNear; });
    EXPECT_EQ(HeardVolume("music/map-one") + HeardVolume("ambience/water"), 0);

    MeetEveryGoal();
    game.Until("the success is shown", [&] { return game.IsPopupOpen("LevelSuccessPopup"); }, 120);
    EXPECT_EQ(HeardVolume("music/gameplay-two"), 0);
    // The button ignores taps in the first moment.
    game.Advance(1.5);
    game.Tap("LevelSuccessPopup/continue");
    game.Until("the next of the home's themes is up", [] { return HeardVolume("music/map-two") > 0.5f - kNear; }, 30);
    game.Advance(3);
    EXPECT_TRUE(RateUs::IsLevelCompleted);

    game.Open("SettingsPopup");
    game.Tap("SettingsPopup/Music/on");
    game.Advance(1);
    EXPECT_EQ(HeardVolume("music/map-two"), 0);
    game.Tap("SettingsPopup/Music/off");
    game.Advance(1);
    EXPECT_NEAR(HeardVolume("music/map-one"), 0.5f, kNear);
  });
}

}  // namespace
