/*
 * Keeps an object at an offset from a target whenever `onUpdateContentFollower` is raised or the
 * function is called directly. There are two independent targets: a rectangle, followed by
 * `myRectTransform`, and a plain object, followed by this component's own object. If both are set
 * and move the same object, the plain one is applied last and decides.
 */
#include "game/shell/shelf/ContentFollower.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rect.h"

REGISTER(ContentFollower);

void ContentFollower::Describe(Description<ContentFollower>& type) {
  type.Field("targetRectTransform", &ContentFollower::targetRectTransform)
      .Field("targetTransform", &ContentFollower::targetTransform)
      .Field("followerType", &ContentFollower::followerType)
      .Field("offset", &ContentFollower::offset)
      .Field("myRectTransform", &ContentFollower::myRectTransform)
      .Call("UpdateContentFollower", &ContentFollower::UpdateContentFollower);
}

void ContentFollower::UpdateContentFollower() {
  if (targetRectTransform && myRectTransform) {
    if (followerType == FollowerType::ANCHORED_POSITION_FOLLOWER) {
      myRectTransform->SetAnchoredPosition(targetRectTransform->AnchoredPosition() + Vec2(offset.x, offset.y));
    } else {
      // The target's layout must be settled before its position is read, or the follower could
      // take a place that the layout is about to change.
      Layout::SettleNow(*targetRectTransform);
      myRectTransform->Object().SetPosition(targetRectTransform->Object().Position() + offset);
    }
  }
  if (targetTransform) Object().SetPosition(targetTransform->Position() + offset);
}

void ContentFollower::OnEnabled() {
  // A rectangle set in the template is kept; otherwise the one on this object follows.
  if (!myRectTransform) myRectTransform = Object().Get<Rect>();
  onUpdateContentFollower.AddWhileEnabled(this, &ContentFollower::UpdateContentFollower);
}
