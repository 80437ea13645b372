/*
 * Puts sprites into the images of one tip's picture: a single shared sprite for the drops, and a
 * separate one, matched by index, for each replaceable image.
 */
#include "game/startup/loading/LoadingTutorial.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "game/shell/widgets/LazySprite.h"

REGISTER(LoadingTutorial);

void LoadingTutorial::Describe(Description<LoadingTutorial>& type) {
  type.Field("HintType", &LoadingTutorial::HintType)
      .Field("HintId", &LoadingTutorial::HintId)
      .Field("Drops", &LoadingTutorial::Drops)
      .Field("ReplaceableSprites", &LoadingTutorial::ReplaceableSprites);
}

void LoadingTutorial::SetDropSprites(const SpritePtr& sprite) {
  for (const Ref<Image>& drop : Drops) drop->SetSprite(sprite);
}

void LoadingTutorial::SetReplaceSprites(std::vector<LazySprite>& sprites) {
  // Extra sprites are ignored, but a list that is too short is reported before an image changes.
  // With 3 images and 2 sprites, the loop would read past the end at index 2.
  if (sprites.size() < ReplaceableSprites.size())
    return Fault::Report(Concat(Object().Path(), ": the tip has too few pictures"));
  for (size_t i = 0; i < ReplaceableSprites.size(); ++i) ReplaceableSprites[i]->SetSprite(sprites[i].GetSprite());
}
