#pragma once

#include <functional>
#include <string_view>

class GameObject;

namespace SceneObject_Extensions {

// Sorts the children. `before` returns true if its first argument must come first. Without `before`, children with a
// smaller z in the world come first. Those with the same z are sorted by name, from Z to A.
void SortChildren(GameObject& parent, const std::function<bool(const GameObject&, const GameObject&)>& before = {});
// Returns the child with this name or path, for example "panel/title". If there is none, searches the children's own
// children in the same way. Returns null if nothing is found.
GameObject* FindDeepChild(const GameObject& aParent, std::string_view aName);

}  // namespace SceneObject_Extensions
