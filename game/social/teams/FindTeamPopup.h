#pragma once

#include "game/services/accounts/records/TeamDetail.h"
#include "game/social/community/PopupView.h"

class InputField;
class List;

// Lists the teams from SetData, as a ranking or as teams to join. The player can filter them by name. Teams to join are
// left out if they have no members, or require a higher level than the player's.
class FindTeamPopup final : public PopupView {
 public:
  static inline Ref<FindTeamPopup> THIS;

  static void Describe(Description<FindTeamPopup>& type);
  // Whether the name contains the keyword. An empty keyword matches every name.
  static bool IsSubStringExist(std::string_view fullName, std::string_view substr);

  void Show() override;
  void SetData(const std::vector<TeamPtr>& teamList, bool chooseTopTeams);
  void SearchClick();
  void SetScroll();
  void FlusData();

  void OnCreated() override;
  void OnPopupOpen() override { Show(); }
  void OnDisabled() override { FlusData(); }

  bool isChooseTopTeams = true;

 private:
  void Filter();
  void SetCell(GameObject& cell, int index);

  Ref<List> scrollView;
  // The templates for a row in the ranking, and for a row with a team to join.
  std::string topTeamTemplate;
  std::string jointeamPlayerTemplate;
  Ref<Button> SearchBtn;
  Ref<InputField> FindNameInputField;
  Ref<GameObject> NoRecordFound;
  std::vector<TeamPtr> teams;
  // The indexes in `teams` of those that match the filter.
  std::vector<int> shown;
};
