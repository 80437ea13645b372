#include <gtest/gtest.h>

#include "engine/draw/Camera.h"
#include "engine/input/HitArea.h"
#include "engine/input/InputFeed.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/meta/makeover/characters/RevealController.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/mansion/ambient/MapCommonAnimation.h"
#include "game/meta/mansion/items/ItemInteractionManager.h"
#include "game/meta/mansion/items/MapItemBase.h"
#include "game/meta/mansion/items/MapItemBaseVisualController.h"
#include "game/meta/mansion/items/MapItemLooks.h"
#include "game/meta/mansion/items/MapItemRepairController.h"
#include "game/meta/mansion/items/MapItemVisualController.h"
#include "game/meta/mansion/items/PictureItemVisual.h"
#include "game/meta/mansion/selector/ChoiceSelectController.h"
#include "game/meta/mansion/selector/LongPressArrow.h"
#include "game/meta/mansion/selector/MapMsgItem.h"
#include "game/meta/mansion/selector/MapMsgTween.h"
#include "game/meta/mansion/wildlife/WildlifeAI.h"
#include "tests/driver/GuestStage.h"
#include "tests/driver/Player.h"

namespace {

// The cat in the parlour. Writes down all touch events that it gets.
struct WatchedCat {
  explicit WatchedCat(Game& game) : game(game) {
    GameSteps::PrepareStore();
    game.Prefs().Set("Level", 8);
    GameSteps::GoHome(game);
    game.Advance(1);
    cat = Scenes::Find("life/cat");
    InteractionItemRegister& heard = *cat->Get<InteractionItemRegister>();
    for (auto [event, word] : {std::pair(&heard.OnPressed, "press "),
                               {&heard.OnHoldStart, "start "},
                               {&heard.OnHoldEnd, "end "},
                               {&heard.OnHoldAborted, "aborted "},
                               {&heard.OnFocusLost, "lost "}}) {
      event->Add(cat, [this, word] { diary += word; });
    }
  }

  // Presses the cat for `seconds` seconds, and returns its events. `meanwhile` may move the finger before it lifts.
  std::string Touch(float seconds, const std::function<void(Vec2&)>& meanwhile = {}) {
    Vec2 point = Camera::Main()->WorldToScreen(cat->Get<HitArea>()->WorldBox().Center());
    InputFeed::Press(point);
    game.Advance(seconds);
    if (meanwhile) meanwhile(point);
    InputFeed::Move(point);
    game.Step();
    InputFeed::Release(point);
    game.Advance(0.3);
    return std::exchange(diary, "");
  }

  Game& game;
  Ref<GameObject> cat;
  std::string diary;
};

}  // namespace

TEST(RoomThings, AFingerPressesHoldsOrDrags) {
  Play({}, [](Game& game) {
    WatchedCat watched(game);
    const Vec3 place = watched.cat->Position();
    EXPECT_EQ(watched.Touch(0.2f), "press ");
    EXPECT_EQ(watched.Touch(0.35f), "start end ");
    EXPECT_TRUE(game.Shows("This stays just as it is!"));
    EXPECT_EQ(watched.Touch(0.35f, [](Vec2& point) { point.x += 30; }), "start aborted ");
    EXPECT_EQ(watched.Touch(0.1f, [](Vec2& point) { point.x += 30; }), "");
    EXPECT_EQ(watched.Touch(0.1f, [](Vec2& point) { point.y = 900; }), "lost ");
    EXPECT_NEAR(watched.cat->Position().y, place.y, 1e-4);
    // The cat's face can be tapped too.
    game.TapAt(Camera::Main()->WorldToScreen(watched.cat->Find("puppet")->Position() + Vec3(0, 1, 0)));
    EXPECT_EQ(std::exchange(watched.diary, ""), "press ");

    const Ref<ItemInteractionManager> touches = game.Get<ItemInteractionManager>();
    touches->_raycastCamera = &GameObject::Create("scrolling").Add<Camera>();
    touches->_raycastCamera->SetChannels(0);
    EXPECT_EQ(watched.Touch(0.1f), "press ");
    EXPECT_EQ(watched.Touch(0.1f, [&](Vec2&) { touches->_raycastCamera->Object().SetPosition({0.15f, 0, 0}); }), "");
  });
}

TEST(RoomThings, EveryKeyMustBeReleased) {
  Play({}, [](Game& game) {
    WatchedCat watched(game);
    const Ref<ItemInteractionManager> touches = game.Get<ItemInteractionManager>();
    // A cutscene interrupts this touch, so the cat gets no "end" event.
    EXPECT_EQ(watched.Touch(0.35f, [&](Vec2&) { touches->DisableInteraction("CutScene"); }), "start ");
    touches->DisableInteraction("MainSceneLoader");
    touches->EnableInteraction("CutScene");
    EXPECT_EQ(watched.Touch(0.1f), "");
    touches->EnableExclusive(*watched.cat->Get<InteractionItemRegister>());
    EXPECT_EQ(watched.Touch(0.1f), "press ");
    touches->DisableExclusive(*watched.cat->Get<InteractionItemRegister>());
    touches->EnableInteraction("MainSceneLoader");
    EXPECT_EQ(watched.Touch(0.1f), "press ");

    game.Open("SettingsPopup");
    game.Advance(0.5);
    EXPECT_EQ(watched.Touch(0.1f), "");
  });
}

TEST(RoomThings, NothingAnswersBehindTheCurtainOfAReveal) {
  Play({}, [](Game& game) {
    WatchedCat watched(game);
    RevealController::Instance->SetFinalPos({});
    EXPECT_EQ(watched.Touch(0.1f), "");
    RevealController::Instance->SkipReveal();
    EXPECT_EQ(watched.Touch(0.1f), "press ");
  });
}

TEST(RoomThings, TheAnswerToALongPressIsNeverCutOff) {
  Play({}, [](Game& game) {
    const WatchedCat watched(game);
    ChoiceSelectController::instance->GenerateChoiceSelector(Scenes::Find("MainCanvas"));
    const Box screen = Camera::Main()->ScreenBox();
    for (const Vec2 corner : {screen.min, screen.max}) {
      MapMsgTween::Instance->InitMessage(MapMsgItem::MapAreaLockedMsg, Camera::Main()->ScreenToWorld(corner));
      MapMsgTween::Instance->ShowMessage({});
      game.Advance(0.3);
      const Text& words = *MapMsgTween::Instance->Object().Find("message")->Get<Text>();
      const Box seen = Box::Around(words.Object().Get<Rect>()->ScreenBox().Center(), words.PreferredSize());
      EXPECT_EQ(seen.CutTo(screen), seen);
    }
  });
}

TEST(RoomThings, FurnitureThatIsTappedInItsLandingStandsOnTheFloor) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    GuestStage stage(game);
    stage.Choose("walls", {0});
    stage.Choose("main", {1});
    game.Advance(4);
    game.Tap("roomView");
    stage.UntilPanel();
    stage.Switch("main");
    const auto heightAfter = [&](float secondsUntilTap) {
      for (const int option : {0, 2}) {
        stage.Pick(0, option);
        game.Advance(option == 0 ? 3 : secondsUntilTap);
      }
      const PictureItemVisual& sofa = *Scenes::Find("main-c")->GetFirstBelow<PictureItemVisual>();
      game.TapAt(Camera::Main()->WorldToScreen(sofa.Object().GetFirstBelow<HitArea>(true)->WorldBox().Center()));
      game.Advance(3);
      return sofa.Object().Position().y;
    };
    const float floor = heightAfter(3);
    for (const float seconds : {0.02f, 0.08f, 0.15f}) EXPECT_NEAR(heightAfter(seconds), floor, 1e-3) << seconds;
  });
}

TEST(RoomThings, ALongPressOnFurnitureOpensItsChoiceAndTheCatMakesWay) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    GuestStage stage(game);
    const Ref<MakeOverChoiceScrollGenerator> panel = MakeOverChoiceScrollGenerator::Instance;
    const auto hold = [&](const char* part, float seconds) {
      const Box thing = Scenes::Find(part)->GetFirstBelow<HitArea>()->WorldBox();
      // The cat sits in front of the middle, so press a point to the left of it.
      const Vec2 point = Camera::Main()->WorldToScreen(thing.Center() - Vec2(thing.Width() / 4, 0));
      InputFeed::Press(point);
      game.Advance(seconds);
      InputFeed::Release(point);
      game.Advance(0.5);
    };
    hold("main-old", 0.7f);
    EXPECT_TRUE(game.Shows("Complete tasks"));
    EXPECT_FALSE(panel->IsOpen());

    stage.Choose("walls", {0});
    stage.Choose("main", {1});
    game.Advance(4);
    const GameObject& cat = *Scenes::Find("life/cat");
    const Vec3 place = cat.Position();
    const float size = cat.LocalScale().x;
    hold("main-b", 0.5f);
    EXPECT_FALSE(panel->IsOpen() || LongPressArrow::Instance);

    hold("main-b", 0.8f);
    ASSERT_TRUE(panel->IsOpen());
    EXPECT_EQ(panel->CurrentSelectedMaintask, &stage.Task("main"));
    EXPECT_EQ(cat.LocalScale().x, 0);
    hold("main-b", 0.9f);
    game.Tap("ChoicePanel/close");
    game.Advance(4);
    EXPECT_TRUE(game.Find("play"));
    EXPECT_EQ(cat.LocalScale().x, size);
    EXPECT_EQ(cat.Position(), place);
    EXPECT_TRUE(cat.Get<HitArea>()->IsEnabled());
  });
}

TEST(RoomThings, RepairStatesTakeThePlaceOfTheOrdinaryLook) {
  Play({.open = "PopupStage"}, [](Game& game) {
    game.Step();
    GameObject& thing = GameObject::CreateAsleep("thing");
    thing.Add<MapItemBase>();
    auto& looks = thing.Add<MapItemVisualController>();
    looks.SetItemData({.animatable = true});
    const auto addLook = [](const char* name, GameObject& parent) -> GameObject& {
      GameObject& look = GameObject::Create(name, &parent);
      GameObject::Create("piece", &look).Add<PictureItemVisual>();
      return look;
    };
    addLook("base", thing).Add<MapItemBaseVisualController>();
    GameObject& repair = GameObject::Create("repair", &thing);
    repair.Add<MapItemRepairController>();
    for (const char* const name : {"broken", "glued"})
      addLook(name, repair).Add<MapItemRepairComponent>().Object().SetActive(false);
    thing.Wake();
    const auto shown = [&] {
      std::string names;
      for (const ItemVisualBase* const piece : thing.GetBelow<ItemVisualBase>())
        names += piece->Object().Parent()->Name();
      return names;
    };

    const Promise<> changed = looks.SetRepairIndex(1, false);
    EXPECT_TRUE(changed.IsPending());
    game.Advance(0.5);
    EXPECT_TRUE(changed.IsResolved());
    EXPECT_EQ(shown(), "glued");
    EXPECT_EQ(repair.Get<InteractionItemRegister>()->itemList.size(), 1u);
    EXPECT_TRUE(thing.Find("base")->Get<InteractionItemRegister>()->itemList.empty());

    looks.SetItemData({.animatable = false});
    looks.CompleteRepair(false);
    looks.SetBase(true, false);
    EXPECT_EQ(shown(), "base");
  });
}

TEST(RoomThings, ADropCallsBackOnceAndEndsInPlaceAlsoWhenItIsStartedTwice) {
  Play({.open = "PopupStage"}, [](Game& game) {
    game.Step();
    auto& drop = GameObject::Create("drop").Add<MapCommonAnimation>();
    drop.AnimatableObjects = {&GameObject::Create("a"), &GameObject::Create("b"), &GameObject::Create("c")};
    int calls = 0;
    drop.PlayAnimation({&drop, [&] { calls += 100; }});
    game.Advance(0.2);
    drop.PlayAnimation({&drop, [&] { ++calls; }});
    game.Advance(0.9);
    EXPECT_EQ(calls, 0);
    game.Advance(0.2);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(drop.AnimatableObjects[2]->LocalPosition(), Vec3());
  });
}

TEST(RoomThings, BirdsFlyOneWayAndButterfliesTourAllWaypoints) {
  Play({.open = "PopupStage"}, [](Game& game) {
    game.Step();
    const auto release = [](const char* kind, std::vector<Vec3> waypoints) {
      GameObject* const creature = GameObject::Spawn(kind);
      creature->Get<WildlifeAI>()->Init({.speed = 4, .minWaitSeconds = 1, .maxWaitSeconds = 1, .waypoints = waypoints});
      return creature;
    };
    const auto waitAt = [&](GameObject* creature, Vec3 place) {
      game.Until("it is there", [&] { return (creature->Position() - place).Length() < 0.01f; });
    };
    GameObject* const bird = release("Characters/Bird", {{8, 0, 0}, {0, 0, 0}});
    GameObject* const sitter = release("Characters/Bird", {{1, 0, 0}, {2, 0, 0}, {3, 0, 0}});
    game.Advance(2);
    EXPECT_GT(bird->Position().x, 1);
    EXPECT_LT(bird->Position().x, 7);

    const std::vector<Vec3> tour{{0, 0, 0}, {4, 0, 0}, {4, 4, 0}};
    GameObject* const butterfly = release("Characters/Butterfly", tour);
    for (int lap = 0; lap < 2; ++lap) {
      for (const Vec3 waypoint : tour) waitAt(butterfly, waypoint);
    }
    game.Until("the bird is under way again", [&] { return std::abs(bird->Position().x - 4) < 1; });
    EXPECT_EQ(sitter->Position().x, 1);
  });
}
