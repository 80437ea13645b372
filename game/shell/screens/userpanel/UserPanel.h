#pragma once

#include <string_view>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/Routine.h"

class Button;
class Group;
class Image;
class PopupManager;
class Text;
struct OfflineUser;

// The menu with the player's profile on the main screen. It isn't a popup: it animates itself, and popups open above
// it.
class UserPanel final : public Component {
 public:
  static inline Ref<UserPanel> instance;
  // The first is raised when the panel has disappeared, the second when it begins to open.
  static inline Event<> userPanelCloseAction;
  static inline Event<> userPanelOpenAction;
  static void Describe(Description<UserPanel>& type);
  // Returns what this device knows about a player who isn't signed in.
  static OfflineUser GetOfflineUser();

  void OnCreated() override { instance = this; }
  void OnStart() override;
  void OnUpdate() override;
  void OnDestroyed() override;

  bool IsUserPanelActive() const;
  bool IsUserPanelOpen() const;
  void ShowPanel();
  void HidePanel();

  void SetProfile();
  void UpdateProfile();
  // Waits until the signed-in player's record is loaded, then shows their picture.
  Routine SetImages();

  void FreeCoinsButton();
  void DailyRewardButton();
  void OpenDailyRewardButton();
  void OpenDailyTask();
  void ClickOnDailyTaskButton();
  void DailyQuestButton();
  void OpenSpinner();
  void PlayTime();
  void InboxButton();
  void MiniGameButton();
  void CardsButton();
  void AchivementButtonClicked();
  void BoosterBagpackButton();
  void SettingButton();
  void OpenProfileChangePopUp();
  void OpenNameSelection();
  void OpenMiniLoginPopup();
  void OpenWhatsApp();
  void DiscordButtonClicked();

 private:
  void ListenToProfile(bool on);
  void ShowProfilePicture();
  void PlayShowMotion();
  float SwellScale() const;
  void PlayHideMotion();
  void HideOwnBanner();
  bool IsBusy() const;
  void HideAndOpen(std::string_view popup);
  // Opens a popup above the panel. The panel stays open.
  void OpenAbove(std::string_view popup, bool isInScene = false);

  Ref<PopupManager> m_popupManager;
  Ref<GameObject> m_mainPanel;
  Ref<Button> m_blackBG;
  Ref<Group> m_canvasGroup;
  Ref<Image> m_profilePic;
  Ref<Image> m_profileFrame;
  Ref<GameObject> profilePictureController;
  Ref<Text> m_name;
  Ref<Text> m_userID;
  Ref<Image> m_GenderImage;
  Ref<Image> m_zodiacSign;
  Ref<GameObject> m_buttonRef;
  Ref<GameObject> achievementNotification;
  Running pictureWait;
  Tween motion;
  // True while something that a button has opened is still open. Most buttons then do nothing. It is reset when the
  // panel opens or closes.
  bool isClick = false;
  // If true, HidePanel shows the buttons of the main screen again.
  bool IsShowBtnCall = true;
};
