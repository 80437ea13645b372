#pragma once

#include <string>
#include <vector>

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "engine/time/Routine.h"

class Image;
class PopupManager;
class Text;

// The main scene's doorway to teams, rankings, the lives mailbox and the profile editor. It makes the team module, and
// owns the team's badge and the mail counter on the HUD.
class TeamChatGenerator final : public Component {
 public:
  static constexpr char kModulePath[] = "TeamChat/TeamChat";
  static constexpr char kLockedTerm[] = "It will unlock at level-11";

  static inline Ref<TeamChatGenerator> instance;
  // The stored number of waiting lives has been written or deleted.
  static inline Event<> OnLivesCountChanged;

  static void Describe(Description<TeamChatGenerator>& type);

  // Opens the community popup.
  void LeaderBoardCommonClick();
  // The ranking button: loads, switches the panel on and opens it.
  void RankingClick();
  void GenerateTeamsAndPlayersPop();
  // Needs the panel to be on.
  void NewLeaderBoardClick();
  void MailBoxPanelOn();
  void EditProfileOn();

  void SetInboxLivesCount(int count);
  void ButtonState(bool state);
  void UpdateTeamIcon();

  // Makes nothing, and calls nobody, when the router is there.
  Routine GenerateTeamChatInScene(Callback<GameObject&> created = {});

  void OnCreated() override;
  void OnStart() override;

  std::string ResourcePath = kModulePath;
  Calls<> GenerateCallback;
  int UnlockedLevelNumber = 11;

 private:
  Routine StartModule();
  Routine EnsureModule();
  Routine WaitForOn(Callback<> callback);
  Routine WaitForCommunityOn();
  Routine WaitForLeaderBoardOn();
  Routine WaitForOnEditProfileData();
  void ShowCount(std::string_view count, bool anyMail);

  Ref<PopupManager> _popupManager;
  Ref<Image> TeamsBadgeOnMainScene;
  Ref<GameObject> MailIndicator;
  std::vector<Ref<Text>> InboxLivesCountTextAr;
  Running editRoutine;
  Running routine;
  Running firstWait;
  Running rankingRoutine;
  bool IsLoadingOnce = false;
};
