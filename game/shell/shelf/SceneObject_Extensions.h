#pragma once

#include <functional>
#include <string_view>

class GameObject;

namespace SceneObject_Extensions {

// `before` says whether the first child comes ahead of the second. Without it: by rising world z, then by falling name.
void SortChildren(GameObject& parent, const std::function<bool(const GameObject&, const GameObject&)>& before = {});
// A child of that name or path, else the first below the children, depth first.
GameObject* FindDeepChild(const GameObject& aParent, std::string_view aName);

}  // namespace SceneObject_Extensions
