#pragma once

#include <string>

#include "engine/math/Vec.h"

class GameObject;
class TextTweenComponent;
enum class Match3BoosterType;

// Creates short effects on the scene's "MainCanvas", such as a text that rises and fades. Positions are in the world.
namespace UITweenHelper {

enum class Type { NotSkinnableItem = 0, SkinPurchase = 1, Booster = 2 };

// Returns null if there is no template for the type.
GameObject* CreateUITweenSceneObject(Type type);
TextTweenComponent* CreateUITextTween(Type type, Vec3 position, std::string text, int yShift, float duration);
// Like CreateUITextTween, with a picture beside the text that fades out as well.
TextTweenComponent* CreateSkinPurchaseTween(Type type, Vec3 position, std::string text, int yShift, float duration);
// Lets the booster's icon fly to the play button.
void CreateBoosterTween(Match3BoosterType booster, Vec3 position, int amount);

}  // namespace UITweenHelper
