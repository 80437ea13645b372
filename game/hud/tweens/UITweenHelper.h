#pragma once

#include <string>

#include "engine/math/Vec.h"

class GameObject;
class TextTweenComponent;
enum class Match3BoosterType;

// Makes floating feedback on the scene's "MainCanvas". Positions are in the world.
namespace UITweenHelper {

enum class Type { NotSkinnableItem = 0, SkinPurchase = 1, Booster = 2 };

// None for a value that has no template.
GameObject* CreateUITweenSceneObject(Type type);
TextTweenComponent* CreateUITextTween(Type type, Vec3 position, std::string text, int yShift, float duration);
// A text with a picture, which fades too.
TextTweenComponent* CreateSkinPurchaseTween(Type type, Vec3 position, std::string text, int yShift, float duration);
// The booster's icon flies to the play button.
void CreateBoosterTween(Match3BoosterType booster, Vec3 position, int amount);

}  // namespace UITweenHelper
