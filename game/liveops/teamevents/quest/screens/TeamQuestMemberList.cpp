#include "game/liveops/teamevents/quest/screens/TeamQuestMemberList.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "game/liveops/common/RankingRow.h"
#include "game/liveops/teamevents/quest/TeamQuestEventCalculationData.h"
#include "game/services/accounts/players/CurrentUser.h"

REGISTER(TeamQuestMemberList);

void TeamQuestMemberList::Describe(Description<TeamQuestMemberList>& type) {
  using Self = TeamQuestMemberList;
  type.Field("teamQuestTeamMemberDetailsTemplate", &Self::teamQuestTeamMemberDetailsTemplate)
      .Field("scroll", &Self::scroll)
      .Field("notContributingUsersMessageParent", &Self::notContributingUsersMessageParent)
      .Field("myPersistantMemberDetailUI", &Self::myPersistantMemberDetailUI)
      .Call("OnScrollUpdate_TeamMemberScoreDetail", &Self::OnScrollUpdate_TeamMemberScoreDetail);
}

RankingRow& TeamQuestMemberList::Row(size_t index) {
  std::vector<Ref<RankingRow>>& rows = generatedTeamQuestTeamMembersObjects;
  GameObject& content = scroll->Content()->Object();
  while (rows.size() <= index) rows.push_back(teamQuestTeamMemberDetailsTemplate->Spawn(&content).Get<RankingRow>());
  return *rows[index];
}

void TeamQuestMemberList::Show(const TeamQuestEventCalculationData& standings) {
  for (const Ref<RankingRow>& row : generatedTeamQuestTeamMembersObjects) row->Object().SetActive(false);
  myRealteamQuestTeamMemberObject = nullptr;
  const auto contributes = [&](const UserPtr& member) {
    return std::ranges::count(standings.eventRewardableParticipants, member) > 0;
  };
  std::vector<UserPtr> members = standings.SortedByStars(standings.eventAllParticipants);
  std::ranges::stable_partition(members, contributes);

  for (int index = 0; index < int(members.size()); ++index) {
    const UserPtr& member = members[index];
    const bool isMine = member->ID == CurrentUser::User()->ID;
    const auto fill = [&](RankingRow& row) {
      row.Show(member, index, standings.GetTotalStarsEarnedBy(*member), isMine);
      row.SetRank(index + 1, contributes(member));
    };
    fill(Row(index));
    if (!isMine) continue;
    fill(*myPersistantMemberDetailUI);
    myRealteamQuestTeamMemberObject = Row(index).Object().Get<Rect>();
  }
  const size_t contributors = standings.eventRewardableParticipants.size();
  notContributingUsersMessageParent->SetActive(contributors < members.size());
  notContributingUsersMessageParent->SetSibling(int(contributors));
  Layout::SettleNow(*scroll->Content());
  scroll->ScrollTo({});
  OnScrollUpdate_TeamMemberScoreDetail();
}

void TeamQuestMemberList::OnScrollUpdate_TeamMemberScoreDetail() {
  // The player's row counts as visible if less than this is out of sight. So small a difference is only a rounding
  // error.
  constexpr float kSlack = 1;
  GameObject& pinned = myPersistantMemberDetailUI->Object();
  if (!myRealteamQuestTeamMemberObject) return pinned.SetActive(false);
  const Box view = Object().Get<Rect>()->LocalBox();
  const Box own = myRealteamQuestTeamMemberObject->BoxIn(Object());
  const float y = std::clamp(own.Center().y, view.min.y + own.Height() / 2, view.max.y - own.Height() / 2);
  pinned.SetActive(std::abs(y - own.Center().y) > kSlack);
  pinned.Get<Rect>()->SetAnchoredPosition({0, y});
}
