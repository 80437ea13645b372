#include "game/liveops/wheel/SpinWheelDataHandler.h"

#include <algorithm>

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/ui/Text.h"
#include "game/core/app/SceneNames.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/DurationText.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/core/time/PlausibleTime.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/liveops/wheel/SpinnerEventHandler.h"
#include "game/services/monetisation/purchases/Deliveries.h"

REGISTER(SpinWheelDataHandler);
REGISTER(SpinWheelButton);

const LiveEvents::Row kSpinWheel({.id = AllEvents::Spinner,
                                  .claimReached = &SpinnerEventHandler::TakeOwedSpins,
                                  .keys = {SpinWheelDataHandler::kOwedKey, SpinWheelDataHandler::kTurnKey},
                                  .hasClaim = [] {
                                    const Ref<SpinWheelDataHandler> wheel = SpinWheelDataHandler::Instance;
                                    return wheel && wheel->HasSpin();
                                  }});

namespace {

struct SpinProduct {
  const char* id;
  void (*bought)();
};

constexpr SpinProduct kSpinProducts[] = {{"spin.premium", SpinnerEventHandler::PremiumSpinTheWheel},
                                         {"spin.coin", SpinnerEventHandler::CoinspinTheWheel},
                                         {"spin.booster", SpinnerEventHandler::BoosterSpinTheWheel}};

char DigitOf(SpinnerType kind) { return char('0' + int(kind)); }

constexpr char kDigits[] = "0123456789";

// Returns the owed spins as one text, oldest first. Each spin is a digit for its SpinnerType and a name in letters, for
// example "2gdhe3gdhf". Earlier versions of the game stored only the digits.
std::string OwedSpins() {
  std::string spins = SPrefs::GetString(SpinWheelDataHandler::kOwedKey);
  std::erase_if(spins, [](char sign) {
    const bool isWheel = DigitOf(SpinnerType::Premium) <= sign && sign <= DigitOf(SpinnerType::WatchAd);
    return !isWheel && (sign < 'a' || sign > 'z');
  });
  return spins.erase(0, spins.find_first_of(kDigits));
}

// Returns a name that no other owed spin has: the present time in ticks, written in letters.
std::string NewName() {
  const std::string known = OwedSpins() + SPrefs::GetString(SpinWheelDataHandler::kTurnKey);
  for (int64_t moment = Clock::Utc().Ticks();; ++moment) {
    std::string name = Concat(moment);
    for (char& digit : name) digit = char(digit - '0' + 'a');
    if (known.find(name) == std::string::npos) return name;
  }
}

}  // namespace

void SpinWheelDataHandler::Describe(Description<SpinWheelDataHandler>& type) {
  type.Field("SpinWheelUnlockLevel", &SpinWheelDataHandler::SpinWheelUnlockLevel);
}

void SpinWheelDataHandler::OnCreated() {
  if (!Instance) Instance = this;
  for (const SpinProduct& product : kSpinProducts) {
    const auto deliver = [bought = product.bought](const DeliveryWishes& wishes) {
      for (int left = std::max(wishes.quantity.value_or(1), 1); left > 0; --left) bought();
      wishes.shown();
    };
    RegisterDelivery(product.id, {this, deliver});
  }
  // When the main screen loads, no wheel is turning any more. Pay the prize of a turn that was interrupted, for example
  // because the game ended.
  Scenes::OnLoaded.Add(this, [](const std::string& scene) {
    if (scene == SceneNames::kMain) SpinnerEventHandler::PayBrokenTurn();
  });
}

bool SpinWheelDataHandler::IsUnlocked() const { return SPrefs::GetInt(DBKeys::Level) >= SpinWheelUnlockLevel; }

bool SpinWheelDataHandler::HasSpin() const {
  return (IsUnlocked() && SpinnerEventHandler::IsFreePlayAvalible()) || FirstOwed().has_value();
}

void SpinWheelDataHandler::NoteOwed(SpinnerType kind) {
  SPrefs::SetString(kOwedKey, OwedSpins() + DigitOf(kind) + NewName());
}

void SpinWheelDataHandler::Owe(SpinnerType kind) {
  NoteOwed(kind);
  AnnounceOwed();
}

void SpinWheelDataHandler::AnnounceOwed() {
  BridgeSignals::OnClaimChanged.Raise(AllEvents::Spinner);
  OnSpinOwed.Raise();
}

std::optional<SpinnerType> SpinWheelDataHandler::FirstOwed() {
  const std::string owed = OwedSpins();
  if (owed.empty()) return {};
  return SpinnerType(owed.front() - '0');
}

std::string SpinWheelDataHandler::StrikeFirstOwed() {
  const std::string owed = OwedSpins();
  const size_t end = std::min(owed.find_first_of(kDigits, 1), owed.size());
  SPrefs::SetString(kOwedKey, owed.substr(end));
  return owed.substr(0, end);
}

void SpinWheelButton::Describe(Description<SpinWheelButton>& type) { type.Field("time", &SpinWheelButton::time); }

void SpinWheelButton::OnStart() {
  Refresh();
  Tween::Every(this, 1, [this] { Refresh(); });
}

void SpinWheelButton::Refresh() {
  // The next free spin comes at midnight. If the stored time is later, the clock was ahead when it was stored. Then
  // correct it.
  const DateTime now = GameUtilities::Now();
  PlausibleTime::ClampStored(SpinWheelDataHandler::timerKey, now.Date().AddDays(1) - now);
  const GlobalTimerScript::Countdown wait = GlobalTimerScript::GetTimer(SpinWheelDataHandler::timerKey);
  wait.finished ? time->SetTerm("wheel.free") : time->SetText(DurationText::Left(wait.parts.Span()));
  if (std::exchange(wasWaiting, !wait.finished) && wait.finished)
    BridgeSignals::OnClaimChanged.Raise(AllEvents::Spinner);
}
