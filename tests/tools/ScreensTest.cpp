#include <gmock/gmock.h>

#include "tests/driver/Play.h"
#include "tools/driver/Blemishes.h"
#include "tools/driver/Screens.h"

namespace {

struct Viewing {
  std::string name;
  Device device;
  std::string language;
};

class AllScreens : public testing::TestWithParam<Viewing> {};

// Each language meets another shape here; the picture sheets can try all pairs.
TEST_P(AllScreens, HaveNoBlemishes) {
  for (const Screens::State& state : Screens::All()) {
    Play({.device = GetParam().device, .language = GetParam().language}, [&](Game& game) {
      SCOPED_TRACE(state.name);
      Screens::Show(game, state);
      EXPECT_THAT(FindBlemishes(), testing::IsEmpty());
    });
  }
}

INSTANTIATE_TEST_SUITE_P(Screens, AllScreens,
                         testing::Values(Viewing{"EnglishPhone", Device::Phone(), "en"},
                                         Viewing{"GermanTablet", Device::Tablet(), "de"},
                                         Viewing{"JapaneseLongPhone", Device::LongPhone(), "ja"}),
                         [](const auto& viewing) { return viewing.param.name; });

}  // namespace
