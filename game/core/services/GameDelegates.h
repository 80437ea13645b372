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

// The events of the whole game. Anybody can listen to them or raise them. A handler stays through scene changes and
// restarts, until it is removed or its owner is destroyed.
//
//   GameDelegates::onLevelWin.Add(this, &DailyTasks::CountWin);      GameDelegates::RaiseOnLevelWin();
namespace GameDelegates {

extern Event<> OnLowMemory;
// The cloud save was merged into the local store, which may now contain what another device has won, bought or used up.
// Update what you show or keep in memory.
extern Event<> OnDataSync;
// The cloud save has raised the player's level by this number. The cloud save's live events are merged after this.
extern Event<int> OnLevelsRestored;
extern Event<> onUserDataChaged;
extern Event<> onUserTeamDataChaged;
// A public record was created for a signed-in player who had none.
extern Event<> onUserDataParsed;
extern Event<> onUserProfileChange;
extern Event<> onWelcomRewardCollected;
// The player has pressed the play button on the start screen.
extern Event<> onplayBtnClicked;
// An event has changed what its card in the inbox shows.
extern Event<const EventInfo&> onEventUpdate;
extern Event<> onUpdateLeaderBoardUsers;
extern Event<> onUpdateLeaderBoardTeams;
extern Event<int> NewAreaLoaded;
// The popup that is on top now, or null.
extern Event<GamePopup*> onUICurrentPanelChange;
// False if a popup has opened, true if one has closed.
extern Event<bool> OnCloseAnyPopup;
// A popup has opened, and its opening animation has started.
extern Event<> onUIPanelOpen;
extern Event<> onUIPanelClose;
extern Event<> onShopIapRewardAnimationStart;
extern Event<> onShopIapRewardAnimationEnd;
extern Event<> onLevelWin;
// The player has used a booster, either during a level or by taking it into one.
extern Event<Match3BoosterType> onMultipleBoosterUsed;
extern Event<> onSendHeartHelp;
extern Event<> onCompleteTask;
extern Event<int> onSpendStars;
// A new day has begun for a player who also played the day before.
extern Event<> onDailyPlay;
// How many coins the player has spent. The number is positive, and the wallet has already been charged.
extern Event<int> onCoinsUsedInGame;
// The player has bought something for real money. Raise_OnAnyPurchaseSuccess then also removes the ads, whatever was
// bought.
extern Event<> onAnyPurchase;
// The player has got the prize of a won live event, or has completed all daily tasks.
extern Event<> onGameEventWonFinish;
extern Event<> onCompleteLevelUsingBooster;
// The player has won a level, and hasn't lost since the last one that was won.
extern Event<> onComLevelWithoutFail;
extern Event<bool> onBannerAdShow;
extern Event<bool> onNativeAdShow;
// The player has closed a rewarded ad.
extern Event<WatchAdTypes> onRewardAdShow;
extern Event<> onStarWatchAdTimerStart;
extern Event<> onStarWatchAdTimerOver;
// The player has watched an ad that pays a star.
extern Event<> onStarWatchAd;
// Raised every second while the player waits for the next ad that pays a star. Tells the time that is left.
extern Event<const TimeSpan&> onStarWatchAdTimer;
// A make-over task starts a countdown of this many seconds.
extern Event<float> onShowSpineAnimationTimer;
extern Event<int> onAssignSlotSpineAnimationProgressBar;
extern Event<float> onIncreaseSpineAnimationProgressBar;
extern Event<> onHideSpineAnimationProgressBar;
extern Event<> onShowSpineAnimationProgressBar;
extern Event<> onInteractabeTaskSkip;
extern Event<> onInteractabeTaskShow;
extern Event<> onInteractabeTaskHide;
// True locks the skip button of a make-over task, and false unlocks it.
extern Event<bool> _SpineSkipButtonInterection;
extern Event<> onInteractabeTaskDragStart;
extern Event<> onInteractabeTaskDragEnd;
extern Event<Track*, const SkeletonEvent&> onInteractabeTaskSpecialEventTrigger;
extern Event<int> _tileMatchLevelWin;
extern Event<int> _tileMatchLevelFailed;
extern Event<int> _tileMatchLevelStart;
// The level, and whether the player paid for the second chance by watching an ad.
extern Event<int, bool> _tileMatchLevelUseSecondChance;
extern Event<ITEMHELP_TYPE, int> _tileMatchBoosterChange;
extern Event<PUType, int> _newtileMatchBoosterChange;
extern Event<> clickIAPButton;
extern Event<> purchaseSuccessIAP;
extern Event<> purchaseFailedIAP;
// By how much the currency changes; negative if the player spends. Raised before the new amount is stored.
extern Event<ScoreTypeEnum, int> onCurrencyChange;
extern Event<> onActiveAreaDownloaded;
extern Event<> onAnyAreaDownloaded;
extern Event<> onAnyAreaDownloadFailed;
extern Event<> _adsInitlized;
// The start screen's banner is about to appear.
extern Event<> _bannerAdLoaded;
// The cloud save has brought other unlocks or choices for make-over tasks.
extern Event<> OnLockUnlockUpdate;

// Nobody raises the events from here on, so their handlers never run.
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
// The player has used a power-up piece, such as a rocket, on the board.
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

// Stores that the player gets no more ads.
void SetOnPurchaseSuccess();

}  // namespace GameDelegates
