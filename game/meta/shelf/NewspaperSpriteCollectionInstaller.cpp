/*
 * Puts the sprite collection into the container under a fixed name, so a class that asks for it
 * must use the same string.
 */
#include "game/meta/shelf/NewspaperSpriteCollectionInstaller.h"

#include "engine/objects/Description.h"

REGISTER(NewspaperSpriteCollectionInstaller);

void NewspaperSpriteCollectionInstaller::Describe(Description<NewspaperSpriteCollectionInstaller>& type) {
  type.Field("SpriteCollection", &NewspaperSpriteCollectionInstaller::SpriteCollection);
}

void NewspaperSpriteCollectionInstaller::Install(Container& container) {
  container.Value("NewspaperSprites", SpriteCollection);
}
