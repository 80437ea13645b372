#include <gmock/gmock.h>

#include "engine/device/System.h"
#include "engine/objects/Log.h"
#include "game/devtools/cheats/MansionTestArgumentHelper.h"
#include "game/devtools/cheats/MyCheatManager.h"
#include "game/devtools/shelf/DebugTexts.h"
#include "game/ports/DevToolsPort.h"
#include "tests/driver/Player.h"
#include "tools/driver/Story.h"

using namespace MansionTestArgumentHelper;

struct TrialCheat final : CheatBase {
  void ApplyCheat() override {}
  void Prepare() override {
    SetBoolArgument(*this, "On", true);
    SetDropdownArgument(*this, "Side", {"left", "right"}, 1);
    SetIntArgument(*this, "Level", 3);
  }
};

namespace {

TEST(Cheats, KeepTheirArgumentsInOrderAndAreNotForPlayers) {
  Play({}, [](Game& game) {
    MyCheatManager::Register<TrialCheat>();
    const Ref<MyCheatManager> cheats = game.Get<MyCheatManager>();
    game.Until("the cheats are ready", [&] { return cheats->IsReady(); });
    EXPECT_FALSE(DevToolsPort::Get().CanCheat());
    const auto found = std::ranges::find(cheats->GetCheatList(), "Trial", &CheatBase::GetCheatName);
    ASSERT_NE(found, cheats->GetCheatList().end());
    CheatBase& cheat = **found;
    cheat.Prepare();
    EXPECT_EQ(GetDropdownArgument(cheat, "Side"), "left");
    SetIntArgument(cheat, "Level", 9);
    cheat.Prepare();
    EXPECT_EQ(GetDropdownArgument(cheat, "Side"), "right");
    EXPECT_EQ(GetIntArgument(cheat, "Level"), 3);
    EXPECT_EQ(cheat.argumentDictionary.size(), 3u);
    EXPECT_EQ(cheat.argumentDictionary.begin()->first, "bool_On");
    EXPECT_THROW(GetIntArgument(cheat, "On"), std::out_of_range);
  });
}

TEST(DebugAids, TellADeveloperOfStarsThatDoNotAddUp) {
  // The player has won nine stars and owns four. The first four tasks have cost one star each, so one star is missing.
  Play({.data = Player().Level(10).Stars(4)}, [](Game& game) {
    Story::StartAt(5);
    System::SetDevelopmentBuild(true);
    Log::SetPrinted(LogKind::Fault);
    std::vector<std::string> log;
    Log::OnLine.Add(Forever(), [&](LogKind, const std::string& line) { log.push_back(line); });
    GameSteps::GoHome(game);
    EXPECT_THAT(log, testing::Contains("Level and Used star is not matching. Diff -> 1"));
  });
}

TEST(DebugAids, PrintListsAndMaps) {
  const std::vector list{1, 2};
  const std::map<std::string, int> map{{"a", 1}, {"b", 2}};
  EXPECT_EQ(MansionDebugUtils::ToString(&list) + MansionDebugUtils::ToString(&map), "{1, 2}{a:1, b:2}");
}

}  // namespace
