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

// The main scene's profile menu. It is no popup: it moves by itself, and popups open above it.
class UserPanel final : public Component {
 public:
  static inline Ref<UserPanel> instance;
  // When it has gone; when it begins to open.
  static inline Event<> userPanelCloseAction;
  static inline Event<> userPanelOpenAction;
  static void Describe(Description<UserPanel>& type);
  // What the device knows of a player who is not signed in.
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
  // Waits for the signed-in player's record.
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
  // The panel waits beneath it.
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
  // A button has started something that is not over, and the panel has not been closed or opened since.
  bool isClick = false;
  // Hiding brings the HUD back.
  bool IsShowBtnCall = true;
};
