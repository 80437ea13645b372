#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"

// Finds the sprites of all atlases (atlases/*.json), including those of open bundles. An atlas has pages: large
// pictures that hold many sprites each. A page is one texture, which lives as long as one of its sprites is held.
// Sprite names are in lower case. tools/content/README.md describes the format.
// To load a sprite, call Assets::Load<Sprite> instead.
namespace Atlases {

bool Has(const std::string& name);
SpritePtr Load(const std::string& name);
// Returns the sprite's pixels without using the graphics card. Decodes the whole page, so call it only for a sprite
// that has a page of its own.
Picture PictureOf(const std::string& name);
std::vector<std::string> Names();
// `group` is the name of an atlas, such as "board". Returns nothing if there is no such atlas.
std::vector<std::string> OneSpriteOfEachPage(const std::string& group);
// Lets a worker decode the sprite's page, then calls `ready`. If the renderer isn't running or the page has been
// decoded before, only calls `ready`.
void Prepare(const std::string& name, std::function<void()> ready);

}  // namespace Atlases
