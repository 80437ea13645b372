/*
 * Draws the part of a DrawList that one camera sees, leaving out what opaque items in front hide.
 * The constructor combines the camera's view with the place of the screen in the picture; Cover
 * then reports opaque items to the occlusion, and Draw asks it about each drawable. The list is a
 * flattened tree in which an item is followed by its insideCount descendants, so most loops step
 * over these. Cutouts are drawn through layers and call DrawItems again for their contents.
 */
#include "engine/draw/CameraPass.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Cutout.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Occlusion.h"
#include "engine/draw/gpu/Renderer.h"
#include "engine/objects/Fault.h"
#include "engine/run/Device.h"

namespace {

// How far the outlines and shadows of letters may reach beyond a label's box.
constexpr float kSpillPixels = 16;

// Unlike Box::Overlaps, this is also true for a box without area. A label that is larger than its rectangle can have
// one.
bool Touches(const Box& a, const Box& b) {
  return a.min.x <= b.max.x && b.min.x <= a.max.x && a.min.y <= b.max.y && b.min.y <= a.max.y;
}

}  // namespace

CameraPass::CameraPass(Renderer& renderer, Occlusion& occlusion, const Camera& camera, const Box& screen,
                       uint32_t firstDepth)
    : renderer(renderer), occlusion(occlusion), camera(camera), firstDepth(firstDepth), painter(renderer, occlusion) {
  const Device& device = Device::Current();
  // Scales device pixels to the picture. If the device is 1920 pixels wide and `screen` is 960, x
  // is halved.
  const Vec3 scale(screen.Width() / float(device.width), screen.Height() / float(device.height), 1);
  const Transform screenToPixels = Transform::Of(screen.min, {}, scale);
  toPixels = screenToPixels * camera.ToScreen();
  viewport = screenToPixels.Bounds(camera.ScreenBox()).CutTo(screen);
  painter.SetView(toPixels);
}

void CameraPass::Cover(const DrawList& list) {
  if (camera.Background()) {
    const Transform overViewport = Transform::Of(viewport.min, {}, {viewport.Size(), 1});
    occlusion.Cover({.toPixels = overViewport, .isPlain = true}, viewport, firstDepth);
  }
  const Items items = list.Items();
  for (size_t i = 0; i < items.size(); i += 1 + items[i].insideCount) {
    // The depth comes from the index in the whole list, and Draw must compute it in the same way.
    // With firstDepth 10, a Cutout at index 0 with two items inside gets 11, and the next item, at
    // index 3, gets 14.
    depth = firstDepth + 1 + uint32_t(i);
    if (items[i].drawable && !items[i].isShape) CoverWith(items[i]);
  }
}

void CameraPass::CoverWith(const DrawList::Item& item) {
  Drawable& drawable = *item.drawable;
  // Anything translucent would let items behind it show, so it must not count as cover.
  if (!drawable.MayBeOpaque() || item.inherited.alpha < 1 || !item.IsDrawnBy(camera)) return;
  Fault::Guard(drawable.Type().name, "Draw", [&] {
    const Box clip = item.Clip(toPixels, viewport);
    if (!toPixels.Bounds(drawable.Bounds()).Overlaps(clip)) return;
    painter.Begin(drawable, item.inherited.alpha);
    painter.SetTask(Painter::Task::Cover, depth, clip);
    drawable.Draw(painter);
  });
}

void CameraPass::Draw(const DrawList& list) {
  if (camera.Background()) {
    renderer.SetClip(viewport);
    // Alpha 1 matches Cover, which has reported the background as opaque.
    renderer.Clear(camera.Background()->WithAlpha(1));
  }
  const Items items = list.Items();
  for (size_t i = 0; i < items.size(); i += 1 + items[i].insideCount) {
    depth = firstDepth + 1 + uint32_t(i);
    DrawItems(items.subspan(i, 1 + items[i].insideCount), Pick::Pictures);
  }
}

void CameraPass::DrawItems(Items items, Pick pick) {
  for (size_t i = 0; i < items.size(); i += 1 + items[i].insideCount) {
    const DrawList::Item& item = items[i];
    // Pictures skips the shapes; the other two picks skip everything else.
    if (item.isShape == (pick == Pick::Pictures)) continue;
    if (item.cutout) {
      DrawCutout(*item.cutout, items.subspan(i + 1, item.insideCount));
      // Comes after the Cutout, so that these shapes appear on top of its result.
      DrawShownShapes(items.subspan(i + 1, item.insideCount));
    } else if (item.IsDrawnBy(camera)) {
      // Set anew for each item, because a nested Cutout may have left the painter in another mode.
      painter.SetErasing(pick == Pick::ErasingShapes);
      DrawOne(item);
    }
  }
}

void CameraPass::DrawOne(const DrawList::Item& item) {
  const Box clip = item.Clip(toPixels, viewport);
  if (clip.IsEmpty()) return;
  Drawable& drawable = *item.drawable;
  Fault::Guard(drawable.Type().name, "Draw", [&] {
    const Box bounds = drawable.LocalBounds();
    // A Cutout's shape ignores the alpha of groups above. Otherwise a hole would close while its veil fades out.
    painter.Begin(drawable, item.isShape ? 1 : item.inherited.alpha);
    const Box pixels = painter.PixelBox(bounds);
    if (!Touches(pixels, clip)) return;
    if (item.isShape) painter.SetBlend(BlendMode::Normal);
    // The box grows by the spill first, so a label counts as hidden only if its outlines and
    // shadows are hidden too. A hidden drawable still gets its Draw call, but with the task
    // Prepare.
    const bool isHidden = occlusion.IsHidden(pixels.Grown(kSpillPixels).CutTo(clip), depth);
    painter.SetTask(isHidden ? Painter::Task::Prepare : Painter::Task::Draw, depth, clip);
    if (!isHidden) {
      renderer.SetClip(clip);
      ++renderer.Counts().drawables;
      if (item.inherited.camera) renderer.SetNextArea(pixels);
    }
    drawable.Draw(painter);
  });
}

void CameraPass::DrawCutout(const Cutout& cutout, Items inside) {
  const std::optional<Box> pictures = BoxAround(inside, false);
  const std::optional<Box> shapes = BoxAround(inside, true);
  // Without pictures there is nothing to cut. An inverse Cutout without shapes keeps nothing, so
  // it draws nothing either.
  if (!pictures || (!shapes && cutout.IsInverse())) return;
  // With nothing to erase, the pictures need no layer.
  if (!shapes) return DrawItems(inside, Pick::Pictures);
  const Box box = cutout.IsInverse() ? pictures->CutTo(*shapes) : *pictures;
  if (box.IsEmpty() || occlusion.IsHidden(box, depth)) return;

  // The layer confines the erasing to this Cutout's pictures; otherwise the shapes would also
  // erase what lies behind them.
  renderer.BeginLayer(box);
  DrawItems(inside, Pick::Pictures);
  if (cutout.IsInverse()) {
    // Collects all shapes before they are mixed in, so that several shapes together decide what is
    // kept.
    renderer.BeginLayer(box);
    DrawItems(inside, Pick::KeptShapes);
    renderer.EndLayer(Renderer::Mix::Keep);
  } else {
    DrawItems(inside, Pick::ErasingShapes);
  }
  renderer.EndLayer(Renderer::Mix::Over);
}

void CameraPass::DrawShownShapes(Items inside) {
  for (size_t i = 0; i < inside.size(); i += 1 + inside[i].insideCount) {
    if (!inside[i].isShownShape) continue;
    // A copy that no longer counts as a shape passes the filter in DrawItems and is drawn with its
    // inherited alpha and without the forced normal blend.
    DrawList::Item picture = inside[i];
    picture.isShape = false;
    DrawItems({&picture, 1}, Pick::Pictures);
  }
}

std::optional<Box> CameraPass::BoxAround(Items items, bool shapes) const {
  std::optional<Box> around;
  // Unlike the other loops, this one also visits the items inside nested Cutouts.
  for (const DrawList::Item& item : items) {
    if (!item.drawable || item.isShape != shapes || !item.IsDrawnBy(camera)) continue;
    const Box box = toPixels.Bounds(item.drawable->Bounds()).CutTo(item.Clip(toPixels, viewport));
    if (!box.IsEmpty()) around = around ? around->Including(box.min).Including(box.max) : box;
  }
  return around;
}
