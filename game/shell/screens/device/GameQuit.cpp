/*
 * Shows the quit question with the minutes left until the next play-time reward, and carries out
 * the player's answer. Quitting first looks for a provider with an ad that is due. It then either
 * shows the ad, with the quit as its callback, or quits directly.
 */
#include "game/shell/screens/device/GameQuit.h"

#include "engine/device/System.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/SceneLoad.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Text.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/ports/AdsPort.h"
#include "game/ports/DailyRewardsPort.h"

REGISTER(GameQuit);

namespace {

constexpr char kExitAd[] = "GameExit";

// Prefers IronSource in its countries if it has an ad to show, and otherwise tries Admob. An empty
// result means that the game quits without an ad.
std::optional<AdProvider> ProviderOfExitAd() {
  AdsPort& ads = AdsPort::Get();
  if (!ads.IsInterstitialDue(SPrefs::GetInt(DBKeys::Level))) return std::nullopt;
  if (ads.IsIronSourceCountry() && ads.CanShowInterstitial(AdProvider::IronSource)) return AdProvider::IronSource;
  if (ads.CanShowInterstitial(AdProvider::Admob)) return AdProvider::Admob;
  return std::nullopt;
}

}  // namespace

void GameQuit::Describe(Description<GameQuit>& type) {
  type.Base<GamePopup>()
      .Field("m_rewardTime", &GameQuit::m_rewardTime)
      .Field("timerRewardContentHolder", &GameQuit::timerRewardContentHolder)
      .Call("QuitGameNow", &GameQuit::QuitGameNow)
      .Call("CancelQuit", &GameQuit::CancelQuit)
      .Call("OnClose_InterstitialAd", &GameQuit::OnClose_InterstitialAd);
}

void GameQuit::OnEnabled() {
  if (!Instance) Instance = this;
  const int minutesLeft = NextTarget() - GameTimeRecord::TimeInMin();
  // With a target of 30 and 12 minutes played, 18 is shown. When no reward is left, the target is
  // 0, so the difference is below 1 and the reward box stays hidden.
  timerRewardContentHolder->SetActive(minutesLeft >= 1);
  m_rewardTime->SetTerm("{0} minutes", minutesLeft);
}

void GameQuit::OnDisabled() { Instance = nullptr; }

void GameQuit::QuitGameNow() {
  // A second press must not start another ad or quit again.
  if (std::exchange(isQuitting, true)) return;
  // The callback captures nothing of this popup, so it doesn't depend on the popup still being
  // there when the ad ends.
  const Callback<> quit{Forever(), [] { System::Current().Quit(); }};
  if (const auto provider = ProviderOfExitAd()) return AdsPort::Get().ShowInterstitial(*provider, kExitAd, quit);
  quit();
}

void GameQuit::CancelQuit() { Close(); }

int GameQuit::NextTarget() const { return DailyRewardsPort::Get().NextPlayTimeTarget(); }

void GameQuit::OnClose_InterstitialAd() {
  AdsPort::Get().RecordLastAdWatchTime();
  Scenes::Load(DBKeys::WELCOME_SCENE);
}
