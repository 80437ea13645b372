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

// The map's buttons for areas that the story has passed and the device lacks. A pressed one turns into a small bar;
// their downloads take turns.
class DownloadCanvasScript final : public Component {
 public:
  static constexpr char AssetBundleSmallPop[] = "AssetBundleSmallPop/SmallDownloadPop";

  static inline Ref<DownloadCanvasScript> Instance;
  static inline bool IsDownloadRunning = false;
  static void Describe(Description<DownloadCanvasScript>& type);

  void OnEnabled() override;
  void OnStart() override;
  // The buttons come and go with those of the home.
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
  // For the developer's panels.
  void CheckAreaCache() const;
  void CheckForDownloadPop() {}

  std::vector<DownloadButtonState> Buttons;
  int MaxAreasInGame = 0;
  // Downloads that were asked for and have not ended.
  int RunningDowload = 0;
  int TestCheckAreaCacheID = 0;
  // A button was visible at the start.
  bool KeepAliveCanvas = false;
  // A download has ended during a cutscene.
  bool isNewAreaDownloaded = false;

 private:
  // Owns the handlers, so that they all end with it.
  struct Subscriptions : Tracked {};

  void Subscribe();
  Routine NoteVisibleButtons();
  Routine DownloadInTurn(int area, Ref<GameObject> button, Ref<SmallPopAssetDownload> widget);
  void EndTurn(GameObject& button, SmallPopAssetDownload& widget);

  Ref<Signals> _signalBus;
  std::unique_ptr<Subscriptions> subscriptions;
  bool isCutsceneRunning = false;
};
