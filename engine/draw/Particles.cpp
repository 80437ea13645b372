/*
 * Plays a burst, with one Swarm for each of its emitters. Play starts the swarms, and Advance
 * moves them on until nothing is alive, then raises OnDone and follows `whenDone`. `playing` stays
 * on from Play until that end or a Reset, through pauses and Stop, while `paused` only holds
 * Advance back. Methods that take `withChildren` act on the components that Family returns.
 */
#include "engine/draw/Particles.h"

#include "engine/draw/Swarm.h"
#include "engine/draw/Units.h"
#include "engine/files/Authored.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/PerApp.h"

namespace {

constexpr uint64_t kSeed = 0x5A4C;

// The number of Particles components so far. Each gets its own series of random numbers from it. The numbers are the
// same in each run, so a run can be repeated exactly.
PerApp<uint64_t> lastStream;

}  // namespace

REGISTER(Particles);

void Particles::Describe(Description<Particles>& type) {
  type.Base<Drawable>()
      .Field("burst", &Particles::burst)
      .Field("playOnEnable", &Particles::playOnEnable)
      .Field("whenDone", &Particles::whenDone)
      .Field("speed", &Particles::speed)
      .Field("unscaled", &Particles::unscaled)
      .AfterChange(&Particles::OnFieldsChanged)
      .Call("PlayBurst", &Particles::PlayAll)
      .Call("StopBurst", &Particles::StopAllBursts);
}

Particles& Particles::Spawn(std::string_view burst, Vec3 position, GameObject* parent) {
  // Takes the name after the last slash, such as "Spark" from "fx/Spark". Without a slash, adding
  // 1 to npos wraps to 0, so the whole path is the name.
  GameObject& object = GameObject::Create(burst.substr(burst.rfind('/') + 1), parent);
  object.SetPosition(position);
  Particles& particles = object.Add<Particles>();
  // The object destroys itself when the burst is over, so callers must not keep the returned
  // reference beyond that.
  particles.whenDone = WhenDone::Destroy;
  particles.SetBurst(burst);
  return particles;
}

Particles::Particles() : Animated(static_cast<Component&>(*this)), random(kSeed, ++*lastStream) {}

Particles::~Particles() = default;

void Particles::SetBurst(BurstPtr other) {
  burst = std::move(other);
  OnFieldsChanged();
}

void Particles::SetBurst(std::string_view path) { SetBurst(Authored::Require<Burst>(path)); }

void Particles::OnFieldsChanged() {
  // Changes to other fields end here, so they don't restart the burst.
  if (burst == shown) return;
  swarms.clear();
  shown = burst;
  for (size_t i = 0; burst && i < burst->emitters.size(); ++i) swarms.emplace_back(burst->emitters[i]);
  // Otherwise Play would take the new swarms for paused ones and not start them.
  paused = false;
  if (playOnEnable && IsRunning()) Play(false);
}

void Particles::OnEnabled() {
  if (playOnEnable) Play(false);
}

void Particles::OnParentChanged() { unit = AuthoredUnit(Object()); }

std::vector<Particles*> Particles::Family(bool withChildren) const {
  if (withChildren) return Object().GetBelow<Particles>(true);
  // Const methods call this too, and only read through the result.
  return {const_cast<Particles*>(this)};
}

void Particles::Play(bool withChildren) {
  for (Particles* const one : Family(withChildren)) {
    if (!one->IsEnabled() || !one->Object().IsActiveInTree()) continue;
    one->unit = AuthoredUnit(one->Object());
    one->playing = true;
    one->StartAdvancing();
    // A paused component resumes where it was. Any other starts its swarms again.
    if (!std::exchange(one->paused, false)) std::ranges::for_each(one->swarms, &Swarm::Start);
  }
}

void Particles::Pause(bool withChildren) {
  // One that isn't playing must not be marked, or the next Play would only resume it and start
  // nothing.
  for (Particles* const one : Family(withChildren)) one->paused = one->playing;
}

void Particles::Stop(bool withChildren) {
  for (Particles* const one : Family(withChildren)) {
    // `playing` stays on, so Advance carries on with the particles that are left and raises OnDone
    // at the end.
    one->paused = false;
    std::ranges::for_each(one->swarms, &Swarm::Stop);
  }
}

void Particles::Clear(bool withChildren) {
  for (Particles* const one : Family(withChildren)) std::ranges::for_each(one->swarms, &Swarm::Clear);
}

void Particles::Reset() {
  Stop(false);
  Clear(false);
  // The next Advance then stops without raising OnDone or following `whenDone`.
  playing = false;
}

bool Particles::IsAlive(bool withChildren) const {
  if (IsEmitting() || Count() > 0) return true;
  // Asks each one only about itself, since Family already lists those below.
  return withChildren && std::ranges::any_of(Family(true), [](const Particles* one) { return one->IsAlive(false); });
}

bool Particles::IsEmitting() const { return std::ranges::any_of(swarms, &Swarm::IsEmitting); }

int Particles::Count() const {
  int count = 0;
  for (const Swarm& swarm : swarms) count += swarm.Count();
  return count;
}

float Particles::Duration(bool withChildren) const {
  float longest = 0;
  for (const Particles* const one : Family(withChildren)) {
    // A burst of 3 seconds at speed 2 takes 1.5. The check on the speed also prevents a division
    // by 0.
    if (one->burst && one->speed > 0) longest = std::max(longest, one->burst->Duration() / one->speed);
  }
  return longest;
}

void Particles::SetTint(Color tint, bool withChildren) {
  for (Particles* const one : Family(withChildren)) one->SetColor(tint);
}

void Particles::SetStartRotation(float degrees, bool withChildren) {
  for (Particles* const one : Family(withChildren)) one->startRotation = degrees;
}

Box Particles::LocalBounds() const {
  // Stays empty until a swarm has bounds, so that a default box doesn't stretch the result.
  std::optional<Box> around;
  for (const Swarm& swarm : swarms) {
    const std::optional<Box> box = swarm.Bounds({unit, Object().WorldTransform()});
    if (box) around = around.value_or(*box).Including(box->min).Including(box->max);
  }
  return around.value_or(Box());
}

void Particles::Draw(Painter& painter) {
  for (const Swarm& swarm : swarms) swarm.Draw(painter, {unit, Object().WorldTransform()}, GetBlend());
}

// One looping swarm is enough, even while others still run.
bool Particles::IsSettled() const { return paused || !IsAlive(false) || std::ranges::any_of(swarms, &Swarm::Loops); }

void Particles::Advance(float seconds) {
  if (!playing) return StopAdvancing();
  if (paused) return;
  const Swarm::Origin origin{unit, Object().WorldTransform(), startRotation};
  for (Swarm& swarm : swarms) swarm.Advance(seconds, origin, random);
  if (IsAlive()) return;

  // Cleared before OnDone, so that a handler can call Play again. The check after it then skips
  // `whenDone`, as it also does if the component is no longer running.
  playing = false;
  OnDone.Raise();
  if (playing || !IsRunning()) return;
  if (whenDone == WhenDone::Deactivate) Object().SetActive(false);
  if (whenDone == WhenDone::Destroy) Object().Destroy();
}
