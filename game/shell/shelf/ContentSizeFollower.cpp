/*
 * Copies the target's height, width or both to the Rect on the same object whenever the shared
 * size event is raised. Each length gets its extra amount first and is limited afterwards, so the
 * limits apply to the final size.
 */
#include "game/shell/shelf/ContentSizeFollower.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"

REGISTER(ContentSizeFollower);

namespace {

// With limits {100, 300}, 80 gives 100 and 350 gives 300. Limits of {0, 0} don't mean "no limit":
// they turn every length into 0.
float Within(float length, Vec2 leastAndMost) {
  return length < leastAndMost.x ? leastAndMost.x : std::min(length, leastAndMost.y);
}

}  // namespace

void ContentSizeFollower::Describe(Description<ContentSizeFollower>& type) {
  type.Field("targetRectTransform", &ContentSizeFollower::targetRectTransform)
      .Field("isChangeHeight", &ContentSizeFollower::isChangeHeight)
      .Field("extraHeightToAdd", &ContentSizeFollower::extraHeightToAdd)
      .Field("minMaxHeightClamp", &ContentSizeFollower::minMaxHeightClamp)
      .Field("isChangeWidth", &ContentSizeFollower::isChangeWidth)
      .Field("extraWidthToAdd", &ContentSizeFollower::extraWidthToAdd)
      .Field("minMaxWidthClamp", &ContentSizeFollower::minMaxWidthClamp)
      .Call("ContentSizeFollower_onSizeChange", &ContentSizeFollower::ContentSizeFollower_onSizeChange);
}

void ContentSizeFollower::ContentSizeFollower_onSizeChange() {
  Rect* const own = Object().Get<Rect>();
  if (!own) return;
  const Vec2 target = targetRectTransform->Size();
  if (isChangeHeight) own->SetHeight(Within(target.y + extraHeightToAdd, minMaxHeightClamp));
  if (isChangeWidth) own->SetWidth(Within(target.x + extraWidthToAdd, minMaxWidthClamp));
}
