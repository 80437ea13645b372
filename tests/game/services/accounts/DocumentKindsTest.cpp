#include <gmock/gmock.h>

#include "engine/cloud/DocumentRules.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "engine/run/Setup.h"
#include "game/liveops/teamevents/quest/TeamQuestPlayerPrefs.h"
#include "game/services/accounts/cloudsave/SavedValues.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"

namespace {

// Fields that special code writes, so that no table of the game lists them.
const std::set<std::string> kOthers = {"Saves", "Purses", "PursesOfSavings", "Till", "GameModelDataGameDataModelKey",
                                       ProgressDocuments::OwedScenesField, "GameOtherStringDataPrefixTotalLifeCount",
                                       // These two are written by earlier versions of the game.
                                       "GameOtherStringDataPrefixOwedEpisodeCompletions",
                                       "GameOtherStringDataPrefixSpinnerOwedSpins"};

Json::Node ReadKinds() {
  const std::string file = Setup::ProjectFolder() / "content/settings/document-rules.json";
  return Json::Parse(ReadWholeFile(file).value_or(""), "document-rules.json");
}

// The server refuses fields that document-rules.json doesn't list. So the file must list every field that the game
// writes, and no others.
TEST(DocumentKinds, MatchEveryFieldThatTheGameWrites) {
  LBUserDetail player;
  player.DisplayName = "Ann";
  player.TeamTournamentRounds = player.TeamTreasureRounds = "[]";
  TeamDetail team;
  team.TeamName = "Bakers";
  team.FormerUserIDs = "7";
  std::map<std::string, Fields> written = {{"FBLeaderBoardNew/LeaderBoard/LBData/{id}", player.ToDictionary()},
                                           {"FBLeaderBoardNew/LeaderBoard/LBTeam/{team}", team.ToDictionary()}};
  for (const SavedValues::Value& value : SavedValues::All()) {
    const FieldValue greatest = value.place.isText ? FieldValue("text") : FieldValue(SavedValues::LargestCount);
    written[Concat("UserGameProgressData/{id}/Data/", value.place.document)][value.Field()] = greatest;
  }

  const Json::Node kinds = ReadKinds();
  const DocumentRules rules(kinds);
  for (const auto& [kind, fields] : written) {
    const std::string path = Strings::Replace(Strings::Replace(kind, "{id}", "7"), "{team}", "7");
    for (const auto& [name, value] : fields) {
      const Document document{CloudResult::Found, path, Fields{{name, value}}};
      EXPECT_TRUE(rules.CanHold({.path = path}, document, DateTime::FromUnix(0)))
          << "document-rules.json: " << kind << " lacks " << name;
    }
    for (const Json::Node& field : kinds[kind]["has"]) {
      const std::string& name = field.Key();
      EXPECT_TRUE(fields.contains(name) || kOthers.contains(name) || name.find('{') != name.npos)
          << kind << " has " << name << ", which nobody writes";
    }
  }
}

// Other players only see the start of very long texts. But the quest record must always be complete, or the team mates
// couldn't count its stars.
TEST(DocumentKinds, ShowTeamMatesTheWholeQuestRecordOfAFullTeam) {
  constexpr int kQuests = 12, kTeamSize = 50, kOldRecords = 4;
  const std::string team = "1234567", photo(500, 'W');
  TeamQuestPlayerPrefs quests{.EventStartDate = INT64_MAX, .currentTeamID = team, .mates = TeamQuestPlayerPrefs::Ids()};
  for (int i = 1; i <= kQuests; ++i) {
    quests.AddDoneTask(Concat("TeamQuest_", i));
    quests.OnRewardCollected(Concat("TeamQuest_", i));
  }
  for (int i = 0; i < kTeamSize; ++i) quests.mates->push_back(Concat(1000000 + i));
  quests.brought.assign(kOldRecords, {INT64_MAX, team, kQuests});
  LBUserDetail player;
  player.DisplayName = "Ann";
  player.GoogleProfileUrl = player.FBProfilePicUrl = photo;
  player.TeamQuestPrefsDatastring = Json::Write(quests);

  const Document record{CloudResult::Found, "FBLeaderBoardNew/LeaderBoard/LBData/7", player.ToDictionary()};
  const Document seen = DocumentRules(ReadKinds()).AsSeenBy("8", record, false);
  EXPECT_EQ(seen[LBUserDetail::TeamQuestPrefsDatastring_Path].Text(), player.TeamQuestPrefsDatastring);
}

}  // namespace
