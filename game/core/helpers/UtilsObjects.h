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
// These three return null and log a warning if there is nothing to copy. Names and paths of templates are relative to
// "Templates/".
GameObject* InstantiateSceneObject(GameObject* original, Vec3 localPosition, GameObject* parent);
GameObject* InstantiateTemplate(std::string_view name, Vec3 localPosition, GameObject* parent);
// Creates a UI object from a template. Unlike the two functions above, it leaves the object at the position that the
// template says.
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

// Returns a sprite whose pivot is the middle of its lower edge. One pixel is one unit.
SpritePtr GetSpriteFromTexture(TexturePtr texture);
// If `sortingLayer` is empty, these two don't change the view's layer.
void SetSpriteFromTexture(SpriteView& view, TexturePtr texture, int sortingOrder, std::string_view sortingLayer = {});
void SetSpriteFromTexture(SpriteView& view, SpritePtr sprite, int sortingOrder, std::string_view sortingLayer = {});
// Shows the sprite "Textures/" + `path`, as large as it fits into the box.
void SetSpriteOfImage(Image& image, std::string_view path, Vec2 box);

// Returns the part of the world that the main camera shows, or an empty box if there is no camera.
Box ScreenRect();
// Places the object in a rectangle of the screen's size around `center`. With the shares 0 and 0 it is at the lower
// left corner, with 1 and 1 at the upper right one.
void SetPositionRelativeToCenter(GameObject& object, Vec3 center, float shareX, float shareY);
// Copies the view's object to its right and above it, until the copies fill the area.
void TileSprite(SpriteView& view, Vec2 area);
void ResizeSpriteByScreenWidth(GameObject& object);

}  // namespace Utils
