#include <gtest/gtest.h>

#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"
#include "tests/support/EngineTest.h"

namespace {

using CloudRecords = EngineTest;

TEST_F(CloudRecords, APlayersNumbersThatDoNotFitBecomeZero) {
  const std::pair<FieldValue, int> cases[] = {{42, 42}, {"12", 12}, {12.5, 0}, {"ten", 0}, {int64_t(1) << 40, 0},
                                              {{}, 0}};
  for (const auto& [stored, level] : cases) EXPECT_EQ(LBUserDetail({{"ReachLevel", stored}}, "p1").ReachLevel, level);
}

TEST_F(CloudRecords, WhatAPlayersDocumentLacksIsWrittenBackAsNullUntilItIsSet) {
  LBUserDetail ann({{"ID", "other"}, {"DisplayName", "Ann"}, {"IsVIP", "true"}, {"TrmScore", 5}, {"TeamID", " "}},
                   "p1");
  EXPECT_TRUE(ann.ID == "p1" && ann.IsVIP && !ann.IsActive && ann.TeamTournamentScore == 0);
  ann.Slogan = "Bake on";
  const Fields written = ann.ToDictionary();
  EXPECT_EQ(written.size(), 61u);
  EXPECT_TRUE(written.at("Country").IsNull());
  EXPECT_EQ(written.at("Slogan"), "Bake on");
  EXPECT_EQ(written.at("TeamID"), "");
  EXPECT_EQ(LBUserDetail({{"Country", ""}}, "p1").Country, GameUtilities::GetCurrentCountry());
  EXPECT_EQ(LBUserDetail().ToDictionary().at("Country"), "India");
}

TEST_F(CloudRecords, ATeamsDefaultsFillEmptyTextsButNotMissingOnes) {
  const TeamDetail read({{"TeamID", "7"}, {"Country", ""}, {"Member", 12.5}}, "9");
  EXPECT_EQ(read.TeamID + read.Country + read.TeamType, "7India");
  EXPECT_EQ(read.Member, 0);
  EXPECT_EQ(TeamDetail(TeamDetail().ToDictionary(), "").ToString(), TeamDetail().ToString());
}

TEST_F(CloudRecords, PathsOpenWithTheGateAndRefuseIdsThatWouldLeadElsewhere) {
  Tracked listener;
  int calls = 0;
  FirebaseInit::AddFirebaseInitAction(&listener, [&] { ++calls; });
  EXPECT_FALSE(FirebaseDocumentPaths::GetLBUserData("57"));
  FirebaseInit::InitFirebase();
  FirebaseInit::InitFirebase();
  Advance(1);
  FirebaseInit::AddFirebaseInitAction(&listener, [&] { ++calls; });
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(FirebaseDocumentPaths::GetChatUserDoc("3", "57").Path(),
            "FBLeaderBoardNew/LeaderBoard/LBChat/3/Messages/57");
  for (const char* const id : {"", ".", "..", "a/b/c"}) {
    EXPECT_FALSE(FirebaseDocumentPaths::GetLBUserData(id)) << id;
    EXPECT_FALSE(FirebaseDocumentPaths::GetChatUserDoc(id, "57")) << id;
  }
}

}  // namespace
