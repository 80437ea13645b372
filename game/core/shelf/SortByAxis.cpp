/*
 * Turns the heights of child objects into drawing orders. It sorts a copy of the list, so the
 * children keep their own order.
 */
#include "game/core/shelf/SortByAxis.h"

#include <algorithm>

#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"

REGISTER(SortByAxis);

void SortByAxis::Describe(Description<SortByAxis>& type) { type.Call("SortByLocalY", &SortByAxis::SortByLocalY); }

void SortByAxis::SortByLocalY() {
  std::vector<GameObject*> children = Object().Children();
  std::ranges::sort(children, std::greater(), [](const GameObject* child) { return child->LocalPosition().y; });
  // Children without a sprite use up a number too. If the second of three has none, the others get
  // 1 and 3. The order of children at equal heights is not fixed.
  for (size_t i = 0; i < children.size(); ++i) {
    if (SpriteView* const view = children[i]->Get<SpriteView>()) view->SetSortingOrder(int(i) + 1);
  }
}
