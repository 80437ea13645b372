#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"

// The sprites of all atlases/*.json, those of open bundles too; tools/content/README.md has the format. A page is one
// texture for as long as one of its sprites is held. Names are in lower case. Callers go through Assets.
namespace Atlases {

bool Has(const std::string& name);
SpritePtr Load(const std::string& name);
// The sprite's pixels, which needs no card. Decodes the whole page, so it is for sprites that have one of their own.
Picture PictureOf(const std::string& name);
std::vector<std::string> Names();
// `group` is an atlas, such as "board". Empty if there is none.
std::vector<std::string> OneSpriteOfEachPage(const std::string& group);
// Has a worker decode the sprite's page, where it is going to be drawn.
void Prepare(const std::string& name, std::function<void()> ready);

}  // namespace Atlases
