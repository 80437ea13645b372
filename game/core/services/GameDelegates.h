#pragma once

#include <string>

#include "engine/objects/Event.h"

class GamePopup;
class TimeSpan;
class Track;
struct EventInfo;
struct SkeletonEvent;
template <class T>
class Promise;
enum class DropItemType;
enum class ITEMHELP_TYPE;
enum class Match3BoosterType;
enum class PUType;
enum class ScoreTypeEnum;
enum class WatchAdTypes;

// What happens anywhere in the game, for whoever cares. A subscription lasts through scene changes and restarts, until
// it is removed or its owner goes.
//
//   GameDelegates::onLevelWin.Add(this, &DailyTasks::CountWin);      GameDelegates::RaiseOnLevelWin();
namespace GameDelegates {

extern Event<> OnLowMemory;
// The cloud copy has just been read into the local data, which may hold more now: what another device has won, bought
// or used up. What is shown or kept in memory may be out of date.
extern Event<> OnDataSync;
// The cloud copy has brought so many levels that this device has not won, and its events come next.
extern Event<int> OnLevelsRestored;
extern Event<> onUserDataChaged;
extern Event<> onUserTeamDataChaged;
// The signed-in player's record was loaded.
extern Event<> onUserDataParsed;
extern Event<> onUserProfileChange;
extern Event<> onWelcomRewardCollected;
// The play button of the start screen.
extern Event<> onplayBtnClicked;
// An event card of the inbox changed.
extern Event<const EventInfo&> onEventUpdate;
extern Event<> onUpdateLeaderBoardUsers;
extern Event<> onUpdateLeaderBoardTeams;
extern Event<int> NewAreaLoaded;
// The popup now on top, or none.
extern Event<GamePopup*> onUICurrentPanelChange;
// False when a popup was shown, true when one was hidden.
extern Event<bool> OnCloseAnyPopup;
// After its show animation has started.
extern Event<> onUIPanelOpen;
extern Event<> onUIPanelClose;
extern Event<> onShopIapRewardAnimationStart;
extern Event<> onShopIapRewardAnimationEnd;
extern Event<> onLevelWin;
// An in-level booster was used.
extern Event<Match3BoosterType> onMultipleBoosterUsed;
extern Event<> onSendHeartHelp;
extern Event<> onCompleteTask;
extern Event<int> onSpendStars;
// A new day of play began.
extern Event<> onDailyPlay;
// The positive amount, after the wallet was debited.
extern Event<int> onCoinsUsedInGame;
// Any purchase. Its raise also removes the ads, whatever was bought.
extern Event<> onAnyPurchase;
// The reward of a won live event or achievement was claimed.
extern Event<> onGameEventWonFinish;
extern Event<> onCompleteLevelUsingBooster;
// A level was won at the first try.
extern Event<> onComLevelWithoutFail;
extern Event<bool> onBannerAdShow;
extern Event<bool> onNativeAdShow;
// A rewarded ad was closed.
extern Event<WatchAdTypes> onRewardAdShow;
extern Event<> onStarWatchAdTimerStart;
extern Event<> onStarWatchAdTimerOver;
// The star of a watched ad was granted.
extern Event<> onStarWatchAd;
// Each tick of the wait for the next ad for a star, with the time left.
extern Event<const TimeSpan&> onStarWatchAdTimer;
// A countdown of so many seconds.
extern Event<float> onShowSpineAnimationTimer;
extern Event<int> onAssignSlotSpineAnimationProgressBar;
extern Event<float> onIncreaseSpineAnimationProgressBar;
extern Event<> onHideSpineAnimationProgressBar;
extern Event<> onShowSpineAnimationProgressBar;
extern Event<> onInteractabeTaskSkip;
extern Event<> onInteractabeTaskShow;
extern Event<> onInteractabeTaskHide;
// Whether the skip button of an interactable task can be used.
extern Event<bool> _SpineSkipButtonInterection;
extern Event<> onInteractabeTaskDragStart;
extern Event<> onInteractabeTaskDragEnd;
extern Event<Track*, const SkeletonEvent&> onInteractabeTaskSpecialEventTrigger;
extern Event<int> _tileMatchLevelWin;
extern Event<int> _tileMatchLevelFailed;
extern Event<int> _tileMatchLevelStart;
// The level, and whether an ad paid for it.
extern Event<int, bool> _tileMatchLevelUseSecondChance;
extern Event<ITEMHELP_TYPE, int> _tileMatchBoosterChange;
extern Event<PUType, int> _newtileMatchBoosterChange;
extern Event<> clickIAPButton;
extern Event<> purchaseSuccessIAP;
extern Event<> purchaseFailedIAP;
// The signed change, before the new amount is stored.
extern Event<ScoreTypeEnum, int> onCurrencyChange;
extern Event<> onActiveAreaDownloaded;
extern Event<> onAnyAreaDownloaded;
extern Event<> onAnyAreaDownloadFailed;
extern Event<> _adsInitlized;
// The start banner.
extern Event<> _bannerAdLoaded;
// The cloud copy has brought other locks or choices of the make-over tasks.
extern Event<> OnLockUnlockUpdate;

// Raised by nobody: who listens to one of these hears nothing.
extern Event<> onLogout;
extern Event<> onLogin;
extern Event<> onShopControllerInitializationFinish;
extern Event<> onCardCollectAnimation;
extern Event<> onLevelStart;
extern Event<> onLevelEnd;
extern Event<> onLevelLose;
extern Event<> onLevelQuit;
extern Event<> onChatStatusChanged;
extern Event<> onHintActivate;
extern Event<const Promise<bool>&> onFirebaseInitialized;
extern Event<> onLevelPanelOpen;
extern Event<> onLevelPanelClose;
extern Event<> onUpdateLogInStatus;
extern Event<> minigameSkipBtnClicked;
// A power-up piece was used on the board.
extern Event<DropItemType> onSingleBoosterUsed;
extern Event<> onRequestHeartHelp;
extern Event<> onFriendRequest;
extern Event<const std::string&, int> onSkinIdIncrease;

void RaiseOnLowMemory();
void RaiseOnLogout();
void RaiseOnLogin();
void RaiseOnDataSync();
void RaiseOnUserDataChanged();
void RaiseOnUserTeamDataChaged();
void RaiseOnUserDataParsed();
void RaiseOnUserProfileChange();
void RaiseOnShopControllerInitializationFinish();
void RaiseOnWelcomRewardCollected();
void RaiseOnNewCardCollectAnimation();
void RaiseOnLevelStart();
void RaiseOnPlayBtnClicked();
void RaiseOnLevelEnd();
void RaiseOnLevelLose();
void RaiseOnLevelQuit();
void Raise_ChatStatusChanged();
void Raise_OnEventDataUpdate(const EventInfo& eventData);
void RaiseOnHintActivate();
void RaiseOnFirebaseInitialized(const Promise<bool>& task);
void RaiseOnLevelPanelOpen();
void RaiseOnLevelPanelClose();
void RaiseOnUpdateLeaderBoardUsers();
void RaiseOnUpdateLeaderBoardTeams();
void RaiseOnUpdateLogInStatus();
void OnNewAreaLoaded(int newArea);
void RaiseonUICurrentPanelChange(GamePopup* basePopup);
void RaiseOnPopupOpenClose(bool IsClosed);
void RaiseonUIPanelOpen();
void RaiseonUIPanelClose();
void RaiseonShopIapRewardAnimationStart();
void RaiseonShopIapRewardAnimationEnd();
void RaiseonMinigameSkipBtnClicked();
void RaiseOnLevelWin();
void RaiseOnSingleBoosterUsed(DropItemType dropItemType);
void RaiseOnMultipleBoosterUsed(Match3BoosterType dropItemType);
void Raise_SendHeartHelp();
void Raise_RequestHeartHelp();
void Raise_OnFriendRequest();
void Raise_OnCompleteTask();
void Raise_OnSpendStars(int starAmount);
void Raise_DailyPlay();
void Raise_OnCoinsUsed(int amount);
void Raise_OnAnyPurchaseSuccess();
void Raise_OnGameEventWonFinish();
void Raise_OnCompleteLevelUsingBooster();
void Raise_OnCompleteLevelWithoutFail();
void Raise_OnBannerAdDisplay(bool value);
void Raise_OnNativeAdDisplay(bool value);
void Raise_OnRewardAdDisplay(WatchAdTypes value);
void RaiseOnStarWatchAdTimerStart();
void RaiseOnStarWatchAdTimerOver();
void RaiseOnStarWatchAd();
void RaiseOnStarWatchAdTimer(const TimeSpan& time);
void RaiseOnSkinIdIncrease(const std::string& SkinId, int Skinindex);
void Raise_OnShowSpineAnimationTimer(float duration);
void Raise_OnAssignSlotSpineAnimationProgressBar(int totalSlot);
void Raise_OnIncreaseSpineAnimationProgressBar(float ProgressCount);
void Raise_OnHideSpineAnimationProgressBar();
void Raise_OnShowSpineAnimationProgressBar();
void Raise_OnInteractabeTaskSkip();
void Raise_OnInteractabeTaskShow();
void Raise_OnInteractabeTaskHide();
void Raise_OnSpineSkipButtonInterectionStateChange(bool State);
void Raise_OnInteractabeTaskDragStart();
void Raise_OnInteractabeTaskDragEnd();
void Raise_OnInteractabeTaskSpecialEventTrigger(Track* trackEntry, const SkeletonEvent& myEvent);
void RaiseOnTileMatchLevelWin(int LevelNo);
void RaiseOnTileMatchLevelFailed(int LevelNo);
void RaiseOnTileMatchLevelStart(int LevelNo);
void RaiseOnTileMatchUseSecondChance(int LevelNo, bool useADs);
void RaiseOnTileMatchBoosterChange(ITEMHELP_TYPE boosterType, int amount);
void RaiseOnNewTileMatchBoosterChange(PUType boosterType, int amount);
void RaiseOnIAPClicked();
void RaiseOnIAPPurchase();
void RaiseOnIAPFailed();
void RaiseOnCurrencyChange(ScoreTypeEnum currencyType, int value);
void RaiseOnActiveAreaDownloadedEvent();
void RaiseOnAnyAreaDownloadedEvent();
void RaiseOnAnyAreaDownloadFailed();
void RaiseOnAdsInitlized();
void RaiseOnBannerAdLoaded();
void RaiseOnDataChangeOfLockUnlock();

// Marks the ads as removed.
void SetOnPurchaseSuccess();

}  // namespace GameDelegates
