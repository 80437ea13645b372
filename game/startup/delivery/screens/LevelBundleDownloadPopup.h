#pragma once

#include "game/startup/delivery/screens/BundleDownloadPopup.h"

// Downloads every level pack that the device lacks, one after the other.
class LevelBundleDownloadPopup final : public BundleDownloadPopup {
 public:
  static void Describe(Description<LevelBundleDownloadPopup>& type);

  void StartDownload();
  // As an update it has no close button.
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
