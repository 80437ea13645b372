#pragma once

#include "game/startup/delivery/screens/BundleDownloadPopup.h"
#include "game/startup/delivery/screens/DownloadReport.h"

// Downloads one area, or all that are missing. Each area's story video comes first, then its room. If the player's
// present room is updated, the popup starts by itself and restarts the game at the end.
class AllBundleDownloadPopup final : public BundleDownloadPopup, public DownloadReport {
 public:
  static constexpr char CaptionAssets[] = "Downloading... {0}/{1}";
  static constexpr char CaptionAssets2[] = "fetching game Task Assets...";

  // Set this before you queue the popup. It then starts to download the active area as soon as it is shown.
  static inline bool IsAutoDownload = false;
  static void Describe(Description<AllBundleDownloadPopup>& type);

  void OnEnabled() override;
  void OnDisabled() override;
  void OnQuit() override;

  void StartDownload();
  // Downloads the area `SpecificArea`.
  void StartCurrentAreaDownload();
  // Starts to download the active area if it is missing or outdated.
  void AutoDownloadEpisode();
  void ShowUpdatePopup();
  // Leaves only the button for the active area.
  void SetSingleAreaDownload();
  // Adds a button that downloads only this area, if it is missing or outdated.
  void SetSpecificArea(int area);
  // `CheckState` is true if everything has been downloaded.
  void CloseThisPopup(bool CheckState) override;

  // True if the download replaces the room that the player is in. The game must then restart.
  bool isReloadScene = false;

 private:
  // Whether the active area is already on the device, so that its download is an update.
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
  // The number of bundles: two for each area.
  int TotalAreaToDownload = 0;
  int TotalAreaDownloaded = 0;
  int SpecificArea = 0;
  std::optional<int> areaUnderWay;
};
