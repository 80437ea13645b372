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

// A tile on the board or in the dock. The pictures below `visuals` are one unit high. SetScale scales them to the size
// of a tile.
class TileBehavior final : public Component, public IClickableObject {
 public:
  static void Describe(Description<TileBehavior>& type);

  void Initialise(const TileData& kind, ElementPosition position);
  // Returns the tile to its pool.
  void Clear();

  // Sets the tile's cell and its drawing order. The tile doesn't move.
  void SetPosition(ElementPosition position);
  void SetSortingOrder(int order);
  void SetScale(Vec2 size);
  // `state` is true if no other tile covers this one. Does nothing while the tile is blocked.
  void SetState(bool state, bool withAnimation = true);
  void SetColor(Color color, bool withAnimation);
  void SetBlockState(bool state) { isBlocked = state; }

  void OnObjectClicked() override;
  // True if the tile is uncovered, not blocked, and not held by an effect such as ice.
  bool CanBeTaken() const;
  void MarkAsSubmitted();
  void ResetSubmitState();

  void ApplyEffect(TileEffect& newEffect);
  void DisableEffect();
  bool IsShuffleAllowed() const;

  void PlaySpawnAnimation(float delay);
  void Shake();
  void StopShake();
  // These two move the tile. If it is still moving, that move stops, and its callback never runs.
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
