#pragma once

#include "game/services/accounts/records/TeamDetail.h"
#include "game/social/community/PopupView.h"

class InputField;
class List;

// A given set of teams, as a ranking or as join rows, that can be narrowed down by name.
class FindTeamPopup final : public PopupView {
 public:
  static inline Ref<FindTeamPopup> THIS;

  static void Describe(Description<FindTeamPopup>& type);
  // An empty keyword is in every name.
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
  // The paths of the two kinds of row.
  std::string topTeamTemplate;
  std::string jointeamPlayerTemplate;
  Ref<Button> SearchBtn;
  Ref<InputField> FindNameInputField;
  Ref<GameObject> NoRecordFound;
  std::vector<TeamPtr> teams;
  // The places in `teams` of those that pass the filter.
  std::vector<int> shown;
};
