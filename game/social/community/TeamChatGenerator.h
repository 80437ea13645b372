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

// Opens the social screens from the main screen: the community popup, the rankings, the mailbox and the profile editor.
// Creates the team module, the template "TeamChat/TeamChat". Also shows the team's badge and the number of waiting
// lives on the HUD.
class TeamChatGenerator final : public Component {
 public:
  static constexpr char kModulePath[] = "TeamChat/TeamChat";
  static constexpr char kLockedTerm[] = "It will unlock at level-11";

  static inline Ref<TeamChatGenerator> instance;
  // The stored number of waiting lives was written or deleted.
  static inline Event<> OnWaitingLivesChanged;

  static void Describe(Description<TeamChatGenerator>& type);

  // Opens the community popup.
  void LeaderBoardCommonClick();
  // Called by the button of the rankings. Opens them, and then loads players and teams for them.
  void RankingClick();
  void GenerateTeamsAndPlayersPop();
  // Shows the newest data in the rankings. If they are not open, says that they are locked.
  void NewLeaderBoardClick();
  void MailBoxPanelOn();
  void EditProfileOn();

  void SetInboxLivesCount(int count);
  void ButtonState(bool state);
  void UpdateTeamIcon();

  // Creates the team module, and then calls `created` with it. Does nothing if the module already exists.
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
