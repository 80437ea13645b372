/*
 * Passes the calls of UnlockPort on to the managers for unlocks, unlimited items and tips, and
 * turns three signals about unlimited items into the port's events. Users of the port thus need
 * neither the managers nor the signal types. Initialize makes this object the port's provider and
 * then connects the events, so the injected signals must be there before it runs.
 */
#include "game/hud/unlocks/UnlockProvider.h"

#include "engine/inject/Signals.h"
#include "game/hud/unlocks/MyTipManager.h"
#include "game/hud/unlocks/UnlimitedTypeManager.h"
#include "game/hud/unlocks/UnlockManager.h"

void UnlockProvider::Describe(Description<UnlockProvider>& type) {
  type.Inject(&UnlockProvider::unlocks)
      .Inject(&UnlockProvider::unlimited)
      .Inject(&UnlockProvider::tips)
      .Inject(&UnlockProvider::signals);
}

template <class Signal>
void UnlockProvider::Relay(Event<UnlimitedTypeEnum>& event) {
  // The event is captured by reference and must live as long as the subscription. Only the
  // signal's SubType is handed on.
  signals->Subscribe<Signal>(this, [&event](const Signal& signal) { event.Raise(signal.SubType); });
}

void UnlockProvider::Initialize() {
  Provide(this);
  Relay<UnlimitedTypeActivatedSignal>(OnUnlimitedActivated);
  Relay<UnlimitedTypeExtendedSignal>(OnUnlimitedExtended);
  Relay<UnlimitedTypeFinishedSignal>(OnUnlimitedFinished);
}

int UnlockProvider::GetRemainingTime(UnlimitedTypeEnum subType) {
  // Without a manager the answer is 0, the same as for an item with no time left.
  return unlimited ? unlimited->GetRemainingTime(subType) : 0;
}

bool UnlockProvider::Activate(UnlimitedTypeEnum subType, int duration, int reasonId, int reasonItemId) {
  return unlimited->Activate(subType, duration, reasonId, reasonItemId);
}

bool UnlockProvider::IsBoosterUnlocked(Match3BoosterType booster) const {
  return unlocks->IsUnlocked(UnlockType::Booster, int(booster));
}

void UnlockProvider::UnlockBooster(Match3BoosterType booster) { unlocks->Unlock(UnlockType::Booster, int(booster)); }

void UnlockProvider::CheckTipState() { tips->CheckState(); }

// Without a tip manager no level counts as a tip level. The other tip calls have no such check and
// need the manager.
bool UnlockProvider::IsCurrentLevelTip() const { return tips && tips->IsCurrentLevelTip; }

int UnlockProvider::GetTipLevel() const { return tips->GetTipLevel(); }

void UnlockProvider::ClearTipLevelFlag() { tips->IsCurrentLevelTip = false; }

void UnlockProvider::IncreaseTipLevel() { tips->IncreaseTipLevel(); }
