#include <gmock/gmock.h>

#include "engine/draw/Camera.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "game/shell/shelf/AutoScrollManger.h"
#include "game/shell/widgets/BGFitter.h"
#include "game/shell/widgets/CameraShakeController.h"
#include "game/shell/widgets/LayoutRefresher.h"
#include "game/shell/widgets/ObjectsPopInUIAnimation.h"
#include "game/shell/widgets/PanelPop.h"
#include "game/shell/widgets/ScrollMaintainer.h"
#include "game/shell/widgets/VerticleRecyclableScrollView.h"
#include "tests/game/shell/widgets/Stage.h"

namespace {

class NumberList final : public VerticleRecyclableScrollView {
  int GetListCount() const override { return 30; }
  void SetCell(Rect& cell, int index) override { cell.Object().SetName(Concat(index)); }
};
REGISTER(NumberList);

Vec2 MiddleOf(GameObject& parent, int child) { return parent.Child(child)->Get<Rect>()->BoxIn(parent).Center(); }

}  // namespace

TEST(CustomGrid, AlignsItsLastLineByItself) {
  OnStage([](Game&) {
    const std::tuple<const char*, Vec2, Vec2> firstAndLast[] = {
        {R"("constraint": "FixedColumnCount")", {-100, 100}, {0, -100}},
        {R"("constraint": "FixedColumnCount", "startCorner": "LowerRight")", {100, -100}, {0, 100}},
        {R"("constraint": "FixedRowCount", "startAxis": "Vertical")", {-100, 100}, {100, 0}},
        {R"("constraint": "Flexible")", {-200, 50}, {50, -50}}};
    for (const auto& [fields, first, last] : firstAndLast) {
      GameObject& grid = Put(Concat(
          R"({ "size": [500, 500], "children": [ { "repeat": 7, "name": "cell{i}" } ], "components": { "CustomGridLayoutGroup": { "constraintCount": 3, )",
          fields, "} } }"));
      EXPECT_LT(Distance(MiddleOf(grid, 0), first), 0.01f) << fields;
      EXPECT_LT(Distance(MiddleOf(grid, 6), last), 0.01f) << fields;
    }
  });
}

TEST(ScrollMaintainer, FitsItsContentBetweenTwoLimits) {
  OnStage([](Game& game) {
    for (const auto& [content, width, scrolls] : {std::tuple(100, 160, false), {500, 510, false}, {1200, 1009, true}}) {
      GameObject& view = Put(Concat(R"({ "size": [50, 50], "scroll": "horizontal", "components": { "ScrollMaintainer":
        { "scrollRect": "#", "ScrollParent": "#", "sizeFitter": "#line", "layoutGroup": "#line" } }, "children": [
        { "name": "line", "row": 10, "components": { "Fit": {} }, "children": [ { "size": [)",
                                    content, ", 50] } ] } ] }"));
      game.Step();
      view.Get<ScrollMaintainer>()->UpdateScroll();
      EXPECT_EQ(view.Get<Rect>()->Width(), width);
      EXPECT_EQ(view.Get<Scroll>()->Moves(0), scrolls);
    }
  });
}

TEST(RecycledList, ReachesItsLastItemAndComesBack) {
  OnStage([](Game& game) {
    GameObject& view = Put(R"({ "size": [800, 200], "scroll": "horizontal", "components": { "NumberList": {
      "scrollViewContentTranform": "#content", "targetUICellTemplate": "slot/reward", "numberOfWorkingInstances": 7, "spacing": 24,
      "topMostPositionReference": "#before", "bottomMostPositionReference": "#after" } }, "children": [
      { "name": "content", "size": [0, 200] }, { "name": "before", "at": [-9000, 0] }, { "name": "after", "at": [9000, 0] } ] })");
    const NumberList& list = *view.Get<NumberList>();
    for (const Ref<Rect>& cell : list.Cells()) {
      cell->SetAnchor({0, 0.5f});
      cell->SetPivot({0, 0.5f});
    }
    view.Find("before")->Get<Rect>()->SetAnchoredPosition({-700, 0});
    view.Find("after")->Get<Rect>()->SetAnchoredPosition({700, 0});
    view.Get<Scroll>()->SetHorizontal(1);
    game.Step();
    EXPECT_EQ(list.Cells().back()->Object().Name(), "29");
    EXPECT_NEAR(list.Cells().back()->BoxIn(view).max.x, 400, 0.1);
    view.Get<Scroll>()->SetHorizontal(0);
    game.Step();
    EXPECT_EQ(list.Cells().front()->Object().Name(), "0");
    EXPECT_NEAR(list.Cells().front()->BoxIn(view).min.x, -400, 0.1);
  });
}

TEST(Carousel, TurnsByItselfAndSnapsAfterADrag) {
  OnStage([](Game& game) {
    GameObject& view = Put(R"({ "name": "pages", "size": [600, 300], "scroll": "horizontal",
      "components": { "AutoScrollManger": { "scrollRect": "#", "itemCount": 3 } }, "children": [ { "size": [1800, 300] } ] })");
    for (const float position : {0.0f, 0.5f, 1.0f, 0.0f}) {
      game.Advance(4.2);
      game.Until("it rests", [&] { return view.Get<Scroll>()->Horizontal() == position; }, 1);
    }
    game.Advance(0.5);
    const Box box = view.Get<Rect>()->ScreenBox();
    game.Drag(box.Center() + Vec2(box.Width() * 0.4f, 0), box.Center() - Vec2(box.Width() * 0.4f, 0));
    game.Advance(1);
    EXPECT_NEAR(view.Get<Scroll>()->Horizontal(), 0.5, 0.001);
    EXPECT_EQ(view.Get<AutoScrollManger>()->GetCurrentIndex(), 1);
  });
}

TEST(PanelPop, OpensWholeAgainAfterAClosingEvenAnUnfinishedOne) {
  OnStage([](Game& game) {
    for (const char* const type : {"IN_OUT_Pop", "CafePass::IN_OUT_Pop"}) {
      for (const bool inside : {false, true}) {
        SCOPED_TRACE(Concat(type, " ", inside));
        GameObject& panel = Put(Concat(R"({ "components": { ")", type, R"(": { "IsJustInsideAnimation": )", inside,
                                       R"(, "JustInsideAnimation": ["#inner"],
          "IsAffectedObjects": true, "AffectableObject": ["#text"], "IsRotateObjects": true, "RotateObjects": ["#star"],
          "IsButtonObjects": true, "ButtonObjects": ["#ok"] } },
          "children": [ { "name": "inner" }, { "name": "text" }, { "name": "star" }, { "name": "ok" } ] })"));
        for (const double pause : {1.0, 0.05, 1.0}) {
          panel.SetActive(true);
          panel.Get<PanelPop>()->InAnimation();
          EXPECT_EQ(panel.Find("star")->LocalScale().x, 0);
          game.Advance(1.5);
          EXPECT_EQ(panel.Get<Group>()->Alpha(), 1);
          for (const GameObject* const part : panel.Children()) {
            EXPECT_TRUE(part->IsActiveInTree());
            EXPECT_NEAR(part->Scale().x / panel.Parent()->Scale().x, 1, 0.001) << part->Name();
          }
          panel.Get<PanelPop>()->OutEffectAnim();
          game.Advance(pause);
          EXPECT_EQ(panel.IsActive(), pause < 1);
        }
      }
    }
  });
}

TEST(PopIn, CallsBackAfterItsLastObjectOrWithoutAny) {
  OnStage([](Game& game) {
    GameObject& row =
        Put(R"({ "components": { "ObjectsPopInUIAnimation": {} }, "children": [ { "name": "a" }, { "name": "b" } ] })");
    int calls = 0;
    row.Get<ObjectsPopInUIAnimation>()->OnPlayOnlyPopInAnimation({&row, [&] { ++calls; }});
    row.Get<ObjectsPopInUIAnimation>()->OnPlayObjectsPopInAnimation(
        {row.Child(0)->Get<Rect>(), row.Child(1)->Get<Rect>()}, {&row, [&] { ++calls; }});
    game.Advance(0.25);
    EXPECT_EQ(row.Child(1)->LocalScale().x, 0);
    game.Advance(0.8);
    EXPECT_EQ(calls, 1);
    game.Advance(0.1);
    EXPECT_EQ(calls, 2);
    EXPECT_FLOAT_EQ(row.Child(1)->LocalScale().x, 1);
  });
}

TEST(BoardCamera, IsCoveredByItsBackgroundAndComesBackFromTwoShakes) {
  OnStage([](Game& game) {
    GameObject& camera = GameObject::Create("shaken");
    GameObject& rig = Put(R"({ "size": [300, 300], "components": { "BGFitter": { "bgImageRt": "#", "cam": "#eye" },
      "CameraShakeController": { "cameraToShake": "#eye" } }, "children": [ { "name": "eye", "components": { "Camera": {} } } ] })");
    GameObject& eye = *rig.Find("eye");
    eye.SetParent(&camera);
    rig.Get<BGFitter>()->FitBackgroundImage();
    EXPECT_NEAR(rig.Get<Rect>()->WorldBox().Width(), eye.Get<Camera>()->WorldBox().Width(), 0.01);
    for (const double seconds : {0.1, 1.0}) {
      CameraShakeController::instance->ShakeCamera();
      game.Advance(seconds);
      EXPECT_EQ(Distance(eye.Position(), Vec3()) > 0.001f, seconds < 1);
    }
  });
}

TEST(ReadFirst, IgnoresTapsRightAfterAppearingOrSwiping) {
  OnStage([](Game& game) {
    GameObject& button = Put(R"({ "from": "button/buy", "size": [600, 124], "price": "900" })");
    int bought = 0;
    button.Get<Button>()->OnClick.Add(&button, [&] { ++bought; });
    game.Step();
    const Vec2 middle = button.Get<Rect>()->ScreenBox().Center();
    const auto tapAfter = [&](float seconds) {
      game.Advance(seconds);
      game.TapAt(middle);
      return std::exchange(bought, 0);
    };
    EXPECT_EQ(tapAfter(0.4f), 0) << "it has hardly come";
    EXPECT_EQ(tapAfter(0.5f), 1);
    game.Drag(middle, middle + Vec2(100, 0), 0.1f);
    EXPECT_EQ(bought, 0) << "a swipe from square to square";
    EXPECT_EQ(tapAfter(0.5f), 1);
    button.SetActive(false);
    button.SetActive(true);
    EXPECT_EQ(tapAfter(0.4f), 0) << "it has come again";
  });
}
