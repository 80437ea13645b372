#pragma once

#include <memory>
#include <string>

#include "engine/cloud/FieldValue.h"

// A team's record: a document in the collection "LBTeam". The objects are shared and never copied.
struct TeamDetail {
  static constexpr char TeamID_Path[] = "TeamID";
  static constexpr char Leader_Path[] = "Leader";
  static constexpr char TeamName_Path[] = "TeamName";
  static constexpr char TeamDESC_Path[] = "TeamDESC";
  static constexpr char Member_Path[] = "Member";
  static constexpr char Country_Path[] = "Country";
  static constexpr char TeamIcon_Path[] = "TeamIcon";
  static constexpr char TeamType_Path[] = "TeamType";
  static constexpr char TeamScore_Path[] = "TeamScore";
  static constexpr char RequiredLevel_Path[] = "RequiredLevel";
  static constexpr char Help_Path[] = "Help";
  static constexpr char TeamRequest_Path[] = "TeamRequest";
  static constexpr char TeamUserIDs_Path[] = "TeamUserIDs";
  static constexpr char FormerUserIDs_Path[] = "FormerUserIDs";
  static constexpr char TrmScore_Path[] = "TrmScore";
  static constexpr char CoLeader_Path[] = "CoLeader";
  static constexpr char LastUpdateTime_Path[] = "LastUpdateTime";

  TeamDetail() = default;
  // Reads a document. If it has a "TeamID", that one is used instead of `teamId`. Missing fields become 0 or empty.
  TeamDetail(const Fields& document, std::string teamId);

  Fields ToDictionary() const;
  std::string ToString() const;

  std::string TeamID;
  std::string Leader;
  std::string TeamName;
  std::string TeamDESC;
  int Member = 0;
  std::string Country = kUsualCountry;
  int TeamIcon = 0;
  // "Public" or "Private".
  std::string TeamType = kUsualType;
  int TeamScore = 0;
  int RequiredLevel = 0;
  int Help = 0;
  int TeamRequest = 0;
  // The members' ids, separated by commas.
  std::string TeamUserIDs;
  // The ids of members who have left recently, also separated by commas. The points that they have won for the team
  // still count at the end of its events.
  std::string FormerUserIDs;
  int TrmScore = 0;
  std::string CoLeader;
  // In Unix seconds.
  int64_t LastUpdateTime = 0;

 private:
  static constexpr char kUsualCountry[] = "India";
  static constexpr char kUsualType[] = "Public";
};

using TeamPtr = std::shared_ptr<TeamDetail>;
