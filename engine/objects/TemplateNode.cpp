#include "engine/objects/TemplateNode.h"

#include <algorithm>
#include <span>

#include "engine/objects/Strings.h"
#include "engine/objects/Template.h"
#include "engine/objects/TemplatePlan.h"

namespace {

constexpr int kMaxRepeats = 1000;
// These keys say where the node is in the tree and what it is made from. They are evaluated in this file. All other
// keys are settings of the object, or parameters.
constexpr std::string_view kTreeKeys[] = {"name", "from", "params", "children", "repeat", "remove", "before"};

std::span<const Json::Node> OneOrMany(const Json::Node& node) {
  return node.IsList() ? std::span(node.begin(), node.end()) : std::span(&node, 1);
}

// Returns a JSON object that has only this key and value. Problems are reported at the place in the file where `value`
// was written.
Json::Node Member(std::string_view key, const Json::Node& value) {
  Json::Node holder = Json::Node::Object();
  holder.TakePlaceOf(value);
  holder.Append(std::string(key), value);
  return holder;
}

Json::Node Numbered(const Json::Node& node, int index) {
  const auto fill = [&](const std::string& text) { return Strings::Replace(text, "{i}", std::to_string(index)); };
  Json::Node copy = node;
  if (node.IsText()) {
    copy = Strings::Replace(fill(node.Text()), "{i+1}", std::to_string(index + 1));
  } else if (node.IsList() || node.IsObject()) {
    copy = node.IsList() ? Json::Node::List() : Json::Node::Object();
    for (const Json::Node& item : node) {
      // Leave a nested "repeat" as it is: it fills in {i} with its own count.
      Json::Node numbered = item.Has("repeat") ? item : Numbered(item, index);
      node.IsList() ? copy.Add(std::move(numbered)) : copy.Append(fill(item.Key()), std::move(numbered));
    }
  }
  copy.TakePlaceOf(node);
  return copy;
}

// Returns the first child that passes `test`, or else the first such node further down. Looks inside embedded nodes
// only if `alsoEmbedded` is true.
template <class Test>
TemplateNode* FindBelow(TemplateNode& node, bool alsoEmbedded, const Test& test) {
  const auto child = std::ranges::find_if(node.children, test);
  if (child != node.children.end()) return &*child;
  for (TemplateNode& other : node.children) {
    if (other.isEmbedded && !alsoEmbedded) continue;
    if (TemplateNode* const found = FindBelow(other, alsoEmbedded, test)) return found;
  }
  return nullptr;
}

// Finds a node by a path such as "close" or "frame/close".
TemplateNode* FindPath(TemplateNode& top, std::string_view path, bool alsoEmbedded) {
  TemplateNode* node = &top;
  for (const std::string& step : Strings::Split(path, '/')) {
    if (node) node = FindBelow(*node, alsoEmbedded, [&](const TemplateNode& other) { return other.name == step; });
  }
  return path.empty() ? nullptr : node;
}

// Returns the node that a parameter's target is about: "close" for "#close.press".
TemplateNode* FindTarget(TemplateNode& top, const Json::Node& target) {
  const std::string name = target.Text().substr(1, target.Text().find('.') - 1);
  if (name.empty()) return &top;
  const auto isMentioned = [&](const TemplateNode& node) { return node.IsMentioned(name, target.File()); };
  if (TemplateNode* const own = FindBelow(top, true, isMentioned)) return own;
  return FindPath(top, name, true);
}

void CollectNames(const TemplateNode& node, std::vector<std::string>& names) {
  for (const TemplateNode& child : node.children) {
    names.push_back(child.name);
    CollectNames(child, names);
  }
}

class NodeReader {
 public:
  explicit NodeReader(Reading& reading) : reading(reading) {}

  void Read(TemplateNode& node, const Json::Node& source) {
    const bool isWhole = !source.Has("from") || BeginFrom(node, source["from"]);
    if (const Json::Node& name = source["name"]; !name.IsNull()) {
      const Reading::Step step(reading, "name");
      ReadValue(node.name, name, reading);
      node.name.erase(0, node.name.rfind('/') + 1);
      node.mentions.push_back({node.name, name.File()});
    }
    for (const Json::Node& member : source) {
      // If the base template is missing, the names of its parameters are unknown. Skip them here, or each would be
      // reported as an unknown key.
      if (!isWhole && !TemplatePlan::IsKey(member.Key())) continue;
      if (std::ranges::count(kTreeKeys, member.Key()) == 0) Set(node, member);
    }
    if (source.Has("children")) ReadChildren(node, source["children"]);
    if (source.Has("params")) ReadParams(node, source["params"]);
  }

 private:
  void Complain(const Json::Node& at, std::string_view key, std::string_view what) {
    const Reading::Step step(reading, key);
    reading.Complain(at, what);
  }

  void ComplainOfName(const TemplateNode& top, const Json::Node& at, std::string_view key, const std::string& name) {
    std::vector<std::string> names;
    CollectNames(top, names);
    Complain(at, key, Concat("no object \"", name, "\"", Strings::Suggestion(name, names)));
  }

  bool BeginFrom(TemplateNode& node, const Json::Node& path) {
    const Reading::Step step(reading, "from");
    if (detail::IsAssetBeingLoaded(detail::AssetTypeOf<Template>(), path.Text())) {
      reading.Complain(path, Concat("\"", path.Text(), "\" leads back to this template"));
      return false;
    }
    TemplatePtr base;
    ReadValue(base, path, reading);
    if (base) node = base->Root();
    return base != nullptr;
  }

  void Set(TemplateNode& node, const Json::Node& member) {
    if (const Json::Node* const targets = node.params.Find(member.Key())) {
      for (const Json::Node& target : OneOrMany(*targets)) SetParam(node, target, member);
    } else {
      SetKey(node, member);
    }
  }

  void SetKey(TemplateNode& node, const Json::Node& member) {
    const std::string& key = member.Key();
    if (key == "children") return ReadChildren(node, member);
    if (!TemplatePlan::IsKey(key)) {
      std::vector<std::string> known = TemplatePlan::Keys();
      known.insert(known.end(), std::begin(kTreeKeys), std::end(kTreeKeys));
      for (const Json::Node& param : node.params) known.push_back(param.Key());
      return Complain(member, key, "no such key" + Strings::Suggestion(key, known));
    }
    if (!member.IsNull()) return node.settings.push_back(member);
    std::erase_if(node.settings, [&](const Json::Node& earlier) { return earlier.Key() == key; });
  }

  void SetParam(TemplateNode& node, const Json::Node& target, const Json::Node& value) {
    TemplateNode* const object = FindTarget(node, target);
    // The object may be missing, because a template between the base and this one may have removed it.
    if (!object || value.IsNull()) return;
    if (object != &node) SetKey(*object, Member("active", true)[0]);
    const std::string key = target.Text().substr(target.Text().find('.') + 1);
    if (const size_t dot = key.find('.'); dot != key.npos) {
      return SetKey(*object, Member("components", Member(key.substr(0, dot), Member(key.substr(dot + 1), value)))[0]);
    }
    // On the node itself, set the key directly. A parameter may have the same name as the key that it sets, and would
    // otherwise set itself forever.
    object == &node ? SetKey(node, Member(key, value)[0]) : Set(*object, Member(key, value)[0]);
  }

  void ReadParams(TemplateNode& node, const Json::Node& params) {
    if (!params.IsObject()) return Complain(params, "params", "expected names with \"#object.key\" in braces");
    for (const Json::Node& param : params) {
      const auto isGood = [&](const Json::Node& target) { return CheckTarget(node, target, param.Key()); };
      if (std::ranges::all_of(OneOrMany(param), isGood)) node.params.Set(param.Key(), param);
    }
  }

  bool CheckTarget(TemplateNode& node, const Json::Node& target, std::string_view param) {
    const std::string& text = target.Text();
    const size_t dot = text.find('.');
    if (!text.starts_with('#') || dot == text.npos) {
      Complain(target, param, "expected \"#object.key\" or \"#object.Component.field\"");
      return false;
    }
    const TemplateNode* const object = FindTarget(node, target);
    if (!object) {
      ComplainOfName(node, target, param, text.substr(1, dot - 1));
      return false;
    }
    const std::string key = text.substr(dot + 1);
    if (key.find('.') != key.npos || key == "children" || TemplatePlan::IsKey(key) || object->params.Has(key))
      return true;
    Complain(target, param, Concat("no such key \"", key, "\"", Strings::Suggestion(key, TemplatePlan::Keys())));
    return false;
  }

  std::vector<Json::Node> Unroll(const Json::Node& list) {
    std::vector<Json::Node> sources;
    for (const Json::Node& source : list) {
      const Json::Node& repeat = source["repeat"];
      if (!source.IsObject()) {
        Complain(source, "children", "expected a node in braces");
      } else if (repeat.IsNull()) {
        sources.push_back(source);
      } else if (const int count = int(repeat.AsInteger().value_or(-1)); count < 0 || count > kMaxRepeats) {
        Complain(repeat, "repeat", Concat("expected a number from 0 to ", kMaxRepeats));
      } else {
        for (int i = 0; i < count; ++i) sources.push_back(Numbered(source, i));
      }
    }
    return sources;
  }

  void ReadChildren(TemplateNode& node, const Json::Node& list) {
    if (!list.IsList()) return Complain(list, "children", "expected a list");
    // Add the new children at the end. Otherwise, of two new children with the same name, the second would change the
    // first.
    std::vector<Json::Node> added;
    for (Json::Node& source : Unroll(list)) {
      const std::string name = source.Text("name", "");
      TemplateNode* const inherited = FindPath(node, name, false);
      if (inherited && source["remove"].Bool()) {
        Remove(node, *inherited);
      } else if (inherited) {
        ReadChild(*inherited, source);
      } else if (source["remove"].Bool() || name.find('/') != name.npos) {
        ComplainOfName(node, source["name"], "name", name);
      } else {
        added.push_back(std::move(source));
      }
    }
    for (const Json::Node& source : added) Add(node, source);
  }

  void ReadChild(TemplateNode& child, const Json::Node& source) {
    Read(child, source);
    child.isEmbedded |= source.Has("from");
  }

  void Add(TemplateNode& parent, const Json::Node& source) {
    TemplateNode child;
    ReadChild(child, source);
    auto place = parent.children.end();
    if (const Json::Node& before = source["before"]; !before.IsNull()) {
      place = std::ranges::find(parent.children, before.Text(), &TemplateNode::name);
      if (place == parent.children.end()) Complain(before, "before", Concat("no sibling \"", before.Text(), "\""));
    }
    parent.children.insert(place, std::move(child));
  }

  static bool Remove(TemplateNode& top, const TemplateNode& node) {
    for (auto child = top.children.begin(); child != top.children.end(); ++child) {
      if (&*child == &node) {
        top.children.erase(child);
        return true;
      }
      if (Remove(*child, node)) return true;
    }
    return false;
  }

  Reading& reading;
};

}  // namespace

void TemplateNode::Read(const Json::Node& source, Reading& reading) { NodeReader(reading).Read(*this, source); }

bool TemplateNode::IsMentioned(std::string_view name, std::string_view file) const {
  return std::ranges::any_of(mentions, [&](const Mention& other) { return other.name == name && other.file == file; });
}
