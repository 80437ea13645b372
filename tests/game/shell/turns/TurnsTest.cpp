#include "game/shell/turns/Turns.h"

#include "engine/inject/Signals.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "game/core/app/StartupSignals.h"
#include "game/ports/CutscenePort.h"
#include "tests/game/shell/popups/Stage.h"

using testing::ElementsAre;

namespace {

struct Scene : Tracked, CutscenePort {
  Scene() { StandIn(this); }
  bool IsAnyCutsceneRunning() const override { return isRunning; }

  bool isRunning = false;
};

std::vector<std::string> heard;

Routine Speak(TurnOf kind) {
  const Turn turn = Turns::Join(kind);
  if (!co_await turn.Comes()) co_return heard.push_back(Concat("no ", EnumName(kind)));
  heard.emplace_back(EnumName(kind));
  const double end = Clock::Unscaled() + 1;
  co_await Until([&] { return turn.IsOver() || Clock::Unscaled() >= end; });
  if (turn.IsOver()) heard.emplace_back("cut short");
}

void Join(std::initializer_list<TurnOf> speakers) {
  heard.clear();
  for (const TurnOf kind : speakers) RunFor(Forever(), Speak(kind));
}

void WithLine(const std::function<void(Game&, PopupManager&, Scene&)>& body) {
  OnStage([&](Game& game, PopupManager& popups) {
    Scene scene;
    GameObject::Create("line").Add<Turns>();
    game.Step();
    body(game, popups, scene);
  });
}

TEST(Turns, ComeInTheirOrderAndOneAtATime) {
  WithLine([](Game& game, PopupManager& popups, Scene&) {
    using enum TurnOf;
    Join({Window, NewTasks, Landing, NewTasks, Landing, Remark});
    popups.Queue(PopupData("A"));
    Signals::Process().Fire(MainSceneLoaderCompleteSignal());
    game.Advance(0.5);
    EXPECT_THAT(heard, ElementsAre("Landing"));
    game.Advance(2);
    RunFor(Forever(), Speak(Remark));
    game.Advance(3.2);
    EXPECT_FALSE(popups.IsAnyPopupOpen()) << "it waits for the talk";
    game.Advance(1.5);
    EXPECT_THAT(heard, ElementsAre("Landing", "Landing", "Remark", "Remark", "NewTasks", "NewTasks"));
    EXPECT_TRUE(popups.IsAnyPopupOpen());
    popups.HideActivePopup();
    game.Advance(0.5);
    EXPECT_EQ(heard.back(), "Window");
  });
}

TEST(Turns, APressEndsThemAndTheStoryAndWindowsComeFirst) {
  WithLine([](Game& game, PopupManager& popups, Scene& scene) {
    using enum TurnOf;
    Join({Remark, NewTasks});
    game.Advance(0.5);
    GameObject::Create("button").Add<Button>().Click();
    game.Advance(0.5);
    EXPECT_THAT(heard, ElementsAre("Remark", "no NewTasks", "cut short"));

    scene.isRunning = true;
    Join({Remark});
    game.Advance(2);
    scene.isRunning = false;
    game.Advance(0.8);
    EXPECT_TRUE(heard.empty()) << "the next scene may follow";
    game.Advance(0.4);
    EXPECT_THAT(heard, ElementsAre("Remark"));
    popups.Show("A");
    game.Step(2);
    EXPECT_EQ(heard.back(), "cut short");
  });
}

TEST(Turns, NothingComesUnderAFingerThatIsAboutToPress) {
  WithLine([](Game& game, PopupManager& popups, Scene&) {
    using enum TurnOf;
    Signals::Process().Fire(MainSceneLoaderCompleteSignal());
    Join({Remark, Window});
    game.Advance(0.5);
    popups.Queue(PopupData("A"));
    game.FingerDown({5, 5});
    game.Advance(2);
    EXPECT_THAT(heard, ElementsAre("Remark"));
    EXPECT_FALSE(popups.IsAnyPopupOpen());
    game.FingerUp();
    game.Advance(0.2);
    EXPECT_TRUE(popups.IsAnyPopupOpen());
    popups.HideActivePopup();
    game.Advance(0.5);
    EXPECT_THAT(heard, ElementsAre("Remark", "Window"));
  });
}

}  // namespace
