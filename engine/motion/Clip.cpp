#include "engine/motion/Clip.h"

#include "engine/audio/SoundClip.h"
#include "engine/files/Authored.h"
#include "engine/objects/Strings.h"

namespace {

using Property = ClipTarget::Property;
using Mode = ClipTrack::Mode;

struct TrackKind {
  std::string_view name;
  // The track drives `count` properties, from `first` on in the order of the enum: "scale" drives ScaleX and ScaleY.
  Property first;
  int count;
  Mode mode;
};

constexpr TrackKind kTrackKinds[] = {
    {"x", Property::X, 1, Mode::Add},
    {"y", Property::Y, 1, Mode::Add},
    {"angle", Property::Angle, 1, Mode::Add},
    {"scale", Property::ScaleX, 2, Mode::Multiply},
    {"scaleX", Property::ScaleX, 1, Mode::Multiply},
    {"scaleY", Property::ScaleY, 1, Mode::Multiply},
    {"alpha", Property::Alpha, 1, Mode::Multiply},
    {"color", Property::Red, 3, Mode::Replace},
    {"size", Property::Width, 2, Mode::Replace},
    {"fill", Property::Fill, 1, Mode::Replace},
    {"flash", Property::Flash, 1, Mode::Replace},
    {"grey", Property::Grey, 1, Mode::Replace},
    {"sprite", Property::Sprite, 1, Mode::Replace},
    {"active", Property::Active, 1, Mode::Replace},
    {"order", Property::Order, 1, Mode::Replace},
};

template <class T>
T ValueOf(const Json::Node& node, Reading& reading) {
  T value{};
  ReadValue(value, node, reading);
  return value;
}

template <class Named>
std::vector<std::string> NamesOf(const Named& all) {
  std::vector<std::string> names;
  for (const auto& one : all) names.emplace_back(one.name);
  return names;
}

// Reads one member of a clip's "tracks". A vector or a colour becomes several tracks, one for each number.
class TrackReader {
 public:
  TrackReader(const Json::Node& member, Reading& reading) : member(member), reading(reading) {}

  bool ReadName() {
    std::string_view name = member.Key();
    model.origin = Concat(member.File(), ":", member.Line(), ": ", name);
    if (name.starts_with('#')) {
      const size_t dot = name.find('.');
      if (!reading.Expect(dot != name.npos, member, "\"#object.track\"")) return false;
      model.optional = name[dot - 1] == '?';
      model.target.object = name.substr(1, dot - (model.optional ? 2 : 1));
      name.remove_prefix(dot + 1);
    }
    const size_t dot = name.find('.');
    if (!(dot == name.npos ? ReadKind(name) : ReadField(name.substr(0, dot), name.substr(dot + 1)))) return false;
    const bool switchesItself = model.target.property == Property::Active && model.target.object.empty();
    if (switchesItself) return reading.Expect(false, member, "\"#child.active\": a clip cannot switch its own object");

    tracks.assign(count, model);
    for (int i = 1; i < count; ++i) {
      ClipTarget& target = tracks[i].target;
      if (target.field) {
        target.part = i;
      } else {
        target.property = Property(int(target.property) + i);
      }
    }
    return true;
  }

  void AddKey(float time, const Json::Node& value, Ease ease) {
    const size_t problems = reading.Problems().size();
    if (model.target.Jumps()) {
      JumpValue jump = ReadJump(value);
      const bool fits = reading.Problems().size() == problems || model.target.property == Property::Sprite;
      if (fits) tracks[0].jumps.keys.push_back({time, std::move(jump)});
      return;
    }
    if (!reading.Expect(!value.IsNull(), value, "a value")) return;
    const std::array<float, 4> numbers = ReadNumbers(value);
    if (reading.Problems().size() > problems) return;
    for (int i = 0; i < count; ++i) tracks[i].numbers.keys.push_back({time, numbers[i], ease});
  }

  void AddTo(Clip& clip) {
    for (ClipTrack& track : tracks) {
      if (track.numbers.IsEmpty() && track.jumps.IsEmpty()) return;
      if (std::ranges::find(clip.tracks, track.target, &ClipTrack::target) != clip.tracks.end()) {
        return reading.Complain(member, "another track of this clip drives the same value");
      }
      clip.tracks.push_back(std::move(track));
    }
  }

 private:
  bool ReadKind(std::string_view name) {
    const auto kind = std::ranges::find(kTrackKinds, name, &TrackKind::name);
    if (kind == std::end(kTrackKinds)) return Unknown("track", name, NamesOf(kTrackKinds));
    model.target.property = kind->first;
    model.mode = kind->mode;
    count = kind->count;
    isColor = kind->first == Property::Red;
    return true;
  }

  bool ReadField(std::string_view component, std::string_view field) {
    ClipTarget& target = model.target;
    target.component = TypeInfo::Find(component);
    if (!target.component || !target.component->isComponent) {
      return Unknown("component", component, TypeInfo::RegisteredNames());
    }
    target.field = target.component->FindField(field);
    if (!target.field) return Unknown("field", field, NamesOf(target.component->fields));

    const std::type_info& type = *target.field->type->id;
    isColor = type == typeid(Color);
    count = isColor ? 4 : type == typeid(Vec3) ? 3 : type == typeid(Vec2) ? 2 : 1;
    const bool isFloat = count > 1 || type == typeid(float);
    target.property = isFloat ? Property::FloatField : type == typeid(int) ? Property::IntField : Property::OtherField;
    return true;
  }

  bool Unknown(std::string_view kind, std::string_view name, const std::vector<std::string>& known) {
    Authored::ComplainOfName(member, reading, kind, name, known);
    return false;
  }

  std::array<float, 4> ReadNumbers(const Json::Node& value) {
    if (isColor) {
      const auto color = ValueOf<Color>(value, reading);
      reading.Expect(count == 4 || color.a == 1, value, "a colour without alpha, which has a track of its own");
      return {color.r, color.g, color.b, color.a};
    }
    if (count == 1) return {ValueOf<float>(value, reading)};
    const auto vector = ValueOf<Vec3>(value, reading);
    return {vector.x, vector.y, vector.z};
  }

  JumpValue ReadJump(const Json::Node& value) {
    const ClipTarget& target = model.target;
    if (target.property == Property::Sprite) return ValueOf<SpritePtr>(value, reading);
    if (target.property == Property::Active) return ValueOf<bool>(value, reading);
    if (target.property == Property::Order) return ValueOf<std::optional<int>>(value, reading);
    // Test the value on a temporary component. So a wrong value is reported when the file is read, not when the clip
    // plays.
    if (target.component->make) {
      const std::unique_ptr<Tracked> spare = target.component->make();
      target.field->type->Read(target.field->In(dynamic_cast<void*>(spare.get())), value, reading);
    }
    return value;
  }

  const Json::Node& member;
  Reading& reading;
  ClipTrack model;
  int count = 1;
  bool isColor = false;
  std::vector<ClipTrack> tracks;
};

Argument ArgumentOf(const Json::Node& node, Reading& reading) {
  if (node.IsText()) return node.Text();
  if (node.IsBool()) return node.Bool();
  if (node.GetKind() == Json::Node::Kind::Integer) return node.Int();
  if (node.IsNumber()) return node.Float();
  reading.Expect(node.IsNull(), node, "a number or a text as the event's argument");
  return {};
}

void ReadEvents(Clip& clip, const Json::Node& node, Reading& reading) {
  Authored::ForEachItem(node, "events", reading, [&](const Json::Node& item) {
    if (!reading.Expect(item.IsList() && item[0].IsNumber(), item, "[time, \"name\"]")) return;
    std::optional<ClipEvent> event = ClipEvent::Read(item, 1, reading);
    if (!event) return;
    event->time = std::clamp(item[0].Float(), 0.0f, node.Has("length") ? clip.length : INFINITY);
    reading.Expect(event->time == item[0].Float(), item, "a time from 0 to the clip's length");
    clip.events.insert(std::ranges::upper_bound(clip.events, event->time, {}, &ClipEvent::time), *event);
  });
}

float LastMoment(const Clip& clip) {
  float last = clip.events.empty() ? 0 : clip.events.back().time;
  for (const ClipTrack& track : clip.tracks) last = std::max({last, track.numbers.End(), track.jumps.End()});
  return last;
}

}  // namespace

std::optional<ClipEvent> ClipEvent::Read(const Json::Node& list, size_t first, Reading& reading) {
  const Json::Node& name = list[first];
  if (!reading.Expect(name.IsText() && list.Size() <= first + 2, list, "an event's name and at most one argument")) {
    return std::nullopt;
  }
  ClipEvent event{.name = name.Text(), .argument = ArgumentOf(list[first + 1], reading)};
  if (const std::string_view sound = event.SoundName(); !sound.empty() && !Assets::Exists<SoundClip>(sound)) {
    Authored::ComplainOfName(list, reading, "sound", sound, Assets::Paths<SoundClip>());
    return std::nullopt;
  }
  return event;
}

std::string_view ClipEvent::SoundName() const {
  constexpr std::string_view kPrefix = "sound:";
  return name.starts_with(kPrefix) ? std::string_view(name).substr(kPrefix.size()) : std::string_view();
}

Clip Clip::Read(const Json::Node& node, Reading& reading) {
  Clip clip;
  Authored::ReadMember(node, "length", clip.length, reading);
  Authored::ReadMember(node, "loop", clip.loop, reading);
  Authored::ReadMember(node, "next", clip.next, reading);
  if (!reading.Expect(clip.length >= 0, node["length"], "a length of 0 or more")) clip.length = 0;
  Authored::ForEachIn(node, "tracks", reading, [&](const Json::Node& member) {
    TrackReader track(member, reading);
    if (!track.ReadName()) return;
    ReadKeyframes(member, reading, Ease::InOutSine, std::bind_front(&TrackReader::AddKey, &track));
    track.AddTo(clip);
  });
  ReadEvents(clip, node, reading);
  if (!node.Has("length")) clip.length = LastMoment(clip);
  if (clip.loop) clip.loop = reading.Expect(clip.length >= kShortestLoop, node, "a length, since it loops");
  return clip;
}

Clip Clip::ReadValues(const Json::Node& node, Reading& reading) {
  Clip clip;
  for (const Json::Node& member : node) {
    const Reading::Step step(reading, member.Key());
    TrackReader track(member, reading);
    if (!track.ReadName()) continue;
    track.AddKey(0, member, Ease::Linear);
    track.AddTo(clip);
  }
  for (ClipTrack& track : clip.tracks) track.mode = Mode::Replace;
  return clip;
}
