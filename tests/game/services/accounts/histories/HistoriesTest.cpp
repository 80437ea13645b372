#include <gtest/gtest.h>

#include <cstdlib>
#include <set>

#include "engine/files/TempFolder.h"
#include "engine/objects/Strings.h"
#include "tests/driver/Player.h"
#include "tests/game/services/accounts/histories/OwnedDevice.h"

namespace {

// A player's devices. They are compared with a book, which adds up what the player must own.
class Household {
 public:
  explicit Household(int count) {
    for (int device = 0; device < count; ++device)
      devices.emplace_back(OwnedDevice::Options{device, folder.Path() / "documents.db", Player().Level(12)});
  }
  ~Household() {
    for (OwnedDevice& device : devices) EXPECT_TRUE(device.End());
  }

  // Plays the history with a new player, and then lets all devices sync. Returns how they differ from the book, or an
  // empty text.
  std::string Play(const History& history) {
    ++player;
    for (OwnedDevice& device : devices) {
      device.BeginFor(player, &device == &devices.front(), now);
      device.ComeToRest();
    }
    // The first device syncs again, to take over what the others have added.
    beginning = devices.front().ComeToRest();
    Goods book = beginning.goods;
    std::set<int> gifts;
    for (const Step& step : history) {
      const Shown shown = devices[size_t(step.device)].Do(step);
      if (step.act == Act::Deal || step.act == Act::DealAndSave) book += ChangeBy(step.which);
      if (shown.hasTaken && gifts.insert(step.which).second) book.coins += kCoinsOfGift;
    }
    constexpr int kRounds = 3;
    std::vector<Shown> ends(devices.size());
    for (int round = 0; round < kRounds; ++round) {
      for (size_t device = 0; device < devices.size(); ++device) ends[device] = devices[device].ComeToRest();
    }
    // Devices that spent more time in the background have a later clock.
    for (const Shown& shown : ends) now = std::max(now, DateTime::FromUnix(shown.now));
    return Compare(ends, book);
  }

  // Returns a history with the same fault, but with as few steps and as short pauses as possible.
  History Shrink(History history) {
    for (size_t part = std::max<size_t>(history.size() / 2, 1); part > 0; part /= 2) {
      for (size_t begin = 0; begin < history.size();) {
        History less = history;
        less.erase(less.begin() + long(begin), less.begin() + long(std::min(begin + part, less.size())));
        Play(less).empty() ? void(begin += part) : void(history = std::move(less));
      }
    }
    for (Step& step : history) {
      for (const int frames : {0, 1, 5, 25}) {
        if (frames >= step.frames) break;
        const int before = std::exchange(step.frames, frames);
        if (!Play(history).empty()) break;
        step.frames = before;
      }
    }
    return history;
  }

 private:
  std::string Compare(const std::vector<Shown>& ends, Goods book) const {
    int passes = 0;
    for (const Shown& shown : ends) passes += shown.passesPaid;
    if (passes > 0) book.coins += kCoinsOfGift;
    std::string wrong = passes > 1 ? Concat("the pass is paid for ", passes, " times\n") : "";
    for (size_t device = 0; device < ends.size(); ++device) {
      constexpr int kMinute = 60;
      Goods goods = ends[device].goods;
      goods.minutesOfLives = int((ends[device].endOfLives - beginning.endOfLives + kMinute / 2) / kMinute);
      if (goods != book) wrong += Concat(NameOf(int(device)), " shows ", goods.ToText(), "\n");
    }
    return wrong.empty() ? "" : Concat(wrong, "the book says ", book.ToText(), "\n");
  }

  const TempFolder folder;
  std::vector<OwnedDevice> devices;
  Shown beginning;
  DateTime now = OwnedDevice::Options().start;
  int player = 0;
};

TEST(Histories, KnownLossCasesStayFixed) {
  using enum Act;
  constexpr int kPhone = 0, kTablet = 1;
  const struct {
    const char* name;
    History history;
  } cases[] = {
      {"a balance returns to an earlier sum",
       {{kPhone, DealAndSave, BuyCrackers, 30},
        {kPhone, Act::Deal, UseCracker},
        {kPhone, Act::Deal, UseCracker},
        {kPhone, DealAndSave, UseCracker, 30},
        {kTablet, ComeHome, 0, 30},
        {kTablet, DealAndSave, BuyPack, 30}}},
      {"\"Save progress\" in the middle of a save", {{kTablet, DealAndSave, BuyPack}, {kTablet, SaveProgress}}},
      {"a sign-out in the middle of a save", {{kTablet, DealAndSave, BuyPack}, {kTablet, SignOut}}},
      {"the same pack at once", {{kPhone, DealAndSave, BuyPack}, {kTablet, DealAndSave, BuyPack}}},
      {"levels won at once", {{kPhone, DealAndSave, WinLevel}, {kTablet, DealAndSave, WinLevel}}},
      {"closed while a save hangs that never arrives",
       {{kPhone, SlowDown},
        {kPhone, NeverArrives},
        {kPhone, DealAndSave, BuyPack},
        {kPhone, Kill, 0, 15},
        {kTablet, DealAndSave, WinLevel, 30}}},
      {"closed after the answer was lost",
       {{kPhone, AnswerIsLost},
        {kPhone, DealAndSave, BuyPack, 10},
        {kPhone, Kill},
        {kTablet, ComeHome, 0, 30},
        {kTablet, DealAndSave, WinLevel, 30}}},
      {"two bundles at once", {{kPhone, DealAndSave, BuyBundle}, {kTablet, DealAndSave, BuyBundle}}},
      {"a bundle whose save is not answered yet",
       {{kTablet, SlowDown}, {kTablet, DealAndSave, BuyBundle, 5}, {kTablet, SignOut, 0, 1}}},
      {"two piggy banks at once", {{kPhone, DealAndSave, FillBank}, {kTablet, DealAndSave, FillBank}}},
      {"endless lives whose save has arrived without an answer",
       {{kTablet, SlowDown}, {kTablet, DealAndSave, BuyBundle, 5}, {kTablet, SignOut, 0, 1}}},
      {"the same pass at once", {{kPhone, BuyPass}, {kTablet, BuyPass}}},
      {"a pass bought a moment later", {{kTablet, BuyPass, 0, 5}, {kPhone, BuyPass, 0, 1}}},
      {"a pass that he owns, signed out", {{kTablet, BuyPass, 0, 10}, {kTablet, SignOut, 0, 30}, {kTablet, BuyPass}}},
      {"steps back at once", {{kPhone, DealAndSave, BuyUndo}, {kTablet, DealAndSave, UseUndo}}},
  };
  Household household(2);
  for (const auto& [name, history] : cases) {
    const std::string wrong = household.Play(history);
    EXPECT_TRUE(wrong.empty()) << name << "\n" << wrong;
  }
}

struct Lot {
  int devices;
  Weather weather;
  int count;
};

// A killed game takes as long as some twenty histories.
constexpr Lot kLots[] = {
    {2, Weather::Good, 40}, {2, Weather::Bad, 40}, {3, Weather::Bad, 25}, {2, Weather::Deadly, 15}};

class RandomHistories : public testing::TestWithParam<Lot> {};

// The environment variable MANOR_HISTORIES=20000 plays twenty thousand histories of each kind.
TEST_P(RandomHistories, LeaveEveryDeviceWithTheExpectedGoods) {
  const auto [devices, weather, usual] = GetParam();
  const char* const wanted = std::getenv("MANOR_HISTORIES");
  const int count = wanted ? std::atoi(wanted) : usual;
  Household household(devices);
  int wrong = 0;
  for (int seed = 1; seed <= count; ++seed) {
    const History history = RandomHistory(uint64_t(seed), devices, weather);
    if (household.Play(history).empty()) continue;
    // Shrinking takes time, so only the first faults are shown.
    constexpr int kMaxToShow = 3;
    if (++wrong > kMaxToShow) continue;
    const History less = household.Shrink(history);
    ADD_FAILURE() << "seed " << seed << ":\n" << TextOf(less) << household.Play(less);
  }
  EXPECT_EQ(wrong, 0) << "of " << count;
}

INSTANTIATE_TEST_SUITE_P(Histories, RandomHistories, testing::ValuesIn(kLots));

}  // namespace
