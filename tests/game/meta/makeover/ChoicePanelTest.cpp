#include <gtest/gtest.h>

#include "engine/audio/Audio.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/time/Clock.h"
#include "game/hud/panels/HudHideShowController.h"
#include "game/meta/cutscenes/engine/CutsceneSkipController.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/makeover/episodes/MakeOverUIButtonsManager.h"
#include "game/meta/makeover/episodes/MakeoverAllEpisodeManager.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/mansion/maptasks/IAreaAnimPlayble.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/maptasks/MyMapTaskController.h"
#include "game/ports/MansionPort.h"
#include "game/ports/SavedStoryPort.h"
#include "tests/driver/GuestStage.h"
#include "tests/driver/Play.h"

namespace {

MakeOverChoiceScrollGenerator& ChoicePanel() { return *MakeOverChoiceScrollGenerator::Instance; }

std::string StoredChoice(int task, int first, int second = -1) {
  return Concat(R"({"E_ID":1,"T_ID":)", task, R"(,"C1":)", first, R"(,"C2":{"Item1":)", std::max(second, 0),
                R"(,"Item2":)", second >= 0, R"(},"C3":{"Item1":0,"Item2":false}})");
}

int ShownColumns(Game& game) {
  int count = 0;
  while (game.Find(Concat("ChoicePanel/column-", count))) ++count;
  return count;
}

Color HairColour(const GuestStage& stage, int option) {
  return stage.Task("hair").SpineTaskChoices.SpineChoicesData[0].MyTaskChoices[option].SpineSlotDetails[0].SlotColor;
}

MyMapTask& RoomThing(const GuestStage& stage, const std::string& thing) {
  return *MyMapTaskController::instance->GetPlayable(stage.IdOf(thing))->GetTask();
}

TEST(ChoicePanel, CutThenColourShowAtOnceAndAreStoredWhenTheSceneEnds) {
  const DataFolder data;
  Play({.data = data}, [](Game& game) {
    GuestStage stage(game);
    stage.Begin({"hair", "hair"});
    stage.UntilPanel();
    EXPECT_EQ(ShownColumns(game), 1);
    EXPECT_FALSE(game.Find("ChoicePanel/close"));
    stage.Pick(0, 1);
    EXPECT_TRUE(stage.Wears("hair-b") && stage.Wears("hair-b-trim"));
    EXPECT_FALSE(stage.Wears("hair-a") || stage.Wears("hair-old"));

    stage.Confirm();
    ChoicePanel().OnPressOkClick();
    game.Advance(0.2);
    EXPECT_EQ(ShownColumns(game), 0);
    EXPECT_TRUE(Input::IsBlocked());
    EXPECT_TRUE(stage.Wears("hair-b"));
    EXPECT_EQ(Audio::TimesPlayed("reward/task-done"), 0);
    stage.UntilPanel();
    EXPECT_EQ(Audio::TimesPlayed("reward/task-done"), 1);
    EXPECT_EQ(ShownColumns(game), 2);

    stage.Pick(1, 2);
    stage.Pick(0, 2);
    EXPECT_EQ(stage.Guest().GetColorValue("hair-c"), HairColour(stage, 2));
    stage.Confirm();
    game.Advance(1);
    EXPECT_FALSE(game.Prefs().Has("E_1_T_6") || game.Prefs().Has("E_1_MainTaskUnlocks"));
    stage.UntilStoryEnds();
    EXPECT_EQ(game.Prefs().GetText("E_1_T_6"), StoredChoice(6, 2, 2));
    EXPECT_EQ(game.Prefs().GetText("E_1_MainTaskUnlocks"), R"([{"MainTaskID":6,"MaxColumnUnlocked":2}])");
    // A new device gets the choices with the cloud save, but not this record of all slots.
    Preferences::Delete("Episode_1_Spine_1");
  });
  Play({.data = data}, [](Game& game) {
    const GuestStage stage(game);
    EXPECT_EQ(stage.Guest().GetColorValue("hair-c-back"), HairColour(stage, 2));
    EXPECT_TRUE(stage.Wears("hair-c-trim"));
    EXPECT_FALSE(stage.Wears("hair-b") || stage.Wears("hair-old"));
  });
}

TEST(ChoicePanel, EachOpeningAddsAColumnAndAnIndexBeyondTheListSelectsTheFirst) {
  Play({}, [](Game& game) {
    GuestStage stage(game);
    game.Prefs().Set("E_1_T_6", StoredChoice(6, 9, 9));
    stage.Episode().LoadSavedSpineStates();
    for (CharacterChoices& cut : stage.Task("hair").SpineTaskChoices.SpineChoicesData) {
      const auto colours = cut.MyTaskChoices;
      for (CharacterChoices& colour : cut.MyTaskChoices) colour.MyTaskChoices = colours;
    }
    stage.Begin({"hair", "hair", "hair"});
    for (int columns = 1; columns <= 3; ++columns) {
      stage.UntilPanel();
      EXPECT_EQ(ShownColumns(game), columns);
      EXPECT_TRUE(stage.Wears("hair-a"));
      ChoicePanel().OnPressOkClick();
    }
    stage.UntilStoryEnds();
    EXPECT_EQ(game.Prefs().GetText("E_1_MainTaskUnlocks"), R"([{"MainTaskID":6,"MaxColumnUnlocked":3}])");
  });
}

TEST(ChoicePanel, AQuickOkConfirmsWhatWasTappedLastWhileTheGuestStepsAside) {
  Play({}, [](Game& game) {
    GuestStage stage(game);
    stage.Begin({"face"});
    game.Until("the choice panel", [] { return ChoicePanel().IsOpen(); });
    stage.Pick(0, 1);
    stage.Pick(0, 2);
    stage.Confirm();
    stage.UntilStoryEnds();
    EXPECT_EQ(game.Prefs().GetText("E_1_T_7"), StoredChoice(7, 2));
    EXPECT_TRUE(stage.Wears("face-c") && !stage.Wears("face-b"));
  });
}

TEST(ChoicePanel, AQuickCutAndColourBothHoldWhileTheGuestStepsAside) {
  Play({}, [](Game& game) {
    GuestStage stage(game);
    stage.Choose("hair", {0, 1});
    stage.Choose("face", {0});
    MakeOverUIButtonsManager::instance->SalonButtonClick();
    stage.UntilPanel();
    stage.Switch("face");
    game.Advance(2);
    game.Tap(Concat("ChoicePanel/task-", stage.IdOf("hair")));
    game.Advance(0.3);
    for (const char* const option : {"column-0/option-1", "column-1/option-2"}) {
      game.TapAt(game.PointOf(option));
      game.Advance(0.1);
    }
    game.Advance(1);
    stage.Confirm();
    game.Advance(1);
    EXPECT_EQ(game.Prefs().GetText("E_1_T_6"), StoredChoice(6, 1, 2));
  });
}

TEST(ChoicePanel, SpeedReturnsToNormalAtAChoice) {
  Play({}, [](Game& game) {
    GuestStage stage(game);
    stage.Begin({"hair", "hair"});
    stage.UntilPanel();
    for (int tap = 1; tap <= 5; ++tap) game.Tap("hiddenSkip");
    EXPECT_EQ(Clock::Scale(), 3);

    stage.Confirm();
    game.Until("the first choice has closed", [] { return !ChoicePanel().IsOpen(); });
    stage.UntilPanel();
    EXPECT_EQ(Clock::Scale(), 1);
    stage.Confirm();
    stage.UntilStoryEnds();
    EXPECT_EQ(Clock::Scale(), 1);
  });
}

TEST(ChoicePanel, AnEarlierChoiceChangedWhileTheStoryWaitsIsStoredAndLeadsBack) {
  Play({}, [](Game& game) {
    GuestStage stage(game);
    stage.Choose("hair", {0});
    stage.Begin({"face"});
    stage.UntilPanel();
    stage.Pick(0, 2);
    stage.Switch("hair");
    stage.Pick(0, 1);
    // The second tap must not confirm the choice that the story is waiting for.
    const Vec2 ok = game.Reach("ChoicePanel/ok");
    game.TapAt(ok);
    game.TapAt(ok);
    EXPECT_EQ(game.Prefs().GetText("E_1_T_6"), StoredChoice(6, 1));
    EXPECT_TRUE(stage.IsStoryWaiting() && ChoicePanel().IsCutsceneTaskPlaying());
    EXPECT_TRUE(stage.Wears("hair-b") && stage.Wears("face-c"));
    stage.Confirm();
    stage.UntilStoryEnds();
    EXPECT_EQ(game.Prefs().GetText("E_1_T_7"), StoredChoice(7, 2));
  });
}

TEST(ChoicePanel, FromAViewButtonTheCloseButtonAndAnotherTabTakeBackWhatWasTried) {
  Play({}, [](Game& game) {
    GuestStage stage(game);
    stage.Choose("hair", {0, 1});
    stage.Choose("face", {0});
    const auto open = [&] {
      MakeOverUIButtonsManager::instance->SalonButtonClick();
      stage.UntilPanel();
    };
    const auto expectRoom = [&] {
      game.Advance(1);
      EXPECT_FALSE(stage.Episode().spinesViewHandler->IsSpineViewActive() || Input::IsBlocked());
      EXPECT_FALSE(HudHideShowController::Instance->IsAllUIButtonHidden());
    };

    open();
    stage.Pick(0, 2);
    EXPECT_TRUE(stage.Wears("hair-c") && !stage.Wears("hair-a"));
    stage.Switch("face");
    EXPECT_TRUE(stage.Wears("hair-a") && !stage.Wears("hair-c"));
    stage.Pick(0, 1);
    game.Tap("ChoicePanel/close");
    expectRoom();
    EXPECT_TRUE(stage.Wears("face-a") && !stage.Wears("face-b"));
    open();
    stage.Confirm();
    expectRoom();
    EXPECT_EQ(game.Prefs().GetText("E_1_T_7"), StoredChoice(7, 0)) << "what was closed goes with no other choice";
    open();
    stage.Switch("face");
    stage.Pick(0, 1);
    stage.Switch("hair");
    SavedStoryPort::Get().StoreChoices();  // A cloud save begins with this, whatever the player is doing.
    game.Tap("ChoicePanel/close");
    expectRoom();
    EXPECT_TRUE(stage.Wears("face-a") && !stage.Wears("face-b"));

    open();
    stage.Switch("face");
    stage.Pick(0, 2);
    stage.Confirm();
    expectRoom();
    EXPECT_EQ(game.Prefs().GetText("E_1_T_6"), StoredChoice(6, 0, 1));
    EXPECT_EQ(game.Prefs().GetText("E_1_T_7"), StoredChoice(7, 2));
  });
}

TEST(ChoicePanel, TheWardrobeOpensOnItsTabsAlone) {
  Play({}, [](Game& game) {
    GuestStage stage(game);
    stage.Choose("outfit", {0});
    MakeOverUIButtonsManager::instance->DressUpButtonClick();
    game.Advance(2);
    EXPECT_FALSE(ChoicePanel().IsAnyChoiceScrollIsAvalible());
    stage.Switch("outfit");
    stage.Pick(0, 1);
    stage.Confirm();
    game.Advance(1);
    EXPECT_TRUE(stage.Wears("outfit-b") && !stage.Wears("outfit-a"));
  });
}

TEST(ChoicePanel, FurnitureIsTriedInTheRoomWithTheCameraOnIt) {
  Play({}, [](Game& game) {
    GuestStage stage(game);
    const float wholeRoom = Camera::Main()->Size();
    stage.Begin({"main"});
    stage.UntilPanel();
    EXPECT_LT(Camera::Main()->Size(), wholeRoom);
    stage.Pick(0, 2);
    EXPECT_EQ(RoomThing(stage, "main").GeneratedIndex, stage.Task("main").MapObjectTask.AllTaskChoices[2].ElementID);
    stage.Confirm();
    stage.UntilStoryEnds();
    EXPECT_EQ(game.Prefs().GetText("E_1_T_9"), StoredChoice(9, 2));
    EXPECT_EQ(Camera::Main()->Size(), wholeRoom);

    const auto elementOf = [&](int option) {
      return stage.Task("main").MapObjectTask.AllTaskChoices[option].ElementID;
    };
    MakeOverUIButtonsManager::instance->RoomButtonClicked();
    stage.UntilPanel();
    stage.Pick(0, 1);
    EXPECT_EQ(RoomThing(stage, "main").GeneratedIndex, elementOf(1));
    EXPECT_EQ(RoomThing(stage, "main").IDBeforeAnimPlay(), elementOf(1)) << "stored at once";
    game.Tap("ChoicePanel/close");
    game.Advance(1);
    EXPECT_EQ(RoomThing(stage, "main").GeneratedIndex, elementOf(1));

    // Nothing can be tapped at this moment. The back key must not ask about quitting either.
    MakeOverUIButtonsManager::instance->RoomButtonClicked();
    stage.UntilPanel();
    stage.Confirm();
    EXPECT_TRUE(MansionPort::Get().CloseChoices());
    stage.UntilStoryEnds();
    EXPECT_FALSE(MansionPort::Get().CloseChoices());

    // The game puts the episode away like this when the next one has been downloaded.
    for (const bool isConfirmed : {false, true}) {
      game.Advance(2);
      MakeOverUIButtonsManager::instance->RoomButtonClicked();
      stage.UntilPanel();
      EXPECT_LT(Camera::Main()->Size(), wholeRoom);
      if (isConfirmed) stage.Confirm();
      stage.Episode().Object().SetActive(false);
      game.Advance(1);
      EXPECT_EQ(Camera::Main()->Size(), wholeRoom);
      EXPECT_FALSE(HudHideShowController::Instance->IsAllUIButtonHidden()) << isConfirmed;
      stage.Episode().Object().SetActive(true);
    }

    // Another device changes the furniture while the player visits a different room.
    MakeoverAllEpisodeManager::Instance->OpenEpisode(2, MakeOverSceneViewType::Room, true);
    game.Prefs().Set("Map1_Area_1", Concat(R"([{"Key":"main","Value":)", elementOf(2), "}]"));
    SavedStoryPort::Get().ShowRestoredRoom(1);
    MakeoverAllEpisodeManager::Instance->OpenEpisode(1, MakeOverSceneViewType::Room, true);
    game.Advance(1);
    EXPECT_EQ(RoomThing(stage, "main").GeneratedIndex, elementOf(2));
  });
}

TEST(ChoicePanel, WhatIsPickedInTheRoomStaysOnAllTabsHoweverThePanelCloses) {
  Play({}, [](Game& game) {
    GuestStage stage(game);
    stage.Choose("walls", {0});
    stage.Choose("main", {0});
    const auto shown = [&](const std::string& thing) {
      const auto& choices = stage.Task(thing).MapObjectTask.AllTaskChoices;
      return int(std::ranges::find(choices, RoomThing(stage, thing).GeneratedIndex, &MapObjectTaskChoice::ElementID) -
                 choices.begin());
    };
    MakeOverUIButtonsManager::instance->RoomButtonClicked();
    stage.UntilPanel();
    stage.Switch("walls");
    stage.Pick(0, 1);
    stage.Switch("main");
    stage.Pick(0, 2);
    stage.Switch("walls");
    EXPECT_EQ(std::pair(shown("walls"), shown("main")), std::pair(1, 2));
    game.Tap("ChoicePanel/close");
    game.Advance(2);
    EXPECT_EQ(std::pair(shown("walls"), shown("main")), std::pair(1, 2));
    for (const char* const thing : {"walls", "main"}) {
      EXPECT_EQ(RoomThing(stage, thing).IDBeforeAnimPlay(), RoomThing(stage, thing).GeneratedIndex) << thing;
    }
  });
}

TEST(ChoicePanel, ATaskWithoutChoicesPlaysWithItsPropsAndLeavesItsMark) {
  Play({}, [](Game& game) {
    GuestStage stage(game);
    stage.Begin({"comfort", "wash"});
    game.Until("the cup", [&] { return stage.Wears("comfort"); });
    EXPECT_EQ(ShownColumns(game), 0);
    CutsceneSkipController::Instance->StartSkipCutscene();
    game.Until("the bath", [&] { return ChoicePanel().CurrentSelectedMaintask == &stage.Task("wash"); });
    EXPECT_GT(Clock::Scale(), 1) << "nobody is waited for";
    stage.UntilStoryEnds();
    EXPECT_FALSE(stage.Wears("comfort") || stage.Wears("dirt-1"));
    EXPECT_NE(game.Prefs().GetText("Episode_1_Spine_1").find(R"({"Key":"dirt-5","Value":0})"), std::string::npos);
    EXPECT_EQ(game.Prefs().GetText("Episode_1_Spine_1_Idle"), "idle-calm");
  });
}

TEST(ChoicePanel, WhatCannotBePlayedAnswersOnceWithFalse) {
  Play({}, [](Game& game) {
    GuestStage stage(game);
    stage.Task("comfort").DirectSpinePlayData.SpinePlayData.SpineId = 7;
    stage.Task("face").SpineTaskChoices.SpineChoicesData.clear();
    stage.Task("walls").MapObjectTask.AllTaskChoices.clear();
    RoomThing(stage, "main").MainTaskID = 0;
    for (const int task : {99, stage.IdOf("comfort"), stage.IdOf("face"), stage.IdOf("walls"), stage.IdOf("main")}) {
      std::vector<bool> answers;
      ChoicePanel().PlayTask(1, task, nullptr, {&ChoicePanel(), [&](bool played) { answers.push_back(played); }});
      if (ChoicePanel().IsOpen()) stage.Confirm();
      game.Advance(1);
      EXPECT_EQ(answers, std::vector{false}) << task;
      EXPECT_FALSE(Input::IsBlocked() || ChoicePanel().IsOpen()) << task;
    }
  });
}

TEST(ChoicePanel, AFadingSlotBlinksAfterThreeSecondsUntilOk) {
  Play({}, [](Game& game) {
    GuestStage stage(game);
    stage.Task("extra").SpineTaskChoices.SpineChoicesData[1].SpineSlotDetails = {
        {.SlotName = "extra-b", .canFadeObject = true}};
    stage.Begin({"extra"});
    stage.UntilPanel();
    stage.Pick(0, 1);
    game.Advance(2.8);
    EXPECT_TRUE(stage.Wears("extra-b"));
    game.Advance(1.2);
    EXPECT_NEAR(stage.Guest().GetAlphaValue("extra-b"), 0.3, 0.1);
    stage.Confirm();
    stage.UntilStoryEnds();
    EXPECT_TRUE(stage.Wears("extra-b"));
  });
}

}  // namespace
