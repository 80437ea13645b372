#include "engine/cloud/DocumentRules.h"

#include <algorithm>
#include <set>

#include "engine/cloud/DocumentSelection.h"
#include "engine/objects/Fault.h"
#include "engine/objects/Strings.h"

namespace {

using Names = std::map<std::string, std::string>;

void Complain(const Json::Node& node, std::string_view what) {
  Fault::Report(Concat(node.File(), ":", node.Line(), ": ", what));
}

bool IsName(std::string_view part) { return part.starts_with('{') && part.ends_with('}'); }

std::vector<std::string> ReadWriters(const Json::Node& node, const std::vector<std::string>& pattern) {
  std::vector<std::string> writers;
  for (const Json::Node& item : node.IsList() ? node : Json::Node::List({node})) {
    const std::string& who = item.Text();
    if (who == "anyone" || who == "nobody" || who == "user" || who.find(':') != std::string::npos ||
        (IsName(who) && std::ranges::count(pattern, who) > 0)) {
      writers.push_back(who);
    } else {
      Complain(item, Concat(node.Key(), ": \"", who, "\" names no writer"));
    }
  }
  return writers;
}

// The parts of the path by the names that the pattern gives them; none when it does not fit.
std::optional<Names> Match(const std::vector<std::string>& pattern, const std::vector<std::string>& parts) {
  Names names;
  for (size_t i = 0; i < pattern.size(); ++i) {
    if (pattern[i] == "**") return names;
    if (i == parts.size() || (!IsName(pattern[i]) && pattern[i] != parts[i])) return std::nullopt;
    if (IsName(pattern[i])) names[pattern[i]] = parts[i];
  }
  return pattern.size() == parts.size() ? std::optional(names) : std::nullopt;
}

std::set<std::string> ChangedFields(const Document& before, const Document& after) {
  std::set<std::string> changed;
  for (const Document* side : {&before, &after}) {
    for (const auto& [name, value] : side->GetFields()) {
      if (before.Has(name) != after.Has(name) || before[name] != after[name]) changed.insert(name);
    }
  }
  return changed;
}

// One user at one document.
struct Case {
  bool IsAmong(const std::vector<std::string>& writers) const {
    return std::ranges::any_of(writers, [this](const std::string& who) { return Is(who); });
  }

  bool Is(const std::string& who) const {
    if (who == "anyone") return true;
    if (who == "nobody" || user.empty()) return false;
    if (who == "user") return true;
    const size_t colon = who.rfind(':');
    if (colon == std::string::npos) return names.at(who) == user;
    const FieldValue field = DocumentAt(who.substr(0, colon))[who.substr(colon + 1)];
    return field.AsText() == user || field.Members().contains(user) ||
           std::ranges::any_of(field.Items(), [this](const FieldValue& item) { return item.AsText() == user; });
  }

  Document DocumentAt(std::string_view place) const {
    if (place == "this") return document;
    std::vector<std::string> parts = Strings::Split(place, '/');
    for (std::string& part : parts) {
      if (names.contains(part)) part = names.at(part);
    }
    return lookUp(Strings::Join(parts, "/"));
  }

  const std::string& user;
  const Document& document;
  const Names& names;
  const DocumentRules::Lookup& lookUp;
};

}  // namespace

DocumentRules::DocumentRules(const Json::Node& rules) {
  for (const Json::Node& rule : rules) this->rules.push_back(ReadRule(rule));
}

DocumentRules::Rule DocumentRules::ReadRule(const Json::Node& node) {
  static const std::vector<std::string> kKeys = {"read", "write", "create", "delete", "fields"};
  if (!IsDocumentPath(node.Key()) && !node.Key().ends_with("**"))
    Complain(node, node.Key() + ": not a document's path");
  for (const Json::Node& member : node) {
    if (std::ranges::count(kKeys, member.Key()) > 0) continue;
    Complain(member, Concat(member.Key(), ": no such field", Strings::Suggestion(member.Key(), kKeys)));
  }

  Rule rule{.pattern = Strings::Split(node.Key(), '/')};
  if (node.Has("read")) rule.read = ReadWriters(node["read"], rule.pattern);
  if (node.Has("write")) rule.write = ReadWriters(node["write"], rule.pattern);
  rule.create = node.Has("create") ? ReadWriters(node["create"], rule.pattern) : rule.write;
  rule.remove = node.Has("delete") ? ReadWriters(node["delete"], rule.pattern) : rule.write;
  for (const Json::Node& field : node["fields"]) rule.fields[field.Key()] = ReadWriters(field, rule.pattern);
  return rule;
}

bool DocumentRules::Allow(const std::string& user, const Document& before, const Document& after,
                          const Lookup& lookUp) const {
  const std::vector<std::string> parts = Strings::Split(before.path, '/');
  for (const Rule& rule : rules) {
    const std::optional<Names> names = Match(rule.pattern, parts);
    if (!names) continue;
    const Case writer{user, before.IsFound() ? before : after, *names, lookUp};
    // Or a write that changes nothing would tell what the document holds.
    if (rule.read && before.IsFound() && !writer.IsAmong(*rule.read)) return false;
    if (!after.IsFound()) return !before.IsFound() || writer.IsAmong(rule.remove);
    if (!before.IsFound() && !writer.IsAmong(rule.create)) return false;
    return std::ranges::all_of(ChangedFields(before, after), [&](const std::string& field) {
      const auto own = rule.fields.find(field);
      return own != rule.fields.end() ? writer.IsAmong(own->second) : !before.IsFound() || writer.IsAmong(rule.write);
    });
  }
  return true;
}

bool DocumentRules::AllowRead(const std::string& user, const Document& document, const Lookup& lookUp) const {
  const std::vector<std::string> parts = Strings::Split(document.path, '/');
  for (const Rule& rule : rules) {
    const std::optional<Names> names = Match(rule.pattern, parts);
    if (!names) continue;
    const auto isOwnField = [](const std::string& who) { return who.starts_with("this:"); };
    if (!rule.read || (!document.IsFound() && std::ranges::any_of(*rule.read, isOwnField))) return true;
    return Case{user, document, *names, lookUp}.IsAmong(*rule.read);
  }
  return true;
}

bool DocumentRules::GuardsReading(const std::string& collection) const {
  std::vector<std::string> parts = Strings::Split(collection, '/');
  parts.emplace_back();
  return std::ranges::any_of(rules, [&](const Rule& rule) {
    parts.back() = rule.pattern.back();
    return rule.read && Match(rule.pattern, parts);
  });
}
