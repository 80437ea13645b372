/*
 * Fills the counters of the main screen, opens popups from its buttons and decides when the
 * pointer arrow, the side icons and the download button appear. OnStart binds the buttons and
 * subscribes to changes of balances, lives, texts and cutscenes, and those events then drive the
 * refreshes. OnUpdate only handles the back key and moves the promise timer on. Many handlers
 * first ask _popupManager whether a popup is open, so that a tap doesn't stack a second window on
 * the first.
 */
#include "game/hud/home/SceneButtonsUI.h"

#include "engine/inject/Signals.h"
#include "engine/input/Input.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/events/AllEventCollectionEffectManager.h"
#include "game/hud/panels/HudHideShowController.h"
#include "game/hud/panels/HudHideShowMove.h"
#include "game/hud/unlocks/TutorialManager.h"
#include "game/hud/unlocks/UnlimitedTypeManager.h"
#include "game/hud/widgets/PointerArrow.h"
#include "game/level/enter/LevelEnterPopup.h"
#include "game/level/lives/LifeManager.h"
#include "game/level/lives/LivesPopup.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/ports/AchievementsPort.h"
#include "game/ports/CutscenePort.h"
#include "game/ports/MansionPort.h"
#include "game/ports/StoryPort.h"
#include "game/shell/localisation/GameLocalizedLabelUI.h"
#include "game/shell/localisation/UI_TimeDifference.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/screens/userpanel/UserPanel.h"
#include "game/shell/settings/GameConfigManager.h"
#include "game/shell/turns/Turns.h"
#include "game/shell/widgets/Drawer.h"
#include "game/shell/widgets/NewButtonClickEffectScript.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "game/startup/home/PopUpAutoOpenManager.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(SceneButtonsUI);

namespace {

constexpr char kComingSoon[] = "ComingSoonLevelPopup";
constexpr float kRevealSeconds = 0.3f;
constexpr float kCountdownStep = 0.5f;
// Right margins of the life timer's text. The wide one leaves room for the plus sign, the narrow
// one is for unlimited lives.
constexpr float kMarginWithPlus = 64;
constexpr float kMarginWithoutPlus = 16;
constexpr float kDownloadDelay = 2;
constexpr float kArrowDelay = 0.3f;
constexpr float kArrowDelayAfterCutscene = 0.5f;
// This limit and the next are inclusive: a stored level of 2 already has the back key, and 30
// already has the auto-open.
constexpr int kFirstLevelWithBackKey = 2;
constexpr int kFirstLevelWithAutoOpen = 30;
constexpr float kAutoOpenDelay = 0.6f;
constexpr float kAutoOpenStep = 0.1f;

// Returns the raw value, which can be below 1. RefreshLevel raises it for display, while the level
// checks compare it as it is.
int StoredLevel() { return MyDB::GetIntData(DBKeys::Level); }

// Adds the group separators of the local number format, so 12500 becomes "12,500" where commas are
// used.
std::string Grouped(int amount) { return FormatLocal("{0:n0}", amount); }

}  // namespace

void SceneButtonsUI::Describe(Description<SceneButtonsUI>& type) {
  using Self = SceneButtonsUI;
  type.Inject(&Self::_popupManager)
      .Inject(&Self::_lifeManager)
      .Inject(&Self::_loadingManager)
      .Inject(&Self::_scoreManager)
      .Inject(&Self::_levelManager)
      .Inject(&Self::_signalBus)
      .Inject(&Self::_unlimitedTypeManager)
      .Inject(&Self::_configurationManager)
      .Field("LifeButton", &Self::LifeButton)
      .Field("CoinButton", &Self::CoinButton)
      .Field("StarButton", &Self::StarButton)
      .Field("TasksButton", &Self::TasksButton)
      .Field("PlayButton", &Self::PlayButton)
      .Field("ExitButton", &Self::ExitButton)
      .Field("ShareButton", &Self::ShareButton)
      .Field("CheatButton", &Self::CheatButton)
      .Field("DownloadButton", &Self::DownloadButton)
      .Field("Life", &Self::Life)
      .Field("Star", &Self::Star)
      .Field("Coin", &Self::Coin)
      .Field("Level", &Self::Level)
      .Field("InfiniteImage", &Self::InfiniteImage)
      .Field("LifePlusImage", &Self::LifePlusImage)
      .Field("CoinPlusImage", &Self::CoinPlusImage)
      .Field("Time", &Self::Time)
      .Field("TimeLabel", &Self::TimeLabel)
      .Field("BlackShadowImage", &Self::BlackShadowImage)
      .Field("RightAreaEventButtonHolder", &Self::RightAreaEventButtonHolder)
      .Field("LeftAreaAnimator", &Self::LeftAreaAnimator)
      .Field("CanvasGroup", &Self::CanvasGroup)
      .Field("randomLevelBadge", &Self::randomLevelBadge)
      .Call("SettingsButtonClick", &Self::SettingsButtonClick)
      .Call("TipLevelButtonClicked", &Self::TipLevelButtonClicked)
      .Call("ShowAllBundleDownloadPopup", &Self::ShowAllBundleDownloadPopup)
      .Call("OpenUserPanel", &Self::OpenUserPanel)
      .Call("AutoOpenLevelPanel", &Self::AutoOpenLevelPanel)
      .Call("AchievementTest", &Self::AchievementTest)
      .Call("AchievementTestAnim", &Self::AchievementTestAnim);
}

// The exit button is hidden first because its active state also tells IsVisiting that a visit is
// going on. The download offer comes last and runs on as a routine after this method has returned.
void SceneButtonsUI::OnStart() {
  HideExitButton();
  HideShareButton();
  BindButtons();
  RefreshLevel();
  ShowBalances();
  CheckPointerArrow();
  Subscribe();
  Run(OfferDownloadLater());
}

void SceneButtonsUI::BindButtons() {
  LifeButton->OnClick.Add(this, &SceneButtonsUI::LifeButtonClick);
  PlayButton->OnClick.Add(this, &SceneButtonsUI::PlayButtonClick);
  ExitButton->OnClick.Add(this, &SceneButtonsUI::EndVisit);
  ShareButton->OnClick.Add(this, &SceneButtonsUI::HideShareButton);
  TasksButton->OnClick.Add(this, [this] {
    if (!_popupManager->IsAnyPopupOpen()) StoryPort::Get().ShowTasksPopup("TasksTab");
  });
  BindPopup(*CoinButton, "Shop_PopUp");
  BindPopup(*StarButton, "StarInfoPopup");
  // Only the cheat button may be absent. The other buttons are used without a check, so the
  // template must provide them.
  if (CheatButton) BindPopup(*CheatButton, "MansionPopupTest");
}

// The handler keeps the pointer and not a copy of the text, so `popup` must live as long as the
// button. String literals, as BindButtons passes, do.
void SceneButtonsUI::BindPopup(Button& button, const char* popup) {
  button.OnClick.Add(this, [this, popup] { OpenIfNoPopup(popup); });
}

void SceneButtonsUI::Subscribe() {
  // A change of any balance rewrites all counters, which also ends an amount set by the TempSet
  // methods. Only stars affect the arrow, because IsPointerArrowRequired counts them.
  DataStoreManager::ScoreTypeAmountChange.Add(this, [this](const DataAmountChangeArgs<ScoreTypeEnum>& change) {
    if (change.ItemType == ScoreTypeEnum::Star) CheckPointerArrow();
    ShowBalances();
  });
  // The counters hold finished text instead of a term, so they have to be formatted again when the
  // terms change.
  Terms::OnChanged.Add(this, &SceneButtonsUI::ShowBalances);
  _lifeManager->OnLifeUpdate.Add(this, &SceneButtonsUI::UpdateLifeView);
  _signalBus->Subscribe<MainSceneLoaderCompleteSignal>(this, [this] { SetSideIcons(); });
  PopUpAutoOpenManager::onListEnded.Add(this, &SceneButtonsUI::AutoOpenLevelPanel);
  // The flag is ignored: each report from the cutscenes leads to a check of the arrow half a
  // second later.
  CutscenePort::Get().ListenToCutscenes(
      {this, [this](bool) { Tween::After(this, kArrowDelayAfterCutscene, &SceneButtonsUI::CheckPointerArrow); }});
}

void SceneButtonsUI::OnUpdate() {
  // Until SetSideIcons has run, the back key does nothing here. The timer below has to move on in
  // every frame regardless, or its promises would not resolve.
  if (mainSceneReady && Input::BackPressed()) OnBackKey();
  PromiseTimer.Update(Clock::Delta());
}

// Goes from the most urgent receiver to the least, and the first one that applies uses up the
// press. With a drawer open during a visit, the first press closes the drawer and the second ends
// the visit. The quit popup comes up only when nothing else wanted the key.
void SceneButtonsUI::OnBackKey() {
  if (CutscenePort::Get().IsAnyCutsceneRunning() || TutorialManager::isTutorialRunning) return;
  if (StoredLevel() < kFirstLevelWithBackKey) return;
  if (GamePopup* const popup = _popupManager->CurrentPopup()) {
    // GameReloadPopup can't be closed with the back key. The press still ends here, so nothing
    // behind the popup reacts to it.
    if (popup->Data.Name != "GameReloadPopup") popup->OnEscapePressed();
    return;
  }
  // If CloseChoices returns true, the drawer isn't tried, so one press doesn't close both.
  if (MansionPort::Get().CloseChoices() || Drawer::CloseOpenOne()) return;
  // The user panel handles the back key itself.
  if ((UserPanel::instance && UserPanel::instance->IsUserPanelActive()) || _loadingManager->IsLoading()) return;
  const Ref<ProcessInputBlocker> blocker = ProcessInputBlocker::Instance;
  if (!blocker || blocker->IsProcessLoadingOpen() || !blocker->CanInteractWithUi()) return;
  if (IsVisiting())
    EndVisit();
  else
    _popupManager->Show("GameQuit");
}

// Updates the texts first. The scene may have been built behind the start screen, before the services were ready.
void SceneButtonsUI::Reveal() {
  RefreshLevel();
  ShowBalances();
  Tween::Fade(CanvasGroup, 1, kRevealSeconds).SetUnscaled();
}

void SceneButtonsUI::RefreshLevel() {
  // A stored level of 0 is shown as level 1.
  Level->SetTerm("Level {0}", std::max(StoredLevel(), 1));
  randomLevelBadge->SetActive(_levelManager->IsLevelRandom());
}

void SceneButtonsUI::ShowBalances() {
  TempSetStarTextAmount(DataStoreManager::GetAmount(ScoreTypeEnum::Star));
  TempSetCoinTextAmount(DataStoreManager::GetAmount(ScoreTypeEnum::Coin));
  UpdateLifeView();
}

void SceneButtonsUI::TempSetStarTextAmount(int amount) { Star->SetPlain(Grouped(amount)); }

void SceneButtonsUI::TempSetCoinTextAmount(int amount) { Coin->SetPlain(Grouped(amount)); }

// Chooses between three displays. Unlimited lives hide the number and count down their own time,
// missing lives count down to the next life, and full lives show "Full". Unlimited time wins even
// when lives are missing.
void SceneButtonsUI::UpdateLifeView() {
  const int unlimited = _unlimitedTypeManager->GetRemainingTime(UnlimitedTypeEnum::Life);
  const bool isMissingLives = _lifeManager->GetMaxGainAmount() > 0;
  Life->SetPlain(Concat(_lifeManager->GetLife()));
  Life->Object().SetActive(unlimited == 0);
  InfiniteImage->SetActive(unlimited > 0);
  ShowPlusSigns();
  // Unlimited lives may last for hours. As a stopwatch, 2 hours and 5 minutes would be "02:05" and look like minutes.
  Time->DisplayFormat = unlimited > 0 ? TimeFormatEnum::SingleChar : TimeFormatEnum::Stopwatch;
  if (unlimited > 0) return CountDown(unlimited);
  if (isMissingLives) return CountDown(_lifeManager->GetNextUpdateRemainingTime());
  // Removes the callback of an earlier countdown before the timer is set to 0. Otherwise a tick
  // could write the countdown text over "Full".
  Time->SetTickCallback({});
  Time->SetCountdown(0.0);
  TimeLabel->SetLocalizationTextKey("Full");
  DebugClass::DebugNormalMessage("Max Lifes");
}

// Shows the plus signs only while the player can press the counters.
void SceneButtonsUI::ShowPlusSigns() {
  const bool isUsable = CanvasGroup->IsInteractable();
  const bool isUnlimited = _unlimitedTypeManager->GetRemainingTime(UnlimitedTypeEnum::Life) > 0;
  CoinPlusImage->SetActive(isUsable);
  LifePlusImage->SetActive(isUsable && !isUnlimited && _lifeManager->GetMaxGainAmount() > 0);
  // The time of unlimited lives, such as "2h 5m", is longer. It also takes the place of the plus sign, which is hidden.
  Rect& time = *TimeLabel->Object().Get<Rect>();
  Margins margins = time.GetMargins();
  margins.right = isUnlimited ? kMarginWithoutPlus : kMarginWithPlus;
  time.SetMargins(margins);
}

// The callback ignores its argument and asks Time for the text, so the label follows the
// DisplayFormat that UpdateLifeView has set before this call.
void SceneButtonsUI::CountDown(int seconds) {
  const auto show = [this](int) { TimeLabel->SetLocalizationTextKey("cooldown", Time->LabelReplacement()); };
  Time->SetTickCallback({this, show});
  Time->SetCountdown(double(seconds), kCountdownStep);
}

// Runs when the main scene has loaded, and from then on OnUpdate accepts the back key. The
// comparisons are strict: the right holder appears from level 2, and the left area from level 22.
void SceneButtonsUI::SetSideIcons() {
  mainSceneReady = true;
  const int level = _scoreManager->GetLevel();
  RightAreaEventButtonHolder->SetActive(level > rightSidePanelShowAfterLevel);
  LeftAreaAnimator->SetActive(level > leftSidePanelShowAfterLevel);
  for (HudHideShowMove* const panel : Object().GetBelow<HudHideShowMove>(true)) {
    panel->SetCanShow(level > leftSidePanelShowAfterLevel);
  }
}

void SceneButtonsUI::SetInteractions(bool on) {
  CanvasGroup->SetInteractable(on);
  // Must follow SetInteractable, because ShowPlusSigns reads the state of the group.
  ShowPlusSigns();
}

void SceneButtonsUI::ShowExitButton() { ExitButton->Object().SetActive(true); }

void SceneButtonsUI::HideExitButton() { ExitButton->Object().SetActive(false); }

// There is no separate flag for a visit. Showing or hiding the exit button therefore also changes
// what the back key does and whether the level panel may open by itself.
bool SceneButtonsUI::IsVisiting() const { return ExitButton->Object().IsActive(); }

void SceneButtonsUI::HideShareButton() { ShareButton->Object().SetActive(false); }

bool SceneButtonsUI::IsBlackShadowImageVisible() const { return BlackShadowImage->IsActiveInTree(); }

// With the default limits only the stored levels 1 and 2 pass: 0 is below _pointerShowAfter, and 3
// is above _pointerShowUntil. After that, at most one quest may be done, and the player needs at
// least `minimumStars` stars.
bool SceneButtonsUI::IsPointerArrowRequired(int minimumStars) const {
  const int level = StoredLevel();
  if (level != _pointerShowAt && (level < _pointerShowAfter || level > _pointerShowUntil)) return false;
  return StoryPort::Get().CountDoneQuests() <= 1 && DataStoreManager::GetAmount(ScoreTypeEnum::Star) >= minimumStars;
}

// Creates or destroys the arrow only when the need for it has changed, so repeated events don't
// add a second one.
void SceneButtonsUI::CheckPointerArrow() {
  const bool isRequired = IsPointerArrowRequired(1);
  if (isRequired && !_arrow) {
    _arrow = PointerArrow::Create(*TasksButton->Object().Get<Rect>(), PointerArrow::Direction::Down);
  }
  if (!isRequired && _arrow) _arrow->Object().Destroy();
}

PointerArrow* SceneButtonsUI::GetPointerArrowOfTaskButton() const { return _arrow; }

void SceneButtonsUI::SetActiveBottomArea(bool show) {
  // Cancels a delayed show that is still pending. Without this, a show followed quickly by a hide
  // would end with a visible arrow.
  arrowStep.Kill();
  if (!_arrow) return;
  if (!show) return _arrow->Object().SetActive(false);
  arrowStep = Tween::After(this, kArrowDelay, [this] {
    // Both conditions are read after the delay, because CheckPointerArrow may have destroyed the
    // arrow or a popup may have opened in the meantime.
    if (_arrow) _arrow->Object().SetActive(!_popupManager->IsAnyPopupOpen());
  });
}

void SceneButtonsUI::ClickEffectOfTaskIcon() {
  TasksButton->Object().Get<NewButtonClickEffectScript>()->DirectPlayClickEffect();
}

bool SceneButtonsUI::IsDownloadsPending() {
  return MyAssetBundleManager::instance && !MyAssetBundleManager::instance->IsAllAreaDownloaded();
}

// Uses the bundle manager without a check, so call IsDownloadsPending first, as OfferDownloadLater
// does. If the active area is 3, the result is true when area 3 itself needs a download. Otherwise
// area 4 must be an available bundle area and the active episode must be the last of area 3.
bool SceneButtonsUI::IsProgressAtDownloadMap() {
  const MyAssetBundleManager& bundles = *MyAssetBundleManager::instance;
  const int area = MyDB::GetIntData(DBKeys::ActiveAreaNo);
  if (bundles.NeedsDownload(area)) return true;
  if (!bundles.IsAssetBundleArea(area + 1) || !bundles.IsAreaAvailableInAssetBundle(area + 1)) return false;
  DebugClass::DebugMessageWithColor("GetEpisodeByNo IsProgressAtDownloadMap", "yellow");
  return StoryPort::Get().IsActiveEpisodeEndOfArea();
}

// Checks only once, two seconds after the start. Progress made later doesn't bring up the button
// from here.
Routine SceneButtonsUI::OfferDownloadLater() {
  co_await Seconds(kDownloadDelay);
  if (IsDownloadsPending() && IsProgressAtDownloadMap()) DownloadButton->SetActive(true);
}

// The order decides which popup wins. A random level leads to the "coming soon" popup even if
// another one is open. Otherwise an open popup blocks the press, and a player with 0 lives gets
// the lives popup, unless unlimited lives are running.
void SceneButtonsUI::PlayButtonClick() {
  if (_levelManager->IsLevelRandom()) return void(_popupManager->Show(kComingSoon));
  if (_popupManager->IsAnyPopupOpen()) return;
  if (_lifeManager->GetLife() < 1 && !_unlimitedTypeManager->IsUnLimitedLifeRunning()) return OpenLivesPopup();
  _popupManager->Show<LevelEnterPopup>();
}

// Unlimited lives make the button do nothing, and full lives get a notice. Only a player who is
// missing lives gets the lives popup.
void SceneButtonsUI::LifeButtonClick() {
  if (_unlimitedTypeManager->IsUnLimitedLifeRunning()) return;
  if (_lifeManager->GetMaxGainAmount() <= 0) return void(_popupManager->Show("FullLives"));
  if (!_popupManager->IsAnyPopupOpen()) OpenLivesPopup();
}

void SceneButtonsUI::OpenLivesPopup() {
  if (LivesPopup* const popup = _popupManager->Show<LivesPopup>()) popup->InidAd();
}

void SceneButtonsUI::OpenIfNoPopup(std::string_view popup) {
  if (!_popupManager->IsAnyPopupOpen()) _popupManager->Show(popup);
}

void SceneButtonsUI::EndVisit() {
  MansionPort::Get().OpenCurrentEpisode();
  // Passing true brings all panels back after a few frames, even if requests to hide them remain.
  HudHideShowController::Show.Raise(true);
  HideExitButton();
}

void SceneButtonsUI::OpenUserPanel() {
  if (UserPanel::instance) UserPanel::instance->ShowPanel();
}

void SceneButtonsUI::SettingsButtonClick() {
  if (!_popupManager->IsAnyPopupOpen()) _popupManager->Show("SettingsPopup", {.IsForReserve = true});
}

void SceneButtonsUI::TipLevelButtonClicked() { _popupManager->Show("TipLevelPopup"); }

void SceneButtonsUI::ShowAllBundleDownloadPopup() {
  _popupManager->Show("AllBundleDownloadPopup", {.IsHidePreviousPopup = true});
}

void SceneButtonsUI::AutoOpenLevelPanel() {
  // The level is tested first, so calls below level 30 leave the flag alone. The first call from
  // level 30 on only sets the flag, and later calls start the routine. The flag is static and so
  // outlasts this HUD.
  if (StoredLevel() < kFirstLevelWithAutoOpen || !std::exchange(IsSceneLoadedFirstTime, true)) return;
  Run(PlayWhenIconsHaveLanded());
}

// Waits for its turn among the windows, then for a short delay, and then checks every 0.1 seconds
// whether the jump animation has ended.
Routine SceneButtonsUI::PlayWhenIconsHaveLanded() {
  const Turn turn = Turns::Join(TurnOf::Window);
  if (!co_await turn.Comes()) co_return;
  co_await Seconds(kAutoOpenDelay);
  while (AllEventCollectionEffectManager::instance->isPlayingJumpAnimaiton) co_await Seconds(kAutoOpenStep);
  // Much can change during the waits, so everything is checked again. PlayButtonClick alone
  // wouldn't do: for a random level it shows its popup without looking for an open one.
  if (turn.IsOver() || _popupManager->IsAnyPopupOpen() || IsVisiting() || _loadingManager->IsLoading()) co_return;
  PlayButtonClick();
}

void SceneButtonsUI::AchievementTest() { AchievementsPort::Get().OpenList(); }

void SceneButtonsUI::AchievementTestAnim() { AchievementsPort::Get().ShowTestAnimation(); }
