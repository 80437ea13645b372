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

// Each starts a tween from the value that its object has now.

TweenPtr DOMove(GameObject& transform, Vec3 to, float time, const TweenTiming& timing = {});
TweenPtr DOLocalMove(GameObject& transform, Vec3 to, float time, const TweenTiming& timing = {});
TweenPtr DOLocalRotate(GameObject& transform, Vec3 angles, float time, const TweenTiming& timing = {});
TweenPtr DOScale(GameObject& transform, Vec3 to, float time, const TweenTiming& timing = {});
TweenPtr DOScale(GameObject& transform, float to, float time, const TweenTiming& timing = {});
// To one scale and on to another.
TweenPtr DOPushScale(GameObject& transform, Vec3 firstScale, Vec3 secondScale, float firstScaleTime,
                     float secondScaleTime, Ease::Type firstScaleEasing, Ease::Type secondScaleEasing,
                     const TweenTiming& timing = {});
// Scales there and back, once.
TweenPtr DOPingPongScale(GameObject& transform, float minValue, float maxValue, float time,
                         Ease::Type positiveScaleEasing, Ease::Type negativeScaleEasing,
                         const TweenTiming& timing = {});
// Ends where it began.
TweenPtr DOShake(GameObject& transform, float magnitude, float time, const TweenTiming& timing = {});
TweenPtr DOAnchoredPosition(Rect& rect, Vec2 to, float time, const TweenTiming& timing = {});
// Of a picture, a sprite or a text.
TweenPtr DOColor(Drawable& graphic, Color to, float time, const TweenTiming& timing = {});
TweenPtr DOFade(Drawable& graphic, float to, float time, const TweenTiming& timing = {});
TweenPtr DOFade(Group& canvasGroup, float to, float time, const TweenTiming& timing = {});
TweenPtr DOVolume(AudioSource& source, float to, float time, const TweenTiming& timing = {});

// One axis; the others stay free.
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
// In an arc that is drawn towards the middle of the way plus `bend`.
TweenPtr DOBezierFollow(GameObject& transform, Ref<GameObject> target, Vec3 bend, float time,
                        const TweenTiming& timing = {});
TweenPtr DOBezierMove(GameObject& transform, Vec3 to, Vec3 bend, float time, const TweenTiming& timing = {});
// To something that may move meanwhile.
TweenPtr DoFollow(GameObject& transform, Ref<GameObject> target, float time, const TweenTiming& timing = {});
// Every leg takes as long.
TweenPtr DoPath(GameObject& transform, std::vector<Vec3> path, float time, const TweenTiming& timing = {});
TweenPtr DORotate(GameObject& transform, Vec3 angles, float time, const TweenTiming& timing = {});
TweenPtr DORotateConstant(GameObject& transform, Vec3 degreesPerSecond, float time, const TweenTiming& timing = {});
// Turns its right side to the point, the short way.
TweenPtr DOLookAt2D(GameObject& transform, Vec3 point, float time, const TweenTiming& timing = {});
TweenPtr DOSize(Rect& rect, Vec2 to, float time, const TweenTiming& timing = {});
// The height that a layout gives room for.
TweenPtr DOPreferredHeight(Rect& rect, float to, float time, const TweenTiming& timing = {});
TweenPtr DOSize(Camera& camera, float to, float time, const TweenTiming& timing = {});
TweenPtr DOFillAmount(Image& image, float to, float time, const TweenTiming& timing = {});
TweenPtr DOFontSize(Text& text, float to, float time, const TweenTiming& timing = {});
// A named part of its look, such as "flash".
TweenPtr DOPropertyBlockFloat(Drawable& graphic, const std::string& property, float to, float time,
                              const TweenTiming& timing = {});
TweenPtr DOPropertyBlockColor(Drawable& graphic, const std::string& property, Color to, float time,
                              const TweenTiming& timing = {});
TweenPtr DOAction(Callback<float> action, float from, float to, float time, const TweenTiming& timing = {});
// WaitForEnd and OnCompleted complete when the thing has ended.
TweenPtr WaitForEnd(Animator& animator);
TweenPtr WaitForEnd(Particles& particles);
TweenPtr OnCompleted(const SceneLoad& load, SimpleCallback callback);

}  // namespace tilematch
