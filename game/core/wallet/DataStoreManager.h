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
  // The sum before any limit. If a player with 10 coins spends 30, this is -20, although 0 is stored.
  int NewAmount = 0;
  int PreviousAmount = 0;

  bool operator==(const DataAmountChangeArgs&) const = default;
};

// The wallet. Always use it to read or change the player's currencies, boosters and timed items. It refuses nothing, so
// compare GetAmount with the price first.
class DataStoreManager {
 public:
  template <class T>
  using dataAmountChange = Event<const DataAmountChangeArgs<T>&>;

  static dataAmountChange<Match3BoosterType> BoosterTypeAmountChange;
  static dataAmountChange<ScoreTypeEnum> ScoreTypeAmountChange;
  // The amounts in this event are seconds.
  static dataAmountChange<UnlimitedTypeEnum> UnlimitedTypeAmountChange;

  static int GetAmount(ScoreTypeEnum type);
  static int GetAmount(Match3BoosterType type);
  // Returns how many seconds the item still lasts.
  static int GetAmount(UnlimitedTypeEnum type);
  // Returns minutes for timed items. Returns 0 for Life, and for items that the wallet doesn't have.
  static int GetAmount(RewardableItemEnum type);
  // The items that last for a time, each with its UnlimitedTypeEnum.
  static std::span<const std::pair<RewardableItemEnum, UnlimitedTypeEnum>> TimedItems();

  // SetAmount ADDS the number to the balance; a negative one spends. Coins and stars never fall below 0. Lives stay
  // between 0 and 5, or 8 with a season pass. Boosters have no limits.
  static void SetAmount(ScoreTypeEnum type, int amountToAdd);
  static void SetAmount(Match3BoosterType type, int amountToAdd);
  static void SetAmount(UnlimitedTypeEnum type, int amountInMinutes);
  // For timed items, the number is minutes. Does nothing for Life: use LifeManager.
  static void SetAmount(RewardableItemEnum type, int amountToAdd);

  // Set this to true while rewards fly to their counters. ScoreTypeAmountChange then waits until InvokeScoreType, which
  // raises it only for the last change. BoosterTypeAmountChange isn't raised at all.
  static inline bool IgnoreUpdate = false;
  // Raises ScoreTypeAmountChange for the last change that was held back, and sets IgnoreUpdate to false.
  static void InvokeScoreType();
  static void SetScoreTypeData(std::optional<DataAmountChangeArgs<ScoreTypeEnum>> data) { ScoreTypeData = data; }
  static std::optional<DataAmountChangeArgs<ScoreTypeEnum>> GetScoreTypeData() { return ScoreTypeData; }

 private:
  static inline std::optional<DataAmountChangeArgs<ScoreTypeEnum>> ScoreTypeData;
};
