/*
 * Joins two neighbouring tiles with one effect object and draws a link between them. The first
 * tile picks its partner at random in OnCreated and applies the same object to it. Either tile can
 * be clicked only while both are free. When one has been submitted, OnTileSubmitted sends the
 * other after it and ends the effect for both.
 */
#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/draw/Drawable.h"
#include "engine/draw/SpriteView.h"
#include "engine/math/Vec.h"
#include "engine/objects/GameObject.h"
#include "game/minigames/kit/audio/AudioController.h"
#include "game/minigames/kit/effects/ParticleCase.h"
#include "game/minigames/kit/effects/ParticlesController.h"
#include "game/minigames/kit/helpers/CoreExtensions.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"
#include "game/minigames/tilematch/board/TileBehavior.h"
#include "game/minigames/tilematch/board/TileEffect.h"
#include "game/minigames/tilematch/dock/DockBehavior.h"
#include "game/minigames/tilematch/flow/LevelController.h"

namespace tilematch {

// Ties its tile to a neighbour, so that both go to the dock together. Both tiles have this same effect object.
class LinkedTileEffect final : public TileEffect {
 public:
  static void Describe(Description<LinkedTileEffect>& type) {
    type.Base<TileEffect>()
        .Field("linkSpriteRenderer", &LinkedTileEffect::linkSpriteRenderer)
        .Field("pickUpParticle", &LinkedTileEffect::pickUpParticle);
  }

  void Initialise() override { ParticlesController::RegisterParticle(pickUpParticle); }
  void OnCreated(TileBehavior& tile) override {
    // The partner is stored before ApplyEffect is called on it, so a call for the partner stops
    // here instead of looking for a third tile.
    if (&tile == secondLinkedTile) return;
    const std::vector<TileBehavior*> neighbours = LevelController::GetNeighbourTiles(tile.GetElementPosition());
    if (neighbours.empty()) return DisableEffect();
    secondLinkedTile = CoreExtensions::GetRandomItem(neighbours);
    secondLinkedTile->ApplyEffect(*this);
    PlaceLink();
  }
  void OnSortingOrderChanged(int) override {
    // The order may change before a partner is chosen, and then there is no link to place.
    if (!linkedTile || !secondLinkedTile) return;
    // The link must cover both icons: orders 4 and 7 give 8.
    linkSpriteRenderer->SetSortingOrder(std::max(linkedTile->IconSpriteRenderer().SortingOrder(),
                                                 secondLinkedTile->IconSpriteRenderer().SortingOrder()) +
                                        1);
  }
  Drawable* Cover() const override { return linkSpriteRenderer; }
  bool IsClickAllowed() const override { return linkedTile->IsClickable() && secondLinkedTile->IsClickable(); }
  bool IsShuffleAllowed() const override { return false; }

  // If one of the two tiles completes a match in the dock, that tile goes first.
  bool BeforeTileSubmitted() override {
    for (TileBehavior* const tile : {linkedTile.Get(), secondLinkedTile.Get()}) {
      // With two of its kind in the dock, this tile makes the third. The other tile follows
      // through OnTileSubmitted. If both tiles would complete a match, linkedTile goes first
      // because it is tested first.
      if (LevelController::Dock().CountTiles(*tile) != 2) continue;
      LevelController::SubmitElement(*tile);
      return false;
    }
    return true;
  }
  void OnTileSubmitted() override {
    for (TileBehavior* const tile : {linkedTile.Get(), secondLinkedTile.Get()}) {
      if (!tile->IsSubmitted()) LevelController::SubmitNextFrame(*tile);
    }
    if (const auto sparks = ParticlesController::PlayParticle(pickUpParticle))
      sparks->SetPosition(linkSpriteRenderer->Object().Position());
    DisableEffect();
    AudioController::PlaySound(AudioController::GetSounds().rubberSound, 0.5f);
  }
  void OnDisabled(TileBehavior& tile) override {
    // The effect ends for both tiles together. If no neighbour was found, the partner is null and
    // there is nobody to tell.
    if (TileBehavior* const other = &tile == linkedTile ? secondLinkedTile : linkedTile) other->DisableEffect();
  }
  void Clear() override {}

 private:
  void PlaceLink() {
    const Vec3 from = linkedTile->IconSpriteRenderer().Object().Position();
    const Vec3 to = secondLinkedTile->IconSpriteRenderer().Object().Position();
    GameObject& link = linkSpriteRenderer->Object();
    link.SetPosition((from + to) / 2);
    // Rounds to a quarter turn, so that the link stays straight between tiles that are slightly
    // out of line. An angle of 88 gives 0.98, rounded to 1, and so -90.
    link.SetLocalAngle(-90 * std::nearbyint((to - from).XY().Angle() / 90));
    OnSortingOrderChanged(0);
    // The full size must be read before the scale drops to 0, as it is the end value of the
    // growing tween.
    const Vec3 fullSize = link.LocalScale();
    link.SetLocalScale(0);
    DOScale(link, fullSize, 0.3f)->SetEasing(Ease::Type::BackOut);
  }

  Ref<SpriteView> linkSpriteRenderer;
  Particle pickUpParticle;
  Ref<TileBehavior> secondLinkedTile;
};
REGISTER(LinkedTileEffect);

}  // namespace tilematch
