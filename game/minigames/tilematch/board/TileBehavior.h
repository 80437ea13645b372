#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"
#include "game/minigames/kit/tween/TweenCase.h"
#include "game/minigames/tilematch/levels/ElementPosition.h"

class GameObject;
class HitArea;
class SpriteView;

namespace tilematch {

struct TileData;
class TileEffect;

class IClickableObject {
 public:
  virtual void OnObjectClicked() = 0;

 protected:
  ~IClickableObject() = default;
};

// One tile, on the board or in the dock. Below `visuals` it is one unit high.
class TileBehavior final : public Component, public IClickableObject {
 public:
  static void Describe(Description<TileBehavior>& type);

  void Initialise(const TileData& kind, ElementPosition position);
  // Gives it back to its pool.
  void Clear();

  // Sets the tile's cell, and the drawing order of that; the tile does not move.
  void SetPosition(ElementPosition position);
  void SetSortingOrder(int order);
  void SetScale(Vec2 size);
  // Uncovered or covered; a blocked tile keeps its state.
  void SetState(bool state, bool withAnimation = true);
  void SetColor(Color color, bool withAnimation);
  void SetBlockState(bool state) { isBlocked = state; }

  void OnObjectClicked() override;
  // Uncovered, and neither blocked nor held by its effect.
  bool CanBeTaken() const;
  void MarkAsSubmitted();
  void ResetSubmitState();

  void ApplyEffect(TileEffect& newEffect);
  void DisableEffect();
  bool IsShuffleAllowed() const;

  void PlaySpawnAnimation(float delay);
  void Shake();
  void StopShake();
  // A new move replaces the running one, whose callback is dropped.
  void SubmitMove(Vec3 target, Vec2 scale, SimpleCallback onCompleted);
  void DockShuffleMove(Vec3 target, SimpleCallback onCompleted);
  void StopMove();
  void MatchAnimation(float delay);

  bool IsSameType(const TileBehavior& other) const { return tileData == other.tileData; }
  int UniqueElementID() const;
  bool IsClickable() const { return isClickable; }
  bool IsSubmitted() const { return isSubmitted; }
  bool IsBlocked() const { return isBlocked; }
  ElementPosition GetElementPosition() const { return elementPosition; }
  int LayerID() const { return elementPosition.LayerId; }
  const TileData& GetTileData() const { return *tileData; }
  TileEffect* Effect() const { return effect; }
  SpriteView& IconSpriteRenderer() const { return *iconSpriteRenderer; }
  SpriteView& BackgroundSpriteRenderer() const { return *backgroundSpriteRenderer; }
  GameObject& VisualsTransform() const { return *visuals; }

 private:
  void Fly(Vec3 target, Vec2 scale, const SimpleCallback& onCompleted);

  Ref<SpriteView> iconSpriteRenderer;
  Ref<SpriteView> backgroundSpriteRenderer;
  Ref<GameObject> visuals;
  Ref<HitArea> boxCollider;
  bool isClickable = false;
  bool isSubmitted = false;
  bool isBlocked = false;
  ElementPosition elementPosition;
  const TileData* tileData = nullptr;
  Ref<TileEffect> effect;
  TweenPtr shakeTweenCase;
  TweenPtr rotationTweenCase;
  std::vector<TweenPtr> colorTweenCases;
  std::vector<TweenPtr> moveTweenCases;
  std::vector<TweenPtr> scaleTweenCases;
};

}  // namespace tilematch
