/*
 * Sends analytics events to the cloud and collects the numbers for the events of tile match
 * levels. While the object is enabled, the game's delegates call its methods, which add entries to
 * four static records. Winning a level sends and resets three of these records, and losing one
 * sends and resets the fourth. The finished data travels through ByteBrewEvents and comes back to
 * this object through `instance`, which must therefore be set before events can go out.
 * Development builds collect entries as well, but send nothing.
 */
#include "game/services/analytics/events/ByteBrewHandler.h"

#include "engine/cloud/Cloud.h"
#include "engine/cloud/Telemetry.h"
#include "engine/device/System.h"
#include "engine/files/Crypto.h"
#include "game/core/items/ITEMHELP_TYPE.h"
#include "game/core/items/PUType.h"
#include "game/core/items/ScoreTypeEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/ports/AdsPort.h"
#include "game/services/analytics/events/AdSteps.h"
#include "game/services/analytics/events/ByteBrewEvents.h"
#include "game/services/analytics/records/LevelCurrencyBalanceByteBrewData.h"
#include "game/services/analytics/records/TileMatchRecords.h"

REGISTER(ByteBrewHandler);

namespace {

using LevelBalance = TileMatchLevelBalanceByteBrewEvent;
using Balance = TileMatchBalanceByteBrewEvent;
using Completed = TileMatchLevelCompleteByteBrewEvent;
using Failed = TileMatchLevelFailedByteBrewEvent;

// Names the fields in which one booster is counted: earned and spent in the balance, used in the
// record of failed levels. Pointers to members let one function serve all boosters.
struct BoosterColumn {
  int Balance::Doc::* earned;
  int Balance::Doc::* spent;
  int Failed::Doc::* used;
};

// One row for each value of ITEMHELP_TYPE, in the same order.
constexpr BoosterColumn kBoosterColumns[] = {
    {&Balance::Doc::TM_UNDO_Earn, &Balance::Doc::TM_UNDO_Spend, &Failed::Doc::TM_UNDO_Use},
    {&Balance::Doc::TM_SUGGEST_Earn, &Balance::Doc::TM_SUGGEST_Spend, &Failed::Doc::TM_SUGGEST_Use},
    {&Balance::Doc::TM_SHUFFLE_Earn, &Balance::Doc::TM_SHUFFLE_Spend, &Failed::Doc::TM_SHUFFLE_Use},
    {&Balance::Doc::TM_Extractor_Earn, &Balance::Doc::TM_Extractor_Spend, &Failed::Doc::TM_Extractor_Use},
    {&Balance::Doc::TM_AddOneSlot_Earn, &Balance::Doc::TM_AddOneSlot_Spend, &Failed::Doc::TM_AddOneSlot_Use},
};

// Closes a record, sends it and empties it, in this order. FinalFieldEntry must come first, so
// that its values are part of the data, and Reset must come last, or empty data would be sent. The
// reset also happens in development builds, where `send` has no effect.
template <class Record>
void SendAndReset(int level, void (*send)(const EventParameters&)) {
  Record::FinalFieldEntry(level);
  send(Record::GetDocDataToWrite());
  Record::Reset();
}

}  // namespace

// Keeps the events of developers out of the statistics. Each path to the telemetry in this class
// checks it.
bool ByteBrewHandler::IsEditor() { return System::IsDevelopmentBuild(); }

void ByteBrewHandler::ByteBrewProgressionEvent(ProgressionStep progressionTypes, std::string_view enviroment,
                                               std::string_view stage, float value) {
  if (!IsEditor())
    Cloud::Analytics().LogProgression(progressionTypes, std::string(enviroment), std::string(stage), value);
}

void ByteBrewHandler::ByteBrewCustomEventWithParameters(std::string_view customEvent,
                                                        const EventParameters& parameters) {
  // The pairs are copied into the container that the telemetry takes, so `parameters` needn't
  // outlive the call.
  if (!IsEditor()) Cloud::Analytics().LogEvent(std::string(customEvent), {parameters.begin(), parameters.end()});
}

// Events are written to a file on the device. The receipt must not be readable there, so only its hash is reported,
// which identifies it as well. The amount is converted through text, because 0.99f would become 0.9900000095.
void ByteBrewHandler::ByteBrewInAppTrakingEvent(std::string_view store, std::string_view currency, float amount,
                                                std::string_view itemID, std::string_view category,
                                                std::string_view receipt, std::string_view signature) {
  if (IsEditor()) return;
  // Logged directly instead of through ByteBrewCustomEventWithParameters, because the values there
  // are texts and the amount is to stay a number.
  Cloud::Analytics().LogEvent("TrackPurchase", {{"store", store},
                                                {"currency", currency},
                                                {"amount", std::stod(Concat(amount))},
                                                {"itemID", itemID},
                                                {"category", category},
                                                {"receipt", Crypto::Hex(Crypto::Sha256(receipt))},
                                                {"signature", Crypto::Hex(Crypto::Sha256(signature))}});
}

void ByteBrewHandler::WatchAdTrackEvent(AdType adType, std::string_view adButton, std::string_view AdID,
                                        AdProvider adsProvider) {
  // The type and the provider are sent by the names of their enum values. Renaming such a value
  // would therefore change what is reported. The check for development builds happens in the
  // called method.
  ByteBrewCustomEventWithParameters("TrackAd", {{"placementType", EnumName(adType)},
                                                {"location", std::string(adButton)},
                                                {"adUnit", std::string(AdID)},
                                                {"provider", EnumName(adsProvider)}});
}

void ByteBrewHandler::OnCreated() {
  // The records are static, so they are loaded before the check for a second handler. They must be
  // ready before OnEnabled connects the delegates that add entries to them.
  LevelBalance::InitOfflineSavedData();
  Completed::InitOfflineSavedData();
  Failed::InitOfflineSavedData();
  Balance::InitOfflineSavedData();
  LevelCurrencyBalanceByteBrewData::InitOfflineSavedData();
  // A second handler destroys its own object and leaves `instance` pointing to the first one.
  if (instance) return Object().Destroy();
  instance = this;
}

void ByteBrewHandler::OnEnabled() {
  // AddWhileEnabled ties each connection to the enabled state of this component, so no code here
  // has to remove them. A new delegate should be connected in the same way.
  GameDelegates::onCurrencyChange.AddWhileEnabled(this, &ByteBrewHandler::GameDelegates_OnCurrencyChange);
  GameDelegates::onRewardAdShow.AddWhileEnabled(this, &ByteBrewHandler::OnUseWatchAD);
  GameDelegates::clickIAPButton.AddWhileEnabled(this, &ByteBrewHandler::ButtonClickedIAP);
  GameDelegates::purchaseSuccessIAP.AddWhileEnabled(this, &ByteBrewHandler::PurchaseSuccessIAP);
  GameDelegates::purchaseFailedIAP.AddWhileEnabled(this, &ByteBrewHandler::PurchaseFailedIAP);
  GameDelegates::_tileMatchBoosterChange.AddWhileEnabled(this,
                                                         &ByteBrewHandler::GameDelegates_OnTileMatchBoosterChange);
  GameDelegates::_newtileMatchBoosterChange.AddWhileEnabled(
      this, &ByteBrewHandler::GameDelegates_OnNewTileMatchBoosterChange);
  GameDelegates::_tileMatchLevelUseSecondChance.AddWhileEnabled(this, &ByteBrewHandler::TilemMatchUseSecondChance);
  GameDelegates::_tileMatchLevelStart.AddWhileEnabled(this, &ByteBrewHandler::TileMatchLevelStart);
  GameDelegates::_tileMatchLevelWin.AddWhileEnabled(this, &ByteBrewHandler::TileMatchLevelWin);
  GameDelegates::_tileMatchLevelFailed.AddWhileEnabled(this, &ByteBrewHandler::TileMatchLevelFailed);
}

void ByteBrewHandler::GameDelegates_OnCurrencyChange(ScoreTypeEnum currencyType, int value) {
  // Splits the signed change into two amounts that are never negative. A change of 50 gives 50
  // earned and 0 spent, and -30 gives 0 earned and 30 spent. Other currencies and a change of 0
  // are ignored.
  if (currencyType == ScoreTypeEnum::Coin && value != 0)
    Balance::AddEntry({.Coins_Earn = std::max(value, 0), .Coins_Spend = std::max(-value, 0)});
}

void ByteBrewHandler::OnUseWatchAD() {
  // Each record is sent and reset at its own time, so the ad must be counted in all four. The
  // field has a different name in some of them.
  LevelBalance::AddEntry({.TM_watchadcount = 1});
  Completed::AddEntry({.TM_watchadcount = 1});
  Balance::AddEntry({.TM_WatchAd_Count = 1});
  Failed::AddEntry({.TM_watchad = 1});
}

void ByteBrewHandler::ButtonClickedIAP() { Balance::AddEntry({.TM_IAP_Clicked = 1}); }

void ByteBrewHandler::PurchaseSuccessIAP() {
  // A purchase counts in all four records, whereas clicks and failed purchases are entered just in
  // the balance.
  Balance::AddEntry({.TM_IAP_Purchased = 1});
  LevelBalance::AddEntry({.TM_inapppurchased = 1});
  Completed::AddEntry({.TM_inapppurchased = 1});
  Failed::AddEntry({.TM_inapppurchased = 1});
}

void ByteBrewHandler::PurchaseFailedIAP() { Balance::AddEntry({.TM_IAP_Failed = 1}); }

void ByteBrewHandler::GameDelegates_OnTileMatchBoosterChange(ITEMHELP_TYPE boosterType, int amount) {
  // A negative amount means that boosters were used. These totals are entered before the check
  // below, so a booster without a row in the table still counts in them.
  if (amount < 0) {
    Completed::AddEntry({.TM_totalboosterused = -amount});
    Failed::AddEntry({.TM_totalboosterused = -amount});
    LevelBalance::AddEntry({.TM_totalboosterused = -amount});
  }
  // The cast makes a negative type a huge number, so this one comparison rejects values below and
  // above the table.
  if (size_t(boosterType) >= std::size(kBoosterColumns)) return;
  const BoosterColumn& column = kBoosterColumns[size_t(boosterType)];
  // An amount of 0 also ends here and adds nothing. For UNDO and -2, the lines below enter 2 in
  // TM_UNDO_Spend and 2 in TM_UNDO_Use, after the totals above got their 2.
  if (amount >= 0) return Balance::AddEntry(column.earned, amount);
  Balance::AddEntry(column.spent, -amount);
  Failed::AddEntry(column.used, -amount);
}

void ByteBrewHandler::GameDelegates_OnNewTileMatchBoosterChange(PUType boosterType, int amount) {
  using enum ITEMHELP_TYPE;
  // The position is the number of the PUType, and the element is the matching ITEMHELP_TYPE: 1
  // leads to SHUFFLE. The order differs from that of kBoosterColumns, where SUGGEST comes before
  // SHUFFLE, so the number can't simply be cast.
  constexpr ITEMHELP_TYPE kSameAs[] = {UNDO, SHUFFLE, SUGGEST, AddOneSlot};
  const bool isKnown = size_t(boosterType) < std::size(kSameAs);
  // An unknown type is passed on as -1. It then finds no row in kBoosterColumns, but its use still
  // counts in the totals.
  GameDelegates_OnTileMatchBoosterChange(isKnown ? kSameAs[size_t(boosterType)] : ITEMHELP_TYPE(-1), amount);
}

void ByteBrewHandler::TilemMatchUseSecondChance(int /*LevelNo*/, bool useADs) {
  // The flag becomes 1 in one field and 0 in the other. With an ad, Completed gets 1 in
  // TM_UseboardfullUsed and 0 in TM_Useboardfullcoinused. Failed keeps the ad in
  // TM_UseboardfullCount, and LevelBalance doesn't tell the two kinds apart.
  Completed::AddEntry({.TM_UseboardfullUsed = useADs, .TM_Useboardfullcoinused = !useADs});
  Failed::AddEntry({.TM_Useboardfullcoinused = !useADs, .TM_UseboardfullCount = useADs});
  LevelBalance::AddEntry({.TM_Useboardfull = 1});
}

void ByteBrewHandler::TileMatchLevelStart(int LevelNo) {
  // Just the two records that report attempts are told about the start. The others get their level
  // number through SendAndReset.
  LevelBalance::AddEntry({.TM_LevelNo = LevelNo, .TM_LevelStartAttempts = 1});
  Failed::AddEntry({.TM_LevelNo = LevelNo, .TM_LevelStartAttempts = 1});
}

void ByteBrewHandler::TileMatchLevelWin(int LevelNo) {
  // The win must be entered before LevelBalance is sent, or the event would lack it. LevelBalance
  // isn't sent after a failure, so this event also covers the failed attempts since the last win.
  LevelBalance::AddEntry({.TM_LevelNo = LevelNo, .TM_LevelComplete = 1});
  SendAndReset<LevelBalance>(LevelNo, ByteBrewEvents::ByteBrewCustomTileMatchLevelBalanceEventsEvent);
  SendAndReset<Balance>(LevelNo, ByteBrewEvents::ByteBrewCustomTileMatchBalanceEventsEvent);
  SendAndReset<Completed>(LevelNo, ByteBrewEvents::ByteBrewCustomTileMatchLevelWinEventsEvent);
}

void ByteBrewHandler::TileMatchLevelFailed(int LevelNo) {
  // LevelBalance only notes the failure here and keeps it for the next win. Failed is the one
  // record that is sent and reset now, so its entry must come before SendAndReset.
  LevelBalance::AddEntry({.TM_LevelNo = LevelNo, .TM_TotalFailCount = 1});
  Failed::AddEntry({.TM_LevelNo = LevelNo, .TM_totalFailcount = 1});
  SendAndReset<Failed>(LevelNo, ByteBrewEvents::ByteBrewCustomTileMatchLevelFailedEventsEvent);
}
