/*
 * Finds the leader slot with the highest alpha and gives its colour to the followers, again on
 * each late update, so that tint changes made earlier in the frame are picked up.
 */
#include "game/meta/makeover/characters/MatchingTint.h"

#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"
#include "game/core/helpers/SkeletonAnimationExtensions.h"

REGISTER(MatchingTint);

void MatchingTint::Describe(Description<MatchingTint>& type) {
  type.Field("leaders", &MatchingTint::leaders).Field("followers", &MatchingTint::followers);
}

void MatchingTint::OnLateUpdate() { Apply(*Object().Get<SkeletonView>()); }

void MatchingTint::Apply(SkeletonView& skeleton) const {
  // Starting at alpha 0 with a strict comparison means that invisible leaders are never chosen and
  // the first of equals wins: alphas 0.4, 1 and 1 pick the second slot. If all are invisible, the
  // followers keep their tint.
  Color lead{1, 1, 1, 0};
  for (const std::string& slot : leaders) {
    const Color color = SkeletonAnimationExtensions::GetSlotColor(skeleton, slot);
    if (color.a > lead.a) lead = color;
  }
  if (lead.a == 0) return;
  for (const std::string& slot : followers) SkeletonAnimationExtensions::ChangeSlotColor(skeleton, slot, lead);
}
