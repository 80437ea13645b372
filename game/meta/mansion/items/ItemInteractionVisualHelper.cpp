/*
 * Plays the hop as a tween of 0.2 seconds: up and slightly squashed, then back. The piece is asked
 * first and can refuse.
 */
#include "game/meta/mansion/items/ItemInteractionVisualHelper.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/meta/mansion/items/ItemVisualBase.h"

void ItemInteractionVisualHelper::OnPress(ItemVisualBase* piece) {
  constexpr float kSquash = 0.98f;
  constexpr float kHop = 0.08f;
  constexpr float kHalf = 0.1f;
  if (!piece || piece->OnAnimationPrepare()) return;
  const Ref<GameObject> body = piece->InteractionSceneObject;
  // Start from the stored height, not the present one. Otherwise a press during a hop would leave
  // the piece higher each time.
  const float floor = piece->OriginalPosition.y;
  Tween::Sequence(piece)
      .Append(Tween::ScaleY(body, kSquash, kHalf))
      .Join(Tween::MoveY(body, floor + kHop, kHalf))
      .Append(Tween::ScaleY(body, 1, kHalf))
      .Join(Tween::MoveY(body, floor, kHalf))
      .OnComplete([piece] { piece->OnAnimationComplete(); });
}
