#pragma once

#include "game/startup/delivery/screens/BundleDownloadPopup.h"

// Downloads all missing level packs, one after the other.
class LevelBundleDownloadPopup final : public BundleDownloadPopup {
 public:
  static void Describe(Description<LevelBundleDownloadPopup>& type);

  void StartDownload();
  // Shows the popup as an update, without a close button.
  void ShowUpdatePopup();
  void CloseThisPopup(bool /*CheckState*/) override { Close(); }

 private:
  Routine DownloadAllPacks();
  Routine Download(int level, float PlusFactor, int DivideFactor);
  void UpdateDownloadText();

  Ref<Text> LevelDownloadTextInfo;
  Ref<Text> currentLevelText;
  int TotalLevelBundleToDownload = 0;
  int TotalLevelBundleDownloaded = 0;
};
