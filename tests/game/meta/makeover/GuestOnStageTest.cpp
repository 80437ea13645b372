#include <gtest/gtest.h>

#include "engine/audio/Audio.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SkeletonView.h"
#include "engine/draw/SpriteView.h"
#include "game/core/services/GameDelegates.h"
#include "game/hud/panels/HudHideShowController.h"
#include "game/meta/makeover/characters/CameraFitToEpisode.h"
#include "game/meta/makeover/characters/FadeEffectProvider.h"
#include "game/meta/makeover/characters/MakeoverCharSpineDataLoader.h"
#include "game/meta/makeover/characters/MakeoverSpineSlotsLoader.h"
#include "game/meta/makeover/characters/RevealController.h"
#include "game/meta/makeover/characters/SpineEventTriggerHandler.h"
#include "game/meta/makeover/characters/SpineObjectOnWhenSlotAvalible.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/makeover/episodes/MakeoverAllEpisodeManager.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/maptasks/MyMapTaskController.h"
#include "game/meta/shelf/Character1SpecialTrigger.h"
#include "tests/driver/GuestStage.h"
#include "tests/driver/Play.h"

namespace {

using CharaterSpine::SpineEventTriggerHandler;

MyMapTask& SofaOf(const GuestStage& stage) {
  return *MyMapTaskController::instance->GetPlayable(stage.IdOf("main"))->GetTask();
}

TEST(GuestOnStage, SlotStatesFallBackToTheDefaultsAndEvenOneIsStored) {
  Play({}, [](Game& game) {
    const GuestStage stage(game);
    auto& slots = *stage.Guest().Object().Get<MakeoverSpineSlotsLoader>();
    for (const std::string stored : {"", "[]", "{broken"}) {
      game.Prefs().Set("Episode_1_Spine_1", stored);
      slots.LoadData();
      EXPECT_EQ(slots.MyData, slots.defaultData) << stored;
      EXPECT_EQ(game.Prefs().GetText("Episode_1_Spine_1"), stored);
    }
    slots.SaveData({});
    slots.SetValueFor("dirt-1", 0, true);
    EXPECT_EQ(game.Prefs().GetText("Episode_1_Spine_1"), R"([{"Key":"dirt-1","Value":0}])");
  });
}

TEST(GuestOnStage, EventsOfAnAnimationPlaySoundsStartTheTimerAndSwitchSlots) {
  Play({}, [](Game& game) {
    const GuestStage stage(game);
    GameObject& guest = stage.Guest().Object();
    const auto& slots = *guest.Get<MakeoverSpineSlotsLoader>();
    const auto raise = [](const SkeletonEvent& event) {
      GameDelegates::Raise_OnInteractabeTaskSpecialEventTrigger(nullptr, event);
    };
    GameObject& fly = GameObject::Create("fly");
    auto& watcher = guest.Add<SpineObjectOnWhenSlotAvalible>();
    watcher.SlotId = "dirt-1";
    watcher.effectedObject = {{&fly, true, true}};
    stage.Guest().slotAvalible.push_back(&watcher);

    raise({.text = "dirt-1", .sound = "Happy.mp3"});
    EXPECT_EQ(Audio::TimesPlayed("praise/yay"), 1);
    float timer = 0;
    GameDelegates::onShowSpineAnimationTimer.Add(&guest, [&](float seconds) { timer = seconds; });
    raise({.name = "Timer", .floatValue = 3, .text = "dirt-1"});
    EXPECT_EQ(timer, 3);
    EXPECT_TRUE(stage.Wears("dirt-1"));

    raise({.intValue = -1, .text = "comfort,, comfort-wrap"});
    EXPECT_TRUE(stage.Wears("comfort") && !stage.Wears("comfort-wrap"));
    raise({.floatValue = 0.5f, .text = "dirt-1"});
    EXPECT_EQ(slots.GetValueFor("dirt-1"), 0);
    game.Advance(0.25);
    EXPECT_TRUE(!stage.Wears("dirt-1") && fly.IsActive());
    game.Advance(0.3);
    EXPECT_FALSE(fly.IsActive());

    auto& rule = guest.Add<CharaterSpine::Character1SpecialTrigger>();
    rule.SetSpineEventTriggerHandler(guest.Get<SpineEventTriggerHandler>());
    rule.PerformAction({.name = "HairShow", .intValue = 1, .text = "Hair2_C0_1,hair-a"});
    EXPECT_EQ(slots.GetValueFor("Hair2_C0_1"), 0);
    EXPECT_TRUE(stage.Wears("hair-a"));
  });
}

TEST(GuestOnStage, ABeardTakesTheColourOfTheHair) {
  Play({}, [](Game& game) {
    GuestStage stage(game, 2);
    stage.Choose("hair", {1, 2});
    EXPECT_FALSE(stage.Wears("face-a"));
    stage.Choose("face", {0});
    EXPECT_EQ(stage.Guest().GetColorValue("face-a"), stage.Guest().GetColorValue("hair-b"));
  });
}

TEST(GuestOnStage, AKilledFadeCallsNobodyAndLeavesNoCover) {
  Play({}, [](Game& game) {
    const GuestStage stage(game);
    FadeEffectProvider& fades = *FadeEffectProvider::Instance;
    const auto& cover = *fades.Object().Get<SpriteView>();
    std::string heard;
    const auto fade = [&] {
      return fades.DoCustomSpeedFadeInOutWithColor(Color::White(), 1.5f, 0, {&fades, [&] { heard += "covered "; }},
                                                   {&fades, [&] { heard += "gone"; }});
    };
    const Tween killed = fade();
    game.Advance(1);
    killed.Kill();
    EXPECT_FALSE(cover.IsEnabled());
    fade();
    game.Advance(1.6);
    EXPECT_EQ(heard, "covered ");
    game.Advance(1.5);
    EXPECT_EQ(heard, "covered gone");
    EXPECT_EQ(cover.GetColor(), Color::Black());
  });
}

TEST(GuestOnStage, AspectRatioOnABoundaryTakesTheNarrowerClass) {
  const std::pair<float, DetectDevice> cases[] = {{0.5f, DetectDevice::MyDefault},
                                                  {1.7f, DetectDevice::Ipad},
                                                  {1.8f, DetectDevice::OldMobileDevice},
                                                  {2.4f, DetectDevice::NewAndroidDevice},
                                                  {2.5f, DetectDevice::VerticalFold}};
  for (const auto& [aspect, device] : cases) EXPECT_EQ(CameraFitToEpisode::Classify(aspect), device) << aspect;
}

TEST(Reveal, ShowsRoomAndGuestAsTheyWereAndThenAsTheyAre) {
  Play({}, [](Game& game) {
    GuestStage stage(game);
    stage.Choose("outfit", {1});
    stage.Choose("main", {2});
    const int sofa = SofaOf(stage).GeneratedIndex;
    stage.BeginReveal();
    game.Advance(4);
    EXPECT_EQ(SofaOf(stage).GeneratedIndex, 0);
    game.Advance(2.5);
    EXPECT_TRUE(stage.Wears("outfit-old") && !stage.Wears("outfit-b"));
    EXPECT_EQ(SofaOf(stage).GeneratedIndex, sofa) << "before the stage covers it";
    game.Advance(4.5);
    EXPECT_TRUE(stage.Wears("outfit-b") && !stage.Wears("outfit-old"));
    EXPECT_EQ(SofaOf(stage).GeneratedIndex, sofa);
    EXPECT_EQ(Audio::TimesPlayed("story/reveal"), 1);
    game.Advance(5.3);
    EXPECT_TRUE(stage.IsStoryWaiting());
    stage.UntilStoryEnds(1);
    EXPECT_FLOAT_EQ(Camera::Main()->Size(), 5.4f);
    EXPECT_FALSE(game.Find("theatre/backdrop"));
  });
}

TEST(Reveal, SkippedAtAnyMomentItLeavesEverythingAsSaved) {
  Play({}, [](Game& game) {
    GuestStage stage(game);
    stage.Choose("outfit", {1});
    stage.Choose("main", {2});
    const int sofa = SofaOf(stage).GeneratedIndex;
    MakeoverAllEpisodeManager& episodes = *MakeoverAllEpisodeManager::Instance;
    episodes.ChangeCurrentEpisode(2);
    for (const double moment : {0.5, 2.0, 3.05, 5.7, 7.2, 9.65, 9.9, 13.0}) {
      SCOPED_TRACE(moment);
      episodes.OpenEpisode(2, MakeOverSceneViewType::Room, false);
      game.Advance(0.2);
      episodes.OpenEpisode(1, MakeOverSceneViewType::Room, false);
      game.Advance(moment);
      game.Tap("skipReveal");
      game.Advance(6);
      EXPECT_EQ(stage.Guest().GetSpineSkeletonAnimtion()->Alpha(), 1);
      EXPECT_TRUE(stage.Guest().Object().IsActiveInTree() && stage.Wears("outfit-b") && !stage.Wears("outfit-old"));
      EXPECT_EQ(SofaOf(stage).GeneratedIndex, sofa);
      EXPECT_FLOAT_EQ(Camera::Main()->Size(), 5.4f);
      EXPECT_FALSE(game.Find("theatre/backdrop") || game.Find("skipReveal"));
      EXPECT_FALSE(HudHideShowController::Instance->IsAllUIButtonHidden());
      HudHideShowController::Show.Raise(true);
    }
  });
}

TEST(Reveal, InTheStoryItsBeginningIsSeenAndTheRestMayBeSkipped) {
  Play({}, [](Game& game) {
    GuestStage stage(game);
    stage.Choose("outfit", {1});
    stage.BeginReveal();
    game.Advance(2.8);
    EXPECT_FALSE(game.Find("skipReveal"));
    game.Advance(0.4);
    game.Tap("skipReveal");
    stage.UntilStoryEnds(0.5);
    EXPECT_TRUE(stage.Wears("outfit-b") && !stage.Wears("outfit-old"));
    EXPECT_FLOAT_EQ(Camera::Main()->Size(), 5.4f);
    game.Advance(4);
    EXPECT_FALSE(game.Find("theatre/backdrop") || game.Find("skipReveal"));
  });
}

TEST(Reveal, EndsWithItsEpisode) {
  Play({}, [](Game& game) {
    const GuestStage stage(game);
    MakeoverAllEpisodeManager& episodes = *MakeoverAllEpisodeManager::Instance;
    episodes.OpenEpisode(2, MakeOverSceneViewType::Room, false);
    game.Advance(4);
    ASSERT_TRUE(game.Find("skipReveal"));
    episodes.OpenEpisode(1, MakeOverSceneViewType::Room, true);
    game.Advance(5);
    EXPECT_FALSE(game.Find("theatre/backdrop") || game.Find("skipReveal"));
    EXPECT_FLOAT_EQ(Camera::Main()->Size(), 5.4f);
  });
}

TEST(GuestOnStage, AfterAWhiteFadeAPlainOneIsBlackAndBeginsClear) {
  Play({}, [](Game& game) {
    const GuestStage stage(game);
    FadeEffectProvider& fades = *FadeEffectProvider::Instance;
    const auto& cover = *fades.Object().Get<SpriteView>();
    fades.DoCustomSpeedFadeInOutWithColor(Color::White(), 0.1f, 0, {}, {});
    game.Advance(0.3);
    std::optional<Color> covered;
    fades.DoFadeInOut({&fades, [&] { covered = cover.GetColor(); }}, {});
    EXPECT_EQ(cover.Alpha(), 0);
    game.Until("the cover has gone", [&] { return !cover.IsEnabled(); });
    EXPECT_EQ(covered, Color::Black());
  });
}

TEST(GuestOnStage, TheAuthorsAidsOpenATaskAndListItsSlots) {
  Play({}, [](Game& game) {
    GuestStage stage(game);
    MakeOverChoiceScrollGenerator& panel = *MakeOverChoiceScrollGenerator::Instance;
    panel.TestOpenUnlockTaskId = stage.IdOf("hair");
    for (int opening = 0; opening < 2; ++opening) panel.TestOpenPlayMainTask();
    panel.TurnOffUI();
    panel.TestOpenScroll();
    stage.UntilPanel();
    EXPECT_TRUE(game.Find("ChoicePanel/column-1"));
    stage.Confirm();
    stage.Episode().LoadSavedSpineStates();
    stage.Episode().SpineDataLoader->PrintDataOf();

    auto& slots = *stage.Guest().Object().Get<MakeoverSpineSlotsLoader>();
    slots.GenerateDefaultData();
    EXPECT_EQ(slots.defaultData.size(), stage.Guest().skeletonAnimation->Slots().size());
  });
}

}  // namespace
