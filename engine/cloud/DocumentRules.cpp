#include "engine/cloud/DocumentRules.h"

#include <algorithm>
#include <set>

#include "engine/cloud/AllowedQuery.h"
#include "engine/cloud/FieldChanges.h"
#include "engine/cloud/FieldJson.h"
#include "engine/cloud/FieldSchema.h"
#include "engine/draw/text/Utf8.h"
#include "engine/objects/Fault.h"
#include "engine/objects/Strings.h"

namespace {

using Names = std::map<std::string, std::string, std::less<>>;

void Complain(const Json::Node& node, std::string_view what) {
  Fault::Report(Concat(node.File(), ":", node.Line(), ": ", what));
}

constexpr std::string_view kOwnField = "this:";
constexpr std::string_view kAddressees = "to:";

// Whether `addressee`, an item of a letter's list "sendTo", includes this player. A word such as "Android" stands for
// all players, a number for one of them.
bool IsMeant(const std::string& user, const FieldValue& addressee) {
  const std::string& name = addressee.Text();
  const bool isWord = std::ranges::all_of(name, [](unsigned char sign) { return std::isalpha(sign); });
  return !name.empty() && (isWord || name == user);
}
// If the texts in another player's document are longer than this in total (in bytes), players see only the first 100
// letters of each. Otherwise somebody could store long texts to slow down the others. The game's own texts must always
// fit, because a text may be JSON, which nobody can read once it is cut.
constexpr size_t kLongestTexts = 4000;
constexpr int kLettersOfLongOnes = 100;

size_t LengthOf(const FieldValue& value) { return value.GetKind() == FieldValue::Kind::Text ? value.Text().size() : 0; }

// Shortens a list to its first item and, if the list contains it, the player's own id. Returns null if `value` is empty
// or no list.
FieldValue BriefList(const FieldValue& value, const std::string& user) {
  if (value.Items().empty()) return {};
  std::vector<FieldValue> brief = {value.Items().front()};
  if (brief.front() != user && value.Contains(user)) brief.emplace_back(user);
  return FieldValue::List(std::move(brief));
}

bool IsName(std::string_view part) { return part.starts_with('{') && part.ends_with('}'); }

// Returns the variable parts of the path: {"{id}", "12"} for the pattern "players/{id}" and the path "players/12".
// nullopt if the path does not match.
std::optional<Names> Match(const std::vector<std::string>& pattern, const std::vector<std::string>& parts) {
  Names names;
  for (size_t i = 0; i < pattern.size(); ++i) {
    if (pattern[i] == "**") return names;
    if (i == parts.size() || (!IsName(pattern[i]) && pattern[i] != parts[i])) return std::nullopt;
    if (IsName(pattern[i])) names[pattern[i]] = parts[i];
  }
  return pattern.size() == parts.size() ? std::optional(names) : std::nullopt;
}

// Returns the names of the fields that differ. If the document is created or deleted, a field that is null, 0 or ""
// does not count.
std::set<std::string> ChangedFields(const Document& before, const Document& after) {
  const auto isNothing = [](const FieldValue& value) { return value.IsNull() || value == 0 || value == ""; };
  const bool isWhole = !before.IsFound() || !after.IsFound();
  std::set<std::string> changed;
  ForEachChange(before.GetFields(), after.GetFields(),
                [&](const std::string& name, const FieldValue* old, const FieldValue* now) {
                  if (isWhole && isNothing(now ? *now : *old)) return;
                  if (!old || !now || *old != *now) changed.insert(name);
                });
  return changed;
}

}  // namespace

struct DocumentRules::Rule {
  explicit Rule(const Json::Node& node);
  std::string ReadWho(const Json::Node& node) const;
  bool IsPublic() const { return read == "anyone"; }
  // Whether the player belongs to `who`, such as "{id}" or "this:leader". For a document that is being created, pass it
  // as it will be.
  bool Is(const std::string& who, const std::string& user, const Document& document, const Names& names) const;

  std::vector<std::string> pattern;
  std::optional<FieldSchema> has;
  std::optional<std::vector<AllowedQuery>> asks;
  // Which players may read the document. If this is not set, all of them may.
  std::optional<std::string> read;
  std::string write = "nobody";
  std::map<std::string, std::string, std::less<>> fields;
  // Long fields. A query returns them as null, or just the start of a list (BriefList). They are complete if the
  // document is read by its id.
  std::set<std::string, std::less<>> byId;
  // Fields that are null for everybody who may not write the document.
  std::vector<std::string> hidden;
  // By field: the part of the path that the field must hold, such as {"ID", "{id}"}.
  Names own;
  // The maximum size of all fields together, in bytes.
  size_t largest = SIZE_MAX;
};

DocumentRules::Rule::Rule(const Json::Node& node) : pattern(Strings::Split(node.Key(), '/')) {
  static const std::vector<std::string> kKeys = {"has", "asks", "read",    "write",   "fields",
                                                 "own", "byId", "private", "largest", "counter"};
  if (!IsDocumentPath(node.Key()) && !node.Key().ends_with("**"))
    Complain(node, node.Key() + ": not a document's path");
  for (const Json::Node& member : node) {
    if (std::ranges::count(kKeys, member.Key()) > 0) continue;
    Complain(member, Concat(member.Key(), ": no such field", Strings::Suggestion(member.Key(), kKeys)));
  }

  if (node.Has("has")) has.emplace(node["has"]);
  if (node.Has("asks")) asks.emplace(node["asks"].begin(), node["asks"].end());
  if (node.Has("read")) read = ReadWho(node["read"]);
  if (node.Has("write")) write = ReadWho(node["write"]);
  for (const Json::Node& field : node["fields"]) fields[field.Key()] = ReadWho(field);
  for (const Json::Node& field : node["byId"]) byId.insert(field.Text());
  for (const Json::Node& field : node["private"]) hidden.push_back(field.Text());
  for (const Json::Node& field : node["own"]) {
    const bool isPart = std::ranges::count(pattern, field.Text()) > 0;
    isPart ? void(own[field.Key()] = field.Text()) : Complain(field, field.Text() + ": no part of the path");
  }
  if (node.Has("largest")) largest = size_t(node["largest"].Int());
}

std::string DocumentRules::Rule::ReadWho(const Json::Node& node) const {
  const std::string& who = node.Text();
  const bool isKnown = who == "anyone" || who == "user" || who == "nobody" || who.starts_with(kOwnField) ||
                       who.starts_with(kAddressees) || (IsName(who) && std::ranges::count(pattern, who) > 0);
  if (isKnown) return who;
  Complain(node, Concat(node.Key(), ": \"", who, "\" names nobody"));
  return "nobody";
}

bool DocumentRules::Rule::Is(const std::string& who, const std::string& user, const Document& document,
                             const Names& names) const {
  if (who == "anyone") return true;
  if (who.starts_with(kAddressees)) {
    const FieldValue& addressees = document[who.substr(kAddressees.size())];
    return std::ranges::any_of(addressees.Items(), [&](const FieldValue& one) { return IsMeant(user, one); });
  }
  if (who == "nobody" || user.empty()) return false;
  if (who == "user") return true;
  if (!who.starts_with(kOwnField)) return names.at(who) == user;
  const FieldValue& ids = document[who.substr(kOwnField.size())];
  return ids.AsText() == user || ids.Contains(user);
}

DocumentRules::DocumentRules(const Json::Node& rules) {
  for (const Json::Node& rule : rules) {
    this->rules.push_back(std::make_shared<const Rule>(rule));
    const std::vector<std::string> counter = Strings::Split(rule["counter"].Text(), ' ');
    if (counter.size() == 2) players = {rule.Key().substr(0, rule.Key().rfind('/')), counter[0], counter[1]};
  }
}

std::pair<const DocumentRules::Rule*, DocumentRules::Names> DocumentRules::RuleFor(const std::string& path) const {
  const std::vector<std::string> parts = Strings::Split(path, '/');
  for (const auto& rule : rules) {
    if (std::optional<Names> names = Match(rule->pattern, parts)) return {rule.get(), std::move(*names)};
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
    // Ignore "**" if documents in this collection have a kind of their own. Otherwise a "**" that nobody may read would
    // forbid queries of this collection too.
    if (last != "**" || found.empty()) found.push_back(rule.get());
    if (last == "**" || IsName(last)) break;
  }
  return found;
}

bool DocumentRules::CanHold(const Document& before, const Document& after, DateTime now) const {
  const auto [rule, names] = RuleFor(after.path);
  if (!rule || !rule->has || !after.IsFound()) return true;
  const auto isId = [](const auto& name) { return IsPlainNumber(name.second); };
  const auto isOwn = [&, &names = names](const auto& field) {
    const FieldValue& value = after[field.first];
    return value.IsNull() || value == "" || value.Text() == names.at(field.second) || value == before[field.first];
  };
  return std::ranges::all_of(names, isId) && std::ranges::all_of(rule->own, isOwn) &&
         rule->has->Allows(before.GetFields(), after.GetFields(), now);
}

bool DocumentRules::MightHold(const Document& before, const Fields& written, DateTime now) const {
  const Rule* const rule = RuleFor(before.path).first;
  if (!rule) return true;
  size_t size = 0;
  for (const auto& [name, value] : written) {
    const auto who = rule->fields.find(name);
    if (who == rule->fields.end() || who->second != "nobody") size += LengthOf(value);
  }
  if (size > rule->largest && size > FieldJson::Write(before.content).ToText().size()) return false;
  return !rule->has || rule->has->Knows(before.GetFields(), written, now);
}

bool DocumentRules::HasRoom(const Document& before, const Document& after, size_t size) const {
  const Rule* const rule = RuleFor(after.path).first;
  if (!rule) return true;
  size_t others = 0;
  for (const auto& [name, who] : rule->fields) others += who == "nobody" ? LengthOf(after[name]) : 0;
  return size <= rule->largest + others || size <= FieldJson::Write(before.content).ToText().size();
}

Document DocumentRules::WithoutFutureStamps(Document written, DateTime now) const {
  const Rule* const rule = RuleFor(written.path).first;
  if (rule && rule->has && written.IsFound()) written.content = rule->has->WithoutFuture(written.content, now);
  return written;
}

bool DocumentRules::AllowWrite(const std::string& user, const Document& before, const Document& after) const {
  const auto& [rule, names] = RuleFor(before.path);
  if (!rule || (!before.IsFound() && !after.IsFound())) return true;
  const auto is = [&, &rule = *rule, &names = names](const std::string& who) {
    return rule.Is(who, user, before.IsFound() ? before : after, names);
  };
  // Players can't write a document that they may not read. Otherwise they could guess its values: a write that changes
  // nothing is allowed, so it would tell them that the guess was right.
  if (rule->read && before.IsFound() && !is(*rule->read)) return false;
  if ((!before.IsFound() || !after.IsFound()) && !is(rule->write)) return false;
  // Players can't delete a document with fields that only deeds may change. Otherwise they could delete it and create
  // it again without these fields.
  const auto isOfDeeds = [](const auto& field) { return field.second == "nobody"; };
  if (!after.IsFound() && std::ranges::any_of(rule->fields, isOfDeeds)) return false;
  return std::ranges::all_of(ChangedFields(before, after), [&, &rule = *rule](const std::string& field) {
    const auto own = rule.fields.find(field);
    return is(own == rule.fields.end() ? rule.write : own->second);
  });
}

bool DocumentRules::MightWrite(const std::string& user, const std::string& path) const {
  const auto& [rule, names] = RuleFor(path);
  if (!rule) return true;
  const auto mightBe = [&, &rule = *rule, &names = names](const std::string& who) {
    return who.starts_with(kOwnField) || rule.Is(who, user, {}, names);
  };
  return mightBe(rule->write) ||
         std::ranges::any_of(rule->fields, [&](const auto& field) { return mightBe(field.second); });
}

std::optional<DocumentSelection> DocumentRules::LimitQuery(const DocumentSelection& asked,
                                                           const std::string& user) const {
  if (!asked.id.empty()) return asked;
  const std::vector<const Rule*> kinds = RulesIn(asked.collection);
  // A document can name its readers in a field. With "this:leader" it cannot be queried, because all documents would
  // have to be read first to check this. With "to:readers", the query itself must ask for documents to this player.
  const auto mayRead = [&](const Rule* kind) {
    if (!kind->read) return true;
    if (kind->read->starts_with(kAddressees)) {
      return std::ranges::any_of(asked.filters, [&](const DocumentSelection::Filter& filter) {
        return Concat(kAddressees, filter.field) == *kind->read && filter.test == Is::Contains &&
               IsMeant(user, filter.value);
      });
    }
    const Names names = RuleFor(Concat(asked.collection, "/", kind->pattern.back())).second;
    return !kind->read->starts_with(kOwnField) && kind->Is(*kind->read, user, {}, names);
  };
  if (!std::ranges::all_of(kinds, mayRead)) return std::nullopt;
  bool isLimited = false;
  for (const Rule* const kind : kinds) {
    if (!kind->asks) continue;
    isLimited = true;
    const auto known = std::ranges::find_if(*kind->asks, [&](const AllowedQuery& one) { return one.Is(asked); });
    if (known != kind->asks->end()) return known->Limited(asked);
  }
  return isLimited ? std::nullopt : std::optional(asked);
}

bool DocumentRules::AllowRead(const std::string& user, const Document& document) const {
  const auto [rule, names] = RuleFor(document.path);
  if (!rule || !rule->read) return true;
  const bool isUpToIt = rule->read->starts_with(kOwnField) || rule->read->starts_with(kAddressees);
  if (isUpToIt && !document.IsFound()) return true;
  return rule->Is(*rule->read, user, document, names);
}

bool DocumentRules::AllowVersion(const std::string& user, const std::string& path) const {
  const auto [rule, names] = RuleFor(path);
  return !rule || !rule->read || (!rule->read->starts_with(kOwnField) && rule->Is(*rule->read, user, {}, names));
}

bool DocumentRules::HasLongFields(const std::string& collection) const {
  return std::ranges::any_of(RulesIn(collection),
                             [](const Rule* rule) { return !rule->byId.empty() || !rule->hidden.empty(); });
}

bool DocumentRules::IsRanking(const std::string& collection) const {
  return std::ranges::any_of(RulesIn(collection), [](const Rule* rule) {
    return rule->asks && std::ranges::any_of(*rule->asks, &AllowedQuery::HasOrder);
  });
}

Document DocumentRules::AsSeenBy(const std::string& user, Document document, bool isAlone) const {
  const auto [rule, names] = RuleFor(document.path);
  if (!rule || (rule->byId.empty() && rule->hidden.empty()) || rule->Is(rule->write, user, document, names))
    return document;
  Fields shown = document.GetFields();
  for (const std::string& name : rule->hidden) {
    if (document.Has(name)) shown[name] = {};
  }
  for (const std::string& name : rule->byId) {
    if (document.Has(name) && !isAlone) shown[name] = BriefList(shown[name], user);
  }
  // Whether this text counts towards kLongestTexts. Documents that only deeds and the operator write are never cut.
  const auto isBurden = [&, &rule = *rule](const auto& field) {
    return rule.write != "nobody" && !(isAlone && rule.byId.contains(field.first)) && LengthOf(field.second) > 0;
  };
  size_t length = 0;
  for (const auto& field : shown) length += isBurden(field) ? LengthOf(field.second) : 0;
  for (auto& field : shown) {
    if (length > kLongestTexts && isBurden(field))
      field.second = CutToUtf16Length(field.second.Text(), kLettersOfLongOnes);
  }
  document.content = std::move(shown);
  return document;
}

bool DocumentRules::GuardsReading(const std::string& collection) const {
  return std::ranges::any_of(RulesIn(collection), [](const Rule* rule) { return rule->read && !rule->IsPublic(); });
}

bool DocumentRules::IsPublic(const std::string& collection) const {
  const std::vector<const Rule*> kinds = RulesIn(collection);
  return !kinds.empty() && std::ranges::all_of(kinds, &Rule::IsPublic);
}
