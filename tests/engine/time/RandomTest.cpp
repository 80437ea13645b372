#include "engine/time/Random.h"

#include "tests/support/EngineTest.h"

namespace {

using RandomTest = EngineTest;

TEST_F(RandomTest, ASeedRepeatsItsSeriesWhateverIsShuffledBetween) {
  const auto draw = [] { return std::vector{Random::Range(0, 1000), Random::Range(0, 1000), Random::Range(0, 1000)}; };
  const std::vector<int> first = draw();
  Restart();
  std::vector<int> list(20);
  std::iota(list.begin(), list.end(), 0);
  Random::Shuffle(list);
  EXPECT_FALSE(std::ranges::is_sorted(list));
  EXPECT_EQ(draw(), first);
  ++setup.seed;
  Restart();
  EXPECT_NE(draw(), first);
}

TEST_F(RandomTest, DrawsAreEvenAndStayInTheirBounds) {
  std::map<int, int> ranges;
  std::map<int, int> weighted;
  const float weights[] = {1, 0, 3, 0};
  for (int i = 0; i < 12'000; ++i) {
    ++ranges[Random::Range(-1, 2)];
    ++weighted[Random::Weighted(weights)];
  }
  EXPECT_EQ(ranges.size(), 3u);
  for (int value = -1; value < 2; ++value) EXPECT_NEAR(ranges[value], 4000, 200);
  EXPECT_EQ(weighted.size(), 2u);
  EXPECT_NEAR(weighted[2], 9000, 200);
  EXPECT_EQ(Random::Range(5, 5), 5);
}

}  // namespace
