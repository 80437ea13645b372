#include "game/liveops/contests/duel/DavazuzevIvezaRecords.h"

void DavazuzevIvezaUser::Describe(Description<DavazuzevIvezaUser>& type) {
  using Self = DavazuzevIvezaUser;
  type.Field("UserID", &Self::UserID)
      .Field("DisplayName", &Self::DisplayName)
      .Field("Avtar", &Self::Avtar)
      .Field("Frame", &Self::Frame)
      .Field("StartScore", &Self::startScore)
      .Field("ReachScore", &Self::ReachScore)
      .Field("Rank", &Self::Rank)
      .Field("LevelTime", &Self::LevelTime);
}

void DavazuzevIvezaUsersClass::Describe(Description<DavazuzevIvezaUsersClass>& type) {
  using Self = DavazuzevIvezaUsersClass;
  type.Field("StartDate", &Self::StartDate)
      .Field("End30MinTime", &Self::End30MinTime)
      .Field("TotalMinutes", &Self::TotalMinutes)
      .Field("IsClaimed", &Self::IsClaimed)
      .Field("CurrentUser", &Self::CurrentUser)
      .Field("OpponentUser", &Self::OpponentUser);
}

void DavazuzevIveza_Scriptable::Describe(Description<DavazuzevIveza_Scriptable>& type) {
  using Self = DavazuzevIveza_Scriptable;
  type.Field("FreeStartEventReward", &Self::FreeStartEventReward)
      .Field("EventRewardsList", &Self::EventRewardsList)
      .Field("PlayBackTimerTime", &Self::PlayBackTimerTime);
}
