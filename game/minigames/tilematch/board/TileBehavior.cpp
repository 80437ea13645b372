/*
 * Runs one tile from spawn to removal: it shows its kind, takes clicks, flies to the dock, shrinks
 * in a match and goes back to the pool. A click that the tile, its effect and LevelController all
 * allow is passed to LevelController, and a refused one makes the tile shake. Movement, rotation,
 * colour, shaking and the spawn and match scaling have separate tween fields, so one can be
 * stopped without the others. The root object carries position, rotation and the pop, while
 * `visuals` below it carries the tile's size and the shake. Initialise must come first, since the
 * kind is null until then.
 */
#include "game/minigames/tilematch/board/TileBehavior.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/draw/Drawable.h"
#include "engine/draw/SpriteView.h"
#include "engine/input/HitArea.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/minigames/kit/audio/AudioController.h"
#include "game/minigames/kit/audio/Vibration.h"
#include "game/minigames/kit/effects/ParticlesController.h"
#include "game/minigames/kit/helpers/CoreExtensions.h"
#include "game/minigames/kit/pool/PoolManager.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/Tween.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"
#include "game/minigames/tilematch/board/TileEffect.h"
#include "game/minigames/tilematch/flow/LevelController.h"
#include "game/minigames/tilematch/levels/LevelDatabase.h"
#include "game/minigames/tilematch/tutorial/TileNotes.h"

namespace tilematch {

namespace {

constexpr Color kCoveredColor{0.7f, 0.7f, 0.7f, 1};
constexpr float kColorSeconds = 0.25f;
constexpr float kPopSeconds = 0.05f;
constexpr float kPopScale = 1.4f;
constexpr float kFlightSeconds = 0.15f;
constexpr float kVanishSeconds = 0.25f;
constexpr float kSparksAfter = 0.15f;

}  // namespace

REGISTER(TileBehavior);

void TileBehavior::Describe(Description<TileBehavior>& type) {
  type.Field("iconSpriteRenderer", &TileBehavior::iconSpriteRenderer)
      .Field("backgroundSpriteRenderer", &TileBehavior::backgroundSpriteRenderer)
      .Field("visuals", &TileBehavior::visuals)
      .Field("boxCollider", &TileBehavior::boxCollider);
}

void TileBehavior::Initialise(const TileData& kind, ElementPosition position) {
  tileData = &kind;
  isBlocked = false;
  iconSpriteRenderer->SetSprite(kind.face);
  SetPosition(position);
}

void TileBehavior::Clear() {
  StopMove();
  StopShake();
  KillActive(rotationTweenCase);
  KillActive(colorTweenCases);
  KillActive(scaleTweenCases);
  Object().SetActive(false);
  // The new parent comes before ResetLocal, because local values are relative to the parent.
  Object().SetParent(PoolManager::ObjectsContainer());
  CoreExtensions::ResetLocal(Object());
  // The field is emptied first, so whatever the effect calls on the tile while it cleans up no
  // longer reaches the effect.
  if (TileEffect* const leaving = std::exchange(effect, nullptr)) {
    leaving->Clear();
    leaving->Object().Destroy();
  }
  ResetSubmitState();
}

void TileBehavior::SetPosition(ElementPosition position) {
  elementPosition = position;
  // Each layer takes 100 orders: X 2 and Y 3 give -101 on layer 0 and -201 on layer 1. Board tiles
  // stay below 0, the order of a flying tile, as long as X - Y is under 100.
  SetSortingOrder(position.X - position.Y - 100 * (position.LayerId + 1));
}

void TileBehavior::SetSortingOrder(int order) {
  // A tile's order spans three drawing orders, so neighbours can't mix. Order -101 puts the
  // background at -305, the icon at -304 and the effect at -303, and order -100 begins at -302.
  iconSpriteRenderer->SetSortingOrder(3 * order - 1);
  backgroundSpriteRenderer->SetSortingOrder(3 * order - 2);
  if (effect) effect->OnSortingOrderChanged(3 * order);
}

void TileBehavior::SetScale(Vec2 size) {
  visuals->SetLocalScale(std::min(size.x, size.y));
  boxCollider->SetBox(size);
}

void TileBehavior::SetState(bool state, bool withAnimation) {
  if (isBlocked) return;
  // The effect hears only of real changes, and before isClickable takes the new value. The colour
  // below is set even without a change.
  if (effect && state != isClickable) effect->OnStateChanged(state);
  isClickable = state;
  SetColor(state ? Color::White() : kCoveredColor, withAnimation);
}

void TileBehavior::SetColor(Color color, bool withAnimation) {
  // Running fades must stop even if no new one starts. A tile that has just begun to darken may
  // still be white, and a call with white would skip it below while the old fade went on.
  KillActive(std::exchange(colorTweenCases, {}));
  for (Drawable* const picture :
       std::array<Drawable*, 3>{iconSpriteRenderer, backgroundSpriteRenderer, effect ? effect->Cover() : nullptr}) {
    if (!picture || picture->GetColor() == color) continue;
    if (withAnimation) {
      colorTweenCases.push_back(DOColor(*picture, color, kColorSeconds));
    } else {
      picture->SetColor(color);
    }
  }
}

bool TileBehavior::CanBeTaken() const { return !isBlocked && isClickable && (!effect || effect->IsClickAllowed()); }

void TileBehavior::OnObjectClicked() {
  if (isSubmitted) return;
  if (CanBeTaken() && LevelController::SubmitIsAllowed()) {
    if (!effect || effect->BeforeTileSubmitted()) LevelController::SubmitElement(*this);
    AudioController::PlaySound(AudioController::GetSounds().tileClick, 1, Random::Range(0.8f, 1.2f));
    Vibration::Vibrate(VibrationIntensity::Light);
  } else {
    AudioController::PlaySound(AudioController::GetSounds().tileClickBlocked);
    Shake();
    // If the tile itself could be taken, the refusal came from LevelController, and there is
    // nothing about the tile to explain.
    if (!CanBeTaken()) TileNotes::ExplainRefusal(*this);
  }
  Vibration::Vibrate(VibrationIntensity::Medium);
}

void TileBehavior::MarkAsSubmitted() {
  // A second call does nothing until ResetSubmitState, so LevelController hears of each submission
  // once.
  if (std::exchange(isSubmitted, true)) return;
  // Ignore touches on this tile now. Otherwise it would catch taps in its flight that are meant for the tiles below it.
  boxCollider->SetEnabled(false);
  LevelController::OnTileSubmitted(*this);
}

void TileBehavior::ResetSubmitState() {
  isSubmitted = false;
  boxCollider->SetEnabled(true);
}

void TileBehavior::ApplyEffect(TileEffect& newEffect) {
  // A tile has at most one effect, so the old one goes first. The new one is stored before
  // OnCreated, which can therefore already reach it through the tile.
  DisableEffect();
  effect = &newEffect;
  newEffect.OnCreated(*this);
}

void TileBehavior::DisableEffect() {
  // Emptied before OnDisabled runs, so a nested DisableEffect finds nothing to end.
  const Ref<TileEffect> leaving = std::exchange(effect, nullptr);
  if (leaving) leaving->OnDisabled(*this);
  if (leaving) leaving->Object().Destroy();
}

bool TileBehavior::IsShuffleAllowed() const { return !effect || effect->IsShuffleAllowed(); }

// Tiles of the same kind share this number, because it comes from the kind and not from the tile.
int TileBehavior::UniqueElementID() const { return tileData->GetHashCode(); }

void TileBehavior::PlaySpawnAnimation(float delay) {
  Object().SetLocalScale(0);
  scaleTweenCases = {DOScale(Object(), 1.0f, 0.5f, {delay})->SetEasing(Ease::Type::BackOut)};
}

void TileBehavior::Shake() {
  // Puts the visuals back to zero, so that a shake that was cut short leaves no offset behind.
  StopShake();
  shakeTweenCase = DOShake(*visuals, 0.05f, 0.08f);
}

void TileBehavior::StopShake() {
  KillActive(shakeTweenCase);
  visuals->SetLocalPosition({});
}

void TileBehavior::SubmitMove(Vec3 target, Vec2 scale, SimpleCallback onCompleted) {
  StopMove();
  KillActive(rotationTweenCase);
  KillActive(scaleTweenCases);
  SetSortingOrder(0);
  // With Random::Value between 0 and 1, the angle is 15 to 20 one way or 10 to 15 the other. A
  // value of 0.4 gives 2, and so 17 or -13.
  const float tilt = 5 * Random::Value();
  rotationTweenCase = DOLocalRotate(Object(), {0, 0, tilt + (Random::Value() <= 0.5f ? 15.0f : -15.0f)}, kPopSeconds);
  const TweenPtr pop = DOScale(Object(), kPopScale, kPopSeconds)->SetEasing(Ease::Type::SineOut);
  // The pop is kept with the moves, not with the scale tweens, so StopMove during the pop also
  // prevents the flight that follows it.
  moveTweenCases = {pop->OnComplete({this, [=, this] { Fly(target, scale, onCompleted); }})};
}

void TileBehavior::Fly(Vec3 target, Vec2 scale, const SimpleCallback& onCompleted) {
  // Copies the callback, since the reference leads into the pop tween's own callback, which may
  // not outlive the new moveTweenCases.
  const auto land = [this, onCompleted] {
    rotationTweenCase = DOLocalRotate(Object(), {}, kFlightSeconds)
                            ->SetCustomEasing(Ease::GetCustomEasingFunction("Dock Rotation Easing"));
    onCompleted();
  };
  // The root goes back from the pop to 1 while the visuals take the size for the slot. Only the
  // move reports the landing, as all three last equally long.
  moveTweenCases = {DOScale(*visuals, std::min(scale.x, scale.y), kFlightSeconds),
                    DOScale(Object(), 1.0f, kFlightSeconds),
                    DOMove(Object(), target, kFlightSeconds)->SetEasing(Ease::Type::SineOut)->OnComplete({this, land})};
}

void TileBehavior::DockShuffleMove(Vec3 target, SimpleCallback onCompleted) {
  StopMove();
  moveTweenCases = {
      DOMove(Object(), target, kFlightSeconds)->SetEasing(Ease::Type::SineOut)->OnComplete(std::move(onCompleted))};
}

void TileBehavior::StopMove() { KillActive(std::exchange(moveTweenCases, {})); }

void TileBehavior::MatchAnimation(float delay) {
  const auto sparkle = [this] {
    if (const auto sparks = ParticlesController::PlayParticle("Slot Highlight"))
      sparks->SetPosition(Object().Position()).SetDuration(1);
  };
  KillActive(scaleTweenCases);
  // The delayed sparks are kept here too, so Clear cancels them along with the shrinking.
  scaleTweenCases = {
      DOScale(Object(), 0.0f, kVanishSeconds, {delay})->SetCustomEasing(Ease::GetCustomEasingFunction("Dock Easing")),
      Tween::DelayedCall(delay + kSparksAfter, {this, sparkle})};
}

}  // namespace tilematch
