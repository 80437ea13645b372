#pragma once

#include <string>
#include <string_view>

#include "game/shell/popups/GamePopup.h"

class Image;
class Text;
struct Sprite;

// The switches, the player's profile, and the ways to language, help, account and the outside pages.
class SettingsPopup final : public GamePopup {
 public:
  enum class Downloadingstate { DownlaodedAll = 0, DownloadRunning = 1, NotDownloaded = 3 };

  static inline Ref<SettingsPopup> instace;
  static void Describe(Description<SettingsPopup>& type);

  void OnCreated() override;
  void OnEnabled() override;
  void OnStart() override;
  void OnClose() override;

  // The switch whose key this is, and whose row is called like it.
  void Flip(const std::string& key);
  // These do more than store. With `IsChangeState` they flip theirs; then all show what holds.
  void OnSoundButtonClicked(bool IsChangeState);
  void OnMusicButtonClicked(bool IsChangeState);
  void OnNotificationButtonClicked(bool IsChangeState);

  void SetProfile();
  // Makes room for a banner.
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

  // WhatsApp, terms and privacy lead to one document.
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
  // The store's id of the purchase that removes the ads.
  std::string noAdsProduct;
  std::string TM_DownloadedAlready = "Already Downloaded All Episodes";
  std::string TM_DownloadingAlready = "Downloading already Running!";
  Downloadingstate downloadstate = Downloadingstate::DownlaodedAll;
  bool hasStarted = false;
};
