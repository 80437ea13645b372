#include "tools/driver/Script.h"

#include <map>

#include "engine/json/Node.h"
#include "engine/objects/Fault.h"
#include "engine/objects/Strings.h"
#include "tools/driver/Game.h"

namespace {

struct KnownVerb {
  std::string usage;
  Script::Verb verb;
};

std::map<std::string, KnownVerb, std::less<>>& Verbs() {
  static std::map<std::string, KnownVerb, std::less<>> verbs;
  return verbs;
}

std::map<std::string, Script::Condition, std::less<>>& Conditions() {
  static std::map<std::string, Script::Condition, std::less<>> conditions;
  return conditions;
}

std::optional<double> ParseNumber(std::string_view text) {
  const std::optional<double> number = Json::Node(text.starts_with('+') ? text.substr(1) : text).AsReal();
  return number && std::isfinite(*number) ? number : std::nullopt;
}

std::optional<Vec2> ParsePair(std::string_view text) {
  const size_t comma = text.find(',');
  if (comma == text.npos) return std::nullopt;
  const std::optional<double> x = ParseNumber(text.substr(0, comma));
  const std::optional<double> y = ParseNumber(text.substr(comma + 1));
  return x && y ? std::optional(Vec2(float(*x), float(*y))) : std::nullopt;
}

// Takes a quoted text from the front of `rest`, and returns it without its quotes.
std::string TakeQuoted(std::string_view& rest) {
  std::string text;
  for (size_t i = 1; i < rest.size(); ++i) {
    if (rest[i] == '"') {
      rest.remove_prefix(i + 1);
      return text;
    }
    const bool escaped = rest[i] == '\\' && i + 1 < rest.size();
    if (escaped) ++i;
    text += escaped && rest[i] == 'n' ? '\n' : rest[i];
  }
  throw DriverFailure("a quote is not closed");
}

Script::Outcome Say(bool ok, const std::string& text, const std::string& details = {}) {
  return {ok, Concat(details, ok ? "ok" : "no", text.empty() ? "" : " ", Strings::Replace(text, "\n", "\\n"), "\n")};
}

Script::Answer Perform(Game& game, std::string_view line) {
  Words words(line);
  const std::string name = words.Word();
  const auto known = Verbs().find(name);
  if (known == Verbs().end()) {
    std::vector<std::string> names;
    for (const auto& [other, verb] : Verbs()) names.push_back(other);
    throw DriverFailure(Concat("there is no verb \"", name, "\"; the verbs are: ", Strings::Join(names, ", ")));
  }
  try {
    return known->second.verb(game, words);
  } catch (const Script::Misused&) {
    throw DriverFailure("usage: " + known->second.usage);
  }
}

}  // namespace

Words::Words(std::string_view line) : whole(Strings::Trim(line)) {
  for (line = whole; !line.empty(); line = Strings::Trim(line)) {
    const size_t place = line.data() - whole.data();
    if (line.front() == '"') {
      words.push_back({TakeQuoted(line), true, place});
      continue;
    }
    const std::string_view word = line.substr(0, line.find_first_of(" \t"));
    words.push_back({std::string(word), false, place});
    line.remove_prefix(word.size());
  }
}

bool Words::NextIsPair() const { return !IsEmpty() && !NextIsQuoted() && ParsePair(words[next].text); }

bool Words::Take(std::string_view word) {
  const bool fits = !IsEmpty() && !NextIsQuoted() && words[next].text == word;
  next += fits;
  return fits;
}

std::string Words::Word() {
  if (IsEmpty()) throw Script::Misused();
  return words[next++].text;
}

std::string Words::Rest() {
  const size_t place = IsEmpty() ? whole.size() : words[next].place;
  next = words.size();
  return whole.substr(place);
}

double Words::Number() {
  const std::optional<double> number = ParseNumber(Word());
  if (!number) throw Script::Misused();
  return *number;
}

Vec2 Words::Pair() {
  const std::optional<Vec2> pair = ParsePair(Word());
  if (!pair) throw Script::Misused();
  return *pair;
}

void Words::End() const {
  if (!IsEmpty()) throw Script::Misused();
}

bool Script::AddVerb(std::string usage, Verb verb) {
  std::string name = usage.substr(0, usage.find(' '));
  return Verbs().emplace(std::move(name), KnownVerb{std::move(usage), std::move(verb)}).second;
}

bool Script::AddCondition(std::string word, Condition condition) {
  return Conditions().emplace(std::move(word), std::move(condition)).second;
}

const Script::Condition* Script::FindCondition(std::string_view word) {
  const auto found = Conditions().find(word);
  return found == Conditions().end() ? nullptr : &found->second;
}

Script::Outcome Script::Run(Game& game, std::string_view line) {
  line = Strings::Trim(line);
  if (line.empty() || line.starts_with('#')) return {};
  try {
    const size_t faults = Fault::All().size();
    const Answer answer = Perform(game, line);
    if (Fault::All().size() > faults) return Say(false, "fault: " + Fault::All()[faults], answer.details);
    return Say(true, answer.text, answer.details);
  } catch (const DriverFailure& failure) {
    return Say(false, failure.what(), failure.seen);
  } catch (const std::exception& error) {
    return Say(false, error.what());
  }
}
