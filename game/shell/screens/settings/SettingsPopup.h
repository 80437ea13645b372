#pragma once

#include <string>
#include <string_view>

#include "game/shell/popups/GamePopup.h"

class Image;
class Text;
struct Sprite;

// The settings: switches, the player's profile, and buttons for language, help, the account and web pages.
class SettingsPopup final : public GamePopup {
 public:
  enum class Downloadingstate { DownlaodedAll = 0, DownloadRunning = 1, NotDownloaded = 3 };

  static inline Ref<SettingsPopup> instace;
  static void Describe(Description<SettingsPopup>& type);

  void OnCreated() override;
  void OnEnabled() override;
  void OnStart() override;
  void OnClose() override;

  // Flips the switch with this key and updates all rows. In the template, the switch's row must have the key as its
  // name.
  void Flip(const std::string& key);
  // These three flip their switch if `IsChangeState` is true, and then update all rows. They do more than store a
  // value, so Flip can't replace them.
  void OnSoundButtonClicked(bool IsChangeState);
  void OnMusicButtonClicked(bool IsChangeState);
  void OnNotificationButtonClicked(bool IsChangeState);

  void SetProfile();
  // Moves the window aside while a banner ad is shown.
  void OnBannerAdShow(bool value);

  void MultiLanguageButtonClick();
  void RateUsBtnClicked();
  void OnSupportButtonClicked();
  void OnSocialButtonClicked();
  void EditProfilePictureClick();
  void OpenMiniLoginPopup();

  void CopyUserIDToClipboard();
  void OnDeleteButtonClick();
  void OnSyncButtonClick();

  void RestorePurchases();
  void OnTransactionsRestored(bool success, std::string_view error);
  void OnRestoreSucessfullyAdsCalled();

  void DownloadAllButtonClicked();
  void SetDownloadButtonView();

  // These three open the same web page, the privacy policy.
  void OpenWhatsApp() { OnPrivacyPolicyButtonCLicked(); }
  void OnTermsAndServicesClick() { OnPrivacyPolicyButtonCLicked(); }
  void OnPrivacyPolicyButtonCLicked();
  void OnDiscordTextLinkClicked();
  void OnMoreAppsClick();
  void OnNativeShareClicked();

 private:
  void Present();
  void ShowSwitches();
  ::PopupManager& ManagerForChild();

  Ref<GameObject> _mainObject;
  Ref<GameObject> downloadNeededView;
  Ref<GameObject> downloadedView;
  Ref<Image> downloadAllButton;
  std::shared_ptr<const Sprite> blueButtonSprite;
  std::shared_ptr<const Sprite> greenButtonSprite;
  Ref<GameObject> DeleteDataButton;
  Ref<GameObject> syncButton;
  Ref<GameObject> ProfilePicController;
  Ref<GameObject> ProfileButton;
  Ref<Text> PlayerName;
  Ref<Text> PlayerID;
  Ref<Image> ProfilePlayerImage;
  Ref<Image> ProfileBoarderImage;
  Ref<GameObject> m_buttonRef;
  // The app store's id of the product that removes ads.
  std::string noAdsProduct;
  std::string TM_DownloadedAlready = "Already Downloaded All Episodes";
  std::string TM_DownloadingAlready = "Downloading already Running!";
  Downloadingstate downloadstate = Downloadingstate::DownlaodedAll;
  bool hasStarted = false;
};
