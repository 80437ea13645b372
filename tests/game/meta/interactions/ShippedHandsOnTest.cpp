#include <gmock/gmock.h>

#include "engine/draw/SkeletonView.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/makeover/interactions/CharacterSpinePlayableController.h"
#include "tests/driver/HandsOnStage.h"
#include "tests/driver/Play.h"
#include "tools/driver/Hands.h"

namespace {

class ShippedHandsOn : public testing::TestWithParam<int> {};

// Whoever has picked the second option everywhere ends with it alone, clean, and with nothing left on the screen.
void PlayAllByHand(int episode, const std::function<int(Game&)>& finish) {
  Play({}, [&](Game& game) {
    GuestStage stage(game, episode, true);
    std::set<int> played;
    WalkHandsOnTasks(game, stage, [&](const std::string&) { return played.insert(finish(game)).second; });
    EXPECT_EQ(played.size(), stage.Episode().characterSpinePlayableController->playableSpines.size());

    for (const SkeletonSlot& slot : stage.Guest().skeletonAnimation->Slots()) {
      const std::vector<std::string> words = Strings::Split(slot.Name(), '-');
      if (!std::set<std::string>{"dirt", "hair", "face", "outfit", "extra"}.contains(words[0])) continue;
      EXPECT_EQ(slot.color.a, words[1] == "b" ? 1 : 0) << slot.Name();
    }
    const auto& colours = stage.Task("hair").SpineTaskChoices.SpineChoicesData[1].MyTaskChoices;
    EXPECT_EQ(stage.Guest().GetColorValue("hair-b"), colours[1].SpineSlotDetails[0].SlotColor);
    EXPECT_THAT(stage.Episode().Object().Find("hands")->GetBelow<Drawable>(), testing::IsEmpty());
    EXPECT_FALSE(game.Find("skipTask") || game.Find("taskProgress") || game.Find("taskTimer"));
    EXPECT_FALSE(CharacterSpinePlayableController::isSkipRunning);
  });
}

TEST_P(ShippedHandsOn, AFingerSolvesThem) { PlayAllByHand(GetParam(), Hands::Solve); }

TEST_P(ShippedHandsOn, TheyCanBeSkipped) { PlayAllByHand(GetParam(), Hands::Skip); }

TEST_P(ShippedHandsOn, SkippedHalfWayTheyCanBePlayedAgainInFull) {
  PlayAllByHand(GetParam(), [](Game& game) {
    auto& hands = *MakeoverEpisodeController::Instance->characterSpinePlayableController;
    Hands::Work(game);
    game.Advance(0.5);
    if (hands.RecordInPlay() && game.Find("skipTask")) game.Tap("skipTask");
    const int record = Hands::Solve(game);

    hands.ShowSpine(record, {});
    game.Advance(4);
    EXPECT_TRUE(hands.RecordInPlay()) << record;
    return Hands::Solve(game);
  });
}

INSTANTIATE_TEST_SUITE_P(Episodes, ShippedHandsOn, testing::Range(1, 6));

}  // namespace
