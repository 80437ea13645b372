#include "engine/objects/SceneLoad.h"

#include <gmock/gmock.h>

#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "tests/support/EngineTest.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

std::vector<std::string> told;

std::vector<std::string> Told() { return std::exchange(told, {}); }

class Lodger final : public Component {
 public:
  static void Describe(Description<Lodger>& type) { type.Field("next", &Lodger::next); }

  void OnCreated() override { Tell("created"); }
  void OnEnabled() override { Tell("enabled"); }
  void OnStart() override { Tell("starts in " + Scenes::Active().Name()); }
  void OnUpdate() override {
    if (!leaveFor.empty()) Scenes::LoadNow(std::exchange(leaveFor, ""));
  }
  void OnDestroyed() override { Tell("destroyed"); }

  Routine AddAndActivate(std::string name) {
    const SceneLoad load = Scenes::Load(name, SceneMode::Added);
    co_await load;
    Tell("has waited");
    Scenes::SetActive(name);
  }

  void Tell(const std::string& what) { told.push_back(Concat(Object().Name(), " ", what)); }

  Ref<Lodger> next;
  std::string leaveFor;
};
REGISTER(Lodger);

class SceneLoading : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    WriteContent("scenes/Hall.json", R"({ "children": [ { "name": "h", "components": { "Lodger": {} } } ] })");
    WriteContent("scenes/Yard.json", R"({ "children": [ { "name": "a", "components": { "Lodger": { "next": "#b" } } },
                                                        { "name": "b", "components": { "Lodger": {} } } ] })");
    WriteContent("scenes/Big.json", R"({ "children": [ { "repeat": 900, "name": "n{i}" } ] })");
    Scenes::LoadNow("hall");
    Step();
    told.clear();
  }

  int FramesToLoad(std::string_view name) {
    int frames = 0;
    for (const SceneLoad load = Scenes::Load(name); !load.IsDone(); Step()) ++frames;
    return frames;
  }
};

TEST_F(SceneLoading, ASingleSceneTakesThePlaceOfTheOthersAsOneTree) {
  const Ref<GameObject> kept = &GameObject::Create("kept");
  kept->KeepAcrossScenes();
  Scenes::OnActiveChanged.Add(kept, [](const std::string& from, const std::string& to) { told.push_back(from + to); });
  Clock::SetScale(0);
  Scenes::Load("yard");
  EXPECT_THAT(Told(), IsEmpty());
  Step();
  EXPECT_THAT(Told(), ElementsAre("h destroyed", "a created", "b created", "a enabled", "b enabled", "HallYard",
                                  "a starts in Yard", "b starts in Yard"));
  EXPECT_TRUE(kept);
  EXPECT_EQ(Scenes::Get("Hall"), nullptr);
  EXPECT_EQ(Clock::Scale(), 1);
  EXPECT_EQ(Scenes::Find("a")->Parent(), nullptr);
  EXPECT_EQ(Scenes::Find("a")->Get<Lodger>()->next, Scenes::Find("b")->Get<Lodger>());
}

TEST_F(SceneLoading, TheWaiterGoesOnBetweenEnabledAndStart) {
  Lodger& host = *Scenes::FindOne<Lodger>();
  host.Run(host.AddAndActivate("Yard"));
  Step();
  EXPECT_THAT(Told(), ElementsAre("a created", "b created", "a enabled", "b enabled", "h has waited",
                                  "a starts in Yard", "b starts in Yard"));
}

TEST_F(SceneLoading, AHeldSceneStaysOutOfSightUntilItIsAllowedOrForgotten) {
  SceneLoad load = Scenes::Load("Yard");
  load.HoldActivation();
  Step(5);
  EXPECT_EQ(load.Progress(), 0.9f);
  EXPECT_EQ(Scenes::FindAll<Lodger>(true).size(), 1);
  load.AllowActivation();
  Step();
  EXPECT_EQ(load.GetScene(), &Scenes::Active());

  Scenes::Load("Hall").HoldActivation();
  Step();
  EXPECT_EQ(Scenes::Active().Name(), "Hall");

  load = Scenes::Load("Yard");
  load.HoldActivation();
  Step();
  Restart();
}

TEST_F(SceneLoading, ALargeSceneIsSpreadOverFramesByPriority) {
  EXPECT_EQ(FramesToLoad("Big"), 5);
  Scenes::SetPriority(Scenes::High);
  EXPECT_EQ(FramesToLoad("Big"), 2);
  EXPECT_EQ(Scenes::All().size(), 2);
  EXPECT_EQ(Scenes::Active().Roots().size(), 900);
}

TEST_F(SceneLoading, AComponentMayReplaceItsOwnSceneFromAHook) {
  Scenes::FindOne<Lodger>()->leaveFor = "Hall";
  Step();
  EXPECT_THAT(Told(), testing::UnorderedElementsAre("h created", "h enabled", "h starts in Hall", "h destroyed"));
  EXPECT_EQ(Scenes::FindAll<Lodger>().size(), 1);
}

TEST_F(SceneLoading, AMissingSceneIsAFaultAndLeavesTheOthers) {
  bool answered = false;
  Scenes::Load("Yart").OnDone(Forever(), [&] { answered = true; });
  EXPECT_TRUE(answered);
  EXPECT_EQ(Scenes::Active().Name(), "Hall");
  EXPECT_THAT(Fault::Take(), ElementsAre(HasSubstr("did you mean \"Yard\"")));
}

}  // namespace
