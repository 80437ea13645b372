/*
 * Writes one animated value of an object and later puts the earlier value back. Bind must succeed
 * first: FindHolder picks the component that holds the value and notes in `home` which class the
 * later casts use. Show then goes through Number and SetNumber for values that can be combined
 * with the rest pose, or through Jump and SetJump for those that change in one step. `driven`
 * means that a rest value is stored, and Release clears it. While `life` is empty, Show and
 * Release change nothing.
 */
#include "engine/motion/ClipChannel.h"

#include "engine/draw/Sorting.h"
#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"

namespace {

using Property = ClipTarget::Property;

// Since(Property::Red, property) is the index here, so Green gives 1, which is g.
constexpr float Color::* kColorParts[] = {&Color::r, &Color::g, &Color::b};

template <class Vector>
Vector With(Vector vector, int axis, float value) {
  vector[axis] = value;
  return vector;
}

int Since(Property first, Property property) { return int(property) - int(first); }

}  // namespace

bool ClipChannel::Bind(GameObject& root) {
  driven = false;
  life = {};
  object = target->object.empty() ? &root : root.Find(target->object);
  if (!object) return false;
  holder = FindHolder();
  // Without a holder, only Home::Object counts as bound, since such values belong to the object
  // itself. If Fill finds no Image, `home` is Widget and the holder is null, so the handle stays
  // empty and Bind returns false.
  life = holder ? Handle(holder) : home == Home::Object ? Handle(object) : Handle();
  return IsBound();
}

Component* ClipChannel::FindHolder() {
  const auto at = [this](Home where, Component* component) {
    home = where;
    return component;
  };
  Rect* const rect = object->Get<Rect>();
  switch (property) {
    case Property::X:
    case Property::Y: return at(rect ? Home::Widget : Home::Object, rect);
    case Property::Angle:
    case Property::ScaleX:
    case Property::ScaleY:
    case Property::Active: return at(Home::Object, nullptr);
    case Property::Order: return &Sorting::Of(*object);
    case Property::Alpha:
      // A Group goes before a Drawable, and an object with neither gets a new Group. Binding alpha
      // can therefore add a component.
      if (object->Get<Group>() || !object->Get<Drawable>()) return at(Home::Group, &object->GetOrAdd<Group>());
      return at(Home::Drawable, object->Get<Drawable>());
    case Property::Width:
    case Property::Height: return rect ? at(Home::Widget, rect) : at(Home::Drawable, object->Get<SpriteView>());
    case Property::Fill: return at(Home::Widget, object->Get<Image>());
    case Property::Sprite:
      return object->Get<Image>() ? at(Home::Widget, object->Get<Image>())
                                  : at(Home::Drawable, object->Get<SpriteView>());
    case Property::FloatField:
    case Property::IntField:
    case Property::OtherField:
      for (const auto& component : object->Components()) {
        // The field is looked up in the component's own class, which may be derived from the named
        // one. Its type must agree too, because Number and SetNumber cast the memory without
        // checking.
        field = component->Type().FindField(target->field->name);
        const bool fits = field && field->type == target->field->type;
        if (fits && component->Type().IsA(target->component->name)) return component.get();
      }
      return at(Home::Drawable, nullptr);
    default: return at(Home::Drawable, object->Get<Drawable>());
  }
}

void ClipChannel::Show(const ClipTrack& track, float time) {
  if (!life) return;
  if (property >= Property::Sprite) return ShowJump(track, time);

  relative = track.mode != ClipTrack::Mode::Replace;
  // A relative track looks for changes by the game each time. With a rest of 10 and an added 5, it
  // writes 15. If the game then sets 20, the next Show takes 20 as the rest and writes 25. A
  // replacing track reads the value only if nothing drives it yet.
  if (relative || !driven) {
    const float present = Number();
    if (!std::exchange(driven, true) || WasMovedByCode(present)) rest = present;
  }
  const float value = track.numbers.At(time);
  written = !relative ? value : track.mode == ClipTrack::Mode::Add ? rest + value : rest * value;
  SetNumber(written);
}

void ClipChannel::ShowJump(const ClipTrack& track, float time) {
  const int index = track.jumps.IndexAt(time);
  if (index < 0) return Release();
  const JumpValue& value = track.jumps.keys[index].value;
  // The first key saves the present value for Release. A key that is already shown isn't set
  // again, so what the game changes meanwhile stays until another key comes.
  if (!std::exchange(driven, true)) {
    if (!restJump) restJump = std::make_unique<JumpValue>();
    *restJump = Jump();
  } else if (shownJump == &value) {
    return;
  }
  shownJump = &value;
  SetJump(value);
}

void ClipChannel::Release() {
  if (!std::exchange(driven, false) || !life) return;
  // SetJump gets a copy, since code that it runs may play a clip that overwrites restJump.
  if (target->Jumps()) return SetJump(JumpValue(*restJump));
  // After a relative track, a value that the game has changed is kept. After a replacing one, the
  // rest comes back regardless: with a rest of 10, a 7 set by the game becomes 10.
  if (!relative || !WasMovedByCode(Number())) SetNumber(rest);
}

// True if the game's code has changed the value since a clip last set it. The present value then belongs to the rest
// pose.
bool ClipChannel::WasMovedByCode(float present) const {
  constexpr float kRounding = 1e-4f;
  // The margin grows with the value but stays at least 0.0001: for 500 it is 0.05.
  return std::abs(present - written) > kRounding * std::max(std::abs(written), 1.0f);
}

float ClipChannel::Number() const {
  switch (property) {
    case Property::X:
    case Property::Y:
      if (home == Home::Widget) return static_cast<Rect*>(holder)->AnchoredPosition()[Since(Property::X, property)];
      return object->LocalPosition()[Since(Property::X, property)];
    case Property::Angle: return object->LocalAngle();
    case Property::ScaleX: return object->LocalScale().x;
    case Property::ScaleY: return object->LocalScale().y;
    case Property::Alpha:
      return home == Home::Group ? static_cast<Group*>(holder)->Alpha() : static_cast<Drawable*>(holder)->Alpha();
    case Property::Red:
    case Property::Green:
    case Property::Blue: return static_cast<Drawable*>(holder)->GetColor().*kColorParts[Since(Property::Red, property)];
    case Property::Width:
    case Property::Height:
      if (home == Home::Widget) return static_cast<Rect*>(holder)->Size()[Since(Property::Width, property)];
      return static_cast<SpriteView*>(holder)->Size()[Since(Property::Width, property)];
    case Property::Fill: return static_cast<Image*>(holder)->Fill();
    case Property::Flash: return static_cast<Drawable*>(holder)->Flash();
    case Property::Grey: return static_cast<Drawable*>(holder)->Grey();
    case Property::IntField: return float(*static_cast<int*>(Field()));
    default: return *static_cast<float*>(Field());
  }
}

void ClipChannel::SetNumber(float value) {
  switch (property) {
    case Property::X:
    case Property::Y: {
      const int axis = Since(Property::X, property);
      if (home == Home::Object) return object->SetLocalPosition(With(object->LocalPosition(), axis, value));
      auto& rect = *static_cast<Rect*>(holder);
      return rect.SetAnchoredPosition(With(rect.AnchoredPosition(), axis, value));
    }
    case Property::Angle: return object->SetLocalAngle(value);
    case Property::ScaleX: return object->SetLocalScale(With(object->LocalScale(), 0, value));
    case Property::ScaleY: return object->SetLocalScale(With(object->LocalScale(), 1, value));
    case Property::Alpha:
      // `written` must hold the clamped value. A rest of 0.8 plus 0.5 gives 1.3, but 1 is set.
      // Compared with 1.3, that 1 would look like a change by the game and become the new rest.
      if (home == Home::Group) return static_cast<Group*>(holder)->SetAlpha(written = Clamp01(value));
      return static_cast<Drawable*>(holder)->SetAlpha(written = Clamp01(value));
    case Property::Red:
    case Property::Green:
    case Property::Blue: {
      Color color = static_cast<Drawable*>(holder)->GetColor();
      color.*kColorParts[Since(Property::Red, property)] = value;
      return static_cast<Drawable*>(holder)->SetColor(color);
    }
    case Property::Width:
    case Property::Height: {
      const int axis = Since(Property::Width, property);
      if (home == Home::Widget) return static_cast<Rect*>(holder)->SetLength(axis, std::max(value, 0.0f));
      auto& view = *static_cast<SpriteView*>(holder);
      return view.SetSize(With(view.Size(), axis, value));
    }
    case Property::Fill: return static_cast<Image*>(holder)->SetFill(value);
    case Property::Flash: return static_cast<Drawable*>(holder)->SetFlash(value);
    case Property::Grey: return static_cast<Drawable*>(holder)->SetGrey(value);
    case Property::IntField: *static_cast<int*>(Field()) = int(std::lround(value)); break;
    default: *static_cast<float*>(Field()) = value;
  }
  // Only component fields get here, as the other cases return. A field is written straight into
  // memory, with no setter, so the component must be told.
  TellChanged();
}

JumpValue ClipChannel::Jump() const {
  switch (property) {
    case Property::Sprite:
      if (home == Home::Widget) return static_cast<Image*>(holder)->GetSprite();
      return static_cast<SpriteView*>(holder)->GetSprite();
    case Property::Active: return object->IsActive();
    case Property::Order: return static_cast<Sorting*>(holder)->Order();
    default: return field->type->write(Field());
  }
}

void ClipChannel::SetJump(const JumpValue& value) {
  switch (property) {
    case Property::Sprite:
      if (home == Home::Widget) return static_cast<Image*>(holder)->SetSprite(std::get<SpritePtr>(value));
      return static_cast<SpriteView*>(holder)->SetSprite(std::get<SpritePtr>(value));
    case Property::Active: return object->SetActive(std::get<bool>(value));
    case Property::Order: static_cast<Sorting*>(holder)->SetOrder(std::get<std::optional<int>>(value)); return;
    default: {
      Reading reading(Reading::Tolerant);
      field->type->Read(Field(), std::get<Json::Node>(value), reading);
      TellChanged();
    }
  }
}

void* ClipChannel::Field() const {
  // The cast to void* gives the start of the complete object, which can differ from the Component
  // pointer if a class has several bases. `part` then steps over floats, so 1 is the second
  // number.
  return static_cast<std::byte*>(field->In(dynamic_cast<void*>(holder))) + target->part * sizeof(float);
}

void ClipChannel::TellChanged() {
  Fault::Guard(holder->Type().name, "a clip's change", [this] { holder->Type().Changed(dynamic_cast<void*>(holder)); });
}
