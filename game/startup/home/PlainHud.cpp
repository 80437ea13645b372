#include "game/startup/home/PlainHud.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Tween.h"
#include "engine/ui/Text.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/ports/LevelPlayPort.h"
#include "game/ports/LevelProgressPort.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/screens/userpanel/UserPanel.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(PlainHud);

namespace {

constexpr char kSettingsPopup[] = "SettingsPopup";
constexpr float kRevealSeconds = 0.3f;

}  // namespace

void PlainHud::Describe(Description<PlainHud>& type) {
  type.Inject(&PlainHud::loadingManager)
      .Inject(&PlainHud::popupManager)
      .Field("lives", &PlainHud::lives)
      .Field("stars", &PlainHud::stars)
      .Field("coins", &PlainHud::coins)
      .Field("level", &PlainHud::level)
      .Field("settingsButton", &PlainHud::settingsButton)
      .Call("Play", &PlainHud::Play)
      .Call("OpenSettings", &PlainHud::OpenSettings)
      .Call("OpenUserPanel", &PlainHud::OpenUserPanel);
}

void PlainHud::OnStart() {
  if (IsProvided()) return Object().Destroy();
  Provide(this);
  settingsButton->SetActive(PopupManager::Exists(kSettingsPopup));
  DataStoreManager::ScoreTypeAmountChange.Add(this, &PlainHud::ShowBalances);
}

void PlainHud::Reveal() {
  ShowBalances();
  level->SetTerm("Level {0}", LevelProgressPort::Get().GetLevel());
  Tween::Fade(Object(), 1, kRevealSeconds).SetUnscaled();
}

void PlainHud::HideAllPanels() { Object().SetActive(false); }

void PlainHud::ShowButtons(bool /*force*/) { Object().SetActive(true); }

bool PlainHud::IsAllUIButtonHidden() const { return !Object().IsActive(); }

void PlainHud::ShowBalances() {
  const auto show = [](Text& label, ScoreTypeEnum type) {
    label.SetPlain(FormatLocal("{0:n0}", DataStoreManager::GetAmount(type)));
  };
  show(*lives, ScoreTypeEnum::Life);
  show(*stars, ScoreTypeEnum::Star);
  show(*coins, ScoreTypeEnum::Coin);
}

void PlainHud::Play() {
  if (!LevelPlayPort::Get().OpenLevelEnter()) loadingManager->LoadMatch3Scene();
}

void PlainHud::OpenUserPanel() {
  if (UserPanel::instance) UserPanel::instance->ShowPanel();
}

void PlainHud::OpenSettings() { popupManager->Show(kSettingsPopup); }
