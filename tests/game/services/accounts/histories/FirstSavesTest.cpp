#include <gtest/gtest.h>

#include "engine/cloud/EmbeddedDocuments.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "game/shell/payouts/Payouts.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tests/game/services/accounts/histories/OwnedDevice.h"
#include "tools/driver/GameSteps.h"

namespace {

// Saves of a player with two devices: both local stores and the cloud's documents. They were made when today's format
// was new, and every version of the game must be able to go on from them.
struct FirstSave {
  const char* name;
  Goods belongings;
  // Coins that were paid, but not shown to the player yet.
  int untoldCoins = 0;
};

const FirstSave kFirstSaves[] = {
    // The player has bought the pass. Then both devices were offline, and each has won, bought and used something. Both
    // have taken the same gift, and the tablet another one.
    {"both-ahead", {.coins = 12500, .stars = 101, .crackers = 49, .savings = 150, .undos = 31, .keys = 1}, 1500},
    // Both games were closed in the middle of a save. The phone's save with 1,000 coins never arrived, but the tablet's
    // save with three crackers did.
    {"saves-cut-off", {.coins = 9000, .stars = 100, .crackers = 53, .savings = 100, .undos = 30}},
    // The player has bought the pass on the tablet without an account, and signed in there just before closing the
    // game.
    {"bought-as-guest", {.coins = 9500, .stars = 100, .crackers = 50, .savings = 100, .undos = 30}, 500}};

// In which order the devices are updated to this version of the game. `first` is 0 for the phone and 1 for the tablet.
// If `framesToKill` isn't 0, the first device is killed after that number of frames. The other one follows `days` days
// later.
struct Update {
  int first;
  int framesToKill;
  int days;
};
constexpr Update kUpdates[] = {{0, 0, 0}, {0, 2, 3}, {1, 1, 0}, {1, 0, 3}};

const DateTime kSaved(2026, 3, 4, 12, 5, 0);

DataFolder DataWith(const Json::Node& store, DataFolder data = {}) {
  for (const Json::Node& entry : store) {
    const auto number = [&]() -> Preferences::Value {
      return entry.GetKind() == Json::Node::Kind::Integer ? Preferences::Value(entry.Int()) : entry.Float();
    };
    data.With(entry.Key(), entry.IsText() ? Preferences::Value(entry.Text()) : number());
  }
  return data;
}

Json::Node Read(const char* save) {
  const auto file = ::Setup::ProjectFolder() / "tests/data/saves" / Concat(save, ".json");
  return Json::Parse(ReadWholeFile(file).value_or(""));
}

void PlantIn(const std::filesystem::path& documents, const Json::Node& save) {
  EmbeddedDocuments store(documents, {}, Sqlite::Flush::Never);
  EXPECT_EQ(store.AddSeed(save["documents"].ToText(), "save", kSaved, DocumentStore::Notices::Stay), "");
}

class FirstSaves : public testing::TestWithParam<FirstSave> {
 protected:
  // Updates the devices, and returns what both show in the end.
  std::vector<Shown> Take(const Update& update) {
    const TempFolder folder;
    const std::filesystem::path documents = folder.Path() / "documents.db";
    PlantIn(documents, save);
    std::vector<OwnedDevice> devices;
    for (const int device : {0, 1}) {
      const int days = device == update.first ? 0 : update.days;
      devices.emplace_back(OwnedDevice::Options{device, documents, DataWith(save[device == 0 ? "phone" : "tablet"]),
                                                kSaved.AddDays(days)});
    }
    OwnedDevice& first = devices[size_t(update.first)];
    OwnedDevice& second = devices[size_t(1 - update.first)];
    if (update.framesToKill > 0) {
      first.Do({update.first, Act::ComeHome});
      first.Do({update.first, Act::Kill, 0, update.framesToKill});
    }
    first.ComeToRest();
    // The player goes on playing there before the other device is updated.
    first.Do({update.first, Act::DealAndSave, WinLevel, 30});
    std::vector<Shown> ends;
    for (int round = 0; round < 2; ++round) {
      second.ComeToRest();
      first.ComeToRest();
    }
    for (OwnedDevice& device : devices) {
      ends.push_back(device.ComeToRest());
      EXPECT_TRUE(device.End());
    }
    return ends;
  }

  const Json::Node save = Read(GetParam().name);
};

TEST_P(FirstSaves, GoOnWithAllThatTheyHoldAndPayNothingTwice) {
  Goods expected = GetParam().belongings;
  expected += ChangeBy(WinLevel);
  for (const Update& update : kUpdates) {
    SCOPED_TRACE(Concat(NameOf(update.first), " first, killed after ", update.framesToKill, " frames, the other ",
                        update.days, " days later"));
    for (const Shown& shown : Take(update)) {
      EXPECT_EQ(shown.goods.ToText(), expected.ToText());
      EXPECT_EQ(shown.untoldCoins, GetParam().untoldCoins);
    }
  }
}

INSTANTIATE_TEST_SUITE_P(Histories, FirstSaves, testing::ValuesIn(kFirstSaves),
                         [](const auto& save) { return Strings::Replace(save.param.name, "-", ""); });

TEST(FirstSavesAtHome, WhatWasPaidIsToldOnceAndStaysPaid) {
  const SharedCloud cloud;
  const Json::Node save = Read("both-ahead");
  PlantIn(cloud.File("documents.db"), save);
  PlayOptions phone = cloud.On("device 0", DataWith(save["phone"], Player().With("NotificationAllowedLevel", 99)));
  const std::string bought = Json::Parse(save["phone"]["GivenOnce"].Text())[1]["gift"].Text();
  for (const bool isFirst : {true, false}) {
    Play(phone, [&](Game& game) {
      game.SetUtc(kSaved.AddDays(isFirst ? 0 : 1));
      GameSteps::GoHome(game);
      if (isFirst) game.UntilShows("Kept for you!");
      if (isFirst) game.UntilShows("1,000");
      game.Advance(3);
      EXPECT_EQ(game.Shows("Kept for you!"), isFirst);
      EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 12000);
      EXPECT_TRUE(Payouts::IsPaid(bought)) << "the store may offer it again";
      game.Kill();
    });
  }
}

}  // namespace
