/*
 * Wipes a cover along the path of a tool or finger and measures how much of it is gone. Positions
 * come from the tools' OnUpdatePosition or, if there are no tools, from touches on the widget.
 * Both ways lead to OnDragging, which stamps the picture and marks cells in the grid. The picture
 * is only what the player sees, while the grid alone decides the progress, so the two have to be
 * reset together.
 */
#include "game/meta/makeover/interactions/scratch/DovraneMaskUI.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Scratch.h"
#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Canvas.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/meta/makeover/interactions/props/ObjectDragScript.h"
#include "game/meta/makeover/interactions/scratch/EraseBlock.h"

namespace Dovrane {

REGISTER(DovraneMaskUI);

namespace {

constexpr float kBrushShrink = 0.99f;

}  // namespace

void DovraneMaskUI::Describe(Description<DovraneMaskUI>& type) {
  type.Base<DovraneMask>()
      .Field("mainParent", &DovraneMaskUI::mainParent)
      .Field("fadeImage", &DovraneMaskUI::fadeImage)
      .Field("brushScale", &DovraneMaskUI::brushScale)
      .Field("interpolationMaxCount", &DovraneMaskUI::interpolationMaxCount)
      .Field("interpolationMinDistance", &DovraneMaskUI::interpolationMinDistance)
      .Field("gridScale", &DovraneMaskUI::gridScale)
      .Field("dragTools", &DovraneMaskUI::dragTools)
      .Field("erasers", &DovraneMaskUI::erasers)
      .Field("OnImageRevealed", &DovraneMaskUI::OnImageRevealed)
      .Field("OnPrgoressIncrease", &DovraneMaskUI::OnPrgoressIncrease)
      .Field("applyClip", &DovraneMaskUI::applyClip)
      .Call("Restore", &DovraneMaskUI::Restore)
      .Call("TempClearTexture", &DovraneMaskUI::TempClearTexture)
      .Call("PlayAudio", &DovraneMaskUI::PlayAudio);
}

void DovraneMaskUI::OnCreated() {
  image = &Object().GetOrAdd<Scratch>();
  if (fadeImage) image->SetSprite(fadeImage);
  for (ObjectDragScript* const tool : dragTools) tool->OnUpdatePosition.Add(this, &DovraneMaskUI::OnDragging);
  for (EraseBlock* const tool : erasers) tool->OnUpdatePosition.Add(this, &DovraneMaskUI::OnDragging);
}

void DovraneMaskUI::OnEnabled() {
  GameDelegates::onInteractabeTaskSkip.AddWhileEnabled(this, [this] {
    if (mainParent) mainParent->SetActive(false);
  });
  ClearTexture();
  Reload();
}

void DovraneMaskUI::OnDisabled() {
  ClearTexture();
  grid.ClearVisited();
}

void DovraneMaskUI::OnUpdate() {
  if (!Input::TouchEnded()) return;
  sound.OnRelease();
  // Forget the last position. Otherwise the tool's next stroke would be joined to this one.
  if (!dragTools.empty() || !erasers.empty()) prevDrawPosition = {};
}

void DovraneMaskUI::Rearm() {
  // Restore leaves this flag alone. While it is set, a new reveal would raise nothing.
  isRevealActionPerform = false;
  Restore();
}

void DovraneMaskUI::Reload() {
  // A widget may have no size yet when it is enabled. OnResized calls this again.
  if (!image || image->LocalBounds().IsEmpty()) return;
  const int columns = grid.Width;
  // If the number of cells stays the same, this returns the old grid, and the progress survives
  // the resize.
  grid = DovraneGrid::Generate(image->LocalBounds(), brushScale, gridScale, grid);
  // A new grid is empty, so the picture must be whole again too.
  if (grid.Width != columns) ClearTexture();
}

void DovraneMaskUI::Restore() {
  grid.ClearVisited();
  ClearTexture();
  // Listeners must hear that the progress is back at 0. DovraneMaskUIDissolve, for example, then
  // makes its image opaque again.
  OnRevealProgressChanged();
}

// Brings the cover back in the picture only. The cells of the grid stay as they are.
void DovraneMaskUI::ClearTexture() {
  if (image) image->Restore();
}

void DovraneMaskUI::TempClearTexture() {
  if (!image) return;
  // The brush is so large that its soft edge lies outside the cover.
  const Box bounds = image->Bounds();
  image->Stamp(bounds.Center(), bounds.Size().Length() * 4);
}

void DovraneMaskUI::OnDragging(Vec2 Position) {
  if (!IsRunning() || !grid.IsValid()) return;
  bool isNew = DrawOnTheWayTo(Position);
  // This isn't `||`, because the spot must be wiped even if the way to it has already touched a
  // new cell.
  isNew |= DrawAt(Position);
  prevDrawPosition = Position;
  if (isNew && !isRevealActionPerform) {
    // The step that reaches `revealedAt` is left to PerformRevealActions, which raises 1. With
    // 0.75, listeners may get 0.5, then 0.7, then 1.
    if (!IsRevealed()) OnPrgoressIncrease.Raise(GetRevealProgress());
    // Report also the step that reveals the picture, because `DovraneMaskUIDissolve` waits for it.
    OnRevealProgressChanged();
  }
  if (IsRevealed()) PerformRevealActions();
}

void DovraneMaskUI::OnPressed(const Touch& touch) {
  // Without tools, each touch starts a stroke of its own, so it must not be joined to the last
  // one.
  if (dragTools.empty() && erasers.empty()) prevDrawPosition = {};
  OnDragged(touch);
}

void DovraneMaskUI::OnDragged(const Touch& touch) {
  if (!dragTools.empty() || !erasers.empty()) return;
  PlayAudio();
  OnDragging(touch.position);
}

bool DovraneMaskUI::DrawOnTheWayTo(Vec2 position) {
  // An empty position means that the stroke has just begun. A minimum distance of 0 turns the
  // filling off, and must not reach the division below.
  if (prevDrawPosition == Vec2() || interpolationMinDistance == 0) return false;
  const Vec2 way = position - prevDrawPosition;
  // For 30 pixels and a minimum of 8, `count` is 3, which gives spots at one third and two thirds
  // of the way. OnDragging draws the end itself.
  const int count = std::min(interpolationMaxCount, int(way.Length()) / interpolationMinDistance);
  bool isNew = false;
  for (int i = 1; i < count; ++i) isNew |= DrawAt(prevDrawPosition + way * float(i) / float(count));
  return isNew;
}

bool DovraneMaskUI::DrawAt(Vec2 screenPoint) {
  if (!grid.IsValid()) return false;
  const Camera* const camera = Canvas::CameraOf(Object());
  const Vec3 point = camera ? Vec3(camera->ScreenToWorld(screenPoint)) : Object().Position();
  const Box rect = image->LocalBounds();
  // A flipped cover has a negative scale, but the brush needs a positive size. With a brush of
  // 0.25, a height of 4 and a scale of 1, the size is 0.99.
  image->Stamp(point, brushScale.y * kBrushShrink * rect.Height() * std::abs(Object().Scale().y));
  const DovraneGrid::Cell cell = grid.LocalPointToCell(rect, Object().ToLocal(point).XY());
  // A point beside the cover gives a cell outside the grid, so it never counts as progress.
  return grid.SetVisited(cell.x, cell.y, true);
}

void DovraneMaskUI::PerformRevealActions() {
  // OnDragging comes here on every move after the reveal. The flag is set before the calls are
  // made, so they can't run twice even if one of them leads back here.
  if (std::exchange(isRevealActionPerform, true)) return;
  OnImageRevealed.Raise();
  if (mainParent) mainParent->SetActive(false);
  OnPrgoressIncrease.Raise(1);
  DebugClass::DebugErrorMessage("Revealed complted ...");
}

}  // namespace Dovrane
