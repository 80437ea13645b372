#pragma once

#include "engine/cloud/FakeCloud.h"
#include "engine/cloud/FieldJson.h"
#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "tests/driver/Player.h"

// What another device has made of the balances, as the copy holds it.
struct TallyElsewhere {
  static void Describe(Description<TallyElsewhere>& type) {
    type.Field("n", &TallyElsewhere::n).Field("made", &TallyElsewhere::made);
  }

  int n = 0;
  std::map<std::string, int> made;
};

// That document of the copy as another device saves it, with what it has won since.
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

// One database for the games of several devices.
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

  // The card's first person, with the id 57, at level 30.
  static constexpr char kHazel[] = R"({
    "UniqueIDPlatformRoot/57": { "Goolge": ["hazel@example.com"], "Apple": ["elsewhere"], "Device": "old phone" },
    "UserGameProgressData/57/Data/GlobalData": { "Level": 30, "CoinsStorage": 5000 } })";

 private:
  TempFolder folder;
};

inline Player SignedIn(Player data, const std::string& id = "57") {
  return data.With("IsLoggedInWithGoogle", 1).With("UserUniqueIDForDataSave", id).With("Login_UserID", id);
}
