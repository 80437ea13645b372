/*
 * Declares four kinds of counter records for the tile games and the template that keeps one of
 * each. A kind supplies its fields, a store key named kKey and a table of its counters, and the
 * template does the rest with these. Callers add to a record during play, complete it with
 * FinalFieldEntry, read it with GetDocDataToWrite and then call Reset.
 */
#pragma once

#include <span>
#include <string>

#include "game/ports/EventParameters.h"

// Ties a reported name to a field. The member pointer names the field without an object, so the
// same row works on any record of that kind.
template <class Doc>
struct TileCounter {
  // Not owned, so it has to point to text that lives as long as the table, such as a literal.
  const char* name;
  int Doc::* count;
};

// The fullest kind, with what was earned, spent and left of the coins and of each booster.
struct TileMatchBalanceDocStructure {
  static constexpr char TileMatch_DOC_BB_KEY[] = "TMBBB_";
  // The template reads the key under this name, whatever the constant above is called. Two kinds
  // must not share a key, or they would overwrite each other in the store.
  static constexpr const char* kKey = TileMatch_DOC_BB_KEY;
  static std::span<const TileCounter<TileMatchBalanceDocStructure>> Counters();

  // Every kind needs this field under this name, because the template treats it apart: it is
  // replaced, not summed.
  int TM_LevelNo = 0;
  int Coins_Earn = 0;
  int Coins_Spend = 0;
  // An amount at one moment, filled in by FinalFieldEntry, unlike the sums around it.
  int Coins_Balance = 0;
  int TM_UNDO_Spend = 0;
  int TM_SUGGEST_Spend = 0;
  int TM_SHUFFLE_Spend = 0;
  int TM_Extractor_Spend = 0;
  int TM_AddOneSlot_Spend = 0;
  int TM_UNDO_Earn = 0;
  int TM_SUGGEST_Earn = 0;
  int TM_SHUFFLE_Earn = 0;
  int TM_Extractor_Earn = 0;
  int TM_AddOneSlot_Earn = 0;
  int TM_UNDO_Balance = 0;
  int TM_SUGGEST_Balance = 0;
  int TM_SHUFFLE_Balance = 0;
  int TM_Extractor_Balance = 0;
  int TM_AddOneSlot_Balance = 0;
  int TM_IAP_Purchased = 0;
  int TM_IAP_Clicked = 0;
  int TM_IAP_Failed = 0;
  int TM_WatchAd_Count = 0;
};

// Has no balance fields despite its name, so its counts come from AddEntry alone.
struct TileMatchLevelBalanceDocStructure {
  static constexpr char TileMatch_DOC_BB_KEY[] = "TMLBBB_";
  static constexpr const char* kKey = TileMatch_DOC_BB_KEY;
  static std::span<const TileCounter<TileMatchLevelBalanceDocStructure>> Counters();

  int TM_LevelNo = 0;
  int TM_LevelStartAttempts = 0;
  int TM_LevelComplete = 0;
  int TM_TotalFailCount = 0;
  int TM_Useboardfull = 0;
  int TM_watchadcount = 0;
  int TM_inapppurchased = 0;
  int TM_totalboosterused = 0;
};

struct TileMatchLevelCompleteDocStructure {
  static constexpr char TileMatchComplete_DOC_BB_KEY[] = "TMCBB_";
  static constexpr const char* kKey = TileMatchComplete_DOC_BB_KEY;
  static std::span<const TileCounter<TileMatchLevelCompleteDocStructure>> Counters();

  int TM_LevelNo = 0;
  int TM_totalboosterused = 0;
  int TM_UseboardfullUsed = 0;
  int TM_Useboardfullcoinused = 0;
  int TM_inapppurchased = 0;
  int TM_watchadcount = 0;
  // Having this field is what makes FinalFieldEntry read the player's coins for this kind.
  int Coins_Balance = 0;
};

struct TileMatchLevelFailedDocStructure {
  static constexpr char TileMatch_DOC_BB_KEY[] = "TMLFBB_";
  static constexpr const char* kKey = TileMatch_DOC_BB_KEY;
  static std::span<const TileCounter<TileMatchLevelFailedDocStructure>> Counters();

  int TM_LevelNo = 0;
  int TM_totalboosterused = 0;
  int TM_LevelStartAttempts = 0;
  int TM_totalFailcount = 0;
  int TM_Useboardfullcoinused = 0;
  int TM_inapppurchased = 0;
  int TM_UseboardfullCount = 0;
  int TM_watchad = 0;
  int TM_UNDO_Use = 0;
  int TM_SUGGEST_Use = 0;
  int TM_SHUFFLE_Use = 0;
  int TM_Extractor_Use = 0;
  int TM_AddOneSlot_Use = 0;
};

// Counts what happens in the tile games until it is reported. Every change is stored at once.
template <class Structure>
class TileMatchRecord {
 public:
  using Doc = Structure;

  // Adds the counts in `entry`. If its level number isn't 0, it replaces the stored one.
  static void AddEntry(const Doc& entry);
  // Adds to a single counter, for example AddEntry(&Doc::TM_IAP_Clicked, 1).
  static void AddEntry(int Doc::* counter, int amount);
  // Sets the level number, and adds the player's balances if this kind of record has fields for them. Call this once,
  // just before the record is reported.
  static void FinalFieldEntry(int LevelNo);
  // Returns all counters, also those that are 0.
  static EventParameters GetDocDataToWrite();
  static std::string GetDocJson();

  static void InitOfflineSavedData();
  // Clears the memory only. The stored counts remain until the next Save or Delete.
  static void Init() { _tileMatchDataDoc = {}; }
  static void Save();
  static void Delete();
  static void Reset();

 private:
  // Each kind has its own copy, since every instantiation of the template has separate static
  // members.
  static inline Doc _tileMatchDataDoc;
};

using TileMatchBalanceByteBrewEvent = TileMatchRecord<TileMatchBalanceDocStructure>;
using TileMatchLevelBalanceByteBrewEvent = TileMatchRecord<TileMatchLevelBalanceDocStructure>;
using TileMatchLevelCompleteByteBrewEvent = TileMatchRecord<TileMatchLevelCompleteDocStructure>;
using TileMatchLevelFailedByteBrewEvent = TileMatchRecord<TileMatchLevelFailedDocStructure>;
