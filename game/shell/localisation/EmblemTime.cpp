/*
 * Writes a time or words to a label, with special rules if the label's parent object has an
 * EmblemTime. The static Write functions look for that parent and otherwise just set the text. The
 * pill is hidden through its alpha, so its objects stay active.
 */
#include "game/shell/localisation/EmblemTime.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/time/TimeUnits.h"

REGISTER(EmblemTime);

namespace {

EmblemTime* EmblemOf(const Text& label) {
  const GameObject* const pill = label.Object().Parent();
  return pill ? pill->Get<EmblemTime>() : nullptr;
}

}  // namespace

void EmblemTime::Describe(Description<EmblemTime>& type) {
  type.Field("label", &EmblemTime::label).Field("bar", &EmblemTime::bar);
}

void EmblemTime::Write(Text& label, TimeSpan left) {
  if (EmblemTime* const emblem = EmblemOf(label)) return emblem->Show(left);
  label.SetText(TimeUnits::Left(left));
}

void EmblemTime::Write(Text& label, std::string_view words) {
  // On an emblem the words are dropped and the pill's time is hidden.
  if (EmblemTime* const emblem = EmblemOf(label)) return emblem->ShowPill(false);
  label.SetText(words);
}

void EmblemTime::ShowFree() {
  label->SetTerm("wheel.free");
  ShowPill(true);
}

void EmblemTime::Show(TimeSpan left) {
  label->SetText(TimeUnits::Left(left));
  // 23 hours are shown, but exactly 24 hours are not.
  ShowPill(left < TimeSpan::FromDays(1));
}

void EmblemTime::ShowPill(bool shown) {
  const auto show = [](GameObject& part, bool visible) { part.GetOrAdd<Group>().SetAlpha(visible ? 1 : 0); };
  show(label->Object(), shown);
  // The label has a Group of its own, so a bar filled to 0.3 stays visible while the time on it is
  // hidden.
  show(Object(), shown || (bar && bar->Fill() > 0));
}
