#pragma once

#include "game/services/accounts/records/LBUserDetail.h"
#include "game/social/community/PopupView.h"
#include "game/social/teams/TeamViews.h"

class RecyclableAboutJoinTeamMembers;

// One team with its members: to join or to ask, or, for the player's own, to leave, edit and clear the chat. It is
// kept after closing.
class AboutJoinTeamPopup final : public PopupView {
 public:
  static inline Ref<AboutJoinTeamPopup> THIS;
  // The popup shows the player's own team.
  static inline bool IsViewTeam = false;

  static void Describe(Description<AboutJoinTeamPopup>& type);

  // Reads the team's members behind the loader, then opens.
  static void OpenFor(const TeamPtr& team, float pause = 0);
  // Opens a team for a player who could join it; else a toast says why not.
  static void OpenForJoining(const TeamPtr& team);
  static bool IsSubStringExist(std::string_view fullName, std::string_view substr);

  // Does nothing while the popup is not shown.
  void SetData(const TeamPtr& teamdetail);
  void AboutJoinClick();
  void LeaveClick();
  void ChangeClick();
  void ClearChatHistoryClick();
  void CloseClick() override;
  void OnMyTeamUpdate(const TeamPtr& modifiedTeam);
  void SetBtns();
  void Loading(bool isActive);
  void SetScroll() {}

  void OnCreated() override { THIS = this; }
  void OnEnabled() override;
  void OnDisabled() override;
  void OnPopupOpen() override { Show(); }

 private:
  void ShowRepaired(const TeamPtr& team, const std::vector<UserPtr>& repaired);
  void SetUpJoinButton();
  void ShowRequested(bool requested);
  bool MayJoin() const;
  // Private teams admit only whom those who lead them have invited.
  bool MustAsk() const;
  void RequestToJoin();
  void Join();

  AboutTeam aboutTeam;
  Ref<Button> JoinBtn;
  Ref<Text> joinLabel;
  Ref<Button> RequestingBtn;
  Ref<GameObject> Loader;
  TeamPtr teamDetail;
  // For another team, and for the player's own.
  std::vector<Ref<GameObject>> BtnBlocks;
  Ref<Button> EditBtn;
  Ref<Button> LeaveBtn;
  Ref<Button> ClearChatBtn;
  std::vector<UserPtr> members;
  Ref<RecyclableAboutJoinTeamMembers> RecyclableScrollView;
  // Answers for an earlier filling are dropped.
  int filling = 0;
  bool isJoining = false;
};
