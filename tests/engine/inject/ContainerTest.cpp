#include "engine/inject/Container.h"

#include <gmock/gmock.h>

#include "engine/objects/SceneLoad.h"
#include "engine/objects/Strings.h"
#include "tests/support/EngineTest.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

std::vector<std::string> steps;
std::function<void(Container&)> processBindings;
std::function<void(Container&)> sceneBindings;

std::vector<std::string> Steps() { return std::exchange(steps, {}); }

struct ScriptedProcess final : Installer {
  void Install(Container& container) override { processBindings(container); }
};
REGISTER(ScriptedProcess);

struct ScriptedScene final : Installer {
  void Install(Container& container) override { sceneBindings(container); }
};
REGISTER(ScriptedScene);

struct IShelf {
  virtual ~IShelf() = default;
};

struct Pantry : Tracked, IShelf {
  Pantry() { steps.emplace_back("pantry made"); }
  void Initialize() { steps.emplace_back("pantry initialised"); }
  void Dispose() { steps.emplace_back("pantry disposed"); }
};

struct Cellar final : Tracked, IShelf {};

struct Rung {
  int times = 0;
};

struct Cook final : Component {
  static void Describe(Description<Cook>& type) {
    type.Inject(&Cook::pantry).Inject(&Cook::signals).Inject(&Cook::container).InjectValue("Salt", &Cook::salt);
  }
  void OnCreated() override { steps.emplace_back(pantry ? "cook created" : "cook created without pantry"); }
  void OnDestroyed() override {
    signals->Unsubscribe(this, &Cook::OnRung);
    steps.emplace_back("cook destroyed");
  }
  void Initialize() { steps.emplace_back("cook initialised"); }
  void Dispose() { steps.emplace_back("cook disposed"); }
  void OnRung(const Rung& rung) { heard.push_back(rung.times); }

  Ref<Pantry> pantry;
  Ref<Signals> signals;
  Ref<Container> container;
  int salt = 1;
  std::vector<int> heard;
};
REGISTER(Cook);

struct Hen;
struct Egg final : Tracked {
  static void Describe(Description<Egg>& type);
  Ref<Hen> hen;
};
struct Hen final : Tracked {
  static void Describe(Description<Hen>& type) { type.Inject(&Hen::egg); }
  Ref<Egg> egg;
};
void Egg::Describe(Description<Egg>& type) { type.Inject(&Egg::hen); }

struct Chore : Tracked {
  static void Describe(Description<Chore>& type) {
    type.Inject(&Chore::pantry).InjectValue("Salt", &Chore::salt).Field("minutes", &Chore::minutes);
  }
  explicit Chore(int minutes = 0) : minutes(minutes) {}
  void Init(int given) { minutes = given; }

  Ref<Pantry> pantry;
  int salt = 1;
  int minutes;
};
struct Sweeping final : Chore {};
REGISTER(Sweeping);

class Injection : public EngineTest {
 protected:
  Injection() {
    setup.installer = "ScriptedProcess";
    processBindings = [](Container& c) { c.Bind<Pantry>(); };
    sceneBindings = [](Container&) {};
    steps.clear();
    content.Write("scenes/Empty.json", "{}");
    content.Write("scenes/Kitchen.json", R"({ "installers": ["ScriptedScene"],
                                              "children": [ { "name": "cook", "components": { "Cook": {} } } ] })");
  }

  static Cook& CookOf(std::string_view scene) { return *Scenes::LoadNow(scene)->Roots()[0]->Get<Cook>(); }
};

TEST_F(Injection, StartsInBindingOrderAndEndsInReverse) {
  processBindings = [](Container& c) {
    c.Bind<Pantry>();
    c.Bind<Cook>().OnNewObject().AtStart();
  };
  Scenes::LoadNow("Empty");
  EXPECT_THAT(Steps(), ElementsAre("pantry made", "cook created", "pantry initialised", "cook initialised"));
  Scenes::LoadNow("Empty");
  Step();
  EXPECT_THAT(Steps(), IsEmpty());
  Restart();
  EXPECT_THAT(Steps(), ElementsAre("cook disposed", "pantry disposed", "cook destroyed"));
}

TEST_F(Injection, RestartEndsTheServicesAndTheNextSceneMakesNewOnes) {
  const Ref<Pantry> first = CookOf("Kitchen").pantry;
  steps.clear();
  Container::Restart();
  Step();
  Scenes::Load("Kitchen");
  Step();
  EXPECT_FALSE(first);
  EXPECT_THAT(Steps(),
              ElementsAre("pantry disposed", "cook destroyed", "pantry made", "pantry initialised", "cook created"));
}

TEST_F(Injection, ASceneShadowsForItsOwnObjectsOnlyAndEndsWithThem) {
  processBindings = [](Container& c) {
    c.Bind<Pantry>();
    c.Bind<Chore>();
  };
  sceneBindings = [](Container& c) {
    c.Bind<Pantry>();
    c.Bind<Cook>().FromScene();
  };
  Cook& cook = CookOf("Kitchen");
  const Ref<Pantry> own = cook.pantry;
  Pantry* const shared = Container::Process().Get<Pantry>();
  EXPECT_NE(own, shared);
  EXPECT_EQ(cook.container->Get<Chore>()->pantry, shared);
  EXPECT_EQ(cook.container->Get<Cook>(), &cook);
  EXPECT_EQ(Container::Process().Get<Cook>(), nullptr);
  EXPECT_EQ(GameObject::Create("late").Add<Cook>().pantry, own);

  steps.clear();
  Scenes::Unload("Kitchen");
  Step();
  EXPECT_THAT(Steps(), ElementsAre("cook disposed", "pantry disposed", "cook destroyed", "cook destroyed"));
  EXPECT_FALSE(own);
}

TEST_F(Injection, FindsByInterfaceIdAliasFunctionAndTemplate) {
  WriteContent("templates/stove.json", R"({ "children": [ { "components": { "Cook": {} } } ] })");
  processBindings = [](Container& c) {
    c.Bind<Pantry>().AsInterfaces();
    c.Bind<IShelf>("Cold").To<Cellar>();
    c.Bind<IShelf>("Near").SameAs<Pantry>();
    c.Bind<Chore>().From([] { return std::make_unique<Chore>(5); });
    c.Bind<Cook>().FromTemplate("stove");
    c.Bind<Hen>();
    c.Bind<Egg>();
  };
  Container& c = Container::Process();
  IShelf* const pantry = c.Get<Pantry>();
  EXPECT_EQ(c.Get<IShelf>(), pantry);
  EXPECT_EQ(c.Get<IShelf>("Near"), pantry);
  EXPECT_NE(dynamic_cast<Cellar*>(c.Get<IShelf>("Cold")), nullptr);
  EXPECT_THAT(c.GetAll<IShelf>(), ElementsAre(pantry, c.Get<IShelf>("Cold")));
  EXPECT_EQ(c.Get<Chore>()->minutes, 5);
  EXPECT_EQ(c.Get<Chore>()->pantry, c.Get<Pantry>());
  EXPECT_EQ(c.Get<Cook>()->Object().GetScene(), &Scenes::Kept());
  EXPECT_EQ(c.Get<Hen>()->egg->hen, c.Get<Hen>());
}

TEST_F(Injection, EachTimeBindingsLiveAsLongAsTheirOwner) {
  processBindings = [](Container& c) { c.Bind<Pantry>().EachTime(); };
  auto first = Container::Process().Make<Chore>();
  const auto second = Container::Process().Make<Chore>();
  const Ref<Pantry> pantry = first->pantry;
  EXPECT_NE(pantry, second->pantry);
  first.reset();
  Step();
  EXPECT_FALSE(pantry);
  EXPECT_TRUE(second->pantry);
}

TEST_F(Injection, MakesFromArgumentsAndByNameWithValuesForTheirAsker) {
  processBindings = [](Container& c) {
    c.Bind<Pantry>();
    c.Value("Salt", 2);
    c.Value("Salt", 3).Into<Chore>();
  };
  Cook& cook = CookOf("Kitchen");
  Container& c = *cook.container;
  EXPECT_EQ(cook.salt, 2);
  EXPECT_EQ(c.Make<Chore>(10)->minutes, 10);
  EXPECT_EQ(c.Make<Chore>("Sweeping", 20)->minutes, 20);
  EXPECT_EQ(c.Make<Chore>("Sweeping", Json::Parse(R"({ "minutes": 30, "unknown": 1 })"))->minutes, 30);
  EXPECT_EQ(c.Make<Chore>("Sweeping")->salt, 3);
  EXPECT_EQ(c.Make<Chore>("ScriptedScene"), nullptr);
  EXPECT_EQ(c.Make<Chore>("Dusting"), nullptr);
}

TEST_F(Injection, MistakesOfAnInstallerAreFaults) {
  processBindings = [](Container& c) {
    c.Bind<Cellar>().AsInterfaces();
    c.Bind<Cellar>();
    c.Bind<IShelf>("Bare").AtStart();
    c.Bind<Hen>().SameAs<Hen>().AtStart();
    c.Bind<Chore>().AtStart();
  };
  Container::Process().GetSignals().Fire(Rung{});
  EXPECT_THAT(Fault::Take(), ElementsAre(HasSubstr("Cellar: it is bound twice"), HasSubstr("say To or From"),
                                         HasSubstr("Hen: it needs itself"), "Chore: the container has no Pantry",
                                         HasSubstr("declared the signal Rung")));
}

TEST_F(Injection, SignalsCrossContainersAndTheLastIsKeptForItsScene) {
  processBindings = [](Container& c) {
    c.Bind<Pantry>();
    c.Signal<Rung>().KeepLast();
  };
  Cook& cook = CookOf("Kitchen");
  Signals::Process().Fire(Rung{1});
  Signals::Process().Fire(Rung{2});
  cook.signals->Subscribe(&cook, &Cook::OnRung);
  cook.signals->Fire(Rung{3});
  cook.signals->Unsubscribe(&cook, &Cook::OnRung);
  cook.signals->Fire(Rung{4});
  EXPECT_THAT(cook.heard, ElementsAre(2, 3));

  Cook& next = CookOf("Kitchen");
  next.signals->Subscribe<Rung>(&next, [&] { next.heard.push_back(0); });
  EXPECT_THAT(next.heard, IsEmpty());
  Signals::Process().Fire<Rung>();
  EXPECT_THAT(next.heard, ElementsAre(0));
}

}  // namespace
