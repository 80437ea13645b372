#include <fcntl.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/files/TempFolder.h"
#include "engine/objects/Strings.h"
#include "tools/driver/Session.h"

namespace {

struct Stage {
  const char* name;
  const char* prelude;
};

using MonkeyAt = testing::TestWithParam<Stage>;

TEST_P(MonkeyAt, FindsNothing) {
  constexpr int kActions = 500;
  const TempFolder folder;
  folder.Write("prelude", GetParam().prelude);
  const int prelude = open((folder.Path() / "prelude").c_str(), O_RDONLY);
  const auto replay = Setup::ProjectFolder() / "build" / "monkey" / Concat(GetParam().name, ".txt");
  EXPECT_TRUE(RunMonkey({.data = folder.Path() / "data"}, kActions, prelude, replay));
  close(prelude);
  EXPECT_EQ(exists(replay), HasFailure());
}

constexpr Stage kStages[] = {
    {"FirstStart", ""},
    {"Level35", "set CoinsStorage 5000\nlevel 35\n"},
    {"Makeover", "set Level 30\nset StarStorage 200\nstory 4\n"},
    {"EpisodeEnd", "set Level 70\nset StarStorage 200\nstory 40\n"},
};

INSTANTIATE_TEST_SUITE_P(, MonkeyAt, testing::ValuesIn(kStages), [](const auto& info) { return info.param.name; });

}  // namespace
