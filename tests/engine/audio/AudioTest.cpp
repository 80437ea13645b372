#include "engine/audio/Audio.h"

#include <SDL_events.h>
#include <gmock/gmock.h>

#include <thread>

#include "engine/audio/AudioSource.h"
#include "engine/audio/Feed.h"
#include "engine/files/ContentFiles.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Random.h"
#include "tests/support/EngineTest.h"

namespace {

class AudioTest : public EngineTest {
 protected:
  AudioTest() {
    content.Write("sounds/a-test.json", R"({
      "test/tick": { "length": 0.5, "loudness": -25 }, "test/boom": { "length": 1, "loudness": -15 },
      "test/step": { "length": 0.5, "vary": 10 },
      "test/climb": { "length": 0.2, "gap": 0.05, "rise": [1, 1.25, 1.5] } })");
  }

  // Waits until the sound device plays anything but silence. SDL's "disk" driver, which the tests use, writes
  // into a file what a sound card would play.
  bool IsHeardIn(std::string_view file) {
    for (int tries = 0; tries < 500; ++tries, Step()) {
      if (data.Read(file).find_first_not_of('\0') != std::string::npos) return true;
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    return false;
  }

  static float VolumeOf(std::string_view name) {
    for (const Audio::Heard& heard : Audio::Playing()) {
      if (heard.name == name) return heard.volume;
    }
    return -1;
  }
};

TEST_F(AudioTest, ASoundLastsItsLengthByItsPitchWhateverTheTimeScale) {
  Clock::SetScale(0);
  const Sound plain = Audio::Play("Test/Tick");
  const Sound fast = Audio::Play("test/tick", {.pitch = 2});
  const Sound loop = Audio::Play("test/tick", {.loop = true});
  Step(14);
  EXPECT_TRUE(fast);
  Step();
  EXPECT_FALSE(fast);
  Step(14);
  EXPECT_TRUE(plain);
  Step();
  EXPECT_FALSE(plain);
  EXPECT_TRUE(loop);
  Audio::StopAll("tick");
  EXPECT_FALSE(loop);
  EXPECT_EQ(Audio::TimesPlayed("test"), 3);
}

TEST_F(AudioTest, AnUnknownSoundIsOneFault) {
  EXPECT_FALSE(Audio::Play("test/tock"));
  EXPECT_FALSE(Audio::Play("test/tock"));
  EXPECT_THAT(Fault::Take(), testing::ElementsAre(testing::HasSubstr("did you mean \"test/tick\"")));
}

TEST_F(AudioTest, ASoundEndsWithItsOwnerOrItsUse) {
  GameObject& owner = GameObject::Create("owner");
  const Sound first = Audio::Play("test/tick", {.loop = true, .owner = &owner});
  owner.EndUse();
  EXPECT_FALSE(first);
  const Sound second = Audio::Play("test/tick", {.loop = true, .owner = &owner});
  EXPECT_TRUE(second);
  owner.Destroy();
  EXPECT_FALSE(second);
}

TEST_F(AudioTest, TheQuietestOneShotGivesWay) {
  const Sound loop = Audio::Play("test/tick", {.volume = 0.1f, .loop = true});
  const Sound loud = Audio::Play("test/tick");
  const Sound quiet = Audio::Play("test/tick", {.volume = 0.2f});
  for (int i = 3; i <= Audio::kMaxAtOnce; ++i) EXPECT_TRUE(Audio::Play("test/tick"));
  EXPECT_TRUE(loop && loud);
  EXPECT_FALSE(quiet);
  EXPECT_EQ(Audio::Playing().size(), Audio::kMaxAtOnce);
}

TEST_F(AudioTest, RepeatsKeepAGapAndUseTheirOwnRandomness) {
  const float undisturbed = Random::Value();
  Restart();
  for (int frame = 0; frame < 30; ++frame, Step()) Audio::Play("test/step", {.minGap = 0.1f});
  const std::vector<Audio::Heard> played = Audio::Played();
  ASSERT_EQ(played.size(), 5);
  EXPECT_NE(played[0].pitch, played[1].pitch);
  for (const Audio::Heard& heard : played) EXPECT_NEAR(heard.pitch, 1, 0.1);
  EXPECT_EQ(Random::Value(), undisturbed);
}

TEST_F(AudioTest, RisingSoundsClimbInPitchUntilAPause) {
  const auto play = [this] {
    for (int times = 0; times < 5; ++times) {
      Audio::Play("test/climb", {.minGap = Audio::kUsualGap});
      Audio::Play("test/climb", {.minGap = Audio::kUsualGap});
      Advance(0.06);
    }
  };
  play();
  Advance(2);
  play();
  std::vector<float> pitches;
  for (const Audio::Heard& heard : Audio::Played()) pitches.push_back(heard.pitch);
  EXPECT_EQ(pitches, (std::vector<float>{1, 1.25f, 1.5f, 1.5f, 1.5f, 1, 1.25f, 1.5f, 1.5f, 1.5f}));
}

TEST_F(AudioTest, MusicCrossFadesAndTheSamePiecePlaysOn) {
  const Sound first = Audio::Music("map-one");
  Advance(1);
  EXPECT_EQ(Audio::Music("map-one"), first);
  Audio::Music("gameplay");
  Advance(0.25);
  EXPECT_NEAR(VolumeOf("music/map-one"), 0.25, 0.01);
  EXPECT_NEAR(VolumeOf("music/gameplay"), 0.25, 0.01);
  Advance(0.25);
  EXPECT_FALSE(first);
  Audio::SetMuted(Audio::Bus::Music, true);
  Advance(Audio::Length("music/gameplay"));
  EXPECT_EQ(VolumeOf("music/gameplay"), 0);
  EXPECT_EQ(Audio::CurrentMusic(), "gameplay");
}

TEST_F(AudioTest, MusicDucksUnderLoudSoundsDialogueAndJingles) {
  Audio::Music("map-one", 0);
  const auto musicAfter = [this](double seconds) {
    Advance(seconds);
    return VolumeOf("music/map-one");
  };
  Audio::Play("test/tick");
  EXPECT_EQ(musicAfter(0.05), 0.5f);
  Audio::Play("test/boom");
  EXPECT_NEAR(musicAfter(0.05), 0.25, 0.01);
  EXPECT_EQ(VolumeOf("test/tick"), 1);
  EXPECT_EQ(musicAfter(1.5), 0.5f);

  GameObject& dialogue = GameObject::Create("dialogue");
  Audio::Duck(&dialogue);
  EXPECT_NEAR(musicAfter(0.05), 0.315, 0.01);
  dialogue.Destroy();
  EXPECT_EQ(musicAfter(0.5), 0.5f);

  Audio::Play("music/win-jingle");
  EXPECT_EQ(musicAfter(0.05), 0);
  EXPECT_EQ(VolumeOf("music/win-jingle"), 0.5f);
}

TEST_F(AudioTest, ASourceRunsOnMutedStandsPausedAndStopsWithItsObject) {
  AudioSource& source = GameObject::Create("source").Add<AudioSource>();
  source.SetClip("test/boom");
  source.Play();
  source.SetMuted(true);
  Advance(0.5);
  EXPECT_EQ(VolumeOf("test/boom"), 0);
  source.Pause();
  Advance(2);
  source.Resume();
  EXPECT_NEAR(source.Time(), 0.5, 0.001);
  EXPECT_TRUE(source.IsPlaying());
  source.Object().SetActive(false);
  EXPECT_FALSE(source.IsPlaying());
}

TEST_F(AudioTest, AStreamedLoopBeginsAgainWithoutAGap) {
  const std::string file = ContentFiles::Read("sounds/ui/count.ogg").value();
  const size_t frames = Samples::Decode(*Samples::Stream(file))->values.size();
  EXPECT_NEAR(double(frames) / Feed::kRate, Audio::Length("ui/count"), 0.001);
  Feed feed(Samples::Stream(file), {.loop = true});
  std::vector<float> first(frames * 2);
  std::vector<float> second(frames * 2);
  feed.Fill(first);
  feed.Fill(second);
  EXPECT_GT(std::ranges::max(first), 0.001f);
  EXPECT_TRUE(first == second);
  EXPECT_FALSE(Samples::Stream("no sound"));
}

TEST_F(AudioTest, SoundsReachTheDevice) {
  setenv("SDL_AUDIODRIVER", "disk", 1);
  setenv("SDL_DISKAUDIOFILE", (data.Path() / "heard").c_str(), 1);
  setup.sound = true;
  for (const char* const name : {"ui/count", "music/gameplay"}) {
    Restart();
    Audio::Play(name, {.loop = true});
    EXPECT_TRUE(IsHeardIn("heard")) << name;
  }
  unsetenv("SDL_AUDIODRIVER");
}

TEST_F(AudioTest, MusicPlaysOnWhenADeviceComesLateOrIsLost) {
  setenv("SDL_AUDIODRIVER", "disk", 1);
  setenv("SDL_DISKAUDIOFILE", (data.Path() / "missing/device").c_str(), 1);
  setup.sound = true;
  Restart();
  Audio::Music("gameplay");
  Advance(1);
  for (const char* const device : {"late", "next"}) {
    setenv("SDL_DISKAUDIOFILE", (data.Path() / device).c_str(), 1);
    SDL_Event lost{.adevice = {.type = SDL_AUDIODEVICEREMOVED, .which = 2}};
    SDL_PushEvent(&lost);
    Advance(5);
    EXPECT_TRUE(IsHeardIn(device)) << device;
  }
  unsetenv("SDL_AUDIODRIVER");
}

TEST_F(AudioTest, WithoutADeviceTheGameGoesOn) {
  setenv("SDL_AUDIODRIVER", "none such", 1);
  setup.sound = true;
  Restart();
  const Sound sound = Audio::Play("test/tick");
  Advance(0.25);
  EXPECT_TRUE(sound);
  unsetenv("SDL_AUDIODRIVER");
}

}  // namespace
