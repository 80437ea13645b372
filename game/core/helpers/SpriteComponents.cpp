/*
 * Implements small components that sort, move or tint their own object. Most act once at their
 * start, but the follower works on every update, sorting by height runs when it is called, and the
 * locator reacts to changed fields.
 */
#include "game/core/helpers/SpriteComponents.h"

#include <algorithm>

#include "engine/device/System.h"
#include "engine/draw/Sorting.h"
#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Canvas.h"

REGISTER(SortByAxis);
REGISTER(RuntimeSortingChanger);
REGISTER(TargetObjFollower);
REGISTER(SetSpriteColorTint);
REGISTER(NavMeshLocator);

void SortByAxis::Describe(Description<SortByAxis>& type) { type.Call("SortByLocalY", &SortByAxis::SortByLocalY); }

void SortByAxis::SortByLocalY() {
  std::vector<GameObject*> children = Object().Children();
  // Sorts from the highest y down, so heights of 3, 1 and 2 get the orders 1, 3 and 2. The sort
  // isn't stable: children at the same height can come in either order.
  std::ranges::sort(children, std::greater(), [](const GameObject* child) { return child->LocalPosition().y; });
  for (size_t i = 0; i < children.size(); ++i) {
    // A child without a sprite still uses up its number, which leaves a gap in the orders.
    if (SpriteView* const view = children[i]->Get<SpriteView>()) view->SetSortingOrder(int(i) + 1);
  }
}

void RuntimeSortingChanger::Describe(Description<RuntimeSortingChanger>& type) {
  type.Field("sortingLayerName", &RuntimeSortingChanger::sortingLayerName)
      .Field("orderInLayer", &RuntimeSortingChanger::orderInLayer);
}

void RuntimeSortingChanger::OnStart() {
  Object().GetOrAdd<Canvas>();
  Sorting::Of(Object()).SetLayer(sortingLayerName).SetOrder(orderInLayer);
}

void TargetObjFollower::Describe(Description<TargetObjFollower>& type) {
  type.Field("Target", &TargetObjFollower::Target).Field("Offset", &TargetObjFollower::Offset);
}

void TargetObjFollower::OnUpdate() {
  // Without a target the object stays where it is.
  if (Target) Object().SetPosition(Target->Position() + Offset);
}

void SetSpriteColorTint::Describe(Description<SetSpriteColorTint>& type) {
  type.Field("color", &SetSpriteColorTint::color);
}

void SetSpriteColorTint::OnStart() {
  if (SpriteView* const view = Object().Get<SpriteView>()) view->SetColor(color);
}

void NavMeshLocator::Describe(Description<NavMeshLocator>& type) {
  type.Field("NavMeshSurface", &NavMeshLocator::NavMeshSurface)
      .Field("NavMeshData", &NavMeshLocator::NavMeshData)
      .AfterChange(&NavMeshLocator::OnValidate);
}

void NavMeshLocator::OnValidate() {
  // Fills in the default only in the editor and only while the field is empty, so a surface that
  // was chosen by hand is kept.
  if (System::IsInEditor() && !NavMeshSurface) NavMeshSurface = &Object();
}
