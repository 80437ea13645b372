/*
 * Defines the global events of the game and the functions that raise them, so that the code that
 * reports something needs to know nothing about who listens. Arguments go unchanged from such a
 * function into Raise and on to the handlers; nothing here checks or keeps them. One raising
 * function does more than that: Raise_OnAnyPurchaseSuccess also writes to MyDB. The functions
 * don't call each other's events, so a caller that wants several events raises each one itself.
 */
#include "game/core/services/GameDelegates.h"

#include "game/core/store/MyDB.h"

namespace GameDelegates {

// These are the definitions behind the extern declarations in the header. A new event needs both,
// with the same argument types; if the definition is left out, the program fails only when it is
// linked.
Event<> OnLowMemory;
Event<> onLogout;
Event<> onLogin;
Event<> OnDataSync;
// This event has no raising function below. Whoever wants to raise it calls Raise on the event
// itself.
Event<int> OnLevelsRestored;
Event<> onUserDataChaged;
Event<> onUserTeamDataChaged;
Event<> onUserDataParsed;
Event<> onUserProfileChange;
Event<> onShopControllerInitializationFinish;
Event<> onWelcomRewardCollected;
Event<> onCardCollectAnimation;
Event<> onLevelStart;
Event<> onplayBtnClicked;
Event<> onLevelEnd;
Event<> onLevelLose;
Event<> onLevelQuit;
Event<> onChatStatusChanged;
// The handlers get a reference, not an object of their own. A handler that needs the data after it
// has returned should copy it.
Event<const EventInfo&> onEventUpdate;
Event<> onHintActivate;
Event<const Promise<bool>&> onFirebaseInitialized;
Event<> onLevelPanelOpen;
Event<> onLevelPanelClose;
Event<> onUpdateLeaderBoardUsers;
Event<> onUpdateLeaderBoardTeams;
Event<> onUpdateLogInStatus;
Event<int> NewAreaLoaded;
Event<GamePopup*> onUICurrentPanelChange;
Event<bool> OnCloseAnyPopup;
Event<> onUIPanelOpen;
Event<> onUIPanelClose;
Event<> onShopIapRewardAnimationStart;
Event<> onShopIapRewardAnimationEnd;
Event<> minigameSkipBtnClicked;
Event<> onLevelWin;
// The header only declares this enum. That is enough to pass it by value, because an enum class
// declared without an underlying type uses int. If the enum gets another underlying type, the
// header's declaration must change too.
Event<DropItemType> onSingleBoosterUsed;
Event<Match3BoosterType> onMultipleBoosterUsed;
Event<> onSendHeartHelp;
Event<> onRequestHeartHelp;
Event<> onFriendRequest;
Event<> onCompleteTask;
Event<int> onSpendStars;
Event<> onDailyPlay;
Event<int> onCoinsUsedInGame;
Event<> onAnyPurchase;
Event<> onGameEventWonFinish;
Event<> onCompleteLevelUsingBooster;
Event<> onComLevelWithoutFail;
Event<bool> onBannerAdShow;
Event<bool> onNativeAdShow;
Event<WatchAdTypes> onRewardAdShow;
Event<> onStarWatchAdTimerStart;
Event<> onStarWatchAdTimerOver;
Event<> onStarWatchAd;
Event<const TimeSpan&> onStarWatchAdTimer;
Event<const std::string&, int> onSkinIdIncrease;
Event<float> onShowSpineAnimationTimer;
Event<int> onAssignSlotSpineAnimationProgressBar;
Event<float> onIncreaseSpineAnimationProgressBar;
Event<> onHideSpineAnimationProgressBar;
Event<> onShowSpineAnimationProgressBar;
Event<> onInteractabeTaskSkip;
Event<> onInteractabeTaskShow;
Event<> onInteractabeTaskHide;
Event<bool> _SpineSkipButtonInterection;
Event<> onInteractabeTaskDragStart;
Event<> onInteractabeTaskDragEnd;
Event<Track*, const SkeletonEvent&> onInteractabeTaskSpecialEventTrigger;
Event<int> _tileMatchLevelWin;
Event<int> _tileMatchLevelFailed;
Event<int> _tileMatchLevelStart;
Event<int, bool> _tileMatchLevelUseSecondChance;
// The two booster events use different enums and are independent. A handler of one hears nothing
// about the other, so code that serves both has to be added to both.
Event<ITEMHELP_TYPE, int> _tileMatchBoosterChange;
Event<PUType, int> _newtileMatchBoosterChange;
Event<> clickIAPButton;
Event<> purchaseSuccessIAP;
Event<> purchaseFailedIAP;
Event<ScoreTypeEnum, int> onCurrencyChange;
Event<> onActiveAreaDownloaded;
Event<> onAnyAreaDownloaded;
Event<> onAnyAreaDownloadFailed;
Event<> _adsInitlized;
Event<> _bannerAdLoaded;
Event<> OnLockUnlockUpdate;

void RaiseOnLowMemory() { OnLowMemory.Raise(); }
void RaiseOnLogout() { onLogout.Raise(); }
void RaiseOnLogin() { onLogin.Raise(); }
void RaiseOnDataSync() { OnDataSync.Raise(); }
// The event is spelled differently from this function. Search for onUserDataChaged to find the
// handlers that this call reaches.
void RaiseOnUserDataChanged() { onUserDataChaged.Raise(); }
void RaiseOnUserTeamDataChaged() { onUserTeamDataChaged.Raise(); }
void RaiseOnUserDataParsed() { onUserDataParsed.Raise(); }
void RaiseOnUserProfileChange() { onUserProfileChange.Raise(); }
void RaiseOnShopControllerInitializationFinish() { onShopControllerInitializationFinish.Raise(); }
void RaiseOnWelcomRewardCollected() { onWelcomRewardCollected.Raise(); }
void RaiseOnNewCardCollectAnimation() { onCardCollectAnimation.Raise(); }
void RaiseOnLevelStart() { onLevelStart.Raise(); }
void RaiseOnPlayBtnClicked() { onplayBtnClicked.Raise(); }
void RaiseOnLevelEnd() { onLevelEnd.Raise(); }
void RaiseOnLevelLose() { onLevelLose.Raise(); }
void RaiseOnLevelQuit() { onLevelQuit.Raise(); }
void Raise_ChatStatusChanged() { onChatStatusChanged.Raise(); }
void Raise_OnEventDataUpdate(const EventInfo& eventData) { onEventUpdate.Raise(eventData); }
void RaiseOnHintActivate() { onHintActivate.Raise(); }
void RaiseOnFirebaseInitialized(const Promise<bool>& task) { onFirebaseInitialized.Raise(task); }
void RaiseOnLevelPanelOpen() { onLevelPanelOpen.Raise(); }
void RaiseOnLevelPanelClose() { onLevelPanelClose.Raise(); }
void RaiseOnUpdateLeaderBoardUsers() { onUpdateLeaderBoardUsers.Raise(); }
void RaiseOnUpdateLeaderBoardTeams() { onUpdateLeaderBoardTeams.Raise(); }
void RaiseOnUpdateLogInStatus() { onUpdateLogInStatus.Raise(); }
// Named like a handler, but it raises NewAreaLoaded. Adding it as a handler of that same event
// would make it raise the event again from within.
void OnNewAreaLoaded(int newArea) { NewAreaLoaded.Raise(newArea); }
void RaiseonUICurrentPanelChange(GamePopup* basePopup) { onUICurrentPanelChange.Raise(basePopup); }
// Serves both directions: call it with false on opening and with true on closing. It doesn't raise
// onUIPanelOpen or onUIPanelClose, which have their own functions below.
void RaiseOnPopupOpenClose(bool IsClosed) { OnCloseAnyPopup.Raise(IsClosed); }
void RaiseonUIPanelOpen() { onUIPanelOpen.Raise(); }
void RaiseonUIPanelClose() { onUIPanelClose.Raise(); }
void RaiseonShopIapRewardAnimationStart() { onShopIapRewardAnimationStart.Raise(); }
void RaiseonShopIapRewardAnimationEnd() { onShopIapRewardAnimationEnd.Raise(); }
void RaiseonMinigameSkipBtnClicked() { minigameSkipBtnClicked.Raise(); }
// Raises the plain win only. onComLevelWithoutFail and onCompleteLevelUsingBooster don't follow
// from it; the caller decides whether they apply and raises them separately.
void RaiseOnLevelWin() { onLevelWin.Raise(); }
void RaiseOnSingleBoosterUsed(DropItemType dropItemType) { onSingleBoosterUsed.Raise(dropItemType); }
// Despite the parameter's name, this takes a Match3BoosterType. The enums are scoped, so passing a
// DropItemType by mistake doesn't compile.
void RaiseOnMultipleBoosterUsed(Match3BoosterType dropItemType) { onMultipleBoosterUsed.Raise(dropItemType); }
void Raise_SendHeartHelp() { onSendHeartHelp.Raise(); }
void Raise_RequestHeartHelp() { onRequestHeartHelp.Raise(); }
void Raise_OnFriendRequest() { onFriendRequest.Raise(); }
void Raise_OnCompleteTask() { onCompleteTask.Raise(); }
void Raise_OnSpendStars(int starAmount) { onSpendStars.Raise(starAmount); }
void Raise_DailyPlay() { onDailyPlay.Raise(); }
// Expects the amount as a positive number after the wallet was charged. If 50 of 200 coins are
// spent, the handlers get 50, and the wallet already holds 150.
void Raise_OnCoinsUsed(int amount) { onCoinsUsedInGame.Raise(amount); }
// The event comes first and the write second. On the first purchase, a handler that reads
// NoAds_PurchasedKey while the event is being raised therefore doesn't find the new value yet.
// Code that depends on the stored value must run after this function.
void Raise_OnAnyPurchaseSuccess() {
  onAnyPurchase.Raise();
  SetOnPurchaseSuccess();
}
void Raise_OnGameEventWonFinish() { onGameEventWonFinish.Raise(); }
void Raise_OnCompleteLevelUsingBooster() { onCompleteLevelUsingBooster.Raise(); }
void Raise_OnCompleteLevelWithoutFail() { onComLevelWithoutFail.Raise(); }
void Raise_OnBannerAdDisplay(bool value) { onBannerAdShow.Raise(value); }
void Raise_OnNativeAdDisplay(bool value) { onNativeAdShow.Raise(value); }
void Raise_OnRewardAdDisplay(WatchAdTypes value) { onRewardAdShow.Raise(value); }
void RaiseOnStarWatchAdTimerStart() { onStarWatchAdTimerStart.Raise(); }
void RaiseOnStarWatchAdTimerOver() { onStarWatchAdTimerOver.Raise(); }
void RaiseOnStarWatchAd() { onStarWatchAd.Raise(); }
void RaiseOnStarWatchAdTimer(const TimeSpan& time) { onStarWatchAdTimer.Raise(time); }
void RaiseOnSkinIdIncrease(const std::string& SkinId, int Skinindex) { onSkinIdIncrease.Raise(SkinId, Skinindex); }
void Raise_OnShowSpineAnimationTimer(float duration) { onShowSpineAnimationTimer.Raise(duration); }
void Raise_OnAssignSlotSpineAnimationProgressBar(int totalSlot) {
  onAssignSlotSpineAnimationProgressBar.Raise(totalSlot);
}
void Raise_OnIncreaseSpineAnimationProgressBar(float ProgressCount) {
  onIncreaseSpineAnimationProgressBar.Raise(ProgressCount);
}
void Raise_OnHideSpineAnimationProgressBar() { onHideSpineAnimationProgressBar.Raise(); }
void Raise_OnShowSpineAnimationProgressBar() { onShowSpineAnimationProgressBar.Raise(); }
void Raise_OnInteractabeTaskSkip() { onInteractabeTaskSkip.Raise(); }
void Raise_OnInteractabeTaskShow() { onInteractabeTaskShow.Raise(); }
void Raise_OnInteractabeTaskHide() { onInteractabeTaskHide.Raise(); }
// The state means locked, not usable: pass true to block the button and false to free it again.
void Raise_OnSpineSkipButtonInterectionStateChange(bool State) { _SpineSkipButtonInterection.Raise(State); }
void Raise_OnInteractabeTaskDragStart() { onInteractabeTaskDragStart.Raise(); }
void Raise_OnInteractabeTaskDragEnd() { onInteractabeTaskDragEnd.Raise(); }
void Raise_OnInteractabeTaskSpecialEventTrigger(Track* trackEntry, const SkeletonEvent& myEvent) {
  onInteractabeTaskSpecialEventTrigger.Raise(trackEntry, myEvent);
}
void RaiseOnTileMatchLevelWin(int LevelNo) { _tileMatchLevelWin.Raise(LevelNo); }
void RaiseOnTileMatchLevelFailed(int LevelNo) { _tileMatchLevelFailed.Raise(LevelNo); }
void RaiseOnTileMatchLevelStart(int LevelNo) { _tileMatchLevelStart.Raise(LevelNo); }
void RaiseOnTileMatchUseSecondChance(int LevelNo, bool useADs) {
  _tileMatchLevelUseSecondChance.Raise(LevelNo, useADs);
}
void RaiseOnTileMatchBoosterChange(ITEMHELP_TYPE boosterType, int amount) {
  _tileMatchBoosterChange.Raise(boosterType, amount);
}
void RaiseOnNewTileMatchBoosterChange(PUType boosterType, int amount) {
  _newtileMatchBoosterChange.Raise(boosterType, amount);
}
void RaiseOnIAPClicked() { clickIAPButton.Raise(); }
// Only reports the purchase. Unlike Raise_OnAnyPurchaseSuccess, it neither raises onAnyPurchase
// nor stores anything.
void RaiseOnIAPPurchase() { purchaseSuccessIAP.Raise(); }
void RaiseOnIAPFailed() { purchaseFailedIAP.Raise(); }
// The value is the difference, not the new balance. If 50 of 200 are spent, the handlers get -50
// while the store still holds 200, so a handler that shows the result has to add the two to get
// 150.
void RaiseOnCurrencyChange(ScoreTypeEnum currencyType, int value) { onCurrencyChange.Raise(currencyType, value); }
// Raises nothing for onAnyAreaDownloaded. Listeners of that event hear of the active area only if
// the caller raises both.
void RaiseOnActiveAreaDownloadedEvent() { onActiveAreaDownloaded.Raise(); }
void RaiseOnAnyAreaDownloadedEvent() { onAnyAreaDownloaded.Raise(); }
void RaiseOnAnyAreaDownloadFailed() { onAnyAreaDownloadFailed.Raise(); }
void RaiseOnAdsInitlized() { _adsInitlized.Raise(); }
void RaiseOnBannerAdLoaded() { _bannerAdLoaded.Raise(); }
void RaiseOnDataChangeOfLockUnlock() { OnLockUnlockUpdate.Raise(); }

// Writes the same 1 each time, so further purchases change nothing. It raises no event, so code
// that calls it directly must tell the listeners itself.
void SetOnPurchaseSuccess() { MyDB::SETDATA(DBKeys::NoAds_PurchasedKey, 1); }

}  // namespace GameDelegates
