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
  // `index` is the piece's place in its list, for staggering.
  virtual Promise<> Appear(float index) = 0;
  virtual Promise<> Disappear(float index) = 0;
  // True declines the press animation.
  virtual bool OnAnimationPrepare() = 0;
  virtual void OnAnimationComplete() = 0;
  virtual void EnterSelectionMode() = 0;
  virtual void ExitSelectionMode() = 0;
  virtual void PreProcess();

  MapItemBase* Item() const;

  // In the world; the press animation hops from here.
  Vec3 OriginalPosition;
  Ref<GameObject> InteractionSceneObject;
  std::vector<Ref<HitArea>> VisualColliders;

 private:
  Ref<MapItemBase> _item;
};

using ItemVisuals = std::vector<Ref<ItemVisualBase>>;

// The pieces at and below an object, inactive ones too, each linked to its item.
ItemVisuals PreProcessVisualsOf(GameObject& root);
// Starts a change of every piece, and switches the owner's object to `visible` when all are done.
Promise<> ChangeVisuals(Component& owner, const ItemVisuals& pieces, bool visible,
                        const std::function<Promise<>(ItemVisualBase&, float)>& change);
