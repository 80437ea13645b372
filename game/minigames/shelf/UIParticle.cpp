/*
 * Moves and draws one particle. Init draws its random values from the shared settings, and each
 * Tick applies gravity, movement and rotation until the lifetime is over. Both end in Show, which
 * turns the share of life that has passed into size and colour. Init must run before Tick, because
 * it sets the image and the settings.
 */
#include "game/minigames/shelf/UIParticle.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "game/minigames/shelf/UIParticleSettings.h"

namespace tilematch {

REGISTER(UIParticle);

void UIParticle::Init(std::shared_ptr<const UIParticleSettings> settings, float timeSpend, Vec2 targetAnchoredPosition,
                      Vec2 normalizedVelocity) {
  Settings = std::move(settings);
  image = Object().Get<Image>();
  image->SetSprite(Settings->sprite);
  // Dates the start back, so with a timeSpend of 0.25 and a lifetime of 1, the particle has 0.75
  // seconds left.
  spawnTime = Clock::Now() - timeSpend;
  lifetime = Settings->lifetime.Random();
  velocity = RandomVelocity(targetAnchoredPosition, normalizedVelocity);
  startColor = Settings->startDuoColor.RandomBetween();
  angularVelocity = Settings->rotationOverLifetime ? Settings->angularSpeed.Random() : 0;
  startSize = Vec2(1, 1) * Settings->startSize.Random();
  image->GetRect().SetAnchoredPosition(targetAnchoredPosition + velocity * timeSpend);
  Show(0);
}

bool UIParticle::Tick() {
  const float age = float(Clock::Now() - spawnTime);
  // Comes before the division below, so a lifetime of 0 ends here and the share stays under 1.
  if (age >= lifetime) return true;
  velocity.y -= Settings->gravityModifier * Clock::Delta();
  image->GetRect().SetAnchoredPosition(image->GetRect().AnchoredPosition() + velocity * Clock::Delta());
  Object().SetLocalAngle(Object().LocalAngle() + angularVelocity * Clock::Delta());
  Show(age / lifetime);
  return false;
}

Vec2 UIParticle::RandomVelocity(Vec2 position, Vec2 direction) const {
  const Vec2 drawn = Settings->speed3d ? Settings->speed3dValues.Random().XY()
                                       : Vec2::OfAngle(direction.Angle() + Settings->angle.Random()) *
                                             (direction.Length() * Settings->speed.Random());
  // A point at the origin has no outward direction to normalize.
  if (position.Dot(position) < 1e-10f) return drawn;
  // Turns the velocity outward from the origin, not at all at 0 and fully at 1, and then restores
  // the drawn speed.
  return Lerp(drawn.Normalized(), position.Normalized(), Clamp01(Settings->spherizeDirection)).Normalized() *
         drawn.Length();
}

void UIParticle::Show(float share) {
  image->GetRect().SetSize(startSize * Settings->scaleCurve.At(share));
  image->SetColor(Settings->colorOverLifetime ? startColor * Settings->colorOverLifetimeGradient.Evaluate(share)
                                              : startColor);
}

}  // namespace tilematch
