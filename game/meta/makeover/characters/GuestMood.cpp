/*
 * Holds a face by swapping pictures in the slots of the guest's skeleton. `Show` picks a row of
 * the table, and `OnLateUpdate` applies it on each late update, since the animation may have put
 * its own pictures back.
 */
#include "game/meta/makeover/characters/GuestMood.h"

#include <algorithm>

#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"

REGISTER(GuestMood);

// The pictures of a mood, without the folder in their names. For sad lids, all guests have "features/lids-sad". Make-up
// has its own pictures, such as "face-a/lids-sad".
struct GuestMood::Face {
  std::string_view mood;
  std::string_view lids;
  std::string_view mouth;
  std::string_view brow;
};

namespace {

constexpr std::string_view kUntouched[] = {"lids-shut", "mouth-talk"};

}  // namespace

void GuestMood::Show(std::string_view mood) {
  static constexpr Face kFaces[] = {{"happy", "lids-smile", "mouth-happy", "brow-level"},
                                    {"calm", "lids-open", "mouth-calm", "brow-level"},
                                    {"worried", "lids-sad", "mouth-sad", "brow-sad"},
                                    {"surprised", "lids-wide", "mouth-surprised", "brow-level"}};
  const auto found = std::ranges::find(kFaces, mood, &Face::mood);
  // The pointer stays valid after the call because the table is static.
  face = found == std::end(kFaces) ? nullptr : found;
}

void GuestMood::OnLateUpdate() {
  if (!face) return;
  for (SkeletonSlot& slot : Object().Get<SkeletonView>()->Slots()) {
    const std::string_view shown = slot.AttachmentName();
    // Without a slash, `find` returns `npos`, and adding 1 wraps to 0, so the whole name is the
    // feature.
    const size_t folder = shown.find('/') + 1;
    const std::string_view feature = shown.substr(folder);
    if (std::ranges::count(kUntouched, feature) > 0) continue;
    for (const std::string_view wanted : {face->lids, face->mouth, face->brow}) {
      // Compares up to the hyphen: for "worried", "face-a/lids-open" matches "lids-" and becomes
      // "face-a/lids-sad". An empty slot matches nothing and stays empty.
      const bool isSameFeature = feature.starts_with(wanted.substr(0, wanted.find('-') + 1));
      if (isSameFeature && feature != wanted) slot.SetAttachment(Concat(shown.substr(0, folder), wanted));
    }
  }
}
