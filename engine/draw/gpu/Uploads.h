#pragma once

#include <cstdint>
#include <span>

#include "engine/draw/Texture.h"

// Brings pixels into the texture that is bound, premultiplied.
namespace Uploads {

// Makes a texture without pixels, with linear filtering, and binds it.
unsigned NewTexture();
// The whole picture, and a copy of half its size for where it is drawn small. The two pixels around each sprite of an
// atlas allow no smaller copy.
void SendPicture(int width, int height, const Texture::Rows& read);
// What a texture takes on the card; `isPicture`: it is sent by SendPicture.
size_t BytesOf(int width, int height, bool isPicture);
void Allocate(int width, int height);
// Whole rows of opacity from row `first` on, into an allocated texture.
void SendCoverage(std::span<const uint8_t> rows, int width, int first);

}  // namespace Uploads
