#include "game/hud/unlocks/UnlockFeast.h"

#include "engine/inject/Signals.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Routine.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/unlocks/UnlockManager.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/settings/GameConfigManager.h"
#include "game/shell/turns/Turns.h"

REGISTER(UnlockFeast);
REGISTER(UnlockFeastPopup);

namespace {

constexpr float kShownSeconds = 4;

bool TakesPresses() {
  const Ref<ProcessInputBlocker> blocker = ProcessInputBlocker::Instance;
  return !blocker || blocker->CanInteractWithUi();
}

}  // namespace

void UnlockFeastEntry::Describe(Description<UnlockFeastEntry>& type) {
  using Self = UnlockFeastEntry;
  type.Field("setting", &Self::setting)
      .Field("booster", &Self::booster)
      .Field("picture", &Self::picture)
      .Field("title", &Self::title)
      .Field("text", &Self::text);
}

void UnlockFeast::Describe(Description<UnlockFeast>& type) {
  type.Inject(&UnlockFeast::signals)
      .Inject(&UnlockFeast::settings)
      .Inject(&UnlockFeast::popups)
      .Inject(&UnlockFeast::unlocks)
      .Field("entries", &UnlockFeast::entries);
}

void UnlockFeast::OnStart() {
  signals->Subscribe<MainSceneLoaderCompleteSignal>(this, [this] { Run(Celebrate()); });
}

Routine UnlockFeast::Celebrate() {
  for (const UnlockFeastEntry& entry : entries) {
    const std::string shownKey = Concat(entry.setting, ".Celebrated");
    const bool isDue = settings->GetIntConfiguration(entry.setting, 0) == MyMockScoreManager::Instance->GetLevel();
    if (!isDue || SPrefs::HasKey(shownKey)) continue;
    const Turn turn = Turns::Join(TurnOf::NewFeature);
    if (!co_await turn.Comes()) co_return;
    co_await Until([&] {
      return TakesPresses() &&
             (entry.booster == Match3BoosterType::None || unlocks->IsUnlocked(UnlockType::Booster, int(entry.booster)));
    });
    SPrefs::SetInt(shownKey, 1);
    if (auto* const feast = popups->Show<UnlockFeastPopup>()) feast->Init(entry);
  }
}

void UnlockFeastPopup::Describe(Description<UnlockFeastPopup>& type) {
  type.Base<GamePopup>()
      .Field("prize", &UnlockFeastPopup::prize)
      .Field("title", &UnlockFeastPopup::title)
      .Field("text", &UnlockFeastPopup::text)
      .Field("amount", &UnlockFeastPopup::amount);
}

void UnlockFeastPopup::Init(const UnlockFeastEntry& entry) {
  prize->SetSprite(entry.picture);
  title->SetTerm(entry.title);
  text->SetTerm(entry.text);
  const int owned = entry.booster == Match3BoosterType::None ? 0 : DataStoreManager::GetAmount(entry.booster);
  amount->SetPlain(owned > 0 ? Concat("x", owned) : "");
  AudioManager::Play(UIAudioClipEnum::NewItems);
  Run(CloseLater());
}

Routine UnlockFeastPopup::CloseLater() {
  co_await RealSeconds(kShownSeconds);
  if (!IsClosing()) Close();
}
