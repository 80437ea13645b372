#include "game/services/accounts/signin/AbsentPlayers.h"

#include "engine/files/Preferences.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Json.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/StoredEntries.h"

namespace {

constexpr char kFile[] = "absent-players.json";
// Files that belong to a player but are not in the local store. "save" holds the progress of the tile-match game.
constexpr const char* kFilesOfPlayer[] = {"save"};

struct LeftBehind : StoredEntries {
  static void Describe(Description<LeftBehind>& type) { type.Base<StoredEntries>().Field("files", &LeftBehind::files); }

  static LeftBehind Here() {
    LeftBehind left{Matching([](const std::string& /*key*/) { return true; })};
    for (const char* const file : kFilesOfPlayer) {
      if (const auto bytes = UserFiles::Read(file)) left.files[file] = *bytes;
    }
    return left;
  }

  void Restore() const {
    Store();
    for (const char* const file : kFilesOfPlayer) {
      if (const auto bytes = files.find(file); bytes != files.end()) UserFiles::WriteDurably(file, bytes->second);
    }
  }

  std::map<std::string, std::string> files;
};

using LeftByPlayers = std::map<std::string, LeftBehind>;

LeftByPlayers Load() {
  for (const std::string& text : UserFiles::ReadCopies(kFile)) {
    if (std::optional<LeftByPlayers> all = Json::Read<LeftByPlayers>(text)) return *std::move(all);
  }
  return {};
}

}  // namespace

bool AbsentPlayers::IsAny() { return !Load().empty(); }

std::vector<std::string> AbsentPlayers::All() {
  std::vector<std::string> players;
  for (const auto& [player, left] : Load()) players.push_back(player);
  return players;
}

bool AbsentPlayers::HasLeft(const std::string& player) { return Load().contains(player); }

bool AbsentPlayers::Store(const std::string& player) {
  LeftByPlayers all = Load();
  all[player] = LeftBehind::Here();
  return UserFiles::WriteDurably(kFile, Json::Write(all));
}

void AbsentPlayers::Restore(const std::string& player) {
  const LeftByPlayers all = Load();
  const auto left = all.find(player);
  if (left == all.end()) return;
  left->second.Restore();
  MyDB::IsNewGameFirstStart = false;
}

void AbsentPlayers::Forget(const std::string& player) {
  LeftByPlayers all = Load();
  // Write the local store to disk first. Otherwise a kill between the two writes would lose the player's data.
  if (!all.contains(player) || !Preferences::Save()) return;
  all.erase(player);
  UserFiles::WriteDurably(kFile, Json::Write(all));
}
