/*
 * Shows won currency as a heap of icons that pops up and then jumps into a counter. Fly() keeps
 * the caller's action and starts Flight(), which spawns the icons and sends them off one by one.
 * Land() ends each jump, and the first landing runs the action.
 */
#include "game/level/success/CurrencyFlight.h"

#include "engine/audio/Audio.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/time/Random.h"
#include "engine/ui/Rect.h"

REGISTER(CurrencyFlight);

namespace {

constexpr int kMaxIcons = 10;
constexpr int kScatter = 90;
constexpr float kPopSeconds = 0.3f;
constexpr float kRestSeconds = 0.15f;
constexpr float kJumpSeconds = 0.4f;
constexpr float kBetweenJumps = 0.05f;
constexpr float kFlyingScale = 1.1f;
constexpr float kHitScale = 0.8f;
constexpr float kHitSeconds = 0.05f;

}  // namespace

void CurrencyFlight::Describe(Description<CurrencyFlight>& type) {
  type.Field("iconTemplate", &CurrencyFlight::iconTemplate)
      .Field("startPos", &CurrencyFlight::startPos)
      .Field("endPos", &CurrencyFlight::endPos)
      .Field("landingSound", &CurrencyFlight::landingSound);
}

void CurrencyFlight::Fly(int amount, Callback<> action, float jumpPower) {
  if (amount < 1) return action();
  onFirstLanding = std::move(action);
  // The heap is capped: 25 coins show 10 icons, and 3 coins show 3.
  Run(Flight(std::min(amount, kMaxIcons), jumpPower));
}

Routine CurrencyFlight::Flight(int count, float jumpPower) {
  Object().SetPosition(startPos->Position());
  for (int made = 0; made < count; ++made) {
    const int x = Random::Range(-kScatter, kScatter);
    const int y = Random::Range(-kScatter, kScatter);
    iconTemplate->Spawn<Rect>(&Object())->SetAnchoredPosition({float(x), float(y)});
  }
  co_await Tween::Scale(Object(), 1, kPopSeconds).From(0);
  co_await UnscaledSeconds(kRestSeconds);
  // Keep a copy of the list, because Land() destroys icons while this loop still runs. With ten
  // icons the last one leaves after 0.45 seconds, but the first lands after about 0.4.
  const std::vector<GameObject*> icons = Object().Children();
  for (GameObject* const icon : icons) {
    icon->SetLocalScale(kFlyingScale);
    Tween::Jump(icon, endPos->Position(), jumpPower, 1, kJumpSeconds).SetUnscaled().OnComplete([this, icon] {
      Land(*icon);
    });
    co_await UnscaledSeconds(kBetweenJumps);
  }
}

void CurrencyFlight::Land(GameObject& icon) {
  // The exchange leaves an empty callback behind, so the caller's action runs for the first icon
  // only.
  std::exchange(onFirstLanding, {})();
  Audio::Play(landingSound);
  Tween::Sequence(endPos)
      .Append(Tween::Scale(endPos, kHitScale, kHitSeconds))
      .Append(Tween::Scale(endPos, 1, kHitSeconds));
  icon.Destroy();
}
