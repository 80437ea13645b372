#include "engine/audio/AudioSource.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Slider.h"
#include "tests/engine/ui/UiTest.h"

namespace {

using ComponentTweenTest = UiTest;

TEST_F(ComponentTweenTest, AnObjectStandsForThePartThatIsMeant) {
  GameObject& panel = Show(R"({ "size": [100, 100], "children": [ { "name": "icon", "image": "ui/white" } ] })");
  GameObject& icon = *panel.Find("icon");
  Tween::Fade(panel.Get<Rect>(), 0.5f, 1);
  Tween::Fade(icon, 0.25f, 1);
  Tween::Fill(icon, 0.5f, 1);
  Tween::Look(icon, "grey", 1, 1);
  Tween::Size(panel, {200, 50}, 1);
  Tween::MoveAnchoredY(icon.Get<Image>(), 30, 1);
  Tween::CompleteAll(panel);
  Tween::CompleteAll(icon.Get<Image>());

  const Image& image = *icon.Get<Image>();
  EXPECT_EQ(panel.Get<Group>()->Alpha(), 0.5f);
  EXPECT_FALSE(icon.Get<Group>());
  EXPECT_EQ(Vec3(image.Alpha(), image.Fill(), image.Grey()), Vec3(0.25f, 0.5f, 1));
  EXPECT_THAT(panel.Get<Rect>()->Size(), IsAt(200, 50));
  EXPECT_THAT(icon.Get<Rect>()->AnchoredPosition(), IsAt(0, 30));
}

TEST_F(ComponentTweenTest, ItEndsWithItsPartAndAMissingPartIsAFault) {
  GameObject& icon = Show(R"({ "image": "ui/white" })");
  const Tween tint = Tween::Tint(icon, Color::Black(), 1);
  icon.Get<Image>()->Remove();
  Step(2);
  EXPECT_FALSE(tint.IsRunning());
  EXPECT_FALSE(Tween::Fill(icon, 0, 1).IsRunning());
  EXPECT_EQ(Fault::Take().size(), 1u);
}

TEST_F(ComponentTweenTest, ASliderOfWholeNumbersTellsEachStepOnce) {
  Slider& slider =
      *Show(R"({ "size": [400, 40], "components": { "Slider": { "max": 4, "whole": true } } })").Get<Slider>();
  std::vector<float> heard;
  slider.OnChanged.Add(canvas, [&](float value) { heard.push_back(value); });
  Tween::Slide(slider, 9, 1);
  Advance(1.1);
  EXPECT_THAT(heard, testing::ElementsAre(1, 2, 3, 4));
}

TEST_F(ComponentTweenTest, TheAxesOfAScrollMoveApartFromEachOther) {
  GameObject& view = Show(R"({ "size": 200, "scroll": { "axis": "Both" }, "children": [ { "size": [600, 1200] } ] })");
  Tween::ScrollX(view, 1, 1).SetEase(Ease::Linear);
  Tween::ScrollY(view, 0.5f, 0.25f);
  Advance(0.5);
  EXPECT_THAT(view.Get<Scroll>()->Offset(), IsAt(200, 500));
  Tween::KillAll(view);
  Tween::ScrollTo(view, {0, 0}, 0.5f).SetEase(Ease::OutBack);
  Advance(1);
  EXPECT_THAT(view.Get<Scroll>()->Offset(), IsAt(0, 1000));
}

TEST_F(ComponentTweenTest, ASoundFollowsItsVolumeAndPitchWhileItPlays) {
  WriteContent("sounds/test.json", R"({ "test/hum": { "length": 5 } })");
  AudioSource& source = GameObject::Create("radio").Add<AudioSource>();
  source.SetClip("test/hum");
  source.vary = false;
  source.SetLoop(true);
  source.Play();
  Tween::Volume(source, 0, 0.2f).SetEase(Ease::Linear);
  Tween::Pitch(source, 2, 0.1f);
  Advance(0.1);
  EXPECT_NEAR(source.Volume(), 0.5f, 0.001f);
  const float before = source.Time();
  Step();
  EXPECT_NEAR(source.Time() - before, 2 * App::kFixedStep, 0.001f);
  Advance(0.2);
  EXPECT_EQ(source.Volume(), 0);
  EXPECT_TRUE(source.IsPlaying());
}

TEST_F(ComponentTweenTest, WidgetsKeepTheirPlaceOnTheScreenWhileTheCameraZoomsAndMoves) {
  const GameObject& icon = Show(R"({ "size": 100, "at": [300, 200] })");
  Tween::Zoom(camera, 2.7f, 0.5f);
  Tween::Move(camera, Vec3(3, 1, 0), 0.5f);
  for (int frame = 0; frame < 40; ++frame) {
    Step();
    ASSERT_THAT(camera->WorldToScreen(icon.Position()), IsAt(1260, 740));
  }
  EXPECT_THAT(camera->WorldToScreen(Vec3(4, 1, 0)), IsAt(1160, 540));
}

}  // namespace
