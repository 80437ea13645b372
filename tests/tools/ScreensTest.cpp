#include <gmock/gmock.h>

#include "tests/driver/Play.h"
#include "tools/driver/Screens.h"

namespace {

struct Viewing {
  std::string name;
  Device device;
  std::string language;
};

// The screens are dealt out to so many tests, which run side by side.
constexpr size_t kShares = 6;

class AllScreens : public testing::TestWithParam<std::tuple<Viewing, size_t>> {};

// Each language meets another shape here; the picture sheets can try all pairs.
TEST_P(AllScreens, HaveNoBlemishes) {
  const auto& [viewing, share] = GetParam();
  size_t number = 0;
  for (const Screens::State& state : Screens::All()) {
    if (number++ % kShares != share) continue;
    Play({.device = viewing.device, .language = viewing.language}, [&](Game& game) {
      SCOPED_TRACE(state.name);
      Screens::Show(game, state);
      EXPECT_THAT(Screens::Inspect(state), testing::IsEmpty());
    });
  }
}

INSTANTIATE_TEST_SUITE_P(Screens, AllScreens,
                         testing::Combine(testing::Values(Viewing{"EnglishPhone", Device::Phone(), "en"},
                                                          Viewing{"GermanTablet", Device::Tablet(), "de"},
                                                          Viewing{"JapaneseLongPhone", Device::LongPhone(), "ja"}),
                                          testing::Range<size_t>(0, kShares)),
                         [](const auto& info) {
                           return std::get<0>(info.param).name + std::to_string(std::get<1>(info.param));
                         });

}  // namespace
