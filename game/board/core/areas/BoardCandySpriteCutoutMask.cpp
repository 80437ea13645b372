#include "game/board/core/areas/BoardCandySpriteCutoutMask.h"

#include "engine/draw/Cutout.h"
#include "engine/objects/GameObject.h"

REGISTER(BoardCandySpriteCutoutMask);

void BoardCandySpriteCutoutMask::OnEnabled() { Object().GetOrAdd<CutoutShape>().SetEnabled(true); }

void BoardCandySpriteCutoutMask::OnDisabled() {
  if (CutoutShape* const shape = Object().Get<CutoutShape>()) shape->SetEnabled(false);
}
