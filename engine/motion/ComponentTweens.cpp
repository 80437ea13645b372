// The functions of Tween that change widgets, pictures, sounds and cameras.

#include "engine/audio/AudioSource.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawable.h"
#include "engine/motion/TweenParts.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Slider.h"

namespace {

// Hands over the accessors of the whole point together with the index of the one number to change:
// 0 is x, 1 is y.
Tween AnchoredAxis(Handle target, int axis, float to, float seconds) {
  return TweenAxis(target, &Rect::AnchoredPosition, &Rect::SetAnchoredPosition, axis, to, seconds);
}

// T has to come out the same from the getter, the setter and the end value, so a float property
// can't be paired with a Color. The name is a string of its own because both functions below use
// it after this call, when a caller's string_view may have expired.
template <class T>
Tween LookTween(Handle target, std::string property, T (Drawable::*get)(std::string_view) const,
                void (Drawable::*set)(std::string_view, T), T to, float seconds) {
  return TweenPart<Drawable>(
      target, [=](const Drawable& drawable) { return (drawable.*get)(property); },
      [=](Drawable& drawable, T value) { (drawable.*set)(property, value); }, to, seconds);
}

}  // namespace

Tween Tween::MoveAnchored(TweenTarget target, Vec2 to, float seconds) {
  return TweenPart<Rect>(target, &Rect::AnchoredPosition, &Rect::SetAnchoredPosition, to, seconds);
}

Tween Tween::MoveAnchoredX(TweenTarget target, float to, float seconds) { return AnchoredAxis(target, 0, to, seconds); }
Tween Tween::MoveAnchoredY(TweenTarget target, float to, float seconds) { return AnchoredAxis(target, 1, to, seconds); }

// Arcs adds a height on top of the straight way and is back at 0 at the end, so the widget lands
// on `to`. With height 50 and count 2, it is 50 above the line at a quarter and at three quarters
// of the way.
Tween Tween::JumpAnchored(TweenTarget target, Vec2 to, float height, int count, float seconds) {
  return TweenPart<Rect>(target, &Rect::AnchoredPosition, &Rect::SetAnchoredPosition, to, seconds, Arcs(height, count));
}

Tween Tween::Fade(TweenTarget target, float to, float seconds) {
  GameObject* const object = ObjectOf(target);
  // Tells a drawable passed as the target from an object that has one. Such a target is faded by
  // itself, even if its object also has a Group.
  const bool isDrawable = dynamic_cast<Drawable*>(target.Get()) != nullptr;
  // A target without an object is caught first, as the Get calls need one. An object with both a
  // Group and a Drawable fails the last test, so its Group is faded.
  if (!object || isDrawable || (!object->Get<Group>() && object->Get<Drawable>())) {
    return TweenPart<Drawable>(target, &Drawable::Alpha, &Drawable::SetAlpha, to, seconds);
  }
  // Has to come before TweenPart, which is asked for a Group. The Group is added inside this call,
  // even if the tween is delayed or killed later.
  object->GetOrAdd<Group>();
  return TweenPart<Group>(target, &Group::Alpha, &Group::SetAlpha, to, seconds);
}

Tween Tween::Tint(TweenTarget target, Color to, float seconds) {
  return TweenPart<Drawable>(target, &Drawable::GetColor, &Drawable::SetColor, to, seconds);
}

Tween Tween::Look(TweenTarget target, std::string_view property, float to, float seconds) {
  return LookTween(target, std::string(property), &Drawable::GetLook, &Drawable::SetLook, to, seconds);
}

Tween Tween::Look(TweenTarget target, std::string_view property, Color to, float seconds) {
  return LookTween(target, std::string(property), &Drawable::GetLookColor, &Drawable::SetLookColor, to, seconds);
}

Tween Tween::Fill(TweenTarget target, float to, float seconds) {
  return TweenPart<Image>(target, &Image::Fill, &Image::SetFill, to, seconds);
}

Tween Tween::Size(TweenTarget target, Vec2 to, float seconds) {
  return TweenPart<Rect>(target, &Rect::Size, &Rect::SetSize, to, seconds);
}

Tween Tween::Width(TweenTarget target, float to, float seconds) {
  return TweenPart<Rect>(target, &Rect::Width, &Rect::SetWidth, to, seconds);
}

Tween Tween::Height(TweenTarget target, float to, float seconds) {
  return TweenPart<Rect>(target, &Rect::Height, &Rect::SetHeight, to, seconds);
}

Tween Tween::Pivot(TweenTarget target, Vec2 to, float seconds) {
  return TweenPart<Rect>(target, &Rect::Pivot, &Rect::SetPivot, to, seconds);
}

Tween Tween::Slide(TweenTarget target, float to, float seconds) {
  return TweenPart<Slider>(target, &Slider::Value, &Slider::SetValue, to, seconds);
}

Tween Tween::ScrollTo(TweenTarget target, Vec2 to, float seconds) {
  return TweenPart<Scroll>(target, &Scroll::Position, &Scroll::SetPosition, to, seconds);
}

Tween Tween::ScrollX(TweenTarget target, float to, float seconds) {
  return TweenPart<Scroll>(target, &Scroll::Horizontal, &Scroll::SetHorizontal, to, seconds);
}

Tween Tween::ScrollY(TweenTarget target, float to, float seconds) {
  return TweenPart<Scroll>(target, &Scroll::Vertical, &Scroll::SetVertical, to, seconds);
}

Tween Tween::Volume(TweenTarget target, float to, float seconds) {
  return TweenPart<AudioSource>(target, &AudioSource::Volume, &AudioSource::SetVolume, to, seconds);
}

Tween Tween::Pitch(TweenTarget target, float to, float seconds) {
  return TweenPart<AudioSource>(target, &AudioSource::Pitch, &AudioSource::SetPitch, to, seconds);
}

// A smaller size shows less of the world, so going from 6 to 3 makes things look twice as large.
Tween Tween::Zoom(TweenTarget target, float size, float seconds) {
  return TweenPart<Camera>(target, &Camera::Size, &Camera::SetSize, size, seconds);
}
