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

// The start screen. It waits for the player's data, loads the main scene behind itself, and offers a play button,
// with or without the ads of the session's start. Play fades over to the main scene and unloads this one.
class Preloader final : public Component {
 public:
  // While it is set, popups belong into the container that SetPreloaderCanvasContainerActive turns on.
  static inline Ref<Preloader> Instance;
  static void Describe(Description<Preloader>& type);
  // False until the choice of language has been offered, which is so on the very first start.
  static bool IsFirstTimeNotOpen();

  void OnCreated() override;
  void OnStart() override;
  void OnDestroyed() override;

  void OnMainSceneReady(const SceneReadySignal& signal);
  // Offers the play button, on the first start behind the choice of language, whose closing calls `closeAction`.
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
  // In place of the play button: the game behind this screen is not the player's own yet.
  Routine AwaitProgress();
  void HideLoadingSigns();
  // What keeps the game from starting, in place of the bar.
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
