#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/startup/boot/ProgressTracker.h"

class Button;
class DataManager;
class GamePopup;
class Image;
class MyTimeManager;
class PopContainer;
class PopupManager;
class Slider;
class Text;
class StorageSizeValidator;
struct SceneReadySignal;

// The start screen. It waits for the player's data and loads the main scene in the background. Then it shows a play
// button, sometimes with ads. A press on it fades over to the main scene.
class Preloader final : public Component {
 public:
  // Null once the start screen is gone. Until then, call SetPreloaderCanvasContainerActive before you show a popup.
  // Otherwise the start screen covers it.
  static inline Ref<Preloader> Instance;
  static void Describe(Description<Preloader>& type);
  // False on the very first start, until the player has been asked for a language.
  static bool IsFirstTimeNotOpen();

  void OnCreated() override;
  void OnStart() override;
  void OnDestroyed() override;

  void OnMainSceneReady(const SceneReadySignal& signal);
  // Shows the play button. On the very first start it also shows the choice of language, and calls `closeAction` when
  // that closes. After a restart, or with `forcePlayClick`, the game usually goes on without a press.
  void AfterLoadingComplete(bool forcePlayClick, Callback<> closeAction);
  void OnPlayButtonClicked();
  void OnAdPlayButtonClick();

  PopupManager& SetPreloaderCanvasContainerActive();
  void OpenLanguagePanel(Callback<> closeAction = {});
  void OpenSettingPanel();
  void OpenDiscordPanel();
  void MoreAppsPanel();
  void OpenTimeMissmatchPanel();
  void SignInButtonClicked();

 private:
  Routine Load();
  Routine AwaitStore();
  Routine LoadMainScene();
  void OnProgressUpdated(const ProgressTracker& progressTracker);
  void ChooseStartFlow();
  // Shows a message instead of the play button until the player's progress has been downloaded.
  Routine AwaitProgress();
  void HideLoadingSigns();
  // Shows the reason why the game can't start yet, instead of the progress bar.
  void ShowAwaited(bool shown);
  void ShowMenu(bool shown);
  GamePopup* ShowPopup(std::string_view name, Callback<> closeAction = {});
  void OnLanguageButton() { OpenLanguagePanel(); }
  void BeginHandOver();
  void HandOver();

  void ShowStartBanner();
  void BannerAdLoadResult(bool isSuccess);
  void OfferStartInterstitial();
  void SecondPlayButtonClick(bool result);

  Ref<StorageSizeValidator> _dataDiskDependency;
  Ref<DataManager> _dataManager;
  Ref<MyTimeManager> _timeManager;
  Ref<PopupManager> _popupManager;
  Ref<Signals> _signalBus;

  Ref<GameObject> TipText;
  Ref<Slider> loadingSlider;
  Ref<Button> playButton;
  Ref<Button> secondPlayButton;
  Ref<Button> saveprogress;
  Ref<GameObject> Canvas;
  Ref<Image> Fade;
  Ref<PopContainer> popContainer;
  Ref<GameObject> settingBtn;
  Ref<GameObject> languageBtn;
  Ref<GameObject> supportBtn;
  Ref<GameObject> moreAppsBtn;
  Ref<GameObject> awaited;
  Ref<Text> awaitedText;

  ProgressTracker _progressTracker{"Preloader"};
  int _areaLeft = 0;
  bool isLanguageOpen = false;
  bool isInterstitialOver = false;
  bool isLeaving = false;
};
