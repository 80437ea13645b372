/*
 * Reads the description of a burst from JSON into a list of emitters, and writes its values back.
 * Burst::Read builds each emitter in layers: the burst named by "from", then the fields at the top
 * of the file, then the emitter's own entry. Later layers only replace the fields they name, so
 * the order of these steps decides which value wins. Check runs last, on the merged result, and
 * replaces values that can't be used.
 */
#include "engine/draw/Burst.h"

#include "engine/files/Authored.h"
#include "engine/objects/Strings.h"

namespace {

// Tells keys from other lists by the first entry: [[0, 1], [1, 0]] has keys of a time and a value,
// with an optional ease as the third item, while [0.5, 2] is a range. A first entry of four
// numbers isn't a key.
bool IsKeyList(const Json::Node& node) { return node.IsList() && node[0].IsList() && node[0].Size() <= 3; }

template <class T>
Keyframes<T> ReadKeysOverLife(const Json::Node& node, Reading& reading) {
  Keyframes<T> keys = Keyframes<T>::Read(node, reading, Ease::Linear);
  // Later times are only reported. The keys are returned as they are.
  reading.Expect(keys.End() <= 1, node, "times from 0 to 1, as shares of a life");
  return keys;
}

template <class T>
Json::Node WriteKeys(const Keyframes<T>& keys) {
  Json::Node list = Json::Node::List();
  for (const auto& key : keys.keys) {
    list.Add(Json::Node::List({key.time, ValueForm<T>::Write(key.value), EnumName(key.ease)}));
  }
  return list;
}

// Reports values with which an emitter can't work, such as a missing picture or a life of 0, and replaces them.
void Check(Emitter& emitter, const Json::Node& at, Reading& reading) {
  const Reading::Step step(reading, emitter.name.empty() ? std::string_view("burst") : emitter.name);
  // Pictures::Read drops null sprites, so this list can be empty even if the file names an image.
  if (!reading.Expect(!emitter.image.sprites.empty(), at, "an \"image\""))
    emitter.image.sprites = {Sprite::Placeholder()};
  if (!reading.Expect(std::ranges::min(emitter.cells) >= 1, at, "\"cells\" of 1 or more")) emitter.cells = {1, 1};
  // Tests both ends, since a range may be given in either order. A life from 0 to 2 is replaced
  // too.
  if (!reading.Expect(std::min(emitter.life.least, emitter.life.most) > 0, at, "a \"life\" above 0"))
    emitter.life = {1, 1};
  if (!reading.Expect(emitter.duration >= kShortestLoop, at, "a \"duration\" above 0")) emitter.duration = 1;
  // Only reported, not replaced: without any of the three, the emitter has nothing that makes
  // particles.
  reading.Expect(emitter.count.most > 0 || emitter.rate > 0 || emitter.perUnit > 0, at,
                 "a \"count\", a \"rate\" or \"perUnit\"");
}

BurstPtr Placeholder() {
  Emitter emitter;
  emitter.image.sprites = {Sprite::Placeholder()};
  emitter.count = {1, 1};
  return std::make_shared<const Burst>(Burst{{emitter}});
}

}  // namespace

const AssetKind Burst::kAsset(AssetLoader<Burst>{.name = "burst", .folder = "bursts", .placeholder = Placeholder});

void Spread::Read(const Json::Node& node, Reading& reading) {
  const bool isRange = node.IsList() && node.Size() == 2 && node[0].IsNumber() && node[1].IsNumber();
  // On a wrong value, the spread keeps what it had, which may come from an earlier layer.
  if (!reading.Expect(isRange || node.IsNumber(), node, "a number, or two for a range")) return;
  least = (isRange ? node[0] : node).Float();
  most = (isRange ? node[1] : node).Float();
}

// A single number is written as a range too: 2 becomes [2, 2], which reads back as the same
// spread.
Json::Node Spread::Write() const { return Json::Node::List({least, most}); }

void NumberOverLife::Read(const Json::Node& node, Reading& reading) {
  // Keys from an earlier layer must go when a plain number or range replaces them, because Write
  // prefers keys to the spread.
  keys = IsKeyList(node) ? ReadKeysOverLife<float>(node, reading) : Keyframes<float>();
  if (!IsKeyList(node)) spread.Read(node, reading);
}

Json::Node NumberOverLife::Write() const { return keys.IsEmpty() ? spread.Write() : WriteKeys(keys); }

void ColorOverLife::Read(const Json::Node& node, Reading& reading) {
  *this = {};
  if (IsKeyList(node)) {
    keys = ReadKeysOverLife<Color>(node, reading);
  } else if (node.IsList() && node.Size() > 0 && !node[0].IsNumber()) {
    // A list that starts with anything but a number holds several colors. One that starts with a
    // number is a single color, read below.
    ReadValue(choices, node, reading);
  } else {
    // Relies on a fresh ColorOverLife having at least one choice.
    ReadValue(choices.front(), node, reading);
  }
}

Json::Node ColorOverLife::Write() const {
  return keys.IsEmpty() ? ValueForm<std::vector<Color>>::Write(choices) : WriteKeys(keys);
}

Color ColorOverLife::At(float lot, float age) const {
  if (!keys.IsEmpty()) return keys.At(age);
  // Two colors are the ends of a blend, but three or more are picked whole. With three, a lot of
  // 0.5 gives index 1, and a lot of 1 would give index 3, which is limited to 2.
  if (choices.size() == 2) return Lerp(choices[0], choices[1], lot);
  return choices[std::min(size_t(lot * float(choices.size())), choices.size() - 1)];
}

void Emitter::Pictures::Read(const Json::Node& node, Reading& reading) {
  ReadValue(sprites, node.IsList() ? node : Json::Node::List({node}), reading);
  std::erase(sprites, nullptr);
}

Json::Node Emitter::Pictures::Write() const { return ValueForm<std::vector<SpritePtr>>::Write(sprites); }

void Emitter::Pull::Read(const Json::Node& node, Reading& reading) {
  ReadValue(value, node, reading);
  // A single number pulls along y only.
  if (node.IsNumber()) value.x = 0;
}

void Emitter::Shape::Describe(Description<Shape>& type) {
  type.Field("circle", &Shape::circle).Field("ring", &Shape::ring).Field("box", &Shape::box);
}

void Emitter::Describe(Description<Emitter>& type) {
  type.Field("image", &Emitter::image)
      .Field("cells", &Emitter::cells)
      .Field("animate", &Emitter::animate)
      .Field("blend", &Emitter::blend)
      .Field("space", &Emitter::space)
      .Field("count", &Emitter::count)
      .Field("rate", &Emitter::rate)
      .Field("perUnit", &Emitter::perUnit)
      .Field("delay", &Emitter::delay)
      .Field("duration", &Emitter::duration)
      .Field("loop", &Emitter::loop)
      .Field("prewarm", &Emitter::prewarm)
      .Field("at", &Emitter::at)
      .Field("shape", &Emitter::shape)
      .Field("life", &Emitter::life)
      .Field("speed", &Emitter::speed)
      .Field("angle", &Emitter::angle)
      .Field("outward", &Emitter::outward)
      .Field("gravity", &Emitter::gravity)
      .Field("drag", &Emitter::drag)
      .Field("sway", &Emitter::sway)
      .Field("rotation", &Emitter::rotation)
      .Field("spin", &Emitter::spin)
      .Field("tumble", &Emitter::tumble)
      .Field("align", &Emitter::align)
      .Field("size", &Emitter::size)
      .Field("scale", &Emitter::scale)
      .Field("aspect", &Emitter::aspect)
      .Field("color", &Emitter::color)
      .Field("alpha", &Emitter::alpha);
}

void Burst::Read(const Json::Node& node, Reading& reading) {
  if (!reading.Expect(node.IsObject(), node, "the fields of a burst in braces")) return;
  if (node.Has("from")) {
    const Reading::Step step(reading, "from");
    // The emitters are copied, so the changes below don't touch the shared base.
    if (const BurstPtr base = Authored::LoadOther<Burst>(node["from"], reading)) emitters = base->emitters;
  }
  // The fields at the top of the file apply to all emitters.
  Json::Node common = node;
  common.Remove("from");
  common.Remove("emitters");
  // New emitters start as copies of this model, while inherited ones get the common fields on top
  // of their own.
  Emitter model;
  ReadValue(model, common, reading);
  // The same fields have just been read into the model, which has reported their faults. This
  // reading keeps them from being reported again for each emitter.
  Reading complainedOf(Reading::Tolerant);
  for (Emitter& emitter : emitters) ReadValue(emitter, common, complainedOf);

  Authored::ForEachIn(node, "emitters", reading, [&](const Json::Node& entry) {
    auto emitter = std::ranges::find(emitters, entry.Key(), &Emitter::name);
    if (emitter == emitters.end()) emitter = emitters.insert(emitter, model);
    emitter->name = entry.Key();
    ReadValue(*emitter, entry, reading);
    // A null entry removes an inherited emitter. This comes last because erasing makes the
    // iterator invalid.
    if (entry.IsNull()) emitters.erase(emitter);
  });
  // A file without "emitters" describes one nameless emitter by its top fields.
  if (emitters.empty()) emitters.push_back(model);
  for (Emitter& emitter : emitters) {
    // Faults are reported at the emitter's own entry, or at the whole file if the emitter is
    // inherited or nameless.
    const Json::Node* const entry = node["emitters"].Find(emitter.name);
    Check(emitter, entry ? *entry : node, reading);
  }
}

float Burst::Duration() const {
  float longest = 0;
  for (const Emitter& emitter : emitters) {
    // A particle born at the very end still lives its full life: an end at 2 s and a life of 0.5
    // to 1.5 s give 3.5 s.
    longest = std::max(longest, emitter.End() + std::max(emitter.life.least, emitter.life.most));
  }
  return longest;
}
