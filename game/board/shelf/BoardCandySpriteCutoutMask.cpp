/*
 * Turns the two flags and the enabled state into settings of a CutoutShape and a Cutout on the
 * same object. The setters and the enable events share Apply, so a flag changed while the
 * component is off cuts nothing until it is enabled.
 */
#include "game/board/shelf/BoardCandySpriteCutoutMask.h"

#include "engine/draw/Cutout.h"
#include "engine/objects/GameObject.h"

REGISTER(BoardCandySpriteCutoutMask);

void BoardCandySpriteCutoutMask::Describe(Description<BoardCandySpriteCutoutMask>& type) {
  type.Field("m_OnlyForChildren", &BoardCandySpriteCutoutMask::m_OnlyForChildren)
      .Field("m_CheckUnmaskGraphic", &BoardCandySpriteCutoutMask::m_CheckUnmaskGraphic);
}

void BoardCandySpriteCutoutMask::SetCheckUnmaskGraphic(bool on) {
  m_CheckUnmaskGraphic = on;
  Apply(IsRunning());
}

void BoardCandySpriteCutoutMask::SetOnlyForChildren(bool on) {
  m_OnlyForChildren = on;
  Apply(IsRunning());
}

void BoardCandySpriteCutoutMask::Apply(bool cuts) {
  if (!Object().IsAlive()) return;
  CutoutShape& shape = Object().GetOrAdd<CutoutShape>();
  shape.isOwnOnly = true;
  shape.isShown = m_CheckUnmaskGraphic;
  shape.SetEnabled(cuts);
  // Without `m_OnlyForChildren` the Cutout is still added, but stays disabled.
  Object().GetOrAdd<Cutout>().SetEnabled(cuts && m_OnlyForChildren);
}
