#pragma once

#include "engine/inject/Container.h"
#include "game/core/shelf/SpriteCollection.h"

// Binds its pictures as the value "NewspaperSprites", so that other classes can inject them.
class NewspaperSpriteCollectionInstaller final : public Installer {
 public:
  static void Describe(Description<NewspaperSpriteCollectionInstaller>& type);

  void Install(Container& container) override;

  ::SpriteCollection SpriteCollection;
};
