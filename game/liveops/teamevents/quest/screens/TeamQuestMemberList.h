#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"

class RankingRow;
class Rect;
class Scroll;
class TeamQuestEventCalculationData;
class Template;

// The team's members, sorted by stars. If the player's own row is scrolled out of sight, a copy of it appears at the
// list's edge.
class TeamQuestMemberList final : public Component {
 public:
  static void Describe(Description<TeamQuestMemberList>& type);

  void Show(const TeamQuestEventCalculationData& standings);
  void OnScrollUpdate_TeamMemberScoreDetail();

 private:
  RankingRow& Row(size_t index);

  std::shared_ptr<const Template> teamQuestTeamMemberDetailsTemplate;
  Ref<Scroll> scroll;
  Ref<GameObject> notContributingUsersMessageParent;
  // The copy of the player's row. It must be a child of this object, which is as large as the visible part of the list.
  Ref<RankingRow> myPersistantMemberDetailUI;

  std::vector<Ref<RankingRow>> generatedTeamQuestTeamMembersObjects;
  Ref<Rect> myRealteamQuestTeamMemberObject;
};
