#include "game/hud/home/EarningsLanding.h"

#include <map>

#include "engine/audio/Audio.h"
#include "engine/draw/Sprite.h"
#include "engine/inject/Signals.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/time/Routine.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/events/MovebleItem.h"
#include "game/hud/tweens/CountTween.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "game/shell/turns/Turns.h"

REGISTER(EarningsLanding);

namespace {

constexpr double kBetweenFlights = 0.15;
constexpr float kCountSeconds = 0.3f;

// When the main screen was last left.
std::map<ScoreTypeEnum, int>& KnownBalances() {
  static std::map<ScoreTypeEnum, int> balances;
  return balances;
}

void Show(Text& label, int amount) { label.SetPlain(FormatLocal("{0:n0}", amount)); }

}  // namespace

void EarningsLanding::Counter::Describe(Description<Counter>& type) {
  type.Field("kind", &Counter::kind)
      .Field("place", &Counter::place)
      .Field("amount", &Counter::amount)
      .Field("icon", &Counter::icon)
      .Field("sound", &Counter::sound);
}

void EarningsLanding::Describe(Description<EarningsLanding>& type) {
  using Self = EarningsLanding;
  type.Inject(&Self::signals)
      .Inject(&Self::results)
      .Field("flyingIcon", &Self::flyingIcon)
      .Field("parent", &Self::parent)
      .Field("counters", &Self::counters);
}

void EarningsLanding::OnCreated() {
  signals->Subscribe<MainSceneLoaderCompleteSignal>(this, [this] {
    if (results->HasResultOfThisSession()) Run(Land());
  });
}

void EarningsLanding::OnDestroyed() {
  for (const Counter& counter : counters) KnownBalances()[counter.kind] = DataStoreManager::GetAmount(counter.kind);
}

Routine EarningsLanding::Land() {
  const Turn turn = Turns::Join(TurnOf::Landing);
  for (const Counter& counter : counters) {
    const auto known = KnownBalances().find(counter.kind);
    const int earned = known == KnownBalances().end() ? 0 : DataStoreManager::GetAmount(counter.kind) - known->second;
    if (earned <= 0) continue;
    Launch(counter, known->second, earned);
    co_await Seconds(kBetweenFlights);
  }
  co_await While([this] { return inFlight > 0; });
}

void EarningsLanding::Launch(const Counter& counter, int before, int earned) {
  Show(*counter.amount, before);
  MovebleItem* const flying = flyingIcon->Spawn<MovebleItem>(parent);
  flying->SetView(Sprite::Named(counter.icon), Concat("+", earned));
  EventTargetDestination destination;
  destination.movePosition = counter.place;
  ++inFlight;
  const auto land = [this, label = counter.amount, sound = counter.sound, before, kind = counter.kind] {
    --inFlight;
    Audio::Play(sound);
    CountTween(label, before, DataStoreManager::GetAmount(kind), kCountSeconds,
               [label](int now) { Show(*label, now); });
  };
  flying->GotoEvent(destination, parent->Position(), {this, land});
}
