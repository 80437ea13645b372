#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vec.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/TweenCase.h"

class AudioSource;
class Drawable;
class GameObject;
class Group;
class Rect;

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
// There and back, once.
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

}  // namespace tilematch
