#pragma once

#include <optional>
#include <span>
#include <utility>

#include "engine/objects/Event.h"
#include "game/core/items/ScoreTypeEnum.h"
#include "game/core/items/UnlimitedTypeEnum.h"

enum class Match3BoosterType;
enum class RewardableItemEnum;

template <class T>
struct DataAmountChangeArgs {
  T ItemType{};
  // As reckoned, before any limit: spending 30 of 10 coins says -20.
  int NewAmount = 0;
  int PreviousAmount = 0;

  bool operator==(const DataAmountChangeArgs&) const = default;
};

// The wallet: the one place where the player's currencies and items are read and changed. It refuses nothing, so
// compare GetAmount with the price first.
class DataStoreManager {
 public:
  template <class T>
  using dataAmountChange = Event<const DataAmountChangeArgs<T>&>;

  static dataAmountChange<Match3BoosterType> BoosterTypeAmountChange;
  static dataAmountChange<ScoreTypeEnum> ScoreTypeAmountChange;
  // In seconds.
  static dataAmountChange<UnlimitedTypeEnum> UnlimitedTypeAmountChange;

  static int GetAmount(ScoreTypeEnum type);
  static int GetAmount(Match3BoosterType type);
  // The seconds that are left.
  static int GetAmount(UnlimitedTypeEnum type);
  // Timed items in minutes. What the wallet does not hold reads 0, and so does Life.
  static int GetAmount(RewardableItemEnum type);
  // The items that run for a time, each with its kind.
  static std::span<const std::pair<RewardableItemEnum, UnlimitedTypeEnum>> TimedItems();

  // SetAmount ADDS; a negative amount spends. Coins and stars stop at 0; lives stay between 0 and 5, with a season pass
  // 8; boosters have no limits.
  static void SetAmount(ScoreTypeEnum type, int amountToAdd);
  static void SetAmount(Match3BoosterType type, int amountToAdd);
  static void SetAmount(UnlimitedTypeEnum type, int amountInMinutes);
  // Timed items in minutes. Life changes nothing here: it goes through the lives manager.
  static void SetAmount(RewardableItemEnum type, int amountToAdd);

  // Set it while rewards fly to their counters: the last change of a currency is held back, those of boosters are
  // never reported.
  static inline bool IgnoreUpdate = false;
  // Reports the held change and ends the hold.
  static void InvokeScoreType();
  static void SetScoreTypeData(std::optional<DataAmountChangeArgs<ScoreTypeEnum>> data) { ScoreTypeData = data; }
  static std::optional<DataAmountChangeArgs<ScoreTypeEnum>> GetScoreTypeData() { return ScoreTypeData; }

 private:
  static inline std::optional<DataAmountChangeArgs<ScoreTypeEnum>> ScoreTypeData;
};
