#pragma once

#include "engine/cloud/FakeCloud.h"
#include "engine/cloud/FieldJson.h"
#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "tests/driver/Player.h"

// The tally of another device, as the cloud save stores it: how much the device has added to each balance in total.
struct TallyElsewhere {
  static void Describe(Description<TallyElsewhere>& type) {
    type.Field("n", &TallyElsewhere::n).Field("made", &TallyElsewhere::made);
  }

  int n = 0;
  std::map<std::string, int> made;
};

// Returns the document of the cloud save as another device would save it now. `won` is what that device has added to
// the balances since its last save.
inline Fields SavedElsewhere(Fields document, const std::map<std::string, int>& won = {}) {
  auto saves = Json::Read<std::map<std::string, int>>(document["Saves"].Text()).value_or(std::map<std::string, int>());
  ++saves["elsewhere"];
  document["Saves"] = Json::Write(saves);
  auto tallies = Json::Read<std::map<std::string, TallyElsewhere>>(document["Purses"].Text());
  if (won.empty() || !tallies) return document;
  TallyElsewhere& tally = (*tallies)["elsewhere"];
  ++tally.n;
  for (const auto& [balance, amount] : won) {
    tally.made[balance] += amount;
    document[balance] = document[balance].Int() + amount;
  }
  document["Purses"] = Json::Write(*tallies);
  return document;
}

// A database that the games of several devices share. On() returns the options for a game on one of these devices.
class SharedCloud {
 public:
  PlayOptions On(const std::string& device, const DataFolder& data, std::string open = {}) const {
    const auto share = [file = folder.Path() / "documents.db"](Setup& setup) { setup.cloud.documentFile = file; };
    return {.data = data, .device = {.id = device}, .open = std::move(open), .adjust = share};
  }
  std::filesystem::path File(const std::string& name) const { return folder.Path() / name; }

  static Document Progress(const std::string& id, const std::string& name) {
    return FakeCloud::Current().Peek(Concat("UserGameProgressData/", id, "/Data/", name));
  }
  static int CountProgress(const std::string& id) {
    int found = 0;
    for (const char* const name : {"GameModelData", "GlobalData", "MapData", "GameChoiceScrollData",
                                   "GameMainTaskUnlocksData", "GameOtherStringData", "GameOtherIntData"}) {
      found += Progress(id, name).IsFound();
    }
    return found;
  }
  static std::string Text(const std::string& path) {
    return FieldJson::Write(FakeCloud::Current().Peek(path).content).ToText();
  }

  // The account of Hazel, the first person on the sign-in card. Her id is 57, and she is at level 30.
  static constexpr char kHazel[] = R"({
    "UniqueIDPlatformRoot/57": { "Goolge": ["hazel@example.com"], "Apple": ["elsewhere"], "Device": "old phone" },
    "UserGameProgressData/57/Data/GlobalData": { "Level": 30, "CoinsStorage": 5000 } })";

 private:
  TempFolder folder;
};

inline Player SignedIn(Player data, const std::string& id = "57") {
  return data.With("IsLoggedInWithGoogle", 1).With("UserUniqueIDForDataSave", id).With("Login_UserID", id);
}
