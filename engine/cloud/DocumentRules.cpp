#include "engine/cloud/DocumentRules.h"

#include <algorithm>
#include <set>

#include "engine/cloud/FieldChanges.h"
#include "engine/cloud/FieldJson.h"
#include "engine/cloud/FieldList.h"
#include "engine/cloud/KnownQuery.h"
#include "engine/objects/Fault.h"
#include "engine/objects/Strings.h"

namespace {

using Names = std::map<std::string, std::string, std::less<>>;

void Complain(const Json::Node& node, std::string_view what) {
  Fault::Report(Concat(node.File(), ":", node.Line(), ": ", what));
}

bool IsName(std::string_view part) { return part.starts_with('{') && part.ends_with('}'); }

// None when it does not fit.
std::optional<Names> Match(const std::vector<std::string>& pattern, const std::vector<std::string>& parts) {
  Names names;
  for (size_t i = 0; i < pattern.size(); ++i) {
    if (pattern[i] == "**") return names;
    if (i == parts.size() || (!IsName(pattern[i]) && pattern[i] != parts[i])) return std::nullopt;
    if (IsName(pattern[i])) names[pattern[i]] = parts[i];
  }
  return pattern.size() == parts.size() ? std::optional(names) : std::nullopt;
}

std::string Filled(std::string_view place, const Names& names) {
  std::vector<std::string> parts = Strings::Split(place, '/');
  for (std::string& part : parts) {
    if (const auto name = names.find(part); name != names.end()) part = name->second;
  }
  return Strings::Join(parts, "/");
}

// In a new document a field with nothing in it is no change.
std::set<std::string> ChangedFields(const Document& before, const Document& after) {
  const auto isNothing = [](const FieldValue& value) { return value.IsNull() || value == 0 || value == ""; };
  std::set<std::string> changed;
  for (const Document* side : {&before, &after}) {
    for (const auto& [name, value] : side->GetFields()) {
      if (!before.IsFound() && isNothing(value)) continue;
      if (before.Has(name) != after.Has(name) || before[name] != after[name]) changed.insert(name);
    }
  }
  return changed;
}

size_t SizeOf(const FieldValue& value) {
  return value.GetKind() == FieldValue::Kind::Text ? value.Text().size() : FieldJson::Write(value).ToText().size();
}

}  // namespace

// "user", or "{id} and this:type!=Private adds himself".
struct DocumentRules::Permission {
  // All must hold.
  std::vector<std::string> who;
  // None allows any change.
  const FieldChanges::Kind* kind = nullptr;
  std::vector<std::string> more;
};

struct DocumentRules::Rule {
  using Permissions = std::vector<Permission>;

  std::vector<std::string> pattern;
  std::optional<FieldList> has;
  std::optional<std::vector<KnownQuery>> asks;
  std::map<std::string, std::string, std::less<>> documents;
  std::optional<Permissions> read;
  Permissions write;
  std::optional<Permissions> create;
  std::optional<Permissions> remove;
  std::map<std::string, Permissions, std::less<>> fields;
  // All fields together, in bytes.
  size_t largest = SIZE_MAX;
  // "members" counts them; "members player level" adds up what their documents say.
  std::map<std::string, std::vector<std::string>> sums;

  explicit Rule(const Json::Node& node);
  Permissions ReadPermissions(const Json::Node& node) const;
  bool IsWriter(const std::string& who) const;
  bool IsPublic() const {
    return read && std::ranges::any_of(*read, [](const Permission& one) { return one.who.front() == "anyone"; });
  }

  // One user at one document.
  struct Case;
};

struct DocumentRules::Rule::Case {
  bool IsAmong(const Permissions& permissions) const {
    return std::ranges::any_of(permissions, [this](const Permission& one) { return Fits(one); });
  }

  bool Fits(const Permission& permission) const {
    return std::ranges::all_of(permission.who, [this](const std::string& who) { return Holds(who); });
  }

  bool Holds(const std::string& who) const {
    if (who == "anyone") return true;
    if (who == "nobody" || user.empty()) return false;
    if (who == "user") return true;
    const size_t colon = who.find(':');
    if (colon == std::string::npos) return names.at(who) == user;
    const Document named = DocumentAt(who.substr(0, colon));
    const std::string field = who.substr(colon + 1);
    if (const size_t sign = field.find('='); sign != std::string::npos) {
      const bool isUnequal = field[sign - 1] == '!';
      return isUnequal != (named[field.substr(0, sign - isUnequal)].Text() == Filled(field.substr(sign + 1), names));
    }
    const bool mustBeAlone = field.ends_with(":alone");
    const FieldValue& value = named[field.substr(0, field.find(':'))];
    const std::vector<std::string> ids = FieldChanges::IdsIn(value);
    return value.AsText() == user || (std::ranges::count(ids, user) > 0 && (!mustBeAlone || ids.size() == 1));
  }

  Document DocumentAt(const std::string& place) const {
    if (place == "this") return document;
    if (place == "after") return after;
    const auto known = rule.documents.find(place);
    return lookUp(Filled(known == rule.documents.end() ? place : known->second, names));
  }

  const Rule& rule;
  const std::string& user;
  // As it was; a new one as it becomes.
  const Document& document;
  const Document& after;
  const Names& names;
  const Lookup& lookUp;
};

DocumentRules::Rule::Rule(const Json::Node& node) : pattern(Strings::Split(node.Key(), '/')) {
  static const std::vector<std::string> kKeys = {"has",       "asks",   "read", "write",   "create", "delete",
                                                 "documents", "fields", "sums", "largest", "counter"};
  if (!IsDocumentPath(node.Key()) && !node.Key().ends_with("**"))
    Complain(node, node.Key() + ": not a document's path");
  for (const Json::Node& member : node) {
    if (std::ranges::count(kKeys, member.Key()) > 0) continue;
    Complain(member, Concat(member.Key(), ": no such field", Strings::Suggestion(member.Key(), kKeys)));
  }

  if (node.Has("has")) has.emplace(node["has"]);
  if (node.Has("asks")) asks.emplace(node["asks"].begin(), node["asks"].end());
  for (const Json::Node& document : node["documents"]) documents[document.Key()] = document.Text();
  if (node.Has("read")) read = ReadPermissions(node["read"]);
  if (node.Has("write")) write = ReadPermissions(node["write"]);
  if (node.Has("create")) create = ReadPermissions(node["create"]);
  if (node.Has("delete")) remove = ReadPermissions(node["delete"]);
  for (const Json::Node& field : node["fields"]) fields[field.Key()] = ReadPermissions(field);
  if (node.Has("largest")) largest = size_t(node["largest"].Int());
  for (const Json::Node& field : node["sums"]) sums[field.Key()] = Strings::Split(field.Text(), ' ');
}

bool DocumentRules::Rule::IsWriter(const std::string& who) const {
  return who == "anyone" || who == "nobody" || who == "user" || who.find(':') != std::string::npos ||
         (IsName(who) && std::ranges::count(pattern, who) > 0);
}

DocumentRules::Rule::Permissions DocumentRules::Rule::ReadPermissions(const Json::Node& node) const {
  Permissions permissions;
  for (const Json::Node& item : node.IsList() ? node : Json::Node::List({node})) {
    std::vector<std::string> words = Strings::Split(item.Text(), ' ');
    Permission permission{.who = {words.front()}};
    words.erase(words.begin());
    while (words.size() > 1 && words[0] == "and") {
      permission.who.push_back(words[1]);
      words.erase(words.begin(), words.begin() + 2);
    }
    const bool isAnyChange = words.empty();
    if (!isAnyChange) permission.kind = FieldChanges::Take(words);
    permission.more = std::move(words);
    const auto isWriter = [this](const std::string& who) { return IsWriter(who); };
    if (!std::ranges::all_of(permission.who, isWriter)) {
      Complain(item, Concat(node.Key(), ": \"", item.Text(), "\" names no writer"));
    } else if (!isAnyChange && !permission.kind) {
      Complain(item, Concat(node.Key(), ": \"", item.Text(), "\" names no kind of change"));
    } else {
      permissions.push_back(std::move(permission));
    }
  }
  return permissions;
}

DocumentRules::DocumentRules(const Json::Node& rules) {
  for (const Json::Node& rule : rules) {
    this->rules.push_back(std::make_shared<const Rule>(rule));
    const std::vector<std::string> counter = Strings::Split(rule["counter"].Text(), ' ');
    if (counter.size() == 2) players = {rule.Key().substr(0, rule.Key().rfind('/')), counter[0], counter[1]};
  }
}

std::pair<const DocumentRules::Rule*, DocumentRules::Names> DocumentRules::RuleFor(const std::string& path,
                                                                                   const std::string& user) const {
  const std::vector<std::string> parts = Strings::Split(path, '/');
  for (const auto& rule : rules) {
    std::optional<Names> names = Match(rule->pattern, parts);
    if (!names) continue;
    names->emplace("{user}", user);
    return {rule.get(), std::move(*names)};
  }
  return {};
}

std::vector<const DocumentRules::Rule*> DocumentRules::RulesIn(const std::string& collection) const {
  std::vector<std::string> parts = Strings::Split(collection, '/');
  parts.emplace_back();
  std::vector<const Rule*> found;
  for (const auto& rule : rules) {
    const std::string& last = rule->pattern.back();
    parts.back() = last;
    if (!Match(rule->pattern, parts)) continue;
    // What no kind names lies among documents that one does name.
    if (last != "**" || found.empty()) found.push_back(rule.get());
    if (last == "**" || IsName(last)) break;
  }
  return found;
}

bool DocumentRules::CanHold(const Document& before, const Document& after, DateTime now) const {
  const auto [rule, names] = RuleFor(after.path, {});
  if (!rule || !rule->has || !after.IsFound()) return true;
  const auto isId = [](const auto& name) { return name.first == "{user}" || IsPlainNumber(name.second); };
  if (!std::ranges::all_of(names, isId) || !rule->has->Allows(before.GetFields(), after.GetFields(), now)) return false;
  return rule->largest == SIZE_MAX || SizeOf(after.content) <= std::max(rule->largest, SizeOf(before.content));
}

bool DocumentRules::Allow(const Write& write) const {
  const auto& [user, before, after, now, lookUp, lookUpAfter] = write;
  const auto [rule, names] = RuleFor(before.path, user);
  if (!rule) return true;
  const Document& document = before.IsFound() ? before : after;
  const Rule::Case writer{*rule, user, document, after, names, lookUp};
  // Or a write that changes nothing would tell what the document holds.
  if (rule->read && before.IsFound() && !writer.IsAmong(*rule->read)) return false;
  if (!after.IsFound()) return !before.IsFound() || writer.IsAmong(rule->remove.value_or(rule->write));
  if (!before.IsFound() && !writer.IsAmong(rule->create.value_or(rule->write))) return false;

  const FieldChange::Related related = [&](std::string_view kind, const std::string& id, bool afterwards) {
    const auto known = rule->documents.find(kind);
    if (known == rule->documents.end()) return Document();
    Names filled = names;
    filled["{}"] = id;
    const std::string path = Filled(known->second, filled);
    return IsDocumentPath(path) ? (afterwards ? lookUpAfter : lookUp)(path) : Document{.path = path};
  };
  const auto allows = [&](const std::string& name, const Rule::Permissions& permissions) {
    const FieldChange change{user, name, before[name], after[name], document, after, now, related};
    return std::ranges::any_of(permissions, [&](const Permission& one) {
      return writer.Fits(one) && (!one.kind || one.kind->test(change, one.more));
    });
  };
  // Who may create the document as such fills in what has no entry of its own.
  const bool fillsIn = !before.IsFound() && rule->create.has_value();
  return std::ranges::all_of(ChangedFields(before, after), [&](const std::string& field) {
    const auto own = rule->fields.find(field);
    return own != rule->fields.end() ? allows(field, own->second) : fillsIn || allows(field, rule->write);
  });
}

void DocumentRules::Complete(const Document& before, Document& after, const LookupAll& lookUpAfter) const {
  const auto [rule, names] = RuleFor(after.path, {});
  if (!rule || !after.IsFound()) return;
  Fields content = after.GetFields();
  for (const auto& [name, source] : rule->sums) {
    const FieldValue& members = after[source[0]];
    if (before.IsFound() && before[name] == after[name] && before[source[0]] == members) continue;
    const std::vector<std::string> ids = FieldChanges::IdsIn(members);
    if (source.size() < 3) {
      content[name] = int64_t(ids.size());
      continue;
    }
    std::vector<std::string> paths;
    for (const std::string& id : ids) {
      Names filled = names;
      filled["{}"] = id;
      paths.push_back(Filled(rule->documents.at(source[1]), filled));
    }
    std::erase_if(paths, [](const std::string& path) { return !IsDocumentPath(path); });
    int64_t sum = 0;
    for (const Document& member : lookUpAfter(paths)) sum += std::max(member[source[2]].Int(), 0);
    content[name] = std::min<int64_t>(sum, INT32_MAX);
  }
  after.content = std::move(content);
}

std::optional<DocumentSelection> DocumentRules::Answered(const DocumentSelection& asked,
                                                         const std::string& user) const {
  if (!asked.id.empty()) return asked;
  const std::vector<const Rule*> kinds = RulesIn(asked.collection);
  // Who is named by the documents themselves is known only once all have been read.
  const auto mayRead = [&](const Rule* kind) {
    if (!kind->read) return true;
    const auto [rule, names] = RuleFor(Concat(asked.collection, "/", kind->pattern.back()), user);
    const Document none;
    const Rule::Case reader{*kind, user, none, none, names, [&](const std::string&) { return none; }};
    return std::ranges::any_of(*kind->read, [&](const Permission& one) {
      return one.who.front().find(':') == std::string::npos && reader.Fits(one);
    });
  };
  if (!std::ranges::all_of(kinds, mayRead)) return std::nullopt;
  bool isLimited = false;
  for (const Rule* const kind : kinds) {
    if (!kind->asks) continue;
    isLimited = true;
    const auto known = std::ranges::find_if(*kind->asks, [&](const KnownQuery& one) { return one.Is(asked); });
    if (known != kind->asks->end()) return known->Limited(asked);
  }
  return isLimited ? std::nullopt : std::optional(asked);
}

bool DocumentRules::AllowRead(const std::string& user, const Document& document, const Lookup& lookUp) const {
  const auto [rule, names] = RuleFor(document.path, user);
  const auto isOwnField = [](const Permission& one) { return one.who.front().starts_with("this:"); };
  if (!rule || !rule->read || (!document.IsFound() && std::ranges::any_of(*rule->read, isOwnField))) return true;
  return Rule::Case{*rule, user, document, document, names, lookUp}.IsAmong(*rule->read);
}

bool DocumentRules::GuardsReading(const std::string& collection) const {
  return std::ranges::any_of(RulesIn(collection), [](const Rule* rule) { return rule->read && !rule->IsPublic(); });
}

bool DocumentRules::IsPublic(const std::string& collection) const {
  const std::vector<const Rule*> kinds = RulesIn(collection);
  return !kinds.empty() && std::ranges::all_of(kinds, &Rule::IsPublic);
}
