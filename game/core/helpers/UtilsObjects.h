#pragma once

#include <string_view>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/files/Assets.h"
#include "engine/math/Box.h"

class GameObject;
class Image;
class SpriteView;

namespace Utils {

GameObject& CreateSceneObject(std::string_view name, Vec3 localPosition, GameObject* parent);
// A missing original gives none, with a warning. Template paths begin below "Templates/".
GameObject* InstantiateSceneObject(GameObject* original, Vec3 localPosition, GameObject* parent);
GameObject* InstantiateTemplate(std::string_view name, Vec3 localPosition, GameObject* parent);
// The copy lies in its parent as its template says.
GameObject* InstantiateUITemplate(std::string_view objectName, std::string_view path, GameObject* parent);

void WarnIfOtherAsset(std::string_view path);

template <class T>
Assets::Ptr<T> GetAssetAtPath(std::string_view path) {
  Assets::Ptr<T> asset = Assets::Load<T>(path);
  if (!asset) WarnIfOtherAsset(path);
  return asset;
}

template <class T>
std::vector<Assets::Ptr<T>> GetArrayOfAssetsAtPath(std::string_view path) {
  return Assets::LoadAll<T>(path);
}

// A sprite that stands on its pivot, with one pixel in a unit.
SpritePtr GetSpriteFromTexture(TexturePtr texture);
// An empty layer name keeps the layer.
void SetSpriteFromTexture(SpriteView& view, TexturePtr texture, int sortingOrder, std::string_view sortingLayer = {});
void SetSpriteFromTexture(SpriteView& view, SpritePtr sprite, int sortingOrder, std::string_view sortingLayer = {});
// Shows the picture "Textures/" + path, as large as fits the box.
void SetSpriteOfImage(Image& image, std::string_view path, Vec2 box);

// What the main camera shows of the world; empty without one.
Box ScreenRect();
// The shares run from 0 to 1 over a ScreenRect that lies around `center`.
void SetPositionRelativeToCenter(GameObject& object, Vec3 center, float shareX, float shareY);
// Fills the area to the right of the view and above it with copies of its object.
void TileSprite(SpriteView& view, Vec2 area);
void ResizeSpriteByScreenWidth(GameObject& object);

}  // namespace Utils
