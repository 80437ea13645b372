/*
 * Runs the popup that starts a level, either as a normal start or as a retry after a loss, which
 * match3Mode tells apart. InitLevel fills the popup and subscribes to events, through which
 * purchases, timed items, syncs and booster rush checks refresh it until OnClose unsubscribes.
 * PlayButtonClicked checks that there is a level and a life, then StartLevel hands the boosters to
 * the level manager and loads the scene. The flag playButtonClicked blocks a second start and
 * tells OnClose that the player is leaving for a level.
 */
#include "game/level/enter/LevelEnterPopup.h"

#include "engine/audio/AudioSource.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/core/app/SceneNames.h"
#include "game/core/guards/ImmidiateClickDetect.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/level/enter/LevelEnterBoosterItem.h"
#include "game/level/goals/LevelGoalItem.h"
#include "game/level/leave/LevelExit.h"
#include "game/level/lives/LifeManager.h"
#include "game/level/lives/LivesPopup.h"
#include "game/level/outofmoves/OutOfMovePopUp.h"
#include "game/level/progress/LevelCatalogue.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/level/reports/LevelReports.h"
#include "game/ports/AccountPort.h"
#include "game/ports/AdsPort.h"
#include "game/ports/BoosterRushPort.h"
#include "game/ports/EventScreensPort.h"
#include "game/ports/HudPort.h"
#include "game/ports/LevelReportPort.h"
#include "game/ports/RewardPort.h"
#include "game/ports/ShopPort.h"
#include "game/ports/UnlockPort.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "game/startup/home/PopUpAutoOpenManager.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(LevelEnterPopup);

namespace {

// HideAllFor and ShowAllFor must get the same key, so that OnClose ends the hold that
// ArrangeSurroundings began.
constexpr char kHudKey[] = "LevelEnterPopup_Lock";
constexpr float kPressGap = 1;
constexpr int kFirstLevelWithOffers = 6;
constexpr int kSecondsPerMinute = 60;
constexpr int kTestMinutes = 60;
constexpr float kLossJingleSeconds = 4;

}  // namespace

void LevelEnterPopup::Describe(Description<LevelEnterPopup>& type) {
  using Self = LevelEnterPopup;
  type.Base<GamePopup>()
      .Inject(&Self::_levelManager)
      .Field("PlayButton", &Self::PlayButton)
      .Field("RetryButton", &Self::RetryButton)
      .Field("LevelText", &Self::LevelText)
      .Field("GoalCaptionText", &Self::GoalCaptionText)
      .Field("LevelText_Difficulty_Size", &Self::LevelText_Difficulty_Size)
      .Field("LevelTextHard", &Self::LevelTextHard)
      .Field("LevelTextSuperHard", &Self::LevelTextSuperHard)
      .Field("bonusLook", &Self::bonusLook)
      .Field("solvedBy", &Self::solvedBy)
      .Field("TargetPanel", &Self::TargetPanel)
      .Field("LevelTargetItemTemplate", &Self::LevelTargetItemTemplate)
      .Field("MultiColorBoosterItem", &Self::MultiColorBoosterItem)
      .Field("bombRocketBoosterItem", &Self::bombRocketBoosterItem)
      .Field("doublePropellerBoosterItem", &Self::doublePropellerBoosterItem)
      .Field("goalPart", &Self::goalPart)
      .Field("boosterRush", &Self::boosterRush)
      .Field("OtherGameLinks", &Self::OtherGameLinks)
      .Field("myEventSidePanelManager", &Self::myEventSidePanelManager)
      .Field("offerRopePanelObject", &Self::offerRopePanelObject)
      .Field("downloadButton", &Self::downloadButton)
      .Field("hostess", &Self::hostess)
      .Field("hostessAfterLoss", &Self::hostessAfterLoss)
      .Call("PlayButtonClicked", &Self::PlayButtonClicked)
      .Call("RetryButtonClicked", &Self::RetryButtonClicked)
      .Call("CloseButtonClicked", &Self::CloseButtonClicked)
      .Call("RefreshViewsAfterBuy", &Self::RefreshViewsAfterBuy)
      .Call("ShowLevelDownloadBundle", &Self::ShowLevelDownloadBundle)
      .Call("TestUnlimited", &Self::TestUnlimited);
}

void LevelEnterPopup::OpenForNextLevel() {
  // Unlock the boosters that the player's level has reached. The main screen does this too, but too late for players
  // who start the game with "Play" in the menu of its icon.
  if (PopUpAutoOpenManager::Instance) PopUpAutoOpenManager::Instance->CheckForBoosterUnlock();
  PopupManager::Instance->Show(LevelCatalogue::HasLevelsLeft() ? "LevelEnterPopup" : "ComingSoonLevelPopup");
}

void LevelEnterPopup::Init(bool isOnBoard) {
  // The popup is rebuilt only if the mode really changes. InitLevel can therefore run more than
  // once for one popup, and its steps have to bear repetition.
  if (std::exchange(match3Mode, isOnBoard) != isOnBoard) InitLevel();
  // The player may have won this level on another device meanwhile. A retry would then waste lives and boosters.
  if (match3Mode) AccountPort::Get().CatchUpWithCloudSave();
}

void LevelEnterPopup::PreSelectBoosters(std::vector<Match3BoosterType> boosters) {
  // The types are kept because InitLevel calls InitBoosters again, which must then repeat the
  // choice.
  _preSelectedboosterTypes = std::move(boosters);
  InitBoosters();
}

std::array<LevelEnterBoosterItem*, 3> LevelEnterPopup::Toggles() const {
  return {bombRocketBoosterItem, doublePropellerBoosterItem, MultiColorBoosterItem};
}

void LevelEnterPopup::InitLevel() {
  ShopPort::Get().ShowLevelOfferButton(*offerRopePanelObject);
  UnlockPort::Get().ClearTipLevelFlag();
  // The number is read before the title, the goals and the download button are set up, since they
  // all use it. StartLevel later reports the same number.
  level = _levelManager->GetLevelNumberToLoad();
  ListenToBalances(true);
  // Removing the handler first keeps a single subscription when InitLevel runs again. ShowGoals is
  // the handler because it decides between the goals and the booster rush panel.
  BoosterRushPort::OnBoosterRushChecked.RemoveAll(this);
  BoosterRushPort::OnBoosterRushChecked.Add(this, &LevelEnterPopup::ShowGoals);
  InitBoosters();
  ShowTitle();
  ShowGoals();
  // Exactly one of the two buttons is visible, and both lead to PlayButtonClicked.
  RetryButton->SetActive(match3Mode);
  PlayButton->SetActive(!match3Mode);
  ArrangeSurroundings();
}

// Starts or stops listening for changes of the player's boosters. Offers that open in front of this popup can bring
// boosters and timed items.
void LevelEnterPopup::ListenToBalances(bool listens) {
  for (Event<UnlimitedTypeEnum>* const change :
       {&UnlockPort::OnUnlimitedActivated, &UnlockPort::OnUnlimitedExtended, &UnlockPort::OnUnlimitedFinished}) {
    // The old handler goes in either case, so calling this twice with true doesn't make each event
    // arrive twice.
    change->RemoveAll(this);
    if (listens) change->Add(this, &LevelEnterPopup::OnUnlimitedTypeFinished);
  }
  GameDelegates::OnCloseAnyPopup.RemoveAll(this);
  // This fires for any popup that closes, not just for a shop. Buttons whose amount hasn't changed
  // return at once from AnimateIncrease.
  if (listens) GameDelegates::OnCloseAnyPopup.Add(this, &LevelEnterPopup::RefreshViewsAfterBuy);
  GameDelegates::OnDataSync.RemoveAll(this);
  if (!listens) return;
  // The lambda keeps a bare pointer to this popup, so it must be removed before the popup is gone.
  // OnClose does so through ListenToBalances(false).
  GameDelegates::OnDataSync.Add(this, [this] {
    for (LevelEnterBoosterItem* const toggle : Toggles()) toggle->RefreshAfterSync();
  });
}

void LevelEnterPopup::InitBoosters() {
  // All types are set before the loop, because it compares GetType, and because SetType would
  // overwrite the state of a button that isn't preselected yet.
  bombRocketBoosterItem->SetType(Match3BoosterType::BombAndRocket);
  doublePropellerBoosterItem->SetType(Match3BoosterType::DoublePropellers);
  MultiColorBoosterItem->SetType(Match3BoosterType::MultiColorBooster);
  for (LevelEnterBoosterItem* const toggle : Toggles()) {
    if (std::ranges::count(_preSelectedboosterTypes, toggle->GetType()) > 0) toggle->PreSelect();
  }
}

void LevelEnterPopup::ShowTitle() {
  LevelText->SetTerm("Level {0}", level);
  LevelText_Difficulty_Size->SetTerm("Level {0}", level);
  if (_levelManager->IsLevelRandom()) LevelText->SetTerm("Random Level Key Missing");
  const bool isBonus = _levelManager->IsBonusLevel(level);
  bonusLook->SetActive(isBonus);
  // Don't show how many players have won a bonus level, because everybody does.
  solvedBy->SetActive(!isBonus);
  LevelText->Object().Parent()->SetActive(!isBonus);
  if (!isBonus) return;
  GoalCaptionText->SetTerm("Bonus");
  for (const Ref<Text>& title : {LevelText, LevelText_Difficulty_Size, LevelTextHard, LevelTextSuperHard}) {
    title->SetTerm("Bonus Level");
  }
}

void LevelEnterPopup::ShowGoals() {
  const bool hasRush = BoosterRushPort::Get().BoosterRushIsUnlocked();
  boosterRush->SetActive(hasRush);
  goalPart->SetActive(!hasRush);
  // Goal rows made earlier stay in the hidden goalPart. They are replaced the next time the goals
  // are shown.
  if (hasRush) return BoosterRushPort::Get().InitBoosterRushPanel(*boosterRush);
  // ShowGoals runs again after each booster rush check, so the old rows have to go first.
  // Otherwise a level with 3 goals would show 6 rows after the second run.
  for (GameObject* const row : TargetPanel->Children()) row->Destroy();
  for (const Match3DropTargetItemData& goal : _levelManager->GetTargetsFor(level)) {
    LevelTargetItemTemplate->Spawn<LevelTargetItem>(TargetPanel)->Init(goal);
  }
}

void LevelEnterPopup::ArrangeSurroundings() {
  // A retry, the level scene and a player below level 6 all do without the offer panel. A player
  // at level 5 on the main screen thus sees no offer and keeps the HUD, while at level 6 the HUD
  // is hidden for this popup.
  if (match3Mode || Scenes::Active().Name() == SceneNames::kLevel ||
      MyMockScoreManager::Instance->GetLevel() < kFirstLevelWithOffers) {
    if (Scenes::Active().Name() == SceneNames::kLevel) LevelExit::HideHud();
    offerRopePanelObject->SetActive(false);
  } else if (!std::exchange(holdsHud, true)) {
    // holdsHud lets this happen once per popup, even if InitLevel runs again.
    HudPort::Get().HideAllFor(kHudKey);
  }
  OfferLevelDownload();
  OtherGameLinks->SetActive(match3Mode && !EventScreensPort::Get().IsEventSidePanelShowing());
  if (match3Mode) {
    hostess->SetSprite(hostessAfterLoss);
    AudioManager::Play(GameplayAudioClipEnum::LevelFailedSpk);
    // The delay keeps the popup's music from starting over the sound of the loss, which was
    // started just above.
    Tween::After(this, kLossJingleSeconds, &LevelEnterPopup::PlayQuietMusic);
  }
  ShowEventPanels();
}

// Plays the popup's own music. The music of the level has ended with the level.
void LevelEnterPopup::PlayQuietMusic() { Object().Get<AudioSource>()->Play(); }

void LevelEnterPopup::ShowEventPanels() {
  EventScreensPort& events = EventScreensPort::Get();
  myEventSidePanelManager->SetActive(true);
  events.ManageEventSidePanels(*myEventSidePanelManager, !match3Mode);
  // The panel's object is switched on before the panels are arranged and stays on only if one of
  // them is showing afterwards.
  myEventSidePanelManager->SetActive(events.IsEventSidePanelShowing());
}

void LevelEnterPopup::PlayButtonClicked() {
  // StartLevel sets playButtonClicked, so another tap while the scene is loading can't hand over
  // the boosters and report the start a second time.
  if (playButtonClicked || IsClosing() || ImmidiateClickDetect::IsImmidiateClick(kPressGap)) return;
  // The player's level may equal the number of levels but not exceed it. With 500 levels, level
  // 500 still starts, while at 501 the other popup appears instead.
  if (MyMockScoreManager::Instance->GetLevel() > _levelManager->GetMaxLevelCount(CandyLevelTypeEnum::MainUser)) {
    Close();
    PopupManager->Show("ComingSoonLevelPopup");
  } else if (LifeManager::Instance->HasLife()) {
    StartLevel();
  } else if (auto* const lives = PopupManager->Show<LivesPopup>()) {
    // This popup isn't closed here and playButtonClicked is still false, so the player can press
    // the button again after getting a life.
    lives->InidAd().InitLevelEnterPopup(true);
  }
}

void LevelEnterPopup::RetryButtonClicked() {
  // StartLevel hides the banner too, but it runs only if the player has a life. Here the banner
  // also goes when the lives popup comes up instead.
  AdsPort::Get().HideBannerAd();
  PlayButtonClicked();
}

void LevelEnterPopup::StartLevel() {
  AdsPort::Get().HideBannerAd();
  PopUpAutoOpenManager::IsLevelExited = false;
  PopUpAutoOpenManager::IsLevelFailed = false;
  // The current structure is saved before the one for the new level is set up. Both steps precede
  // HandOverBoosters, which adds its entries through the same port.
  LevelReportPort::Get().SaveCurrentLevelStructure();
  LevelReportPort::Get().InitLevelStructureOf(level);
  OutOfMovePopUp::OutOfMoveRewardData::ResetOutOfMoveData();
  // This must be set before the scene change ends the popup. OnClose would otherwise go home after
  // a retry, or bring back the HUD on a normal start.
  playButtonClicked = true;
  PopupManager->ClearQueue();
  HandOverBoosters();
  UnlockPort::Get().ClearTipLevelFlag();
  LevelReports::Started(level);
  // Loading comes last, because by then selectedBoostersToLoad must hold the choice for the new
  // level.
  LoadingManager::Instance->LoadMatch3Scene();
}

void LevelEnterPopup::HandOverBoosters() {
  Match3BoosterItemSelection& selection = _levelManager->selectedBoostersToLoad;
  // Starting from an empty selection keeps boosters of an earlier start from coming along.
  selection = {};
  for (const LevelEnterBoosterItem* const toggle : Toggles()) {
    const int seconds = toggle->UnlimitedSeconds();
    if (seconds <= 0 && !toggle->IsSelected()) continue;
    // The entry itself means that the booster comes along, and its value tells an unlimited one
    // (true) from an owned one that the player chose (false). Unlimited time counts without a
    // choice.
    selection.selectionsOfBooster[toggle->GetType()] = seconds > 0;
    if (seconds > 0) {
      // The minutes aren't split into hours and the seconds aren't padded: 3725 seconds become
      // "62m:5s".
      LevelReportPort::Get().AddEntryForInfPreGameBoosters(
          toggle->GetType(), Concat(seconds / kSecondsPerMinute, "m:", seconds % kSecondsPerMinute, "s"));
    } else {
      LevelReportPort::Get().AddEntryForPreGameBoosters(toggle->GetType());
    }
  }
}

void LevelEnterPopup::RefreshViewsAfterBuy() {
  for (LevelEnterBoosterItem* const toggle : Toggles()) toggle->RefreshAfterBuy();
}

// Despite its name, this also handles timed items that start or are extended. All three cases need
// the same redraw, and only for the button that the item belongs to.
void LevelEnterPopup::OnUnlimitedTypeFinished(UnlimitedTypeEnum type) {
  for (LevelEnterBoosterItem* const toggle : Toggles()) {
    if (toggle->UnlimitedType() == type) toggle->RefreshAfterUnlimitedFinish();
  }
}

// Shows the download button if the device lacks the level's download pack. At a retry the level is there already.
void LevelEnterPopup::OfferLevelDownload() {
  const MyAssetBundleManager* const bundles = MyAssetBundleManager::instance;
  // Without a bundle manager there is nothing to offer, so the button stays hidden.
  downloadButton->SetActive(!match3Mode && bundles && bundles->IsLevelAvailableInAssetBundle(level) &&
                            !bundles->isLevelLocallyCached(level));
}

void LevelEnterPopup::ShowLevelDownloadBundle() {
  // The callback runs the check again, so the button disappears once the level is stored on the
  // device.
  PopupManager->Show("LevelBundleDownloadPopup", {.callback = {this, &LevelEnterPopup::OfferLevelDownload}});
}

void LevelEnterPopup::TestUnlimited() {
  RewardPort::Get().MoveItemsIn({{RewardableItemEnum::Unlimited_MultiColorBooster, kTestMinutes}}, Object());
}

void LevelEnterPopup::OnClose() {
  GamePopup::OnClose();
  // The listeners are removed ahead of the early returns below, so it happens however the popup
  // closes.
  ListenToBalances(false);
  BoosterRushPort::OnBoosterRushChecked.RemoveAll(this);
  AdsPort::Get().HideBannerAd();
  // When a level starts or the popup is being destroyed, there is nothing to return to. Otherwise
  // giving up a retry leads home, and closing a normal start gives the HUD back.
  if (playButtonClicked || IsDestroying) return;
  if (match3Mode) return LevelExit::GoHome();
  HudPort::Get().ShowAllFor(kHudKey);
}
