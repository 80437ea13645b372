#include <gtest/gtest.h>

#include "engine/cloud/EmbeddedDocuments.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "tests/game/services/accounts/histories/OwnedDevice.h"

namespace {

// Of a player with two devices, as the game wrote them before each device counted for itself: their stores, and the
// cloud's documents.
struct OldSave {
  const char* name;
  Goods belongings;
  // Once another device has saved, nothing tells any more whether this one's last save got there.
  bool isPhoneFirst = false;
};

const OldSave kOldSaves[] = {
    // Neither has saved what he has bought, won and used on it.
    {"both-ahead", {.coins = 11000, .stars = 101, .crackers = 49, .savings = 150, .undos = 31}},
    // The phone was closed while the save of 1,000 coins was on its way, and that never got there.
    {"save-on-its-way", {.coins = 9000, .stars = 100, .crackers = 53, .savings = 100, .undos = 30}, true},
    // He has bought on the tablet, and signed in there just before he closed the game.
    {"bought-as-guest", {.coins = 9500, .stars = 100, .crackers = 50, .savings = 100, .undos = 30}}};

// Which device is updated first, whether it is killed then, and how long after it the other one follows.
struct Update {
  int first;
  int framesToKill;
  int days;
};
constexpr Update kUpdates[] = {{0, 0, 0}, {0, 2, 3}, {1, 1, 0}, {1, 0, 3}};

const DateTime kSaved(2026, 3, 4, 12, 1, 0);

DataFolder DataOf(const Json::Node& store) {
  DataFolder data;
  for (const Json::Node& entry : store) {
    const auto number = [&]() -> Preferences::Value {
      return entry.GetKind() == Json::Node::Kind::Integer ? Preferences::Value(entry.Int()) : entry.Float();
    };
    data.With(entry.Key(), entry.IsText() ? Preferences::Value(entry.Text()) : number());
  }
  return data;
}

class OldSaves : public testing::TestWithParam<OldSave> {
 protected:
  // What both devices show in the end.
  std::vector<Goods> Take(const Update& update) {
    const TempFolder folder;
    const std::filesystem::path documents = folder.Path() / "documents.db";
    EXPECT_EQ(EmbeddedDocuments(documents, {}, Sqlite::Flush::Never)
                  .Plant(save["documents"].ToText(), GetParam().name, kSaved),
              "");
    std::vector<OwnedDevice> devices;
    for (const int device : {0, 1}) {
      const int days = device == update.first ? 0 : update.days;
      devices.emplace_back(OwnedDevice::Options{device, documents, DataOf(save[device == 0 ? "phone" : "tablet"]),
                                                kSaved.AddDays(days)});
    }
    OwnedDevice& first = devices[size_t(update.first)];
    OwnedDevice& second = devices[size_t(1 - update.first)];
    if (update.framesToKill > 0) {
      first.Do({update.first, Act::ComeHome});
      first.Do({update.first, Act::Kill, 0, update.framesToKill});
    }
    first.ComeToRest();
    // He plays on there meanwhile.
    first.Do({update.first, Act::DealAndSave, WinLevel, 30});
    std::vector<Goods> ends;
    for (int round = 0; round < 2; ++round) {
      second.ComeToRest();
      first.ComeToRest();
    }
    for (OwnedDevice& device : devices) {
      ends.push_back(device.ComeToRest().goods);
      EXPECT_TRUE(device.End());
    }
    return ends;
  }

  const std::filesystem::path file =
      ::Setup::ProjectFolder() / "tests" / "data" / "saves" / Concat(GetParam().name, ".json");
  const Json::Node save = Json::Parse(ReadWholeFile(file).value_or(""));
};

TEST_P(OldSaves, GoOverWithAllThatTheyHoldWhicheverDeviceIsUpdatedFirst) {
  Goods expected = GetParam().belongings;
  expected += ChangeBy(WinLevel);
  for (const Update& update : kUpdates) {
    if (GetParam().isPhoneFirst && update.first != 0) continue;
    for (const Goods& goods : Take(update)) {
      EXPECT_EQ(goods.ToText(), expected.ToText())
          << (update.first == 0 ? "the phone" : "the tablet") << " first, killed after " << update.framesToKill
          << " frames, the other " << update.days << " days later";
    }
  }
}

INSTANTIATE_TEST_SUITE_P(Histories, OldSaves, testing::ValuesIn(kOldSaves),
                         [](const auto& save) { return Strings::Replace(save.param.name, "-", ""); });

}  // namespace
