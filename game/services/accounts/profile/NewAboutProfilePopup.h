#pragma once

#include "engine/motion/Tween.h"
#include "engine/time/Routine.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/shell/popups/GamePopup.h"

class NewProfilePicScript;
class ProfilePictureController;
class Text;
class ThemeChanger;

// Shows a player's profile. In their own profile, players see who has looked at it. In somebody else's, they can add or
// remove that player as a friend, and chat.
class NewAboutProfilePopup final : public GamePopup {
 public:
  // The popup that was created last.
  static inline Ref<NewAboutProfilePopup> instance;

  static void Describe(Description<NewAboutProfilePopup>& type);

  // Fills the popup with this player's profile. Call this after the popup was shown.
  void OpenPopup(UserPtr record);
  void ClosePopup() { Close(); }
  void Set(Callback<> open, Callback<> close);
  void SetUserDetail();
  void Reload();
  void SetData();
  void RefreshProfile();
  // Call this after the profile editor has closed. Refreshes the profile if the player had opened the editor from here.
  void OnIfProfileActive();

  void OnCopyButtonCLick();
  void EditProfileClick();
  void AddFriendClick();
  void RemoveFriendClick();
  void ChatClick();
  void DropInClick() { CheckCommonConditions(); }
  void ViewsClick();
  void ViewClick(int index);
  void LoginDateClick() { OpenSincePopup(); }
  void TeamIconClick();

  // Returns each id in the list once, without the owner's.
  static std::vector<std::string> GetViewsUserList(std::string_view idString, std::string_view ownerId);
  static std::string AddViewedUser(const std::string& OldString, const std::string& ViewedUserID);

  void OnCreated() override { instance = this; }
  void OnClose() override;

 private:
  // Returns true if a press must be ignored, because the player is offline or signed out, or because no profile is
  // shown.
  bool CheckCommonConditions() const;
  bool IsUserFriend() const;
  bool IsAlreadyRequestSent() const;
  static bool IsFacebookFriends(const std::string& userId);

  void ShowStatistics();
  void ShowTeam();
  void ShowFriendButtons(bool isOwn);
  void RemoveFriend();
  void FollowFriendChange(const Promise<bool>& change, std::string toast);
  void RecordView();
  void UpdateProfileViewUI();
  void FindViewers();
  void ShowViewers(const std::vector<Ref<ProfilePictureController>>& slots);
  size_t GetViewIndex(size_t i) const { return (i + initalIndex) % ViewedUserList.size(); }
  void OpenViewPopup();
  void OpenSincePopup() { PlayBubble(*SinceLoginPop); }
  void PlayBubble(GameObject& bubble);
  void CollapseBubbles();
  Routine WaitForOpen(UserPtr record);

  Ref<Image> ProfilePic;
  Ref<Image> Frame;
  Ref<Image> genderImage;
  Ref<Image> zodiacImage;
  Ref<Image> TeamIcon;
  Ref<NewProfilePicScript> newProfile;
  Ref<ThemeChanger> ProfileNameThemeChanger;
  Ref<Text> ProfileName;
  Ref<Text> UserID;
  Ref<Text> LogInDate;
  Ref<Text> SinceLoginText;
  Ref<Text> LevelText;
  Ref<Text> HelpsMade;
  Ref<Text> HelpsReceived;
  Ref<Text> TruckCompleted;
  Ref<Text> SetCompleted;
  Ref<Text> CardFound;
  Ref<Text> WinStreak;
  Ref<Text> Country;
  Ref<Text> ViewsText;
  Ref<Text> TeamName;
  Ref<Text> TeamDescription;
  Ref<GameObject> TeamBlock;
  Ref<GameObject> EditBtn;
  Ref<GameObject> RemoveBtn;
  Ref<GameObject> AddBtn;
  Ref<GameObject> ChatBtn;
  Ref<GameObject> RequestSentBtn;
  Ref<GameObject> Views;
  Ref<GameObject> SinceLoginPop;
  Ref<GameObject> ViewUsersPop;
  // May be null. The popup always hides this button.
  Ref<GameObject> DropBtn;
  // These two show the players who have looked at the profile. The first list is in the bubble that ViewsClick opens.
  // The second shows a few of the same players beside the number of views.
  std::vector<Ref<ProfilePictureController>> profilePictures;
  std::vector<Ref<ProfilePictureController>> viewerFaces;

  UserPtr user;
  // True after the player has opened the profile editor from here.
  bool isActive = false;
  std::vector<UserPtr> ViewedUserList;
  int initalIndex = 0;
  Tween s;
  Running changingPlayer;
  Callback<> onOpen;
  Callback<> onClose;
};
