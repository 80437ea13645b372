#pragma once

#include <cstdint>
#include <span>

#include "engine/draw/Texture.h"

// Uploads pixels to the texture that is bound at the moment. Their colours are premultiplied on the way.
namespace Uploads {

// Makes a texture without pixels and with linear filtering, and binds it.
unsigned NewTexture();
// Uploads the whole picture, and a copy of half its size for where it is drawn small. An even smaller copy would mix
// neighbouring sprites of an atlas, because the edge around each sprite is only two pixels wide.
void SendPicture(int width, int height, const Texture::Rows& read);
// Returns the memory that a texture takes on the card. `isPicture` says whether it is uploaded by SendPicture, perhaps
// with a copy.
size_t BytesOf(int width, int height, bool isPicture);
void Allocate(int width, int height);
// Uploads whole rows of opacity to a texture that Allocate has made. `first` is the number of the first row.
void SendCoverage(std::span<const uint8_t> rows, int width, int first);

}  // namespace Uploads
