#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"

class Signals;
class SmallPopAssetDownload;

struct DownloadButtonState {
  static void Describe(Description<DownloadButtonState>& type);

  int AreaID = 0;
  Ref<GameObject> Button;
};

// The main screen's buttons for areas that the story has passed, but that must still be downloaded or updated. A
// pressed button becomes a small progress bar. The downloads run one after the other.
class DownloadCanvasScript final : public Component {
 public:
  static constexpr char AssetBundleSmallPop[] = "AssetBundleSmallPop/SmallDownloadPop";

  static inline Ref<DownloadCanvasScript> Instance;
  static inline bool IsDownloadRunning = false;
  static void Describe(Description<DownloadCanvasScript>& type);

  void OnEnabled() override;
  void OnStart() override;
  // Shows the buttons only while the main screen shows its other buttons.
  void OnUpdate() override;
  void OnDisabled() override { subscriptions.reset(); }
  void OnDestroyed() override;

  void OnDownloadClick(int area);
  void CheckForDownloadButton();
  void HideDownloadButton();
  void OnMainSceneLoaded() { CheckForDownloadButton(); }
  void OnCutsceneSignal(bool starts);
  void GenerateSmallDownloadPop(int area, GameObject& button);
  void DestroyThisCanvas();
  // These two are for the developer tools.
  void CheckAreaCache() const;
  void CheckForDownloadPop() {}

  std::vector<DownloadButtonState> Buttons;
  int MaxAreasInGame = 0;
  // The number of downloads that are running or waiting.
  int RunningDowload = 0;
  int TestCheckAreaCacheID = 0;
  // Whether a button was visible at the start.
  bool KeepAliveCanvas = false;
  // Whether a download has ended during a cutscene.
  bool isNewAreaDownloaded = false;

 private:
  // Owns the event handlers. Deleting it removes them all.
  struct Subscriptions : Tracked {};

  void Subscribe();
  Routine NoteVisibleButtons();
  Routine DownloadInTurn(int area, Ref<GameObject> button, Ref<SmallPopAssetDownload> widget);
  void EndTurn(GameObject& button, SmallPopAssetDownload& widget);

  Ref<Signals> _signalBus;
  std::unique_ptr<Subscriptions> subscriptions;
  bool isCutsceneRunning = false;
};
