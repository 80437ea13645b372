#include <gmock/gmock.h>

#include "engine/draw/text/Utf8.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Node.h"
#include "tests/driver/Play.h"
#include "tools/driver/Screens.h"

namespace {

enum class Words { Long, Wide, Any };

struct Viewing {
  std::string name;
  Device device;
  Words words;
};

// The screens are divided among this many tests, which run at the same time.
constexpr size_t kShares = 6;

std::vector<std::string> LanguagesWith(Words words) {
  constexpr char32_t kFirstWideSign = 0x2E80;
  std::vector<std::string> codes;
  for (const auto& folder : std::filesystem::directory_iterator(Setup::ProjectFolder() / "content/languages")) {
    const Json::Node language = Json::Parse(ReadWholeFile(folder.path() / "language.json").value_or(""));
    if (language.IsNull()) continue;
    const bool isWide = Utf8::Decode(language["name"].Text())[0] >= kFirstWideSign;
    if (words == Words::Any || isWide == (words == Words::Wide)) codes.push_back(folder.path().filename());
  }
  std::ranges::sort(codes);
  return codes;
}

class AllScreens : public testing::TestWithParam<std::tuple<Viewing, size_t>> {};

// Checks each screen on each kind of device, but only in one language there. To check all screens in a language, call
// ./test --pictures fr --list.
TEST_P(AllScreens, HaveNoBlemishes) {
  const auto& [viewing, share] = GetParam();
  const std::vector<std::string> languages = LanguagesWith(viewing.words);
  size_t number = 0;
  for (const Screens::State& state : Screens::All()) {
    if (number++ % kShares != share) continue;
    // The screen's name chooses the language, so it stays the same when screens are added.
    const std::string& language = languages[Strings::Hash()(state.name) % languages.size()];
    Play({.device = viewing.device, .language = language}, [&](Game& game) {
      SCOPED_TRACE(Concat(state.name, " in ", language));
      Screens::Show(game, state);
      EXPECT_THAT(Screens::Inspect(state), testing::IsEmpty());
    });
  }
}

INSTANTIATE_TEST_SUITE_P(Screens, AllScreens,
                         testing::Combine(testing::Values(Viewing{"Phone", Device::Phone(), Words::Long},
                                                          Viewing{"LongPhone", Device::LongPhone(), Words::Wide},
                                                          Viewing{"Tablet", Device::Tablet(), Words::Any}),
                                          testing::Range<size_t>(0, kShares)),
                         [](const auto& info) {
                           return std::get<0>(info.param).name + std::to_string(std::get<1>(info.param));
                         });

}  // namespace
