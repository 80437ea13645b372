#pragma once

#include "engine/motion/Tween.h"
#include "engine/time/Routine.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/shell/popups/GamePopup.h"

class NewProfilePicScript;
class ProfilePictureController;
class Text;
class ThemeChanger;

// One player's profile: the player's own, with those who have looked at it, or another's, with the ways to befriend
// him.
class NewAboutProfilePopup final : public GamePopup {
 public:
  // The newest one.
  static inline Ref<NewAboutProfilePopup> instance;

  static void Describe(Description<NewAboutProfilePopup>& type);

  // Fills the popup that has been shown.
  void OpenPopup(UserPtr record);
  void ClosePopup() { Close(); }
  void Set(Callback<> open, Callback<> close);
  void SetUserDetail();
  void Reload();
  void SetData();
  void RefreshProfile();
  // For the editor, when it closes.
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

  // Each id once, without the owner's.
  static std::vector<std::string> GetViewsUserList(std::string_view idString, std::string_view ownerId);
  static std::string AddViewedUser(const std::string& OldString, const std::string& ViewedUserID);

  void OnCreated() override { instance = this; }
  void OnClose() override;

 private:
  // True means stop.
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
  // Optional, and never shown.
  Ref<GameObject> DropBtn;
  // The viewers in the bubble, and the first of them again beside their number.
  std::vector<Ref<ProfilePictureController>> profilePictures;
  std::vector<Ref<ProfilePictureController>> viewerFaces;

  UserPtr user;
  // The player has left for the editor.
  bool isActive = false;
  std::vector<UserPtr> ViewedUserList;
  int initalIndex = 0;
  Tween s;
  Running changingPlayer;
  Callback<> onOpen;
  Callback<> onClose;
};
