#include "game/shell/audio/AudioManager.h"

#include "engine/audio/AudioSource.h"
#include "game/core/store/DBKeys.h"
#include "game/shell/audio/AmbienceSoundManager.h"
#include "game/shell/audio/AudioClipCollections.h"
#include "tests/game/shell/popups/Stage.h"

using Piece = MusicThemeAudioClipEnum;

namespace {

constexpr float kNear = 0.01f;

void EnterScene(const char* name) {
  Scenes::Create(name);
  Scenes::SetActive(name);
}

TEST(Music, TheMapThemeBringsTheAmbienceOfItsArea) {
  const struct {
    int area;
    float water, wind, fire;
  } cases[] = {{1, 0.4f, 0.5f, 0}, {2, 0, 0, 0.4f}, {3, 0, 0, 0}};
  OnStage([&](Game& game, PopupManager&) {
    for (const auto& expected : cases) {
      game.Prefs().Set(DBKeys::ActiveAreaNo, expected.area);
      AudioManager::Instance->StartMusicSmoothly(Piece::MapThemeOne, 0.5f);
      game.Advance(0.1);
      EXPECT_LT(HeardVolume("music/map-one"), 0.4f);
      game.Advance(0.25);
      EXPECT_NEAR(HeardVolume("music/map-one"), 0.5f, kNear);
      EXPECT_NEAR(HeardVolume("ambience/water"), expected.water, kNear);
      EXPECT_NEAR(HeardVolume("ambience/wind"), expected.wind, kNear);
      EXPECT_NEAR(HeardVolume("ambience/fire"), expected.fire, kNear);
      AudioManager::Instance->StopMusic();
      game.Advance(0.4);
    }
  });
}

TEST(Music, IsAudibleWhenSwitchedOffAndOnAfterALevel) {
  OnStage([](Game& game, PopupManager&) {
    AudioManager& audio = *AudioManager::Instance;
    audio.StartMusicSmoothly(Piece::GameplayMusic);
    game.Advance(1);
    audio.ChangeMusic(Piece::DialogMusic);
    EXPECT_NEAR(HeardVolume("music/gameplay"), 0.5f, kNear);
    audio.StopMusicSmoothly();
    game.Advance(1);
    EnterScene("MainScene");
    audio.StartMusicSmoothly(Piece::MapThemeOne);
    // The music is still fading in.
    game.Advance(0.1);
    audio.SetMusicOn(false);
    audio.ResumeMusic();
    game.Advance(1);
    EXPECT_EQ(HeardVolume("music/map-one") + HeardVolume("ambience/water"), 0);
    audio.SetMusicOn(true);
    game.Advance(1);
    EXPECT_NEAR(HeardVolume("music/map-one"), 0.5f, kNear);
    EXPECT_EQ(HeardVolume("ambience/water"), 0);
    audio.StartMusic(Piece::MapThemeOne);
    game.Advance(0.5);
    for (const bool on : {false, true}) {
      audio.SetSFXOn(on);
      game.Advance(0.3);
      EXPECT_EQ(HeardVolume("ambience/water") > 0, on);
    }
  });
}

TEST(Music, AThemeStartedDuringAFadeOutPlaysOn) {
  OnStage([](Game& game, PopupManager&) {
    AudioManager& audio = *AudioManager::Instance;
    audio.StartMusic(Piece::GameplayMusic);
    audio.StopMusicSmoothly();
    game.Advance(0.2);
    audio.ChangeMusicSmoothly(Piece::MainScreenMusic, 1.5f);
    game.Advance(1.2);
    EXPECT_NEAR(HeardVolume("music/main-screen"), 1, kNear);
  });
}

TEST(Effects, ThePoolGrowsAndShrinksAndTheSwitchSilencesAllButTheAmbience) {
  OnStage([](Game& game, PopupManager&) {
    AudioManager& audio = *AudioManager::Instance;
    GameObject::Spawn("sound/ambience")->Get<AmbienceSoundManager>()->StartAmbientSound();
    for (int count = 0; count < 12; ++count) {
      audio.PlaySFX(UIAudioClipEnum::EpisodeComplete);
      game.Advance(0.1);
    }
    EXPECT_EQ(audio.Object().GetAll<AudioSource>().size(), 2u);
    audio.SetSFXOn(false);
    audio.PlaySFX(UIAudioClipEnum::EpisodeComplete);
    Audio::Play("reward/episode-done");
    game.Advance(0.3);
    EXPECT_EQ(HeardVolume("reward/episode-done"), 0);
    EXPECT_TRUE(audio.Object().GetAll<AudioSource>().empty());
    EXPECT_GT(HeardVolume("ambience/garden"), 0);
  });
}

// If every bomb played its own loud sound, the mix would crackle.
TEST(Effects, ManyAtOnceSoundAsOne) {
  OnStage([](Game& game, PopupManager&) {
    for (int frame = 0; frame < 12; ++frame) {
      for (int bomb = 0; bomb < 4; ++bomb) AudioManager::Play(GameplayAudioClipEnum::InGameBomb);
      game.Step();
    }
    EXPECT_EQ(Audio::TimesPlayed("board/bomb"), 2);
  });
}

TEST(Effects, TheAmbienceWaitsForTheLastPopup) {
  OnStage([](Game& game, PopupManager& popups) {
    GameObject::Spawn("sound/ambience")->Get<AmbienceSoundManager>()->StartAmbientSound();
    popups.Show("A");
    popups.Show("B")->Close();
    game.Advance(1);
    popups.HideActivePopup();
    game.Advance(0.3);
    EXPECT_FALSE(Audio::IsPlaying("ambience/garden"));
    game.Advance(0.2);
    EXPECT_TRUE(Audio::IsPlaying("ambience/garden"));
  });
}

template <class Key, class Lookup>
void ExpectAllMapped(const Lookup& lookup) {
  for (const Key key : EnumValues<Key>()) EXPECT_TRUE(EnumName(key) == "None" || lookup(key)) << EnumName(key);
}

TEST(Effects, EveryNameHasASound) {
  OnStage([](Game&, PopupManager&) {
    const auto gameplay = Assets::Load<GameplayAudioClipCollection>("collections/audio/gameplay");
    const auto outside = Assets::Load<EnvironmentAudioClipCollection>("collections/audio/environment");
    ExpectAllMapped<Piece>([](Piece key) { return AudioManager::Instance->GetMusicThemeAudioClip(key); });
    ExpectAllMapped<UIAudioClipEnum>([](auto key) { return AudioManager::Instance->GetAudioClip(key); });
    ExpectAllMapped<GameplayAudioClipEnum>([&](auto key) { return gameplay->GetAudioClip(key); });
    ExpectAllMapped<AudioTags>([&](auto key) { return outside->GetAudioClipOfMapAudios(key); });
  });
}

}  // namespace
