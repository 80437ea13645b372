#include "game/liveops/framework/register/ResetPayments.h"

#include <algorithm>

#include "engine/inject/Signals.h"
#include "engine/objects/Description.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Terms.h"
#include "game/core/app/SceneNames.h"
#include "game/core/app/StartupSignals.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/liveops/common/EventRecord.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/turns/Turns.h"
#include "game/startup/home/PopUpAutoOpenManager.h"

REGISTER(ResetPayments);

namespace {

constexpr char kUnshownPaymentsKey[] = "EventPaymentsToShow";
constexpr char kSourcesKey[] = "EventPaymentsFrom";
constexpr float kPollSeconds = 0.25f;

using Sources = std::vector<std::string>;

LiveEvent::Rewards UnshownPayments() {
  return EventRecord::Load<LiveEvent::Rewards>(kUnshownPaymentsKey).value_or(LiveEvent::Rewards());
}

Sources UnshownSources() { return EventRecord::Load<Sources>(kSourcesKey).value_or(Sources()); }

std::string NamesOf(const Sources& sources) {
  std::string names;
  for (const std::string& source : sources) names += Concat(names.empty() ? "" : ", ", Terms::Get(source));
  return names;
}

void Show() {
  const LiveEvent::Rewards paid = UnshownPayments();
  const std::string names = NamesOf(UnshownSources());
  SPrefs::DeleteKey(kUnshownPaymentsKey);
  SPrefs::DeleteKey(kSourcesKey);
  SidePanelPopUp::ShowGrantedInChest(paid, {}, "events.kept", ChestBoxColor::RedWood, names);
}

bool IsToBeShown() {
  return SPrefs::HasKey(kUnshownPaymentsKey) && Scenes::Active().Name() == SceneNames::kMain &&
         !PopUpAutoOpenManager::Instance->IsAutoOpenRunning();
}

}  // namespace

void ResetPayments::Note(const LiveEvent::Rewards& paid, const std::string& source) {
  LiveEvent::Rewards all = UnshownPayments();
  EventReset::Add(all, paid);
  EventRecord::Save(kUnshownPaymentsKey, all);
  Sources sources = UnshownSources();
  if (std::ranges::count(sources, source) > 0) return;
  sources.push_back(source);
  EventRecord::Save(kSourcesKey, sources);
}

bool ResetPayments::IsStoredIn(const std::string& key) { return key == kUnshownPaymentsKey || key == kSourcesKey; }

void ResetPayments::OnCreated() {
  Signals::Process().Subscribe<MainSceneLoaderCompleteSignal>(this, [this] {
    catchingUp.Stop();
    catchingUp = Run(CatchUp());
  });
}

// Before all that others have to say: a quick press sends them away, and whoever accepts an invitation to play would
// not come to it. Some events pay only when the player's record has come.
Routine ResetPayments::CatchUp() {
  for (;;) {
    if (IsToBeShown()) {
      const Turn turn = Turns::Join(TurnOf::Kept);
      const bool comes = co_await turn.Comes();
      co_await Until([&] { return turn.IsOver() || ProcessInputBlocker::Instance->CanInteractWithUi(); });
      if (comes && !turn.IsOver() && IsToBeShown()) {
        Show();
        // The chest has the screen by then.
        co_await RealSeconds(1);
      }
    }
    co_await RealSeconds(kPollSeconds);
  }
}
