#pragma once

#include "engine/cloud/FieldJson.h"
#include "engine/cloud/StagedCloud.h"
#include "engine/objects/Strings.h"
#include "tests/driver/Player.h"

// One database for the games of several devices.
class SharedCloud {
 public:
  PlayOptions On(const std::string& device, const DataFolder& data, std::string open = {}) const {
    const auto share = [file = folder.Path() / "documents.db"](Setup& setup) { setup.cloud.documentFile = file; };
    return {.data = data, .device = {.id = device}, .open = std::move(open), .adjust = share};
  }
  std::filesystem::path File(const std::string& name) const { return folder.Path() / name; }

  static Document Progress(const std::string& id, const std::string& name) {
    return StagedCloud::Current().Peek(Concat("UserGameProgressData/", id, "/Data/", name));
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
    return FieldJson::Write(StagedCloud::Current().Peek(path).content).ToText();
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
