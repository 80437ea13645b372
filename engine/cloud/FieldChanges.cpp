#include "engine/cloud/FieldChanges.h"

#include <algorithm>
#include <charconv>
#include <set>

#include "engine/json/Json.h"
#include "engine/objects/Strings.h"

namespace {

using Words = std::span<const std::string>;
using Ids = std::set<std::string>;

constexpr int64_t kDay = 24 * 3600;
constexpr int64_t kMostSecondsOff = 60;
constexpr ptrdiff_t kMostTextsOfOne = 5;

bool IsDigit(char sign) { return sign >= '0' && sign <= '9'; }
bool IsNumber(std::string_view text) { return !text.empty() && std::ranges::all_of(text, IsDigit); }

Ids SetOf(const FieldValue& value) {
  const std::vector<std::string> ids = FieldChanges::IdsIn(value);
  return {ids.begin(), ids.end()};
}

Ids Without(const Ids& all, const Ids& some) {
  Ids left;
  std::ranges::set_difference(all, some, std::inserter(left, left.end()));
  return left;
}

Ids Added(const FieldChange& change) { return Without(SetOf(change.after), SetOf(change.before)); }
Ids Removed(const FieldChange& change) { return Without(SetOf(change.before), SetOf(change.after)); }

bool AddsHimself(const FieldChange& change, Words) {
  return Added(change) == Ids{change.user} && Removed(change).empty() &&
         FieldChanges::IdsIn(change.after).size() <= FieldChanges::IdsIn(change.before).size() + 1;
}

bool RemovesHimself(const FieldChange& change, Words) {
  return Removed(change) == Ids{change.user} && Added(change).empty();
}

bool Removes(const FieldChange& change, Words) { return !Removed(change).empty() && Added(change).empty(); }

bool RemovesBut(const FieldChange& change, Words kept) {
  return Removes(change, {}) && !Removed(change).contains(change.document[kept[0]].Text());
}

bool RemovesBeyond(const FieldChange& change, Words most) {
  return Removes(change, {}) && FieldChanges::IdsIn(change.after).size() >= size_t(Json::Node(most[0]).Int());
}

bool Admits(const FieldChange& change, Words asking) {
  const Ids added = Added(change);
  if (added.size() != 1 || !Removed(change).empty()) return false;
  return std::ranges::any_of(change.related(asking[0], *added.begin(), false).GetFields(),
                             [&](const auto& field) { return field.second.Text().starts_with(asking[1]); });
}

bool CountsUp(const FieldChange& change, Words) {
  const std::optional<int64_t> before = change.before.IsNull() ? 0 : change.before.AsInteger();
  return before && *before < INT64_MAX && change.after.IsNumber() && change.after.AsInteger() == *before + 1;
}

bool Stamps(const FieldChange& change, Words) {
  if (change.after.GetKind() == FieldValue::Kind::Time)
    return std::abs((*change.after.AsTime() - change.now).TotalSeconds()) <= kMostSecondsOff;
  // Written by a device's own clock.
  const std::optional<int64_t> second = change.after.AsInteger();
  return change.after.IsNumber() && second && *second > change.now.Unix() - kDay && *second < change.now.Unix() + kDay;
}

bool Clears(const FieldChange& change, Words) { return change.after.IsNull() || change.after == FieldValue(""); }

bool ClearsOld(const FieldChange& change, Words) {
  int64_t second = 0;
  std::from_chars(change.name.data(), change.name.data() + change.name.size(), second);
  return change.after.IsNull() && IsNumber(change.name) && second < change.now.Unix() - kDay;
}

// Words and numbers, and each other sign by itself.
std::vector<std::string_view> PartsOf(std::string_view text) {
  const auto isWord = [](unsigned char sign) { return std::isalnum(sign) || sign > 127; };
  std::vector<std::string_view> parts;
  while (!text.empty()) {
    const size_t length = std::max<size_t>(std::ranges::find_if_not(text, isWord) - text.begin(), 1);
    parts.push_back(text.substr(0, length));
    text.remove_prefix(length);
  }
  return parts;
}

// In "1/5/{1_ann:638}," it is the first number that tells how many have signed.
struct Tally {
  explicit Tally(const std::vector<std::string_view>& parts) {
    for (size_t i = 0; i + 3 < parts.size(); ++i) {
      if (!IsNumber(parts[i]) || parts[i + 1] != "/" || !IsNumber(parts[i + 2]) || parts[i + 3] != "/") continue;
      place = i;
      std::from_chars(parts[i].begin(), parts[i].end(), count);
      std::from_chars(parts[i + 2].begin(), parts[i + 2].end(), total);
      return;
    }
  }
  bool IsFound() const { return place != SIZE_MAX; }

  size_t place = SIZE_MAX;
  int64_t count = 0;
  int64_t total = 0;
};

bool ClearsFull(const FieldChange& change, Words) {
  const Tally tally(PartsOf(change.before.Text()));
  return change.after.IsNull() && tally.IsFound() && tally.count >= tally.total;
}

// The text stays as it is, but for one stretch: ",ann", or with a tally that counts him "{2_ann:638},".
bool Signs(const FieldChange& change, Words) {
  const std::string textBefore = change.before.Text();
  const std::string textAfter = change.after.Text();
  std::vector<std::string_view> before = PartsOf(textBefore);
  const std::vector<std::string_view> after = PartsOf(textAfter);
  if (after.size() <= before.size() || change.user.empty()) return false;
  const Tally tally(before);
  if (tally.IsFound()) {
    const Tally signedTally(after);
    if (tally.count >= tally.total || signedTally.place != tally.place || signedTally.count != tally.count + 1)
      return false;
    before[tally.place] = after[tally.place];
  }

  const auto first = std::ranges::mismatch(before, after);
  const auto end = first.in2 + ptrdiff_t(after.size() - before.size());
  if (!std::equal(first.in1, before.end(), end, after.end())) return false;
  std::vector<std::string_view> words(first.in2, end);
  constexpr std::string_view kMarks = "{}_:,";
  std::erase_if(words, [&](std::string_view part) { return kMarks.find(part) != kMarks.npos; });
  if (!tally.IsFound()) return words == std::vector<std::string_view>{change.user};
  return words.size() == 3 && words[0] == Concat(tally.count + 1) && words[1] == change.user && IsNumber(words[2]);
}

bool Writes(const FieldChange& change, Words beginning) {
  const std::string start = Strings::Replace(beginning[0], "{user}", change.user);
  if (!change.before.IsNull() || !change.after.Text().starts_with(start)) return false;
  if (start == beginning[0]) return true;
  return std::ranges::count_if(change.documentAfter.GetFields(), [&](const auto& field) {
           return field.second.Text().starts_with(start);
         }) <= kMostTextsOfOne;
}

// The items of an object's lists, each with the name of its list before it.
std::optional<std::vector<std::pair<std::string, Json::Node>>> ItemsIn(const std::string& text) {
  std::vector<std::pair<std::string, Json::Node>> items;
  if (text.empty()) return items;
  const Json::Node record = Json::Parse(text);
  if (!record.IsObject()) return {};
  for (const Json::Node& list : record) {
    if (!list.IsList()) return {};
    for (const Json::Node& item : list) {
      if (item.Size() == 0) return {};
      items.emplace_back(list.Key(), item);
    }
  }
  return items;
}

bool Names(const Json::Node& item, const std::string& user) {
  return std::ranges::any_of(item, [&](const Json::Node& member) { return member.IsText() && member.Text() == user; });
}

// Others' items stay, and new ones begin with his id; a request and a friend are all that he can be there.
bool ListsHimself(const FieldChange& change, Words) {
  constexpr ptrdiff_t kMostOfOne = 2;
  auto before = ItemsIn(change.before.Text());
  auto after = ItemsIn(change.after.Text());
  if (!before || !after) return false;
  const auto begins = [&](const auto& item) { return item.second.begin()->Text() == change.user; };
  if (std::ranges::count_if(*after, begins) > std::max(kMostOfOne, std::ranges::count_if(*before, begins)))
    return false;
  for (const auto& item : *after) {
    const auto same = std::ranges::find(*before, item);
    if (same != before->end()) {
      before->erase(same);
    } else if (!begins(item)) {
      return false;
    }
  }
  return std::ranges::all_of(*before, [&](const auto& gone) { return Names(gone.second, change.user); });
}

bool IsListed(const FieldChange& change, Words list, const std::string& id) {
  return std::ranges::count(FieldChanges::IdsIn(change.related(list[0], id, true)[list[1]]), change.document.Id()) > 0;
}

// It names the one whose list has this document, or nobody once the list has it no longer.
bool Follows(const FieldChange& change, Words list) {
  const std::string id = change.after.Text();
  return id.empty() ? !IsListed(change, list, change.before.Text()) : IsListed(change, list, id);
}

// Of the two it is only the new one whose document belongs to this one.
bool Succeeds(const FieldChange& change, Words belonging) {
  const auto belongs = [&](const std::string& id) {
    return change.related(belonging[0], id, false)[belonging[1]].Text() == change.document.Id();
  };
  return !belongs(change.before.Text()) && belongs(change.after.Text());
}

// Longer ones first where one begins like another.
constexpr FieldChanges::Kind kKinds[] = {{"adds himself", 0, AddsHimself},
                                         {"removes himself", 0, RemovesHimself},
                                         {"removes but", 1, RemovesBut},
                                         {"removes beyond", 1, RemovesBeyond},
                                         {"removes", 0, Removes},
                                         {"admits", 2, Admits},
                                         {"counts up", 0, CountsUp},
                                         {"stamps", 0, Stamps},
                                         {"clears old", 0, ClearsOld},
                                         {"clears full", 0, ClearsFull},
                                         {"clears", 0, Clears},
                                         {"signs", 0, Signs},
                                         {"writes", 1, Writes},
                                         {"lists himself", 0, ListsHimself},
                                         {"follows", 2, Follows},
                                         {"succeeds", 2, Succeeds}};

}  // namespace

const FieldChanges::Kind* FieldChanges::Take(std::vector<std::string>& words) {
  for (const Kind& kind : kKinds) {
    const std::vector<std::string> own = Strings::Split(kind.words, ' ');
    if (words.size() != own.size() + kind.countMore || !std::equal(own.begin(), own.end(), words.begin())) continue;
    words.erase(words.begin(), words.begin() + ptrdiff_t(own.size()));
    return &kind;
  }
  return nullptr;
}

std::vector<std::string> FieldChanges::IdsIn(const FieldValue& value) {
  std::vector<std::string> ids;
  if (value.IsList()) {
    for (const FieldValue& item : value.Items()) ids.push_back(item.Text());
  } else if (value.IsMap()) {
    for (const auto& [name, member] : value.Members()) ids.push_back(name);
  } else {
    ids = Strings::Split(Strings::Replace(value.Text(), " ", ","), ',');
  }
  std::erase(ids, "");
  return ids;
}
