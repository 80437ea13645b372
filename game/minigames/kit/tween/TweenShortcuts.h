#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vec.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/TweenCase.h"

class Animator;
class AudioSource;
class Camera;
class Drawable;
class GameObject;
class Group;
class Image;
class Particles;
class Rect;
class SceneLoad;
class Text;

namespace tilematch {

// All functions in this file start a tween. Most tweens begin with the value that the object has now.

TweenPtr DOMove(GameObject& transform, Vec3 to, float time, const TweenTiming& timing = {});
TweenPtr DOLocalMove(GameObject& transform, Vec3 to, float time, const TweenTiming& timing = {});
TweenPtr DOLocalRotate(GameObject& transform, Vec3 angles, float time, const TweenTiming& timing = {});
TweenPtr DOScale(GameObject& transform, Vec3 to, float time, const TweenTiming& timing = {});
TweenPtr DOScale(GameObject& transform, float to, float time, const TweenTiming& timing = {});
// Scales to `firstScale`, then to `secondScale`.
TweenPtr DOPushScale(GameObject& transform, Vec3 firstScale, Vec3 secondScale, float firstScaleTime,
                     float secondScaleTime, Ease::Type firstScaleEasing, Ease::Type secondScaleEasing,
                     const TweenTiming& timing = {});
// Scales from `minValue` to `maxValue` and back again.
TweenPtr DOPingPongScale(GameObject& transform, float minValue, float maxValue, float time,
                         Ease::Type positiveScaleEasing, Ease::Type negativeScaleEasing,
                         const TweenTiming& timing = {});
// Shakes the object around its place. It ends where it was before.
TweenPtr DOShake(GameObject& transform, float magnitude, float time, const TweenTiming& timing = {});
TweenPtr DOAnchoredPosition(Rect& rect, Vec2 to, float time, const TweenTiming& timing = {});
// Drawables are pictures, sprites and texts.
TweenPtr DOColor(Drawable& graphic, Color to, float time, const TweenTiming& timing = {});
TweenPtr DOFade(Drawable& graphic, float to, float time, const TweenTiming& timing = {});
TweenPtr DOFade(Group& canvasGroup, float to, float time, const TweenTiming& timing = {});
TweenPtr DOVolume(AudioSource& source, float to, float time, const TweenTiming& timing = {});

// These change only the axes in their names. Another tween can change the other axes at the same time.
TweenPtr DOMoveX(GameObject& transform, float to, float time, const TweenTiming& timing = {});
TweenPtr DOMoveY(GameObject& transform, float to, float time, const TweenTiming& timing = {});
TweenPtr DOMoveZ(GameObject& transform, float to, float time, const TweenTiming& timing = {});
TweenPtr DOLocalMoveX(GameObject& transform, float to, float time, const TweenTiming& timing = {});
TweenPtr DOLocalMoveY(GameObject& transform, float to, float time, const TweenTiming& timing = {});
TweenPtr DOLocalMoveZ(GameObject& transform, float to, float time, const TweenTiming& timing = {});
TweenPtr DOScaleX(GameObject& transform, float to, float time, const TweenTiming& timing = {});
TweenPtr DOScaleY(GameObject& transform, float to, float time, const TweenTiming& timing = {});
TweenPtr DOScaleZ(GameObject& transform, float to, float time, const TweenTiming& timing = {});
TweenPtr DOMoveXZ(GameObject& transform, float x, float z, float time, const TweenTiming& timing = {});
// These two move the object in an arc. Halfway, it is half of `bend` away from the straight line.
TweenPtr DOBezierFollow(GameObject& transform, Ref<GameObject> target, Vec3 bend, float time,
                        const TweenTiming& timing = {});
TweenPtr DOBezierMove(GameObject& transform, Vec3 to, Vec3 bend, float time, const TweenTiming& timing = {});
// Moves to an object that may itself be moving.
TweenPtr DoFollow(GameObject& transform, Ref<GameObject> target, float time, const TweenTiming& timing = {});
// Moves from point to point. Every leg takes the same time, no matter how long it is.
TweenPtr DoPath(GameObject& transform, std::vector<Vec3> path, float time, const TweenTiming& timing = {});
TweenPtr DORotate(GameObject& transform, Vec3 angles, float time, const TweenTiming& timing = {});
TweenPtr DORotateConstant(GameObject& transform, Vec3 degreesPerSecond, float time, const TweenTiming& timing = {});
// Turns the object's right side towards `point`, the shorter way round.
TweenPtr DOLookAt2D(GameObject& transform, Vec3 point, float time, const TweenTiming& timing = {});
TweenPtr DOSize(Rect& rect, Vec2 to, float time, const TweenTiming& timing = {});
// Changes only the height. A layout that contains the rectangle makes room for it.
TweenPtr DOPreferredHeight(Rect& rect, float to, float time, const TweenTiming& timing = {});
TweenPtr DOSize(Camera& camera, float to, float time, const TweenTiming& timing = {});
TweenPtr DOFillAmount(Image& image, float to, float time, const TweenTiming& timing = {});
TweenPtr DOFontSize(Text& text, float to, float time, const TweenTiming& timing = {});
// These two change a named property of the drawing, such as "flash" (see Drawable::SetLook).
TweenPtr DOPropertyBlockFloat(Drawable& graphic, const std::string& property, float to, float time,
                              const TweenTiming& timing = {});
TweenPtr DOPropertyBlockColor(Drawable& graphic, const std::string& property, Color to, float time,
                              const TweenTiming& timing = {});
TweenPtr DOAction(Callback<float> action, float from, float to, float time, const TweenTiming& timing = {});
// These three complete when the animation or the effect has ended, or when the scene is loaded.
TweenPtr WaitForEnd(Animator& animator);
TweenPtr WaitForEnd(Particles& particles);
TweenPtr OnCompleted(const SceneLoad& load, SimpleCallback callback);

}  // namespace tilematch
