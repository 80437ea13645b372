#include "engine/time/Tween.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "tests/engine/ui/UiTest.h"

namespace {

using ComponentTweenTest = UiTest;

TEST_F(ComponentTweenTest, AnObjectStandsForThePartThatIsMeant) {
  GameObject& panel = Show(R"({ "size": [100, 100], "children": [ { "name": "icon", "image": "ui/white" } ] })");
  GameObject& icon = *panel.Find("icon");
  Tween::Fade(panel, 0.5f, 1);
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

}  // namespace
