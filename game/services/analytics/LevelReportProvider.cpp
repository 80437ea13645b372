/*
 * Translates the calls of the level report port into calls of the analytics classes, and keeps no
 * state itself. A level's data takes three ways: finished events go to ByteBrewEvents, short
 * notices go to Firebase if its object exists, and details gather in static records until they are
 * fetched, saved or cleared. InitLevelStructureOf belongs at the start of a level, before the
 * entries for it. A failure or a quit saves the level structure at once, while WritePlayData
 * passes the collected play data to its controller.
 */
#include "game/services/analytics/LevelReportProvider.h"

#include "game/core/items/Match3BoosterType.h"
#include "game/services/analytics/events/ByteBrewEvents.h"
#include "game/services/analytics/playdata/FirebaseTestEventController.h"
#include "game/services/analytics/playdata/TestDocEntryLevelDoc.h"
#include "game/services/analytics/playdata/WatchAdsDataCollect.h"
#include "game/services/analytics/records/LevelCurrencyBalanceByteBrewData.h"
#include "game/services/analytics/records/LevelFailByteBrewData.h"
#include "game/services/analytics/reports/FirebaseAnalyticsEntryFile.h"

void LevelReportProvider::FirstAttempLevelEvent(const EventParameters& parameters) {
  ByteBrewEvents::FirstAttempLevelEvent(parameters);
}

void LevelReportProvider::WinEvent(const EventParameters& parameters) { ByteBrewEvents::WinEvent(parameters); }

void LevelReportProvider::FailEvent(const EventParameters& parameters) { ByteBrewEvents::FailEvent(parameters); }

void LevelReportProvider::CurrencyBalanceEvent(const EventParameters& parameters) {
  ByteBrewEvents::CurrencyBalanceEvent(parameters);
}

void LevelReportProvider::LogEvent_LevelEntry(int level) {
  if (const auto reports = FirebaseAnalyticsEntryFile::Instance) reports->LogEvent_LevelEntry(level);
}

void LevelReportProvider::LogEvent_LevelWin(int level, int movesLeft) {
  if (const auto reports = FirebaseAnalyticsEntryFile::Instance) reports->LogEvent_LevelWin(level, movesLeft);
}

void LevelReportProvider::LogEvent_LevelFail(int level) {
  if (const auto reports = FirebaseAnalyticsEntryFile::Instance) reports->LogEvent_LevelFail(level);
}

void LevelReportProvider::LogEvent_SpecificLevelWin(int level) {
  if (const auto reports = FirebaseAnalyticsEntryFile::Instance) reports->LogEvent_SpecificLevelWin(level);
}

// The record takes two flags instead of the kind. Coin gives true and false, Ad gives false and
// true, and another kind would give false twice.
void LevelReportProvider::TakenExtraChance(ExtraChanceKind kind) {
  LevelFailByteBrewData::TakenExtraChance(kind == ExtraChanceKind::Coin, kind == ExtraChanceKind::Ad);
}

EventParameters LevelReportProvider::GetExtraChanceData(bool isWin) {
  return LevelFailByteBrewData::GetExtraChanceData(isWin);
}

EventParameters LevelReportProvider::GetInAppData() { return LevelCurrencyBalanceByteBrewData::GetInAppData(); }

void LevelReportProvider::ClearExtraChancesAndPurchases() {
  // The extra chances and the purchases live in two separate records, so both must be cleared
  // here. Otherwise the next report would contain what was left in the other one.
  LevelFailByteBrewData::Clear();
  LevelCurrencyBalanceByteBrewData::ClearInAppData();
}

std::optional<EventParameters> LevelReportProvider::GetDocDataToWrite() {
  return LevelCurrencyBalanceByteBrewData::GetDocDataToWrite();
}

void LevelReportProvider::ResetLevelBalance() { LevelCurrencyBalanceByteBrewData::Reset(); }

void LevelReportProvider::SaveCurrentLevelStructure() { FirebaseTestDocFormats::SaveCurrentLevelStructure(); }

void LevelReportProvider::InitLevelStructureOf(int level) {
  // If the player has quit the last level, its extra chances are still stored. Forget them, or they would count for
  // this level.
  LevelFailByteBrewData::Clear();
  FirebaseTestDocFormats::InitLevelStructureOf(level);
}

void LevelReportProvider::AddEntryForPreGameBoosters(Match3BoosterType booster) {
  using enum Match3BoosterType;
  // One call reports one booster, so at most one flag is true. BombAndRocket, for example, gives
  // false, true, false. A booster that isn't used before a level gives three times false.
  TestDocEntryLevelDoc::AddEntryForPreGameBoosters(booster == MultiColorBooster, booster == BombAndRocket,
                                                   booster == DoublePropellers);
}

void LevelReportProvider::AddEntryForInfPreGameBoosters(Match3BoosterType booster, std::string_view timeLeft) {
  using enum Match3BoosterType;
  // Puts the time in the place of the matching booster and an empty text in the other two. For
  // BombAndRocket with "10m", the three arguments are "", "10m" and "". The order must match the
  // parameters of AddEntryForInfPreGameBoosters.
  const auto timeOf = [&](Match3BoosterType kind) { return booster == kind ? timeLeft : ""; };
  TestDocEntryLevelDoc::AddEntryForInfPreGameBoosters(timeOf(MultiColorBooster), timeOf(BombAndRocket),
                                                      timeOf(DoublePropellers));
}

void LevelReportProvider::AddEntryForInGameBoosters(int Mallet, int MagicWand, int MultiRocket, int TNT) {
  TestDocEntryLevelDoc::AddEntryForInGameBoosters(Mallet, MagicWand, MultiRocket, TNT);
}

void LevelReportProvider::AddEntryForCoinsWon(int coins) {
  TestDocEntryLevelDoc::AddEntryForCoinsGetFromLevelCompleted(coins);
}

void LevelReportProvider::AddEntryForStarsWon(int stars) {
  TestDocEntryLevelDoc::AddEntryForStarsGetFromLevelCompleted(stars);
}

void LevelReportProvider::AddEntryForLives(int lives) { TestDocEntryLevelDoc::AddEntryForLevelLifeCount(lives); }

void LevelReportProvider::AddEntryForUnlimitedLives(std::string_view timeLeft) {
  TestDocEntryLevelDoc::AddEntryForInfLifeTime(timeLeft);
}

// Stores the level's record at once, because the player may try the level again in another session.
void LevelReportProvider::AddEntryForLevelFail() {
  // The failure must be entered before the record is saved, or the stored version would lack it.
  TestDocEntryLevelDoc::AddEntryForLevelFailCount(1);
  SaveCurrentLevelStructure();
}

void LevelReportProvider::AddEntryForPendingGoals(const std::vector<std::pair<std::string, int>>& collected) {
  // Each goal is passed on in a call of its own, as a list with a single pair. Two goals make two
  // calls, and an empty list makes none.
  for (const auto& [goal, count] : collected) TestDocEntryLevelDoc::AddEntryForPendingTarget({{goal, count}});
}

void LevelReportProvider::AddEntryForSecondChance() { TestDocEntryLevelDoc::AddEntryForUsedSecondChance(1); }

void LevelReportProvider::AddEntryForQuit() {
  // Same order as for a failure: first count the quit, then save. A player who quits may not come
  // back in this session.
  TestDocEntryLevelDoc::AddEntryForLevelQuitCount(1);
  SaveCurrentLevelStructure();
}

void LevelReportProvider::AddEntryForInAppClickInGameplay(std::string_view offer) {
  // The offer's name gets a comma at its end, so "Pack" is passed on as "Pack,". Whoever reads the
  // stored text must expect the comma after the last name too.
  TestDocEntryLevelDoc::AddEntryForInAppClickInGameplay(Concat(offer, ","));
}

void LevelReportProvider::AddEntryForInAppBuyInGameplay(std::string_view offer) {
  TestDocEntryLevelDoc::AddEntryForInAppBuyInGameplay(Concat(offer, ","));
}

void LevelReportProvider::AddEntryForAdReward(WatchAdTypes placement, const std::vector<ItemAmountPair>& rewards) {
  TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(placement, rewards);
}

void LevelReportProvider::AddEntryForMovesLeftAfterLevelCompleted(int moves) {
  TestDocEntryLevelDoc::AddEntryForMovesLeftAfterLevelCompleted(moves);
}

// Comes from the level structure that is current at the time of the call, so ask before
// InitLevelStructureOf moves on to another level.
int LevelReportProvider::GetLevelFailCount() const { return FirebaseTestDocFormats::Current().FC; }

void LevelReportProvider::WritePlayData() {
  // The controller must exist before this is called, because the pointer is used without a check,
  // unlike the Firebase reports above.
  FirebaseTestEventController& controller = *FirebaseTestEventController::Instance;
  controller.WriteLevelData();
  controller.WriteGameWatchAdsData();
  controller.WriteEventRewardData();
}
