/*
 * Sorts an object's children and searches the objects below it. The search tries the whole path
 * from the given parent first, then repeats itself in each child, depth first.
 */
#include "game/shell/shelf/SceneObject_Extensions.h"

#include <algorithm>

#include "engine/objects/GameObject.h"

namespace {

bool NearerFirst(const GameObject& a, const GameObject& b) {
  return a.Position().z != b.Position().z ? a.Position().z < b.Position().z : a.Name() > b.Name();
}

GameObject* ChildAt(const GameObject& parent, std::string_view path) {
  const size_t slash = path.find('/');
  for (const auto& child : parent.ChildList()) {
    if (child->Name() != path.substr(0, slash)) continue;
    // The rest of the path is looked up inside the matching child: "panel/title" finds "panel"
    // here, then "title" among its children.
    return slash == path.npos ? child.get() : ChildAt(*child, path.substr(slash + 1));
  }
  return nullptr;
}

}  // namespace

void SceneObject_Extensions::SortChildren(GameObject& parent,
                                          const std::function<bool(const GameObject&, const GameObject&)>& before) {
  std::vector<GameObject*> children = parent.Children();
  // `before` must return false for two equal children, because std::ranges::sort needs a strict
  // order.
  std::ranges::sort(children,
                    [&](GameObject* a, GameObject* b) { return before ? before(*a, *b) : NearerFirst(*a, *b); });
  // Sending the children to the end one by one, in sorted order, leaves them all sorted. The loop
  // runs over a separate vector of pointers, which the moves don't change.
  for (GameObject* const child : children) child->SetSibling(-1);
}

GameObject* SceneObject_Extensions::FindDeepChild(const GameObject& aParent, std::string_view aName) {
  if (GameObject* const direct = ChildAt(aParent, aName)) return direct;
  for (const auto& child : aParent.ChildList()) {
    if (GameObject* const found = FindDeepChild(*child, aName)) return found;
  }
  return nullptr;
}
