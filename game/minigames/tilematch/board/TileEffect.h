#pragma once

#include "engine/objects/Component.h"
#include "game/minigames/tilematch/levels/LevelData.h"

class Drawable;

namespace tilematch {

class TileBehavior;

// Changes how a tile plays. The database keeps one sample of each kind, of which every tile gets a copy.
class TileEffect : public Component {
 public:
  static void Describe(Description<TileEffect>& type);

  // On the sample.
  virtual void Initialise() {}
  void ApplyEffect(TileBehavior& tile);

  virtual void OnCreated(TileBehavior& tileBehavior) = 0;
  virtual void OnDisabled(TileBehavior& tileBehavior) = 0;
  // The tile of this effect goes back to the pool.
  virtual void Clear() = 0;
  virtual void OnStateChanged(bool /*state*/) {}
  // False when it has sent a tile to the dock itself.
  virtual bool BeforeTileSubmitted() { return true; }
  virtual void OnTileSubmitted() {}
  virtual void OnAnyTileSubmitted() {}
  virtual void OnSortingOrderChanged(int /*order*/) {}
  virtual bool IsClickAllowed() const { return true; }
  virtual bool IsShuffleAllowed() const { return true; }
  // Nothing on the board can be taken: what holds a tile back gives way.
  virtual void OnBoardStalled() {}
  // What lies over the tile and darkens with it.
  virtual Drawable* Cover() const { return nullptr; }

  TileEffectType EffectType() const { return effectType; }
  void DisableEffect();

  using Component::OnCreated;
  using Component::OnDisabled;

 protected:
  Ref<TileBehavior> linkedTile;

 private:
  TileEffectType effectType = TileEffectType::None;
};

}  // namespace tilematch
