#pragma once

#include "engine/inject/Container.h"
#include "game/core/shelf/SpriteCollection.h"

// Offers its pictures to whoever injects the value "NewspaperSprites".
class NewspaperSpriteCollectionInstaller final : public Installer {
 public:
  static void Describe(Description<NewspaperSpriteCollectionInstaller>& type);

  void Install(Container& container) override;

  ::SpriteCollection SpriteCollection;
};
