#pragma once

#include "engine/objects/Component.h"
#include "game/minigames/tilematch/levels/LevelData.h"

class Drawable;

namespace tilematch {

class TileBehavior;

// Base class of the effects that make a tile special, such as ice or a crate. LevelDatabase keeps one sample of each
// effect. ApplyEffect adds a copy of the sample to a tile.
class TileEffect : public Component {
 public:
  static void Describe(Description<TileEffect>& type);

  // Called once, on the sample.
  virtual void Initialise() {}
  void ApplyEffect(TileBehavior& tile);

  virtual void OnCreated(TileBehavior& tileBehavior) = 0;
  virtual void OnDisabled(TileBehavior& tileBehavior) = 0;
  // Called when the effect's tile returns to its pool. Must undo what the effect has changed on the tile.
  virtual void Clear() = 0;
  virtual void OnStateChanged(bool /*state*/) {}
  // Called when the player takes the tile. Returns false if the effect has already sent a tile to the dock.
  virtual bool BeforeTileSubmitted() { return true; }
  virtual void OnTileSubmitted() {}
  virtual void OnAnyTileSubmitted() {}
  virtual void OnSortingOrderChanged(int /*order*/) {}
  virtual bool IsClickAllowed() const { return true; }
  virtual bool IsShuffleAllowed() const { return true; }
  // Called if no tile on the board can be taken. An effect that holds its tile must let it go.
  virtual void OnBoardStalled() {}
  // A picture over the tile, such as the ice. It gets darker together with the tile.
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
