/*
 * Turns game events into achievement counts. While the component is enabled, it listens to the
 * events in two tables and to two booster events. Each handler leads to RaiseAchievementProgress,
 * which adds to the counter in AchievementStaticClass. Booster events first go through the list of
 * binders, which maps a kind of booster to an achievement type.
 */
#include "game/liveops/achievements/AchievementListner.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/services/GameDelegates.h"
#include "game/liveops/achievements/AchievementStaticClass.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"

REGISTER(AchievementListner);

namespace {

template <class... Amount>
struct CountedEvent {
  Event<Amount...>* event;
  AchievementType type;
};

// Each of these events adds 1. An event that carries an amount belongs in kCountedByAmount, where
// the amount itself is added.
constexpr CountedEvent<> kCountedOnce[] = {
    {&GameDelegates::onLevelWin, AchievementType::COMPLETE_LEVELS},
    {&GameDelegates::onComLevelWithoutFail, AchievementType::COMPLETE_LEVELS_WITHOUT_FAIL},
    {&GameDelegates::onCompleteLevelUsingBooster, AchievementType::COMPLETE_LEVELS_USING_BOOSTER},
    {&GameDelegates::onCompleteTask, AchievementType::COMPLETE_TASKS},
    {&GameDelegates::onDailyPlay, AchievementType::DAILY_LOG_IN},
    {&GameDelegates::onRequestHeartHelp, AchievementType::REQUEST_HEARTS},
    {&GameDelegates::onSendHeartHelp, AchievementType::SEND_HEARTS},
    {&GameDelegates::onFriendRequest, AchievementType::SEND_FRIEND_REQUESTS},
    {&GameDelegates::onAnyPurchase, AchievementType::PURCHASE_PACKS},
    {&GameDelegates::onGameEventWonFinish, AchievementType::COMPLETE_ANY_EVENTS}};

constexpr CountedEvent<int> kCountedByAmount[] = {{&GameDelegates::onSpendStars, AchievementType::SPEND_STARS},
                                                  {&GameDelegates::onCoinsUsedInGame, AchievementType::SPEND_COINS}};

}  // namespace

void BoosterAchievementTypeBinder::Describe(Description<BoosterAchievementTypeBinder>& type) {
  type.Field("dropItemType", &BoosterAchievementTypeBinder::dropItemType)
      .Field("boosterType", &BoosterAchievementTypeBinder::boosterType)
      .Field("achievementType", &BoosterAchievementTypeBinder::achievementType);
}

void AchievementListner::Describe(Description<AchievementListner>& type) {
  type.Field("_boosterAchievementTypeBinders", &AchievementListner::_boosterAchievementTypeBinders);
}

void AchievementListner::RaiseAchievementProgress(AchievementType achievementType, int amount) {
  AchievementStaticClass::AddAmount(achievementType, amount, true);
}

// This handler is added outside RegisterCallbacks, so it stays in place while the achievements are
// locked or the component is disabled.
void AchievementListner::OnCreated() {
  DataDeletion::OnWipe.Add(this, [] { AchievementStaticClass::DeleteData(); });
}

// One search serves both kinds of booster: the member pointer tells which field of the binder to
// compare. The first match gets the count, and a booster with no binder is ignored.
template <class Kind>
void AchievementListner::OnBoosterUsed(Kind kind, Kind BoosterAchievementTypeBinder::* field) const {
  const auto binder = std::ranges::find(_boosterAchievementTypeBinders, kind, field);
  if (binder != _boosterAchievementTypeBinders.end()) RaiseAchievementProgress(binder->achievementType, 1);
}

// The lock is checked here, when the component is enabled, and not again at each event.
void AchievementListner::RegisterCallbacks() {
  if (!AchievementStaticClass::IsUnlocked()) return;
  // The handler keeps a reference to the row, which stays valid because the table has static
  // storage.
  for (const auto& row : kCountedOnce) row.event->Add(this, [&row] { RaiseAchievementProgress(row.type, 1); });
  for (const auto& row : kCountedByAmount) {
    row.event->Add(this, [&row](int amount) { RaiseAchievementProgress(row.type, amount); });
  }
  GameDelegates::onSingleBoosterUsed.Add(
      this, [this](DropItemType kind) { OnBoosterUsed(kind, &BoosterAchievementTypeBinder::dropItemType); });
  GameDelegates::onMultipleBoosterUsed.Add(
      this, [this](Match3BoosterType kind) { OnBoosterUsed(kind, &BoosterAchievementTypeBinder::boosterType); });
}

// Has to mirror RegisterCallbacks: an event added there must be removed here too.
void AchievementListner::DeregisterCallbacks() {
  for (const auto& row : kCountedOnce) row.event->RemoveAll(this);
  for (const auto& row : kCountedByAmount) row.event->RemoveAll(this);
  GameDelegates::onSingleBoosterUsed.RemoveAll(this);
  GameDelegates::onMultipleBoosterUsed.RemoveAll(this);
}
