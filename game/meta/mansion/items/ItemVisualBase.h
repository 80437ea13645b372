#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Promise.h"

class HitArea;
class MapItemBase;

// One visible piece of a thing in the room.
class ItemVisualBase : public Component {
 public:
  static void Describe(Description<ItemVisualBase>& type);

  virtual Promise<> SetVisualState(bool visible, bool instant) = 0;
  // Pieces with a higher `index` start later, so that they appear or disappear one after the other.
  virtual Promise<> Appear(float index) = 0;
  virtual Promise<> Disappear(float index) = 0;
  // Called before the piece hops. Return true to prevent the hop.
  virtual bool OnAnimationPrepare() = 0;
  virtual void OnAnimationComplete() = 0;
  virtual void EnterSelectionMode() = 0;
  virtual void ExitSelectionMode() = 0;
  virtual void PreProcess();

  MapItemBase* Item() const;

  // The world position from which the piece hops.
  Vec3 OriginalPosition;
  Ref<GameObject> InteractionSceneObject;
  std::vector<Ref<HitArea>> VisualColliders;

 private:
  Ref<MapItemBase> _item;
};

using ItemVisuals = std::vector<Ref<ItemVisualBase>>;

// Links all pieces at and below `root` to the thing that they belong to, and returns them. Includes inactive pieces.
ItemVisuals PreProcessVisualsOf(GameObject& root);
// Calls `change` for every piece. When all changes are done, switches the owner's object on if `visible` is true,
// otherwise off.
Promise<> ChangeVisuals(Component& owner, const ItemVisuals& pieces, bool visible,
                        const std::function<Promise<>(ItemVisualBase&, float)>& change);
