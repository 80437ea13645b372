/*
 * Keeps a list of the foreign hit areas that touch this one, and obstacles are avoided only while
 * it is empty.
 */
#include "game/meta/shelf/MansionCharAutoObstaAvoidance.h"

#include "engine/objects/GameObject.h"

REGISTER(MansionCharAutoObstaAvoidance);
REGISTER(Route);

namespace {

// Returns null for an object with fewer than two levels above it. Two such objects compare as
// equal.
const GameObject* GrandparentOf(const GameObject& object) {
  return object.Parent() ? object.Parent()->Parent() : nullptr;
}

}  // namespace

void MansionCharAutoObstaAvoidance::OnCreated() {
  if (HitArea* const area = Object().Get<HitArea>()) area->SetReportsOverlaps(true);
}

void MansionCharAutoObstaAvoidance::OnOverlap(HitArea& other, bool began) {
  // Serves the end of an overlap, and also keeps an area from being listed twice if its beginning
  // is reported again.
  std::erase(touching, &other);
  if (began && GrandparentOf(other.Object()) != GrandparentOf(Object())) touching.push_back(&other);
}

void Route::Describe(Description<Route>& type) { type.Field("ControlPoints", &Route::ControlPoints); }
