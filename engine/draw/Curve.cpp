/*
 * Computes a value that changes over time from a list of keys, and reads and writes such curves.
 * At brings a time outside the keys back into their range, finds the two keys around it and lets
 * Between interpolate. This relies on keys sorted by time, which Add ensures for every key it
 * inserts. Read accepts a number, a name, a list of keys or an object that also sets the ends.
 */
#include "engine/draw/Curve.h"

#include "engine/files/Assets.h"

namespace {

// Loop repeats the keys' range; the remaining mode runs it forwards and then backwards. With start
// 0 and length 2, time 2.5 becomes 0.5 in a loop, but 4 - 2.5 = 1.5 otherwise.
float Folded(float time, float start, float length, Curve::End end) {
  // A held time stays outside, where At returns the first or last value. A single key has length
  // 0, which would be a division by zero below.
  if (end == Curve::End::Hold || length <= 0) return time;
  const float period = end == Curve::End::Loop ? length : 2 * length;
  const float within = time - start - std::floor((time - start) / period) * period;
  return start + (within > length ? period - within : within);
}

float Between(const Curve::Key& from, const Curve::Key& to, float time) {
  const float length = to.time - from.time;
  const float t = (time - from.time) / length;
  // The ease of the later key shapes the way to it. As soon as one of the two keys has tangents,
  // the ease is ignored.
  if (!from.tangents && !to.tangents) return Lerp(from.value, to.value, Eased(to.ease, t));

  const float rise = to.value - from.value;
  // Tangents are slopes per unit of time, so the length turns them into a change over the whole
  // segment. A key without them uses the slope of the straight line.
  const float leaving = from.tangents ? from.tangents->out * length : rise;
  const float arriving = to.tangents ? to.tangents->in * length : rise;
  // A cubic that meets both values and both slopes. If both slopes equal the rise, it is a
  // straight line.
  return from.value + t * (leaving + t * (3 * rise - 2 * leaving - arriving + t * (leaving + arriving - 2 * rise)));
}

bool IsPair(const Json::Node& node) { return node.IsList() && node[0].IsNumber() && node[1].IsNumber(); }

}  // namespace

const AssetKind Curve::kAsset(AssetLoader<Curve>{.name = "curve", .folder = "curves"});

Curve::Curve(std::initializer_list<Key> keys) {
  for (const Key& key : keys) Add(key);
}

float Curve::At(float time) const {
  if (keys.empty()) return 0;
  const float start = keys.front().time;
  const float end = keys.back().time;
  if (time < start || time > end) time = Folded(time, start, end - start, time < start ? before : after);
  if (time < start) return keys.front().value;
  // Also catches a time that is not a number. From here on, the time is at or after the first key
  // and before the last, so both neighbours exist.
  if (!(time < end)) return keys.back().value;
  const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
  return Between(*(next - 1), *next, time);
}

int Curve::Add(Key key) {
  // A key goes behind others with the same time, which allows jumps: with values 0 and 5 both at
  // time 1, At(1) gives 5 if a later key follows.
  const auto place = keys.insert(std::ranges::upper_bound(keys, key.time, {}, &Key::time), key);
  return int(place - keys.begin());
}

int Curve::Move(int index, Key key) {
  Remove(index);
  return Add(key);
}

void Curve::Remove(int index) {
  if (index >= 0 && index < Count()) keys.erase(keys.begin() + index);
}

void Curve::SetEnds(End before, End after) {
  this->before = before;
  this->after = after;
}

void Curve::Read(const Json::Node& node, Reading& reading) {
  if (node.IsText()) return ReadNamed(node, reading);
  if (node.IsNumber()) {
    *this = Constant(node.Float());
    return;
  }
  if (!node.IsObject()) return ReadKeys(node, reading);
  for (const Json::Node& member : node) {
    if (member.Key() == "keys") {
      Read(member, reading);
    } else if (member.Key() != "before" && member.Key() != "after" && reading.IsStrict()) {
      reading.Complain(member, "a curve has \"keys\", \"before\" and \"after\", but no \"" + member.Key() + "\"");
    }
  }
  // The ends must come after the loop, because reading "keys" replaces the whole curve, ends
  // included.
  ReadValue(before, node["before"], reading);
  ReadValue(after, node["after"], reading);
}

void Curve::ReadNamed(const Json::Node& node, Reading& reading) {
  // Eases come first, so a stored curve with the name of an ease can't be reached by that name.
  if (const std::optional<Ease> ease = ParseEnum<Ease>(node.Text(), true)) {
    *this = Curve(*ease);
  } else if (const std::shared_ptr<const Curve> stored = Assets::Load<Curve>(node.Text())) {
    *this = *stored;
  } else {
    reading.Complain(node, "there is no ease and no curve \"" + node.Text() + "\"");
  }
}

void Curve::ReadKeys(const Json::Node& node, Reading& reading) {
  if (!reading.Expect(node.IsList(), node, "a list of keys, an ease or the path of a curve")) return;
  *this = {};
  for (const Json::Node& item : node) {
    // A malformed key is reported and left out, and the others are still read.
    if (!reading.Expect(IsPair(item), item, "a key: [time, value]")) continue;
    Key key{item[0].Float(), item[1].Float()};
    if (IsPair(item[2])) {
      key.tangents = Tangents{item[2][0].Float(), item[2][1].Float()};
    } else {
      ReadValue(key.ease, item[2], reading);
    }
    Add(key);
  }
}

Json::Node Curve::Write() const {
  Json::Node list = Json::Node::List();
  for (const Key& key : keys) {
    Json::Node& item = list.Add(Json::Node::List({key.time, key.value}));
    // Between never uses the ease of a key with tangents, so it needn't be written.
    if (key.tangents) {
      item.Add(Json::Node::List({key.tangents->in, key.tangents->out}));
    } else if (key.ease != Ease::Linear) {
      item.Add(EnumName(key.ease));
    }
  }
  if (before == End::Hold && after == End::Hold) return list;
  Json::Node node = Json::Node::Object();
  node.Set("keys", std::move(list));
  node.Set("before", EnumName(before));
  node.Set("after", EnumName(after));
  return node;
}
