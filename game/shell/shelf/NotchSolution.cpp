/*
 * Applies horizontal anchors for the safe area to a panel. The anchors are kept in StaticMethods
 * and shared by all panels: OnCreated calculates them if that hasn't been done, and OnStart
 * applies them. If `canRepositionOnRotate` is set, OnUpdate repeats both steps when the safe area
 * changes.
 */
#include "game/shell/shelf/NotchSolution.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/run/Device.h"
#include "engine/ui/Rect.h"
#include "game/core/shelf/StaticMethods.h"

REGISTER(NotchSolution);

void NotchSolution::Describe(Description<NotchSolution>& type) {
  type.Field("canRepositionOnRotate", &NotchSolution::canRepositionOnRotate);
}

void NotchSolution::OnCreated() {
  if (!StaticMethods::IsCalculated) ReCalculateScreenPositionForNotch();
}

void NotchSolution::OnStart() {
  LastOrientation = Device::Current().SafeArea();
  rectTransform = Object().Get<Rect>();
  ResetScreen();
}

void NotchSolution::OnUpdate() {
  if (!canRepositionOnRotate || LastOrientation == Device::Current().SafeArea()) return;
  ReCalculateScreenPositionForNotch();
  // Without this, the anchors would be calculated again on every update after the first change.
  LastOrientation = Device::Current().SafeArea();
  ResetScreen();
}

void NotchSolution::ResetScreen() {
  // Starts from the current anchors, so the vertical ones stay as they are.
  Anchors anchors = rectTransform->GetAnchors();
  anchors.min.x = StaticMethods::MinAnchor.x;
  anchors.max.x = StaticMethods::MaxAnchor.x;
  rectTransform->SetAnchors(anchors);
}

void NotchSolution::ReCalculateScreenPositionForNotch() { StaticMethods::CalculateScreenPositionForNotch(); }
