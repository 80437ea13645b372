#include "game/startup/boot/Preloader.h"

#include "engine/device/System.h"
#include "engine/files/Assets.h"
#include "engine/inject/Signals.h"
#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/SceneLoad.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/app/GameSettings.h"
#include "game/core/app/SceneNames.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/guards/GameStartData.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/helpers/TimerHelper.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DataManager.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/Switches.h"
#include "game/core/time/MyTimeManager.h"
#include "game/ports/AccountPort.h"
#include "game/ports/AdsPort.h"
#include "game/ports/AnalyticsPort.h"
#include "game/ports/ServerClockPort.h"
#include "game/ports/StoryPort.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/PopContainer.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/screens/reminders/LocalNotificationManager.h"
#include "game/startup/boot/StorageSizeValidator.h"
#include "game/startup/loading/QuitHelper.h"

REGISTER(Preloader);

namespace {

const Switch kLanguageOffered{"LanguageSelect", Switch::OffAtFirst};
constexpr char kStartAdKind[] = "GameStart";
constexpr char kMainCamera[] = "Main Camera";

constexpr std::pair<const char*, float> kSteps[] = {
    {"area_loading", 17}, {"data", 1}, {"injection", 6}, {"mainscene_load", 100}, {"mainscene_wait", 35}};

constexpr float kFirstWait = 0.1f;
constexpr float kBarSeconds = 1.3f;
constexpr float kPlayButtonDelay = 2.36f;
constexpr float kFadeSeconds = 0.75f;
constexpr float kButtonFadeSeconds = 0.15f;
constexpr float kMusicVolume = 0.6f;
constexpr float kAfterInterstitialDelay = 0.1f;
constexpr float kAwaitedLook = 0.5f;
constexpr int kBannerLoaded = 1;

// True after a restart because another window of the game was closed. The start screen then says that the game goes on.
PerApp<bool> hasTakenOver;

// Finds inactive objects too.
GameObject* RootOfActiveScene(std::string_view name) {
  for (const auto& root : Scenes::Active().Roots()) {
    if (root->Name() == name) return root.get();
  }
  return nullptr;
}

bool SecondProviderServes() {
  return AdsPort::Get().IsIronSourceCountry() && AdsPort::Get().Exists(AdProvider::IronSource);
}

}  // namespace

void Preloader::Describe(Description<Preloader>& type) {
  type.Inject(&Preloader::_dataDiskDependency)
      .Inject(&Preloader::_dataManager)
      .Inject(&Preloader::_timeManager)
      .Inject(&Preloader::_popupManager)
      .Inject(&Preloader::_signalBus)
      .Field("TipText", &Preloader::TipText)
      .Field("loadingSlider", &Preloader::loadingSlider)
      .Field("playButton", &Preloader::playButton)
      .Field("secondPlayButton", &Preloader::secondPlayButton)
      .Field("saveprogress", &Preloader::saveprogress)
      .Field("Canvas", &Preloader::Canvas)
      .Field("Fade", &Preloader::Fade)
      .Field("popContainer", &Preloader::popContainer)
      .Field("settingBtn", &Preloader::settingBtn)
      .Field("languageBtn", &Preloader::languageBtn)
      .Field("supportBtn", &Preloader::supportBtn)
      .Field("moreAppsBtn", &Preloader::moreAppsBtn)
      .Field("awaited", &Preloader::awaited)
      .Field("awaitedText", &Preloader::awaitedText)
      .Call("OpenLanguagePanel", &Preloader::OnLanguageButton)
      .Call("OpenSettingPanel", &Preloader::OpenSettingPanel)
      .Call("OpenDiscordPanel", &Preloader::OpenDiscordPanel)
      .Call("MoreAppsPanel", &Preloader::MoreAppsPanel)
      .Call("SignInButtonClicked", &Preloader::SignInButtonClicked);
}

bool Preloader::IsFirstTimeNotOpen() { return kLanguageOffered.IsOn(); }

void Preloader::OnCreated() {
  LocalNotificationManager::NoteReminderGift();
  playButton->Object().SetActive(false);
  secondPlayButton->Object().SetActive(false);
  ShowMenu(false);
  playButton->OnClick.Add(this, &Preloader::OnPlayButtonClicked);
  secondPlayButton->OnClick.Add(this, &Preloader::OnAdPlayButtonClick);
  Instance = this;
  PopContainer::OnWantedInFront.Add(this, [this] { SetPreloaderCanvasContainerActive(); });
}

void Preloader::OnStart() { Run(Load()); }

void Preloader::OnDestroyed() { PopContainer::_instance = nullptr; }

Routine Preloader::Load() {
  System::Current().SetFrameRate(GameSettings::kFrameRate);
  co_await Seconds(kFirstWait);
  Input::SetMultiTouch(false);
  for (const auto& [key, weight] : kSteps) _progressTracker.AddProgress(key, weight);
  if (std::exchange(*hasTakenOver, false)) TipText->Get<::Text>()->SetTerm("start.goesOn");
  Tween::Slide(loadingSlider, 1, kBarSeconds).SetUnscaled();

  System::Current().SetKeepAwake(true);
  if (!_dataDiskDependency->IsSatisfied()) co_await AwaitStore();
  if (InternetChecker::IsConnectedtoInternet()) FirebaseInit::InitFirebase();
  _signalBus->Subscribe(this, &Preloader::OnMainSceneReady);

  Run(_dataManager->WaitForActivation({this, [this] { _progressTracker.UpdateProgress("data", 1); }}));
  // The injection container needs no preparation, so this step is complete at once.
  _progressTracker.UpdateProgress("injection", 1);
  co_await Until([&] { return _areaLeft == 0 && StoryPort::Get().AreQuestsReady() && _timeManager->IsReady(); });
  // Read the cloud save first. Otherwise a player who has played on another device would see the old state, and then
  // the whole game would load again.
  co_await AccountPort::Get().CatchUpWithCloudSave();
  co_await LoadMainScene();
}

// Tells the player why the game can't start, for example because the disk is full, and waits until it can.
Routine Preloader::AwaitStore() {
  ShowAwaited(true);
  while (!_dataDiskDependency->IsSatisfied()) {
    awaitedText->SetText(_dataDiskDependency->Advice());
    co_await UnscaledSeconds(kAwaitedLook);
    _dataDiskDependency->LookAgain();
    if (!_dataDiskDependency->IsOutdated()) continue;
    *hasTakenOver = true;
    QuitHelper::RestartGame("Second window");
    co_await While([] { return true; });
  }
  ShowAwaited(false);
}

Routine Preloader::LoadMainScene() {
  const SceneLoad load = Scenes::Load(SceneNames::kMain, SceneMode::Added);
  load.HoldActivation();
  while (!load.IsBuilt()) {
    _progressTracker.UpdateProgress("mainscene_load", load.Progress());
    co_await NextFrame();
  }
  load.AllowActivation();
  co_await load;
  _progressTracker.UpdateProgress("mainscene_load", 1);
  Scenes::SetActive(SceneNames::kMain);
  if (GameObject* const camera = RootOfActiveScene(kMainCamera)) camera->SetActive(false);
  _signalBus->Subscribe(this, &Preloader::OnProgressUpdated);
}

void Preloader::OnProgressUpdated(const ProgressTracker& progressTracker) {
  if (progressTracker.TrackerName != SceneNames::kMain) return;
  _progressTracker.UpdateProgress("mainscene_wait", progressTracker.GetProgress());
}

void Preloader::OnMainSceneReady(const SceneReadySignal&) {
  _progressTracker.UpdateProgress("mainscene_wait", 1);
  TimerHelper::Clear();
  ServerClockPort::Get().OnMainSceneReady();
  Scenes::SetPriority(Scenes::High);
  Tween::After(this, kPlayButtonDelay, &Preloader::ChooseStartFlow);
}

Routine Preloader::AwaitProgress() {
  HideLoadingSigns();
  ShowMenu(true);
  awaited->SetActive(true);
  while (AccountPort::Get().IsProgressAwaited()) {
    std::string text = Terms::Get("start.awaited");
    if (InternetChecker::IsInternetOff()) text += "\n" + Terms::Get("Please Check Your Internet Connection!");
    awaitedText->SetPlain(text);
    co_await UnscaledSeconds(kAwaitedLook);
  }
  // If the player is still signed in, the progress has arrived, and the game restarts with it.
  if (AccountPort::Get().IsLoggedIn()) co_return;
  awaited->SetActive(false);
  ChooseStartFlow();
}

void Preloader::ChooseStartFlow() {
  if (AccountPort::Get().IsProgressAwaited()) return void(Run(AwaitProgress()));
  using GlobalVariable::CanStartingInterstialAdShowed;
  using GlobalVariable::isStartingFlowAvalible;
  DebugClass::DebugNormalMessage("Preloader.OnMainSceneReady: GlobalVariable.isStartingFlowAvalible ",
                                 isStartingFlowAvalible, ", !GlobalVariable.CanStartingInterstialAdShowed ",
                                 !CanStartingInterstialAdShowed);
  const bool hasAds = GameUtilities::HasAdProvider() && AdsPort::Get().WantsToShowAds() && isStartingFlowAvalible;
  if (!hasAds || CanStartingInterstialAdShowed || !InternetChecker::IsConnectedtoInternet()) {
    return AfterLoadingComplete(false, {});
  }
  CanStartingInterstialAdShowed = true;
  // Show a banner only if it is already loaded. One that came later would move the buttons under the player's finger.
  ShowStartBanner();
  OfferStartInterstitial();
}

void Preloader::AfterLoadingComplete(bool forcePlayClick, Callback<> closeAction) {
  HideLoadingSigns();
  const bool offersSignIn = AccountPort::Get().TakeSignInOffer();
  const bool isRestart = !GameStartData::instance || GameStartData::instance->isGameAlreadyStartOneTime;
  if (isRestart && !offersSignIn) return OnPlayButtonClicked();

  if (!kLanguageOffered.IsOn()) {
    GameUtilities::HideBannerAD();
    kLanguageOffered.Set(true);
    isLanguageOpen = true;
    OpenLanguagePanel(std::move(closeAction));
  }
  playButton->Object().SetActive(true);
  ShowMenu(true);
  AudioManager::Instance->StartMusic(MusicThemeAudioClipEnum::MainScreenMusic, kMusicVolume, true);
  if (offersSignIn) return SignInButtonClicked();
  if (forcePlayClick && !isLanguageOpen) OnPlayButtonClicked();
}

void Preloader::HideLoadingSigns() {
  if (TipText) TipText->SetActive(false);
  if (loadingSlider) loadingSlider->Object().SetActive(false);
}

void Preloader::ShowAwaited(bool shown) {
  TipText->SetActive(!shown);
  loadingSlider->Object().SetActive(!shown);
  awaited->SetActive(shown);
}

void Preloader::ShowMenu(bool shown) {
  for (GameObject* const button : {settingBtn.Get(), languageBtn.Get(), supportBtn.Get(), moreAppsBtn.Get()}) {
    if (button) button->SetActive(shown);
  }
  // Hide this button from signed-in players. They would think that their progress isn't saved.
  const AccountPort& account = AccountPort::Get();
  if (saveprogress) saveprogress->Object().SetActive(shown && !account.IsLoggedIn() && !account.IsProgressAwaited());
}

void Preloader::OnPlayButtonClicked() {
  if (isLeaving) return;
  try {
    BeginHandOver();
    isLeaving = true;
  } catch (const std::exception& error) {
    Log::Error("Exeption in playbutton : ", error.what());
    AnalyticsPort::Get().CrashnlyticException(Concat("Start Play Button click Error , ", error.what()));
  }
}

void Preloader::BeginHandOver() {
  GameUtilities::HideBannerAD();
  MyDB::IsNewGameFirstStart = false;
  if (saveprogress) saveprogress->SetInteractable(false);
  if (MyDB::GetIntData(DBKeys::Level) > 1) GameUtilities::LoadRewardedAd(WatchAdTypes::PlayButton);
  if (GameStartData::instance) GameStartData::instance->isGameAlreadyStartOneTime = true;
  playButton->SetEnabled(false);
  GameDelegates::RaiseOnPlayBtnClicked();
  Fade->Object().SetActive(true);
  Tween::Tint(Fade, Color(0, 0, 0, 1), kFadeSeconds).OnComplete(this, &Preloader::HandOver);
}

void Preloader::HandOver() {
  if (GameObject* const camera = RootOfActiveScene(kMainCamera)) camera->SetActive(true);
  GameObject& fade = Fade->Object();
  fade.SetParent(RootOfActiveScene("MainCanvas"), Keep::Local);
  Tween::Tint(fade, Color(0, 0, 0, 0), kFadeSeconds).OnComplete([&fade] { fade.SetActive(false); });
  Canvas->SetActive(false);
  Scenes::Unload(SceneNames::kPreloader);
  // Wait until the scene's objects have released their pictures.
  Tween::After(fade, 0, [] { Assets::FreeUnused(); });
}

PopupManager& Preloader::SetPreloaderCanvasContainerActive() {
  popContainer->Object().SetActive(true);
  PopContainer::_instance = popContainer;
  _popupManager->UseContainer(popContainer->Object());
  return *_popupManager;
}

GamePopup* Preloader::ShowPopup(std::string_view name, Callback<> closeAction) {
  return SetPreloaderCanvasContainerActive().Show(name, {.callback = std::move(closeAction)});
}

void Preloader::OpenLanguagePanel(Callback<> closeAction) {
  const auto onClosed = [this, closeAction] {
    Tween::Fade(playButton->Object(), 1, kButtonFadeSeconds);
    closeAction();
  };
  GamePopup* const popup = ShowPopup("LanguageSelectPopup", {this, onClosed});
  if (!popup) return;
  popup->Call("OnBannerAdShow", GlobalVariable::LanguageBannerAdStatus == kBannerLoaded);
  // Hide the play button, because it would stick out from under the popup's own button.
  Tween::Fade(playButton->Object(), 0, kButtonFadeSeconds);
}

// Updates the menu when the settings close, because the player may have signed out there.
void Preloader::OpenSettingPanel() {
  ShowPopup("SettingsPopup", {this, [this] { ShowMenu(true); }});
}

void Preloader::OpenDiscordPanel() { ShowPopup("SupportPopup"); }

void Preloader::MoreAppsPanel() {
  AdsPort::Get().HideBannerAd();
  ShowPopup(InternetChecker::IsConnectedtoInternet() ? "MoreAppsPopup" : "NoInternetPopUp");
}

void Preloader::OpenTimeMissmatchPanel() { ShowPopup("TimeChangedPopUp"); }

void Preloader::SignInButtonClicked() {
  if (GamePopup* const popup = ShowPopup("MiniLoginPopup")) AccountPort::Get().InitializeLoginButtonActiveState(*popup);
}

void Preloader::ShowStartBanner() {
  if (GlobalVariable::StartBannerAdStatus != kBannerLoaded) return BannerAdLoadResult(false);
  GameUtilities::ShowBannerAD(AdPosition::Bottom, BannerAdPoss::Bottom, AdSize::MediumRectangle,
                              BannedAdPopupTypes::StaringFlow, true, {this, &Preloader::BannerAdLoadResult});
}

void Preloader::BannerAdLoadResult(bool isSuccess) {
  DebugClass::DebugNormalMessage("Preloader.BannerAdLoadResult: isSuccess ", isSuccess);
  AdsPort::Get().LoadNextBannerAfresh();
}

void Preloader::OfferStartInterstitial() {
  const bool isAllowed = GlobalVariable::CanShowStartingInterstialAd &&
                         (IsFirstTimeNotOpen() || GlobalVariable::CanShowStartingInterstialAdFirstTime);
  if (!isAllowed) return AfterLoadingComplete(false, {});
  HideLoadingSigns();
  secondPlayButton->Object().SetActive(true);
}

void Preloader::OnAdPlayButtonClick() {
  secondPlayButton->SetEnabled(false);
  GameUtilities::HideBannerAD();
  AdsPort& ads = AdsPort::Get();
  const AdProvider provider = SecondProviderServes() && ads.CanShowStartInterstitial(AdProvider::IronSource)
                                  ? AdProvider::IronSource
                                  : AdProvider::Admob;
  if (!ads.Exists(provider) || !ads.CanShowStartInterstitial(provider)) return SecondPlayButtonClick(false);
  const Callback<bool> goOn(this, &Preloader::SecondPlayButtonClick);
  ads.ShowStartInterstitial(provider, kStartAdKind, goOn, goOn);
}

void Preloader::SecondPlayButtonClick(bool /*result*/) {
  if (std::exchange(isInterstitialOver, true)) return;
  Tween::After(this, kAfterInterstitialDelay, [this] {
    DebugClass::DebugNormalMessage("Preloader.SecondPlayButtonClick: Blocker : ", bool(ProcessInputBlocker::Instance),
                                   ", secondPlayButton ", bool(secondPlayButton));
    secondPlayButton->Object().SetActive(false);
    AfterLoadingComplete(true, {this, &Preloader::OnPlayButtonClicked});
  });
}
