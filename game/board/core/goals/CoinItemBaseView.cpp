/*
 * Writes the number of collected coins into a text, and plays an animation with a sound when a
 * coin arrives.
 */
#include "game/board/core/goals/CoinItemBaseView.h"

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(CoinItemBaseView);

void CoinItemBaseView::Describe(Description<CoinItemBaseView>& type) {
  type.Field("targetText", &CoinItemBaseView::targetText)
      .Field("targetTransform", &CoinItemBaseView::targetTransform)
      .Field("animator", &CoinItemBaseView::animator);
}

// `amount` is public and can change without the text, so this must be called after each change.
void CoinItemBaseView::UpdateItemView() { targetText->SetText(KovrinExtensionsMethods::ToFormat(amount)); }

void CoinItemBaseView::AnimateIncrease() {
  if (!Object().IsActiveInTree()) return;
  animator->Play("Animate");
  AudioManager::Play(UIAudioClipEnum::CollectingCoins);
}
