/*
 * Tells whether the change of a single field has a certain form, such as a player who adds his own
 * id or a counter that goes up by one. Take finds the kind by its first words and leaves the words
 * after them as its arguments. The kind's function then compares the values before and after, and
 * some functions also look at the document or a related one. They keep no state between calls, and
 * a change that doesn't have the form gives false.
 */
#include "engine/cloud/FieldChanges.h"

#include <algorithm>
#include <charconv>
#include <set>

#include "engine/json/Json.h"
#include "engine/objects/Strings.h"

namespace {

using Words = std::span<const std::string>;
// Whoever stands there twice counts twice.
using Ids = std::multiset<std::string>;

constexpr int64_t kDay = 24 * 3600;
constexpr int64_t kMostSecondsOff = 60;
constexpr ptrdiff_t kMostTextsOfOne = 5;
constexpr ptrdiff_t kMostTextsOfAKind = 20;
constexpr size_t kLongestItem = 300;
constexpr size_t kMostDigits = 19;

bool IsDigit(char sign) { return sign >= '0' && sign <= '9'; }
bool IsNumber(std::string_view text) { return !text.empty() && std::ranges::all_of(text, IsDigit); }

// Takes away only as many copies as `some` has: {ann, ann, bob} without {ann} leaves {ann, bob}.
// Multisets are sorted, as set_difference requires.
Ids Without(const Ids& all, const Ids& some) {
  Ids left;
  std::ranges::set_difference(all, some, std::inserter(left, left.end()));
  return left;
}

// What has come and gone in a field of ids.
struct Moves {
  explicit Moves(const FieldChange& change, bool isListWhenNew = false) {
    const std::vector<std::string> before = FieldChanges::IdsIn(change.before);
    const std::vector<std::string> after = FieldChanges::IdsIn(change.after);
    // A new field has no form to keep, so it is treated as an empty text. With isListWhenNew it
    // stays null, which the next line counts as a list. The reference keeps the temporary value
    // alive.
    const FieldValue& model = change.before.IsNull() && !isListWhenNew ? FieldValue("") : change.before;
    // A text must be exactly its ids joined by commas. "ann,bob" passes and "ann, bob" doesn't,
    // although IdsIn finds the same ids in both.
    const bool isList = model.IsList() || model.IsNull();
    // Games read no other form than the one that they write.
    keepsForm = change.after.IsList() == isList && change.after.IsMap() == model.IsMap() &&
                (isList || model.IsMap() || change.after.Text() == Strings::Join(after, ","));
    // The order of the ids plays no part, but copies do: from "ann" to "ann,ann", one "ann" is
    // added.
    added = Without({after.begin(), after.end()}, {before.begin(), before.end()});
    removed = Without({before.begin(), before.end()}, {after.begin(), after.end()});
  }
  bool Add(const std::string& id) const { return keepsForm && added == Ids{id} && removed.empty(); }
  bool Remove() const { return keepsForm && added.empty() && !removed.empty(); }

  bool keepsForm = false;
  Ids added;
  Ids removed;
};

bool AddsHimself(const FieldChange& change, Words) { return Moves(change).Add(change.user); }
// Differs from AddsHimself only for a field that was null: here it must become a list, there a
// text.
bool AddsHimselfToList(const FieldChange& change, Words) { return Moves(change, true).Add(change.user); }

bool RemovesHimself(const FieldChange& change, Words) {
  const Moves moves(change);
  return moves.Remove() && moves.removed.count(change.user) == moves.removed.size();
}

bool Removes(const FieldChange& change, Words) { return Moves(change).Remove(); }

// kept[0] is the name of a field in the document, and the id in that field must not be among those
// removed.
bool RemovesBut(const FieldChange& change, Words kept) {
  const Moves moves(change);
  return moves.Remove() && !moves.removed.contains(change.document[kept[0]].Text());
}

// most[0] is how many ids have to remain. With "2", "a,b,c" may become "a,b" but not "a".
bool RemovesBeyond(const FieldChange& change, Words most) {
  return Moves(change).Remove() && FieldChanges::IdsIn(change.after).size() >= size_t(Json::Node(most[0]).Int());
}

// The related document of the new id must have a field whose text begins with asking[1]. The check
// for an empty set comes first, because begin() could not be read otherwise.
bool Admits(const FieldChange& change, Words asking) {
  const Moves moves(change);
  if (moves.added.empty() || !moves.Add(*moves.added.begin())) return false;
  return std::ranges::any_of(change.related(asking[0], *moves.added.begin(), false).GetFields(),
                             [&](const auto& field) { return field.second.Text().starts_with(asking[1]); });
}

// A missing counter counts as 0, so its first value must be 1. INT64_MAX is ruled out before the
// addition, which would overflow.
bool CountsUp(const FieldChange& change, Words) {
  const std::optional<int64_t> before = change.before.IsNull() ? 0 : change.before.AsInteger();
  return before && *before < INT64_MAX && change.after.IsNumber() && change.after.AsInteger() == *before + 1;
}

// A value of kind Time may be up to 60 seconds off in either direction, a plain number of Unix
// seconds less than a day. If it is now 1,000,000, the numbers from 913,601 to 1,086,399 pass.
bool Stamps(const FieldChange& change, Words) {
  if (change.after.GetKind() == FieldValue::Kind::Time)
    return std::abs((*change.after.AsTime() - change.now).TotalSeconds()) <= kMostSecondsOff;
  // Written by a device's own clock.
  const std::optional<int64_t> second = change.after.AsInteger();
  return change.after.IsNumber() && second && *second > change.now.Unix() - kDay && *second < change.now.Unix() + kDay;
}

bool Clears(const FieldChange& change, Words) { return change.after.IsNull() || change.after == FieldValue(""); }

// The field's name is itself a time in Unix seconds. from_chars would also take the 12 from
// "12ab", so IsNumber has to check the whole name.
bool ClearsOld(const FieldChange& change, Words) {
  int64_t second = 0;
  std::from_chars(change.name.data(), change.name.data() + change.name.size(), second);
  return change.after.IsNull() && IsNumber(change.name) && second < change.now.Unix() - kDay;
}

// Words and numbers, and each other sign by itself.
std::vector<std::string_view> PartsOf(std::string_view text) {
  // Bytes above 127 count as letters, which keeps the bytes of a UTF-8 character together. The
  // sign must be unsigned, because isalnum is undefined for negative values other than EOF.
  const auto isWord = [](unsigned char sign) { return std::isalnum(sign) || sign > 127; };
  std::vector<std::string_view> parts;
  while (!text.empty()) {
    // A sign that is no word gives a length of 0 here. Without the minimum of 1 nothing would be
    // removed, and the loop would not end.
    const size_t length = std::max<size_t>(std::ranges::find_if_not(text, isWord) - text.begin(), 1);
    parts.push_back(text.substr(0, length));
    text.remove_prefix(length);
  }
  return parts;
}

// In "1/5/{1_ann:638}," it is the first number that tells how many have signed.
struct Tally {
  explicit Tally(const std::vector<std::string_view>& parts) {
    // Finds the first "number/number/"; "1/5/" gives a count of 1 and a total of 5. Adding 3 to i,
    // instead of subtracting it from the size, keeps short texts from wrapping below zero.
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
  // The parts are views into the text, but Tally keeps only numbers, so the text need not live
  // beyond this line.
  const Tally tally(PartsOf(change.before.Text()));
  return change.after.IsNull() && tally.IsFound() && tally.count >= tally.total;
}

// The text stays as it is, but for one stretch: ",ann", or with a tally that counts him "{2_ann:638},".
bool Signs(const FieldChange& change, Words) {
  // Both texts stay in variables, because the parts are views into them.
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
    // The count is the only old part that may change. With the new one in its place, the
    // comparison below finds nothing but the inserted stretch.
    before[tally.place] = after[tally.place];
  }

  // Finds where the texts part, skips as many parts as were added, and expects the rest of the old
  // text after them. From "1/5/{1_ann:638}," to "2/5/{1_ann:638},{2_bob:700}," the stretch is
  // "{2_bob:700},", and the words left of it are 2, bob and 700.
  const auto first = std::ranges::mismatch(before, after);
  const auto end = first.in2 + ptrdiff_t(after.size() - before.size());
  if (!std::equal(first.in1, before.end(), end, after.end())) return false;
  std::vector<std::string_view> words(first.in2, end);
  constexpr std::string_view kMarks = "{}_:,";
  std::erase_if(words, [&](std::string_view part) { return kMarks.find(part) != kMarks.npos; });
  // Signs other than kMarks are still among the words, so a stretch with a "/" in it fails here.
  if (!tally.IsFound()) return words == std::vector<std::string_view>{change.user};
  return words.size() == 3 && words[0] == Concat(tally.count + 1) && words[1] == change.user && IsNumber(words[2]) &&
         words[2].size() <= kMostDigits;
}

bool Writes(const FieldChange& change, Words beginning) {
  const std::string start = Strings::Replace(beginning[0], "{user}", change.user);
  if (!change.before.IsNull() || !change.after.Text().starts_with(start)) return false;
  // The new text is counted too, since this is the document after the change. If the beginning has
  // "{user}" in it, a player may have 5 such texts, and the sixth fails. Otherwise all players
  // share the limit of 20.
  return std::ranges::count_if(change.documentAfter.GetFields(), [&](const auto& field) {
           return field.second.Text().starts_with(start);
         }) <= (start == beginning[0] ? kMostTextsOfAKind : kMostTextsOfOne);
}

// The items of an object's lists, each with the name of its list before it.
std::optional<std::vector<std::pair<std::string, Json::Node>>> ItemsIn(const std::string& text) {
  std::vector<std::pair<std::string, Json::Node>> items;
  // An empty text is a record without items. Nullopt is for a text that isn't an object of lists.
  if (text.empty()) return items;
  const Json::Node record = Json::Parse(text);
  if (!record.IsObject()) return {};
  for (const Json::Node& list : record) {
    if (!list.IsList()) return {};
    for (const Json::Node& item : list) {
      // ListsHimself reads the first member of each item without a check, so an item must have
      // one.
      if (item.Size() == 0) return {};
      items.emplace_back(list.Key(), item);
    }
  }
  return items;
}

bool Names(const Json::Node& item, const std::string& user) {
  return std::ranges::any_of(item, [&](const Json::Node& member) { return member.IsText() && member.Text() == user; });
}

// Others' items stay, and new ones begin with his id; a request and a friend are all that he can be there. With a
// list for asking the others take him only where the document's own player has asked him.
bool ListsHimself(const FieldChange& change, Words asking) {
  constexpr ptrdiff_t kMostOfOne = 2;
  auto before = ItemsIn(change.before.Text());
  auto after = ItemsIn(change.after.Text());
  if (!before || !after) return false;
  const auto begins = [&](const auto& item) { return item.second.begin()->Text() == change.user; };
  // At most two items may begin with his id. If there were more before, they may stay, but their
  // number can't grow.
  if (std::ranges::count_if(*after, begins) > std::max(kMostOfOne, std::ranges::count_if(*before, begins)))
    return false;
  // Only the items from before the change show whether he was asked. One must be in the list
  // asking[0], begin with the document's id and name him.
  const bool isAsked = asking.empty() || std::ranges::any_of(*before, [&](const auto& item) {
                         return item.first == asking[0] && item.second.begin()->Text() == change.document.Id() &&
                                Names(item.second, change.user);
                       });
  const auto isWelcome = [&](const auto& item) {
    return begins(item) && (isAsked || item.first == asking[0]) && item.second.ToText().size() <= kLongestItem;
  };
  // Each item takes its equal out of `before`, so a doubled item finds only one and counts as new.
  // What is left in `before` at the end has been removed, and that is allowed only for items that
  // name him.
  for (const auto& item : *after) {
    const auto same = std::ranges::find(*before, item);
    if (same != before->end()) {
      before->erase(same);
    } else if (!isWelcome(item)) {
      return false;
    }
  }
  return std::ranges::all_of(*before, [&](const auto& gone) { return Names(gone.second, change.user); });
}

bool IsListed(const FieldChange& change, Words list, const std::string& id) {
  return std::ranges::count(FieldChanges::IdsIn(change.related(list[0], id, true)[list[1]]), change.document.Id()) > 0;
}

// It names the one whose list has this document, or nobody, once the list of the one before has it no longer.
bool Follows(const FieldChange& change, Words list) {
  const std::string id = change.after.Text();
  // From "t1" to "t2", the list of t1 must no longer have this document and that of t2 must have
  // it. From "t1" to an empty text, the first is enough.
  return !IsListed(change, list, change.before.Text()) && (id.empty() || IsListed(change, list, id));
}

// Of the two it is only the new one whose document belongs to this one.
bool Succeeds(const FieldChange& change, Words belonging) {
  // Here the other document names this one in a single text, not in a list as for Follows.
  const auto belongs = [&](const std::string& id) {
    return change.related(belonging[0], id, false)[belonging[1]].Text() == change.document.Id();
  };
  return !belongs(change.before.Text()) && belongs(change.after.Text());
}

// Longer ones first where one begins like another.
constexpr FieldChanges::Kind kKinds[] = {{"adds himself to list", 0, AddsHimselfToList},
                                         {"adds himself", 0, AddsHimself},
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
                                         {"lists himself by", 1, ListsHimself},
                                         {"lists himself", 0, ListsHimself},
                                         {"follows", 2, Follows},
                                         {"succeeds", 2, Succeeds}};

}  // namespace

const FieldChanges::Kind* FieldChanges::Take(std::vector<std::string>& words) {
  for (const Kind& kind : kKinds) {
    const std::vector<std::string> own = Strings::Split(kind.words, ' ');
    // The number of words must fit exactly, so "removes himself" isn't taken for "removes". Of
    // "removes but owner" only "owner" stays in `words`. If no kind fits, `words` is unchanged.
    if (words.size() != own.size() + kind.countMore || !std::equal(own.begin(), own.end(), words.begin())) continue;
    words.erase(words.begin(), words.begin() + ptrdiff_t(own.size()));
    return &kind;
  }
  return nullptr;
}

// The ids of a map are its keys. A text is split at commas and spaces, and copies are kept. "ann,
// bob" first becomes "ann,,bob", and the empty piece is dropped at the end.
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
