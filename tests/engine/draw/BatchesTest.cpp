#include "engine/draw/gpu/Batches.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

TEST(Batches, ARunJoinsAnEarlierBatchOnlyPastWhatItDoesNotTouch) {
  constexpr Batches::Kind kButton{.texture = 1};
  constexpr Batches::Kind kLabel{.texture = 2};
  Batches batches;
  const auto add = [&](const Batches::Kind& kind, uint16_t index, float x) {
    batches.Add(kind, std::span(&index, 1), Box::Around({x, 0}, {10, 10}));
  };
  add(kButton, 0, 0);
  add(kLabel, 1, 0);
  add(kButton, 2, 20);
  add(kLabel, 3, 20);
  // This button lies over the first label, so it must not be drawn before that label.
  add(kButton, 4, 5);

  ASSERT_EQ(batches.All().size(), 3u);
  EXPECT_THAT(batches.All()[0].indices, ElementsAre(0, 2));
  EXPECT_THAT(batches.All()[1].indices, ElementsAre(1, 3));
  EXPECT_THAT(batches.All()[2].indices, ElementsAre(4));
}

}  // namespace
