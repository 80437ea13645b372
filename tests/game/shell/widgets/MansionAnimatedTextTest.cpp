#include "engine/draw/text/TextLayout.h"
#include "engine/time/Clock.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/shell/widgets/MansionAnimatedText.h"
#include "tests/game/shell/screens/Stage.h"

namespace {

MansionAnimatedText& SpawnPraise(std::string_view words) {
  GameObject& object = *GameObject::Spawn("part/praise", Scenes::Find("MainCanvas"));
  object.Get<Text>()->SetText(words);
  return *object.Get<MansionAnimatedText>();
}

GlyphPose PoseOfLetter(const MansionAnimatedText& text, int index) {
  GlyphPose pose{index, text.Label().GetLayout().BoxOf(index).Center()};
  text.Pose(pose);
  return pose;
}

TEST(AnimatedText, LettersEnterInTheChosenOrderWhileTimeStands) {
  using Mode = MansionAnimatedText::CharacterSelectionMode;
  struct Case {
    Mode mode;
    float first, last, seconds;
  };
  // `first` and `last` are the opacities of the first and the last letter after half a second. The whole animation
  // takes `seconds`.
  const Case cases[] = {{Mode::LeftToRight, 0.5f, 0, 2},
                        {Mode::RightToLeft, 0, 0.5f, 2},
                        {Mode::FromCenter, 0, 0, 2},
                        {Mode::All, 0.5f, 0.5f, 1}};
  OnStage({.data = Player()}, [&](Game& game, PopupManager&) {
    Clock::SetScale(0);
    MansionAnimatedText& text = SpawnPraise("Bravo");
    text.delayCurve = Curve::Line(0, 0, 4, 1);
    text.alphaCurve = Curve::Line(0, 0, 1, 1);
    text.characterAnimationDuration = 1;
    for (const Case& each : cases) {
      SCOPED_TRACE(EnumName(each.mode));
      text.characterSelectionMode = each.mode;
      text.StartAnimation();
      game.Advance(0.5);
      EXPECT_NEAR(PoseOfLetter(text, 0).alpha, each.first, 0.03f);
      EXPECT_NEAR(PoseOfLetter(text, 4).alpha, each.last, 0.03f);
      game.Advance(each.seconds - 0.6);
      EXPECT_TRUE(text.IsPlayingAnimation());
      game.Advance(0.2);
      EXPECT_FALSE(text.IsPlayingAnimation());
    }
    Terms::Changed();
    EXPECT_EQ(PoseOfLetter(text, 0).alpha, 0);
    text.ResetAnimation();
    EXPECT_EQ(PoseOfLetter(text, 0).alpha, 1);
  });
}

TEST(AnimatedText, TheEndsOfALineBendDownAndOneLetterStaysStraight) {
  OnStage({.data = Player()}, [](Game& game, PopupManager&) {
    MansionAnimatedText& text = SpawnPraise("OOOOO");
    text.raidus = 400;
    text.ResetAnimation();
    game.Step();
    EXPECT_NEAR(PoseOfLetter(text, 2).offset.Length(), 0, 0.5f);
    EXPECT_LT(PoseOfLetter(text, 0).offset.y, -10);
    EXPECT_GT(PoseOfLetter(text, 0).angle, 10);
    EXPECT_NEAR(PoseOfLetter(text, 4).angle, -PoseOfLetter(text, 0).angle, 0.1f);
    text.Label().SetText("O");
    game.Step();
    EXPECT_NEAR(PoseOfLetter(text, 0).offset.Length(), 0, 0.01f);
  });
}

}  // namespace
