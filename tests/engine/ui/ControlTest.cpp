#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/List.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"
#include "tests/engine/ui/UiTest.h"

namespace {

using testing::ElementsAre;

class ControlTest : public UiTest {
 protected:
  Button& ShowButton(std::string_view fields = "") {
    Button& button =
        *Show(
             Concat(R"({"image": "ui/button-green", "size": [300, 100], "components": {"PressEffect": {}, "Button": {)",
                    fields, "}}}"))
             .Get<Button>();
    button.OnClick.Add(canvas, [this] { ++clicks; });
    return button;
  }

  int clicks = 0;
};

TEST_F(ControlTest, AButtonActsOnReleaseOverItself) {
  ShowButton();
  int sounds = 0;
  Control::OnAnyClick.Add(canvas, [&] { ++sounds; });
  Press({0, 0});
  EXPECT_EQ(clicks, 0);
  MoveTo({400, 0});
  Release();
  Press({400, 0});
  MoveTo({0, 0});
  Release();
  EXPECT_EQ(clicks, 0);

  Press({0, 0});
  MoveTo({400, 0});
  MoveTo({100, 0});
  Release();
  Advance(0.3);
  Press({148, 0});
  Step(10);
  Release();
  EXPECT_EQ(clicks, 2) << "a finger that came back, and one that the button shrank away from";
  EXPECT_EQ(sounds, 2);
}

TEST_F(ControlTest, APressThatClosesItsPopupReachesNothingBelow) {
  ShowButton();
  Button& front = ShowButton(R"("act": "press")");
  front.OnClick.Clear();
  front.OnClick.Add(canvas, [&] { front.Object().Destroy(); });
  Tap(Vec2());
  EXPECT_EQ(clicks, 0);
  Tap(Vec2());
  EXPECT_EQ(clicks, 1);
}

TEST_F(ControlTest, ADoubleTapDoesNotPressWhatItsFirstHalfHasBroughtUnderTheFinger) {
  constexpr char kButton[] = R"({ "name": "button", "size": [200, 80], "components": { "Button": {} } })";
  std::string clicked;
  const auto show = [&](const char* name) -> GameObject& {
    GameObject& object = Show(kButton);
    object.Get<Button>()->OnClick.Add(Forever(), [&clicked, name] { clicked += name; });
    return object;
  };
  GameObject& menu = show("menu ");
  menu.SetActive(false);
  GameObject& opener = show("opener ");
  opener.Get<Button>()->OnClick.Add(Forever(), [&] { menu.SetActive(true), menu.SetSibling(-1); });
  Tap(Vec2());
  Tap(Vec2(10, 0));
  EXPECT_EQ(clicked, "opener ");
  // The menu was already there at the second tap, so the third tap presses it.
  Tap(Vec2(10, 0));
  EXPECT_EQ(clicked, "opener menu ");
  // The opener was behind the menu at the last tap. So it can be pressed as soon as the menu is gone.
  menu.SetActive(false);
  Tap(Vec2());
  EXPECT_EQ(clicked, "opener menu opener ");
}

TEST_F(ControlTest, WhatLiesOverAButtonHidesItOnlyIfItTakesTouches) {
  ShowButton();
  const std::pair<std::string_view, bool> covers[] = {
      {R"("image": "ui/white")", false},
      {R"("image": "ui/white", "touch": true)", true},
      {R"("image": "ui/white", "touch": true, "order": -1)", false},
      {R"("image": "ui/white", "touch": true, "group": 0)", false},
      {R"("image": "ui/white", "touch": true, "scale": 0)", false},
      {R"("image": "ui/white", "touch": true, "group": {"touch": false})", false},
      {R"("components": {"Button": {"interactable": false}})", true},
      {R"("components": {"Button": {"enabled": false}})", false},
      {R"("at": [280, 0], "components": {"Button": {"margin": 40}})", true},
      {R"("at": [400, 0], "crop": true, "children": [{"size": 2000, "components": {"Button": {}}}])", false},
      {R"("image": "ui/white", "touch": true, "children": [{"size": 50, "components": {"TouchHole": {}}}])", false},
      {R"("image": "ui/white", "touch": true, "children": [{"size": 50, "at": 99, "components": {"TouchHole": {}}}])",
       true},
  };
  for (const auto& [fields, hides] : covers) {
    GameObject& cover = Show(Concat(R"({"size": 500, )", fields, "}"));
    clicks = 0;
    Tap(Vec2());
    EXPECT_EQ(clicks, hides ? 0 : 1) << fields;
    cover.Destroy();
  }
}

TEST_F(ControlTest, GroupsAndBlocksStopButtonsButNotTheBackKey) {
  Button& button = ShowButton();
  Group& group = canvas->Object().Add<Group>();
  group.SetInteractable(false);
  Tap(Vec2());
  group.SetInteractable(true);

  Press({0, 0});
  Advance(1);
  Input::Block(canvas, 0.5f).Keep();
  InputFeed::PressKey(Key::Back);
  EXPECT_EQ(InputFeed::SecondsSincePress(), 0);
  Step();
  EXPECT_TRUE(Input::BackPressed());
  EXPECT_FALSE(button.IsPressed());
  Advance(0.6);
  Release();
  EXPECT_EQ(clicks, 0);
  Tap(Vec2());
  EXPECT_EQ(clicks, 1);
}

TEST_F(ControlTest, AButtonShowsItsStatesWhileTheGameStandsStill) {
  Button& button = ShowButton(R"("pressed": "ui/button-green-down", "disabled": "ui/button-grey")");
  Clock::SetScale(0);
  button.Object().SetLocalScale(2);
  Press({0, 0});
  Step(5);
  EXPECT_EQ(button.GetImage()->ShownSprite()->name, "ui/button-green-down");
  EXPECT_FLOAT_EQ(button.Object().LocalScale().x, 1.88f);
  Release();
  Step(6);
  EXPECT_GT(button.Object().LocalScale().x, 2);
  Step(6);
  EXPECT_EQ(button.Object().LocalScale().x, 2);
  EXPECT_EQ(button.GetImage()->ShownSprite()->name, "ui/button-green");

  Press({0, 0});
  button.Object().SetActive(false);
  EXPECT_EQ(button.Object().LocalScale().x, 2);
  button.SetInteractable(false);
  EXPECT_EQ(button.GetImage()->ShownSprite()->name, "ui/button-grey");
}

TEST_F(ControlTest, OneTabOfAGroupIsOn) {
  ToggleGroup& tabs = *Show(R"({"row": 0, "components": {"ToggleGroup": {}},
    "children": [{"repeat": 3, "name": "tab{i}", "size": 100, "components": {"Toggle": {}}}]})")
                           .Get<ToggleGroup>();
  Step();
  std::vector<std::string> heard;
  for (Toggle* const tab : tabs.Toggles()) {
    tab->OnChanged.Add(canvas, [&heard, tab](bool on) { heard.push_back(Concat(tab->Object().Name(), " ", on)); });
  }
  tabs.OnChanged.Add(canvas, [&](int index) { heard.push_back(Concat(index)); });
  Tap("tab2");
  Tap("tab2");
  tabs.SetQuietly(1);
  EXPECT_FALSE(Get<Toggle>("tab2").IsOn());
  Get<Toggle>("tab0").SetOn(true);
  EXPECT_THAT(heard, ElementsAre("tab0 false", "tab2 true", "2", "tab1 false", "tab0 true", "0"));
}

TEST_F(ControlTest, ASliderInAScrollTakesTapsAndDragsAlongItselfOnly) {
  Scroll& scroll = *Show(R"({"size": 600, "scroll": "vertical", "children": [{"size": [600, 2000], "children": [
    {"name": "slider", "size": [400, 60], "anchor": "top", "at": [0, -300],
     "components": {"Slider": {"max": 10, "whole": true, "handle": "#knob"}}, "children": [{"name": "knob", "size": 60}]}]}]})")
                        .Get<Scroll>();
  Slider& slider = Get<Slider>("slider");
  std::vector<float> heard;
  slider.OnChanged.Add(canvas, [&](float value) { heard.push_back(value); });
  Tap(Vec2());
  EXPECT_THAT(BoxOf("knob").Center(), IsAt(0, 0));
  Flick({25, 0}, {105, 10}, 1);
  slider.SetValue(99);
  slider.SetQuietly(3);
  EXPECT_EQ(scroll.Offset().y, 0);
  Flick({150, 0}, {160, 200});
  EXPECT_GT(scroll.Offset().y, 0);
  EXPECT_THAT(heard, ElementsAre(5, 7, 10));
}

TEST_F(ControlTest, ADropdownOpensOverItsCropAndStaysOnTheScreen) {
  Show(R"({"size": [400, 80], "at": [0, -480], "crop": true, "children": [{"name": "choice", "stretch": 0,
    "components": {"Dropdown": {"options": ["one", "two", "three"], "label": "#label", "panel": "#panel"}}, "children": [
    {"name": "label", "text": ""},
    {"name": "panel", "active": false, "stretch": [0, null, 0, null], "size": 500, "anchor": "bottom", "pivot": "top",
     "list": {"sample": "#option"}, "children": [{"name": "option", "text": "", "size": [400, 80]}]}]}]})");
  Dropdown& dropdown = Get<Dropdown>("choice");
  Tap("choice");
  ASSERT_TRUE(dropdown.IsOpen());
  EXPECT_THAT(BoxOf("DropdownCover/0").min, IsAt(-200, -440));
  EXPECT_THAT(BoxOf("DropdownCover/0").max, IsAt(200, -200));
  Tap(Vec2(0, -400));
  EXPECT_EQ(Get<Text>("label").Shown(), "three");
  EXPECT_FALSE(dropdown.IsOpen());

  Tap("choice");
  Tap({700, 0});
  EXPECT_FALSE(dropdown.IsOpen());

  Tap("choice");
  for (const bool hadList : {true, false}) {
    InputFeed::PressKey(Key::Back);
    Step();
    EXPECT_FALSE(dropdown.IsOpen());
    EXPECT_EQ(Input::BackPressed(), !hadList);
  }
  EXPECT_EQ(dropdown.Value(), 2);
}

}  // namespace
