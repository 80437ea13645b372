#pragma once

#include "game/startup/delivery/screens/BundleDownloadPopup.h"
#include "game/startup/delivery/screens/DownloadReport.h"

// Downloads every area that the device lacks, or one of them; each as its story video and then its own bundle. As the
// update screen it starts by itself and restarts the game when it is done.
class AllBundleDownloadPopup final : public BundleDownloadPopup, public DownloadReport {
 public:
  static constexpr char CaptionAssets[] = "Downloading... {0}/{1}";
  static constexpr char CaptionAssets2[] = "fetching game Task Assets...";

  // Set before it is queued: it then begins with the active area as soon as it is shown.
  static inline bool IsAutoDownload = false;
  static void Describe(Description<AllBundleDownloadPopup>& type);

  void OnEnabled() override;
  void OnDisabled() override;
  void OnQuit() override;

  void StartDownload();
  // Of SpecificArea.
  void StartCurrentAreaDownload();
  // Begins with the active area, if that is missing.
  void AutoDownloadEpisode();
  void ShowUpdatePopup();
  // Offers the active area only.
  void SetSingleAreaDownload();
  // Offers this area too, if it is missing.
  void SetSpecificArea(int area);
  // True: everything has come.
  void CloseThisPopup(bool CheckState) override;

  // What comes takes the place of the room in which the player stands, so the game begins anew with it.
  bool isReloadScene = false;

 private:
  // The active area is there, and what comes is a newer one.
  static bool IsUpdate();
  void OfferArea(int area, const std::string& label);
  bool Begin();
  Routine DownloadAllAreas();
  Routine DownloadSpecificArea();
  Routine DownloadArea(int area, float plus);
  Routine Download(int area, DownloadStringType kind, float plus, int divide, Callback<> fail);
  void OnBundleFailed();
  Routine Complete();
  void UpdateDownloadText();

  Ref<Text> AreaDownloadTextInfo;
  Ref<Text> currentAreaText;
  Ref<Button> currentAreaButton;
  Ref<Button> AllAreaButton;
  // Two for each area.
  int TotalAreaToDownload = 0;
  int TotalAreaDownloaded = 0;
  int SpecificArea = 0;
  std::optional<int> areaUnderWay;
};
