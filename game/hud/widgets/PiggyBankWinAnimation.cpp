/*
 * Plays a fixed scene with two routines side by side, one for the pig and its coin texts, one for
 * the effect around it. The pig's routine sets the length of the scene: fall, added amount,
 * counting up, a short idle, then closing. Both ways out, the end of the routine and the back key,
 * go through RunHideAction, which empties the stored action as it calls it, so the action can't
 * run twice.
 */
#include "game/hud/widgets/PiggyBankWinAnimation.h"

#include "engine/draw/Particles.h"
#include "engine/draw/SkeletonView.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Routine.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/ports/ShopPort.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(PiggyBankWinAnimation);

namespace {

constexpr float kRestAfterFall = 0.2f;
constexpr float kFadeSeconds = 0.2f;
constexpr float kCollectDelay = 0.4f;
constexpr float kCountSeconds = 0.8f;
constexpr float kStaySeconds = 1;

}  // namespace

void PiggyBankWinAnimation::Describe(Description<PiggyBankWinAnimation>& type) {
  using Self = PiggyBankWinAnimation;
  type.Base<GamePopup>()
      .Field("piggyAnimation", &Self::piggyAnimation)
      .Field("piggyEffectAnimation", &Self::piggyEffectAnimation)
      .Field("addedCoinsText", &Self::addedCoinsText)
      .Field("currentCoinsText", &Self::currentCoinsText)
      .Field("addCoinsTextParticles", &Self::addCoinsTextParticles)
      .Field("fallAnimation", &Self::fallAnimation)
      .Field("collectAnimation", &Self::collectAnimation)
      .Field("idleAnimation", &Self::idleAnimation)
      .Field("startAnimation", &Self::startAnimation)
      .Field("loopAnimation", &Self::loopAnimation);
}

void PiggyBankWinAnimation::OnStart() {
  Run(PlayPiggy());
  Run(PlayEffect());
  AudioManager::Play(GameplayAudioClipEnum::PiggiBankDropCome);
}

Routine PiggyBankWinAnimation::PlayPiggy() {
  // The state is read once and kept, so the first text, the added amount and the final count agree
  // with each other even if the bank changes during the scene.
  const PiggyBankState bank = ShopPort::Get().GetPiggyBank();
  currentCoinsText->SetPlain(KovrinExtensionsMethods::ToFormat(bank.pot));
  addedCoinsText->Object().SetActive(false);
  piggyAnimation->Play(0, fallAnimation);
  // Each wait is taken from the length of the clip, so a clip of another length needs no change
  // here.
  co_await Seconds(piggyAnimation->Length(fallAnimation) + kRestAfterFall);

  addedCoinsText->SetPlain(Concat("+", KovrinExtensionsMethods::ToFormat(bank.addedCoins)));
  addedCoinsText->Object().SetActive(true);
  Tween::Fade(addedCoinsText, 1, kFadeSeconds).From(0);
  addCoinsTextParticles->Object().SetActive(true);
  co_await Seconds(kCollectDelay);

  piggyAnimation->Play(0, collectAnimation);
  // The tween runs on floats and the cast drops the fraction, so 300.9 still shows as 300.
  const auto show = [this](float coins) { currentCoinsText->SetPlain(KovrinExtensionsMethods::ToFormat(int(coins))); };
  // Counts from the pot to the pot plus the new coins: with 300 in the pot and 50 added, from 300
  // to 350. The routine doesn't wait for the tween; it waits for the collect clip, which starts at
  // the same moment.
  Tween::Value(this, float(bank.pot), float(bank.pot + bank.addedCoins), kCountSeconds, show)
      .SetEase(Ease::Linear)
      .SetUnscaled();
  co_await Seconds(piggyAnimation->Length(collectAnimation));

  piggyAnimation->Play(0, idleAnimation, true);
  co_await Seconds(kStaySeconds);
  Close();
  RunHideAction();
}

// The start clip plays once and the loop takes over when it ends. Nothing here stops the loop.
Routine PiggyBankWinAnimation::PlayEffect() {
  piggyEffectAnimation->Play(0, startAnimation);
  co_await Seconds(piggyEffectAnimation->Length(startAnimation));
  piggyEffectAnimation->Play(0, loopAnimation, true);
}

void PiggyBankWinAnimation::OnEscapePressed() {
  // The action runs before the base class handles the key, whereas PlayPiggy closes first and runs
  // it afterwards.
  RunHideAction();
  GamePopup::OnEscapePressed();
}
