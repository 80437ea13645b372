/*
 * Creates and copies scene objects, and fits sprites to textures, boxes and the screen. The
 * template functions share LoadTemplate, which warns about a missing template, and the functions
 * that copy to a given position end in Hang, which sets parent and place. A sprite's pivot and
 * scale are changed on a copy of it. The screen's size comes from ScreenRect, thus from the main
 * camera.
 */
#include "game/core/helpers/UtilsObjects.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteView.h"
#include "engine/objects/Log.h"
#include "engine/objects/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"

namespace {

constexpr float kImagePixelsPerUnit = 200;

TemplatePtr LoadTemplate(std::string_view name) {
  TemplatePtr source = Assets::Load<Template>(Concat("Templates/", name));
  if (!source) Log::Warning("There is no template named \"", name, "\"");
  return source;
}

GameObject* Hang(GameObject& copy, Vec3 localPosition, GameObject* parent) {
  // Null therefore doesn't just mean a missing source: a copy that is no longer alive gives it
  // too, and without a warning.
  if (!copy.IsAlive()) return nullptr;
  copy.SetParent(parent);
  copy.SetLocalPosition(localPosition);
  return &copy;
}

}  // namespace

namespace Utils {

GameObject& CreateSceneObject(std::string_view name, Vec3 localPosition, GameObject* parent) {
  GameObject& object = GameObject::Create(name, parent);
  object.SetLocalPosition(localPosition);
  return object;
}

GameObject* InstantiateSceneObject(GameObject* original, Vec3 localPosition, GameObject* parent) {
  if (original) return Hang(original->Copy(), localPosition, parent);
  Log::Warning("There is no object to copy");
  return nullptr;
}

GameObject* InstantiateTemplate(std::string_view name, Vec3 localPosition, GameObject* parent) {
  const TemplatePtr source = LoadTemplate(name);
  return source ? Hang(source->Spawn(), localPosition, parent) : nullptr;
}

GameObject* InstantiateUITemplate(std::string_view objectName, std::string_view path, GameObject* parent) {
  const TemplatePtr source = LoadTemplate(path);
  const Ref<GameObject> copy = source ? &source->Spawn(parent) : nullptr;
  if (!copy) return nullptr;
  copy->SetName(objectName);
  copy->SetLocalScale(1);
  return copy;
}

void WarnIfOtherAsset(std::string_view path) {
  if (!Assets::KindOf(path).empty()) Log::Warning("Is no asset named \"", path, "\"");
}

SpritePtr GetSpriteFromTexture(TexturePtr texture) {
  if (!texture) return nullptr;
  // Works on a copy, so the sprite that Sprite::Of returned keeps its own pivot and scale.
  auto sprite = std::make_shared<Sprite>(*Sprite::Of(std::move(texture)));
  sprite->pivot = {0.5f, 0};
  sprite->pixelsPerUnit = 1;
  return sprite;
}

void SetSpriteFromTexture(SpriteView& view, TexturePtr texture, int sortingOrder, std::string_view sortingLayer) {
  SetSpriteFromTexture(view, GetSpriteFromTexture(std::move(texture)), sortingOrder, sortingLayer);
}

void SetSpriteFromTexture(SpriteView& view, SpritePtr sprite, int sortingOrder, std::string_view sortingLayer) {
  view.SetSprite(std::move(sprite));
  view.SetSortingOrder(sortingOrder);
  if (!sortingLayer.empty()) view.SetSortingLayer(sortingLayer);
}

void SetSpriteOfImage(Image& image, std::string_view path, Vec2 box) {
  const SpritePtr picture = GetAssetAtPath<Sprite>(Concat("Textures/", path));
  if (!picture) return;
  auto sprite = std::make_shared<Sprite>(*picture);
  sprite->pivot = {0.5f, 0.5f};
  sprite->pixelsPerUnit = kImagePixelsPerUnit;
  // The smaller ratio keeps the proportions and lets both sides fit: a sprite of 200 by 100 in a
  // box of 100 by 100 has the ratios 0.5 and 1, and becomes 100 by 50.
  image.Object().GetOrAdd<Rect>().SetSize(sprite->size * std::min(box.x / sprite->size.x, box.y / sprite->size.y));
  image.SetSprite(SpritePtr(sprite));
}

Box ScreenRect() { return Camera::Main() ? Camera::Main()->WorldBox() : Box(); }

void SetPositionRelativeToCenter(GameObject& object, Vec3 center, float shareX, float shareY) {
  const Vec2 size = ScreenRect().Size();
  // The shares count from the lower left corner, hence the half size that is taken off: at a width
  // of 10, a share of 0.75 lands 7.5 - 5 = 2.5 to the right of the center. The object keeps its z.
  object.SetPosition({center.XY() + size * Vec2(shareX, shareY) - size / 2, object.Position().z});
}

void TileSprite(SpriteView& view, Vec2 area) {
  const Vec2 tile = view.GetSprite() ? view.GetSprite()->WorldSize() : Vec2();
  // With a tile that has no width or height, the loops below would never reach the area's edge.
  if (tile.x <= 0 || tile.y <= 0) return;
  GameObject& original = view.Object();
  for (int column = 0; float(column) * tile.x < area.x; ++column) {
    // The first column begins at row 1, because the original already fills row 0.
    for (int row = column == 0 ? 1 : 0; float(row) * tile.y < area.y; ++row) {
      const Vec2 offset = tile * Vec2(float(column), float(row));
      InstantiateSceneObject(&original, original.LocalPosition() + offset, original.Parent());
    }
  }
}

void ResizeSpriteByScreenWidth(GameObject& object) {
  const SpriteView* const view = object.Get<SpriteView>();
  if (!view || !view->GetSprite()) return;
  Vec3 scale = object.LocalScale();
  // The quotient replaces the old x scale: a screen 12 wide and a sprite 3 wide give 4. The y
  // scale stays, so the proportions can change.
  scale.x = ScreenRect().Width() / view->GetSprite()->WorldSize().x;
  object.SetLocalScale(scale);
}

}  // namespace Utils
