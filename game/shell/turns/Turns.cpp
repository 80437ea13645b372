#include "game/shell/turns/Turns.h"

#include <algorithm>

#include "engine/app/Report.h"
#include "engine/inject/Signals.h"
#include "engine/input/Input.h"
#include "engine/objects/Description.h"
#include "engine/time/Clock.h"
#include "engine/ui/Control.h"
#include "game/core/app/StartupSignals.h"
#include "game/ports/CutscenePort.h"
#include "game/ports/HudPort.h"
#include "game/ports/MansionPort.h"
#include "game/ports/TutorialPort.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(Turns);

namespace {

constexpr double kPauseAfterScene = 1;

// Whether this kind opens a popup, which covers the main screen. For other kinds, a covered screen ends the turn.
bool IsWindow(TurnOf kind) { return kind == TurnOf::Gift || kind == TurnOf::List || kind == TurnOf::Window; }

}  // namespace

Turn& Turn::operator=(Turn&& other) noexcept {
  Leave();
  place = std::move(other.place);
  return *this;
}

Turn::Coming::Coming(std::shared_ptr<Place> place)
    : Wait(place && !place->isSpeaking && !place->isOver ? Wait(place->waiters, "Turn") : Wait()),
      place(std::move(place)) {}

Turn::Coming Turn::Comes() const { return Coming(place); }

bool Turn::IsOver() const { return place && place->isOver; }

void Turn::Leave() {
  if (place) place->hasLeft = true;
  place.reset();
}

Turn Turns::Join(TurnOf kind) {
  if (!Instance) return {};
  const PlacePtr place = std::make_shared<Turn::Place>();
  place->kind = kind;
  auto& line = Instance->line;
  const bool isAfterSpeaker = !line.empty() && line.front()->isSpeaking;
  line.insert(std::ranges::upper_bound(line.begin() + isAfterSpeaker, line.end(), kind, {}, &Turn::Place::kind), place);
  return Turn(place);
}

bool Turns::HasAnyTurn() {
  return Instance && std::ranges::any_of(Instance->line, [](const PlacePtr& place) { return !place->hasLeft; });
}

bool Turns::IsSpeaking(TurnOf kind) {
  return Instance && std::ranges::any_of(Instance->line, [kind](const PlacePtr& place) {
           return place->kind == kind && place->isSpeaking && !place->hasLeft;
         });
}

void Turns::OnCreated() {
  Instance = this;
  Control::OnAnyClick.Add(this, &Turns::OnAnyClick);
  Signals::Process().Subscribe<MainSceneLoaderCompleteSignal>(this, [this] { isHome = true; });
  Report::Add(this, "line", [this] { return Report(); });
}

void Turns::OnDestroyed() {
  for (const PlacePtr& place : std::exchange(line, {})) End(*place);
}

// Join doesn't begin a turn by itself. So things that join in the same frame are sorted before the first one appears.
void Turns::OnUpdate() {
  std::erase_if(line, &Turn::Place::hasLeft);
  HoldQueuedPopups();
  if (CutscenePort::Get().IsAnyCutsceneRunning()) quietFrom = Clock::Unscaled() + kPauseAfterScene;
  if (line.empty()) return;

  const PlacePtr next = line.front();
  if (next->isSpeaking) {
    next->isOver |= !IsWindow(next->kind) && IsScreenTaken();
  } else if (!IsScreenTaken() && Clock::Unscaled() >= quietFrom && (Input::IsBlocked() || Input::Touches().empty())) {
    // Wait while a finger is on the screen. It is about to press something, and would press the thing that appears
    // instead.
    next->isSpeaking = true;
    next->waiters.Release();
  }
}

void Turns::HoldQueuedPopups() {
  const bool isHeard = !isHome || std::ranges::any_of(line, [](const PlacePtr& place) {
    return !place->hasLeft && !IsWindow(place->kind);
  });
  if (!isHeard) {
    if (Input::Touches().empty()) queuedPopups.Release();
    return;
  }
  if (!queuedPopups.IsHeld() && PopupManager::Instance) {
    queuedPopups = PopupManager::Instance->HoldQueue("Turns", this);
  }
}

bool Turns::IsScreenTaken() {
  return (PopupManager::Instance && PopupManager::Instance->IsAnyPopupOpen()) ||
         CutscenePort::Get().IsAnyCutsceneRunning() || TutorialPort::Get().IsTutorialRunning() ||
         HudPort::Get().IsAllUIButtonHidden() || MansionPort::Get().IsChoiceOpen();
}

// Ignores a press on a popup, because that press doesn't mean the main screen. Nothing may open here, because the
// pressed button does its work after this call.
void Turns::OnAnyClick(const Control& /*control*/) {
  if (IsScreenTaken()) return;
  for (const PlacePtr& place : std::vector(line)) End(*place);
}

void Turns::End(Turn::Place& place) {
  place.isOver = true;
  place.waiters.Release();
}

std::string Turns::Report() const {
  std::string text;
  for (const PlacePtr& place : line) text += Concat(text.empty() ? "" : ", ", EnumName(place->kind));
  return text;
}
