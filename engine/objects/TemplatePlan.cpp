/*
 * Turns a tree of TemplateNodes into a list of objects in depth-first order, and looks up names in
 * that list. For each node, ObjectPlanner goes over the same settings several times: it first
 * settles which components there are, then gives them their fields, because a later setting can
 * still add or drop a component. Whether an object is a widget is passed down to its children.
 * Complaints from the whole tree go into one Reading, which reports them once at the end. The
 * lookups rely on `parent` and `end`, which are complete when the constructor returns.
 */
#include "engine/objects/TemplatePlan.h"

#include <algorithm>

#include "engine/objects/NameHint.h"
#include "engine/objects/Strings.h"
#include "engine/objects/TemplateNode.h"
#include "engine/objects/ValueForm.h"

namespace {

using Part = TemplatePlan::Part;

// Links a key to a component and one of its fields: "press" means the field `press` of a Button.
// The manner decides what happens if the object has no such component.
struct ShortKey {
  enum Manner {
    // The key stands for the whole component: `true` adds it, `false` removes it, and braces contain its fields. Any
    // other value is that of `field`.
    Whole,
    // The key sets one field, and adds the component if the object has none.
    Adds,
    // The key sets one field of a component that the object must already have. If `component` is empty, any component
    // with such a field will do.
    Needs,
  };

  std::string_view key;
  Manner manner;
  std::string_view component;
  std::string_view field;
};

// With "text", a plain value such as "Hi" goes into the field `text`, while braces can set several
// fields of Text. "crop" names no field, so besides `true` and `false` it takes only braces.
constexpr ShortKey kShortKeys[] = {
    {"image", ShortKey::Whole, "Image", "sprite"},       {"text", ShortKey::Whole, "Text", "text"},
    {"sprite", ShortKey::Whole, "SpriteView", "sprite"}, {"skeleton", ShortKey::Whole, "SkeletonView", "skeleton"},
    {"burst", ShortKey::Whole, "Particles", "burst"},    {"clips", ShortKey::Whole, "Animator", "clips"},
    {"hit", ShortKey::Whole, "HitArea", "shape"},        {"group", ShortKey::Whole, "Group", "alpha"},
    {"row", ShortKey::Whole, "Row", "spacing"},          {"column", ShortKey::Whole, "Column", "spacing"},
    {"grid", ShortKey::Whole, "Grid", "spacing"},        {"scroll", ShortKey::Whole, "Scroll", "axis"},
    {"list", ShortKey::Whole, "List", "cell"},           {"crop", ShortKey::Whole, "Crop", ""},
    {"style", ShortKey::Adds, "Text", "style"},          {"layer", ShortKey::Adds, "Sorting", "layer"},
    {"order", ShortKey::Adds, "Sorting", "order"},       {"size", ShortKey::Adds, "Rect", "size"},
    {"anchor", ShortKey::Adds, "Rect", "anchor"},        {"pivot", ShortKey::Adds, "Rect", "pivot"},
    {"stretch", ShortKey::Adds, "Rect", "stretch"},      {"press", ShortKey::Adds, "Button", "press"},
    {"down", ShortKey::Adds, "Button", "down"},          {"shown", ShortKey::Adds, "ShowCalls", "shown"},
    {"hidden", ShortKey::Adds, "ShowCalls", "hidden"},   {"at", ShortKey::Needs, "Rect", "at"},
    {"color", ShortKey::Needs, "Drawable", "color"},     {"alpha", ShortKey::Needs, "Drawable", "alpha"},
    {"touch", ShortKey::Needs, "Drawable", "touch"},     {"change", ShortKey::Needs, "", "change"},
    {"submit", ShortKey::Needs, "", "submit"},
};

// The values of these keys are stored in the object itself, except for "components", which Plan
// handles separately.
constexpr std::string_view kObjectKeys[] = {"active", "tag", "channel", "scale", "angle", "components"};

// An object with one of these components is a widget, even if its parent isn't.
constexpr std::string_view kWidgetTypes[] = {"Rect", "Canvas", "Image", "Text",       "Row",      "Column",   "Grid",
                                             "List", "Scroll", "Fit",   "LayoutItem", "SafeArea", "TouchHole"};

constexpr int kLastChannel = 31;

const ShortKey* FindShortKey(std::string_view key) {
  const auto found = std::ranges::find(kShortKeys, key, &ShortKey::key);
  return found == std::end(kShortKeys) ? nullptr : found;
}

// Only `false` and null drop a component. Zero is an ordinary value: "group": 0 keeps the Group
// and sets its alpha to 0.
bool Drops(const Json::Node& value) { return value.IsNull() || (value.IsBool() && !value.Bool()); }

// Plans one object: first which components it has, then their fields in the order in which they were written.
class ObjectPlanner {
 public:
  ObjectPlanner(TemplatePlan::Object& object, Reading& reading) : object(object), reading(reading) {}

  // Returns true if the object is a widget.
  bool Plan(bool belowWidget) {
    const std::vector<Json::Node>& settings = object.node->settings;
    // The listed components must come first. A short key such as "image" then finds an Image
    // listed under "components" and doesn't add a second one.
    for (const Json::Node& setting : settings) {
      if (setting.Key() == "components") AddListed(setting);
    }
    // Go in written order, so that the last setting decides. If a base template has an "image" and
    // a later file sets it to `false`, the Image goes; the other way round, it stays.
    for (const Json::Node& setting : settings) AddOrDrop(setting);
    // Erase these before any field is set. Otherwise "color" could end up in a component that is
    // about to disappear.
    std::erase_if(object.parts, [](const Part& part) { return part.dropped; });
    const bool isWidget = belowWidget || std::ranges::any_of(kWidgetTypes, [&](auto type) { return Find(type); });
    // This must happen before the fields are applied, because "at" goes to the Rect if there is
    // one, and else to the object's position.
    if (isWidget) PutRectFirst();
    for (const Json::Node& setting : settings) Apply(setting);
    return isWidget;
  }

 private:
  void Complain(const Json::Node& at, std::string_view label, std::string_view what) {
    const Reading::Step step(reading, label);
    reading.Complain(at, what);
  }

  // The pointer is valid only until a part is added, erased or moved, because the parts are in a
  // vector.
  template <class Test>
  Part* FindPart(const Test& test) {
    const auto found = std::ranges::find_if(object.parts, test);
    return found == object.parts.end() ? nullptr : &*found;
  }
  // Classes derived from `type` count too. If several parts match, the first one is returned.
  Part* Find(std::string_view type) {
    return FindPart([&](const Part& part) { return part.type->IsA(type); });
  }
  // Compares the whole key, so "Text" and "Text#2" are two different components.
  Part* FindListed(std::string_view key) {
    return FindPart([&](const Part& part) { return part.key == key; });
  }

  const TypeInfo* FindType(const std::string& name, const Json::Node& at) {
    const TypeInfo* const type = TypeInfo::Find(name);
    if (type && type->isComponent && type->make) return type;
    Complain(at, name,
             type ? "is no component that can be made"
                  : "no such component" + Strings::Suggestion(name, TypeInfo::RegisteredNames()));
    return nullptr;
  }

  void AddListed(const Json::Node& components) {
    if (!components.IsObject()) return Complain(components, "components", "expected types with their fields in braces");
    for (const Json::Node& listed : components) {
      // A base template and a later file may both list the same key. They then share one
      // component.
      if (FindListed(listed.Key())) continue;
      // Only the part before '#' names the type: "Text#2" is looked up as "Text", but the part
      // keeps the full key.
      const TypeInfo* const type = FindType(listed.Key().substr(0, listed.Key().find('#')), listed);
      if (type) object.parts.push_back({listed.Key(), type});
    }
  }

  // Returns the object's component of this type, and adds it if there is none. It is put before the components that are
  // listed under "components". So it gets its OnCreated first, and a component of the game can use it in its own
  // OnCreated.
  Part* FindOrAdd(std::string_view typeName, const Json::Node& at) {
    if (Part* const part = Find(typeName)) return part;
    const TypeInfo* const type = FindType(std::string(typeName), at);
    // `implied` counts the parts put in front so far, which keeps them in written order. If Foo is
    // listed, then "image" and "press" give Image, Button, Foo.
    return type ? &*object.parts.insert(object.parts.begin() + implied++, {std::string(typeName), type}) : nullptr;
  }

  void AddOrDrop(const Json::Node& setting) {
    if (setting.Key() == "components") {
      for (const Json::Node& listed : setting) {
        if (Part* const part = FindListed(listed.Key())) part->dropped = Drops(listed);
      }
    } else if (const ShortKey* const key = FindShortKey(setting.Key()); key && key->manner != ShortKey::Needs) {
      if (Part* const part = FindOrAdd(key->component, setting)) {
        // This can also undo an earlier drop. Keys that add a component clear the mark whatever
        // their value is, so "style" after "text": false keeps the Text.
        part->dropped = key->manner == ShortKey::Whole && Drops(setting);
      }
    }
  }

  // Moves the Rect to the front and adds one if needed; the others keep their order, so Image,
  // Row, Rect becomes Rect, Image, Row. It runs after dropped parts are erased, so a widget gets a
  // Rect even if "components" sets it to `false`.
  void PutRectFirst() {
    implied = 0;
    if (Part* const rect = FindOrAdd("Rect", {})) std::rotate(object.parts.data(), rect, rect + 1);
  }

  void Apply(const Json::Node& setting) {
    if (setting.Key() == "components") {
      for (const Json::Node& listed : setting) {
        Part* const part = FindListed(listed.Key());
        // `true` only adds the component, so there are no fields to set.
        if (part && !listed.IsBool() && !listed.IsNull()) SetFields(*part, listed, listed.Key());
      }
    } else if (const ShortKey* const key = FindShortKey(setting.Key())) {
      key->manner == ShortKey::Needs ? ApplyToExisting(*key, setting) : ApplyToOwn(*key, setting);
    } else {
      ApplyToObject(setting);
    }
  }

  void ApplyToOwn(const ShortKey& key, const Json::Node& value) {
    Part* const part = Find(key.component);
    // The part is missing if it was dropped or couldn't be made. An earlier value for a dropped
    // component is therefore skipped without a complaint.
    if (!part || (key.manner == ShortKey::Whole && value.IsBool())) return;
    if (key.manner == ShortKey::Whole && (value.IsObject() || key.field.empty()))
      return SetFields(*part, value, key.key);
    SetField(*part, key.field, value, std::string(key.key));
  }

  void ApplyToExisting(const ShortKey& key, const Json::Node& value) {
    Part* part = key.component.empty() ? FindPart([&](const Part& other) { return other.type->FindField(key.field); })
                                       : Find(key.component);
    // An object without a Rect isn't a widget, so "at" is its position.
    if (!part && key.key == "at") return ApplyToObject(value);
    if (!part && key.key == "alpha") {
      // The Group is added behind all other parts, since `implied` is the place where FindOrAdd
      // inserts. A Group that exists already is used as it is.
      implied = object.parts.size();
      part = FindOrAdd("Group", value);
    }
    if (part) return SetField(*part, key.field, value, std::string(key.key));
    Complain(value, key.key, key.component.empty() ? "no component here has such a field" : "nothing is drawn here");
  }

  void ApplyToObject(const Json::Node& value) {
    const std::string& key = value.Key();
    const Reading::Step step(reading, key);
    if (key == "active") return ReadValue(object.active, value, reading);
    if (key == "tag") return ReadValue(object.tag, value, reading);
    if (key == "at") return ReadValue(object.position, value, reading);
    if (key == "scale") return ReadValue(object.scale, value, reading);
    if (key == "angle" && value.IsList()) return ReadValue(object.angles, value, reading);
    // A single number sets only the z angle and keeps the others: [10, 20, 30] followed by 45
    // gives [10, 20, 45].
    if (key == "angle") return ReadValue(object.angles.z, value, reading);
    // Only "channel" is left here, because TemplateNode stores no setting whose key fails IsKey. A
    // new object key needs its own line above.
    if (const auto channel = detail::ReadInteger(value, reading, 0, kLastChannel)) object.channel = int(*channel);
  }

  void SetFields(Part& part, const Json::Node& fields, std::string_view label) {
    if (!fields.IsObject()) return Complain(fields, label, "expected its fields in braces");
    for (const Json::Node& field : fields) SetField(part, field.Key(), field, Concat(label, ".", field.Key()));
  }

  void SetField(Part& part, std::string_view name, const Json::Node& value, std::string label) {
    const FieldInfo* const info = part.type->FindField(name);
    if (info) {
      // A later value replaces the earlier one and moves to the end, so that each field occurs
      // once, in the order of the last writes.
      std::erase_if(part.fields, [&](const TemplatePlan::Field& earlier) { return earlier.info == info; });
      // The type's own fields go first, so a component with a field called "enabled" gets the
      // value there.
      part.fields.push_back({info, value, std::move(label)});
    } else if (name == "enabled") {
      const Reading::Step step(reading, label);
      ReadValue(part.enabled, value, reading);
    } else {
      std::vector<std::string> known;
      for (const FieldInfo& field : part.type->fields) known.emplace_back(field.name);
      Complain(value, label, "no such field" + NameHint(name, known));
    }
  }

  TemplatePlan::Object& object;
  Reading& reading;
  size_t implied = 0;
};

}  // namespace

bool TemplatePlan::IsKey(std::string_view key) { return FindShortKey(key) || std::ranges::count(kObjectKeys, key) > 0; }

std::vector<std::string> TemplatePlan::Keys() {
  std::vector<std::string> keys(std::begin(kObjectKeys), std::end(kObjectKeys));
  for (const ShortKey& key : kShortKeys) keys.emplace_back(key.key);
  return keys;
}

TemplatePlan::TemplatePlan(const TemplateNode& root, bool belowWidget) {
  Reading reading(Reading::Strict);
  Add(root, -1, belowWidget, reading);
  reading.ReportFaults();
}

void TemplatePlan::Add(const TemplateNode& node, int parent, bool belowWidget, Reading& reading) {
  const int index = int(objects.size());
  objects.push_back({&node, parent});
  // The planner holds a reference into `objects`, so it must be finished before the children are
  // added, which may move the list.
  const bool isWidget = ObjectPlanner(objects.back(), reading).Plan(belowWidget);
  for (const TemplateNode& child : node.children) Add(child, index, isWidget, reading);
  // Use the index, as references may be outdated by now. For a root with children a and c, and b
  // below a, the order is root, a, b, c, and `end` is 4, 3, 3, 4.
  objects[index].end = int(objects.size());
}

// Returns the index of the first child of `top` that passes `test`, or else of the first such object further down.
template <class Test>
int TemplatePlan::FindBelow(int top, const Test& test) const {
  int first = -1;
  // Everything below `top` lies between it and its `end`, so no recursion is needed.
  for (int i = top + 1; i < objects[top].end; ++i) {
    if (!test(*objects[i].node)) continue;
    if (objects[i].parent == top) return i;
    if (first < 0) first = i;
  }
  return first;
}

// Searches below `from`, then tries `from` itself, then does the same with each parent up to the
// root. So a match below an object wins over the object itself, and the nearest surroundings win
// over distant ones.
template <class Test>
int TemplatePlan::FindNear(int from, const Test& test) const {
  for (int top = from; top >= 0; top = objects[top].parent) {
    if (const int found = FindBelow(top, test); found >= 0) return found;
    if (test(*objects[top].node)) return top;
  }
  return -1;
}

int TemplatePlan::Find(std::string_view nameOrPath, std::string_view file, int from) const {
  std::string_view step = nameOrPath.substr(0, nameOrPath.find('/'));
  const auto isNamed = [&](const TemplateNode& node) { return node.name == step; };
  // Names that `file` itself uses come first, even if another node with that final name is nearer.
  int found = FindNear(from, [&](const TemplateNode& node) { return node.IsMentioned(step, file); });
  if (found < 0) found = FindNear(from, isNamed);
  // Only the first step searches upwards. For "close/icon", "icon" must be below the "close" that
  // was found; there is no second try with another "close". `isNamed` refers to `step`, so it
  // tests the new name each time.
  while (found >= 0 && step.size() < nameOrPath.size()) {
    nameOrPath.remove_prefix(step.size() + 1);
    step = nameOrPath.substr(0, nameOrPath.find('/'));
    found = FindBelow(found, isNamed);
  }
  return found;
}
