/*
 * Swaps a tile's icon for a placeholder sprite and puts the real one back when the tile is
 * submitted or the effect is disabled or cleared.
 */
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteView.h"
#include "game/minigames/tilematch/board/TileBehavior.h"
#include "game/minigames/tilematch/board/TileEffect.h"

namespace tilematch {

// Hides the tile's picture until the player takes the tile.
class UnknownTileEffect final : public TileEffect {
 public:
  static void Describe(Description<UnknownTileEffect>& type) {
    type.Base<TileEffect>().Field("unknownSprite", &UnknownTileEffect::unknownSprite);
  }

  void OnCreated(TileBehavior& tile) override {
    // Has to be read before the swap, because Clear restores the icon from this copy alone.
    storedSprite = tile.IconSpriteRenderer().GetSprite();
    tile.IconSpriteRenderer().SetSprite(unknownSprite);
  }
  void OnTileSubmitted() override { DisableEffect(); }
  void OnDisabled(TileBehavior&) override { Clear(); }
  void Clear() override { linkedTile->IconSpriteRenderer().SetSprite(storedSprite); }

 private:
  SpritePtr unknownSprite;
  SpritePtr storedSprite;
};
REGISTER(UnknownTileEffect);

}  // namespace tilematch
