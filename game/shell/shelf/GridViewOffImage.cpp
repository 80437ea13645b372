/*
 * Compares the child count of `p` with zero on every update, so `img` needs no event to follow it.
 * Both references must be set.
 */
#include "game/shell/shelf/GridViewOffImage.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"

REGISTER(GridViewOffImage);

void GridViewOffImage::Describe(Description<GridViewOffImage>& type) {
  type.Field("p", &GridViewOffImage::p).Field("img", &GridViewOffImage::img);
}

void GridViewOffImage::OnUpdate() { img->SetEnabled(p->ChildCount() > 0); }
