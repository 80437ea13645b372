/*
 * Puts the same picture on the image and on the mask, so that the two match, and leaves the
 * fitting to the fitter.
 */
#include "game/board/core/views/BoardBackdrop.h"

#include "engine/draw/Cover.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "game/shell/widgets/BGFitter.h"

REGISTER(BoardBackdrop);

void BoardBackdrop::Describe(Description<BoardBackdrop>& type) {
  type.Field("pictures", &BoardBackdrop::pictures)
      .Field("image", &BoardBackdrop::image)
      .Field("mask", &BoardBackdrop::mask)
      .Field("backgroundFitter", &BoardBackdrop::backgroundFitter);
}

void BoardBackdrop::Show(int bgId) {
  // With 3 pictures, number 4 shows the one at index 1. The list must not be empty.
  const SpritePtr picture = Sprite::Named(pictures.at(size_t(bgId) % pictures.size()));
  image->SetSprite(picture);
  mask->SetSprite(picture);
}

void BoardBackdrop::Fit() { backgroundFitter->FitBackgroundImage(); }
