#include "engine/device/Hardware.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/Scenes.h"
#include "game/core/app/UpdateAppManager.h"
#include "game/core/guards/DeviceHelperMethods.h"
#include "game/core/guards/MyDiskUtilities.h"
#include "game/core/shelf/PersistentHelper.h"
#include "game/core/shelf/fps.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/ports/CutscenePort.h"
#include "game/shell/guards/EscapeHelper.h"
#include "tests/driver/Play.h"
#include "tests/support/EngineTest.h"

namespace {

using DeviceGuards = EngineTest;

constexpr double kHour = 3600;

TEST_F(DeviceGuards, TheReserveGrowsOnceThereIsRoom) {
  using namespace MyDiskUtilities;
  std::vector<int> counts;
  const Tracked listener;
  OnNumberOfBlockChanged.Add(&listener, [&](int count) { counts.push_back(count); });
  EXPECT_FALSE(FreeBlock());
  UserFiles::PretendFreeSpace(20 * BlockSize + 100);
  EXPECT_FALSE(AllocateBufferFile());
  // A reserve that doesn't fit is given up, so that its space is free for the save.
  EXPECT_EQ(AllocatedBlockCount(), 0);
  UserFiles::PretendFreeSpace({});
  EXPECT_TRUE(AllocateBufferFile() && AllocateBufferFile());
  EXPECT_EQ(UserFiles::Size("buffer_file"), AllocateSize);
  EXPECT_TRUE(FreeBlock());
  EXPECT_EQ(counts, (std::vector{32, 31}));
}

TEST_F(DeviceGuards, AFileIsSavedWhereItIsAlready) {
  UserFiles::MakeFolder("device/mnt");
  UserFiles::Write("old.txt", "1");
  EXPECT_TRUE(PersistentHelper::SaveData("old.txt", "2") && PersistentHelper::SaveData("a/new.txt", "3"));
  EXPECT_EQ(UserFiles::Read("old.txt"), "2");
  EXPECT_EQ(PersistentHelper::GetPersistentFile("a/new.txt"),
            UserFiles::PathOf("device/mnt/sdcard/a/new.txt").string());
  EXPECT_FALSE(PersistentHelper::SaveData("../out.txt", "4"));
}

TEST_F(DeviceGuards, TellWhatTheDeviceIs) {
  EXPECT_EQ(DeviceHelperMethods::GetOsVersion(), "14");
  const int cases[][3] = {{768, 0, 2010},  {1024, 1299, 2011}, {1024, 1300, 2012}, {1536, 1800, 2013},
                          {3072, 0, 2014}, {5120, 0, 2015},    {6144, 0, 2016}};
  for (const auto& [memory, megahertz, year] : cases) {
    EXPECT_EQ(DeviceHelperMethods::GetDeviceYear(memory, 2, megahertz), year);
  }
  EXPECT_EQ(fps::TextFor(39.6f), "<color=red> FPS: 40</color>");
}

void StartGuards(Game& game) {
  game.Step();
  GameObject::Spawn("guards/process");
  game.Step();
}

TEST(Guards, SessionsCountWhileStartsComeWithinADay) {
  const DataFolder data;
  for (const auto& [hours, sessions] : {std::pair{0, 1}, {1, 2}, {23, 3}, {25, 1}}) {
    Play({.data = data, .open = "PopupStage", .after = hours * kHour}, [count = sessions](Game& game) {
      StartGuards(game);
      EXPECT_EQ(GameTimeRecord::sessionCount(), count);
    });
  }
}

TEST(Guards, PlayTimeRunsForHalfAMinuteAfterATouch) {
  Play({.open = "PopupStage"}, [](Game& game) {
    StartGuards(game);
    game.Advance(10);
    EXPECT_EQ(GameTimeRecord::TimeSinceStart, 0);
    game.TapAt({10, 10});
    game.Advance(45);
    EXPECT_EQ(GameTimeRecord::TimeSinceStart, 30);
  });
}

TEST(Guards, OnlyAnUpdateEarnsTheUpdateReward) {
  const DataFolder data;
  for (const std::string version : {"1.2.3", "1.2.4"}) {
    Play({.data = data, .device = {.appVersion = version}, .open = "PopupStage"}, [&](Game& game) {
      StartGuards(game);
      StartGuards(game);
      EXPECT_EQ(Scenes::FindAll<UpdateAppManager>().size(), 1u);
      EXPECT_EQ(UpdateAppManager::updateActionPending == UpdateAction::UpdateRewardClaimAvalible, version == "1.2.4");
    });
  }
}

TEST(Guards, LowMemoryIsToldOnceAfterACutscene) {
  Play({.open = "PopupStage"}, [](Game& game) {
    struct Story : Tracked, CutscenePort {
      void ListenToCutscenes(Callback<bool> handler) override { cutscene = handler; }
      Callback<bool> cutscene;
    } story;
    StartGuards(game);
    CutscenePort::StandIn(&story);
    GameObject::Spawn("guards/main-scene")->Add<EscapeHelper>();
    Hardware::PretendAvailableMemory((100 << 20) + (1 << 19));
    game.Advance(3);
    EXPECT_FALSE(story.cutscene);
    Hardware::PretendAvailableMemory(100 << 20);
    game.Advance(3);
    story.cutscene(true);
    EXPECT_FALSE(game.IsPopupOpen("OutOfMemoryPopup"));
    game.Open("GameReloadPopup");
    story.cutscene(false);
    game.UntilQuiet();
    game.Back();
    EXPECT_TRUE(game.IsPopupOpen("OutOfMemoryPopup"));
    EscapeHelper::Instance->StartUpdate();
    game.Back();
    game.UntilQuiet();
    story.cutscene(false);
    EXPECT_FALSE(game.IsPopupOpen("OutOfMemoryPopup"));
  });
}

TEST(Guards, TheReloadPopupStartsTheGameAgain) {
  Play({.open = "GameReloadPopup"}, [](Game& game) {
    bool isWelcomed = false;
    Scenes::OnLoaded.Add(Forever(), [&](const std::string& scene) { isWelcomed |= scene == "WelcomeScene"; });
    game.Tap("yes");
    game.Until("the welcome scene loads", [&] { return isWelcomed; });
  });
}

}  // namespace
