/*
 * Counts the overlapping hit areas and chooses the picture from that count whenever it changes.
 */
#include "game/meta/shelf/TriggerSpriteChange.h"

#include "engine/draw/SpriteView.h"

REGISTER(TriggerSpriteChange);

void TriggerSpriteChange::Describe(Description<TriggerSpriteChange>& type) {
  type.Field("MyspriteRenderer", &TriggerSpriteChange::MyspriteRenderer)
      .Field("TriggeredEnterImage", &TriggerSpriteChange::TriggeredEnterImage)
      .Field("TriggeredExitImage", &TriggerSpriteChange::TriggeredExitImage);
}

void TriggerSpriteChange::OnOverlap(HitArea&, bool began) {
  inside += began ? 1 : -1;
  // The count decides, not `began`: if two areas are inside and one leaves, `inside` is 1 and the
  // enter picture stays.
  if (MyspriteRenderer) MyspriteRenderer->SetSprite(inside > 0 ? TriggeredEnterImage : TriggeredExitImage);
}
