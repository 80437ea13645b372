#include "game/shell/widgets/ReadFirst.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"

REGISTER(ReadFirst);

void ReadFirst::Describe(Description<ReadFirst>& type) { type.Field("seconds", &ReadFirst::seconds); }

void ReadFirst::OnEnabled() {
  Group& group = Object().GetOrAdd<Group>();
  group.SetInteractable(false);
  Tween::After(this, seconds, [&group] { group.SetInteractable(true); }).SetUnscaled();
}
