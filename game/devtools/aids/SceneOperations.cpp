/*
 * Turns two lines of text into a call on a live component. Run reads the operation, looks for a
 * running component of the type before the dot, converts the fields with FieldsOf and writes them
 * into the component. The call comes last, so a problem found in an earlier step is returned as
 * text and the operation is not executed.
 */
#include "game/devtools/aids/SceneOperations.h"

#include <algorithm>
#include <cctype>

#include "engine/objects/Calls.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"

namespace {

// Accepts "userId=57", but not "=5", which has no name, nor "a-b=1", whose name contains another
// character than letters, digits and underscores. Such words become part of the value before them.
bool BeginsField(std::string_view word) {
  const size_t equals = word.find('=');
  return equals != word.npos && equals > 0 &&
         std::ranges::all_of(word.substr(0, equals), [](char c) { return std::isalnum(c) || c == '_'; });
}

// Splits a text like "userId=57 name=Ann Lee" into names and values. A value ends where the next "name=" begins. Words
// before the first "name=" get an empty name.
std::vector<std::pair<std::string, std::string>> FieldsOf(std::string_view text) {
  std::vector<std::pair<std::string, std::string>> fields;
  if (Strings::Trim(text).empty()) return fields;
  for (const std::string& word : Strings::Split(Strings::Trim(text), ' ')) {
    if (BeginsField(word)) {
      const size_t equals = word.find('=');
      fields.emplace_back(word.substr(0, equals), word.substr(equals + 1));
    } else if (fields.empty()) {
      // Run recognises the empty name and rejects the input.
      fields.emplace_back("", word);
    } else {
      // Puts back the blank that the split removed: "name=Ann Lee" arrives as "name=Ann" and "Lee"
      // and ends as the value "Ann Lee".
      fields.back().second += " " + word;
    }
  }
  return fields;
}

}  // namespace

std::string SceneOperations::Run(const std::string& operation, const std::string& fields) {
  Reading reading(Reading::Strict);
  const std::vector<AuthoredCall> calls = AuthoredCall::Read(Json::Node(operation), reading);
  if (calls.empty()) return reading.Problems().front();
  const std::string type = operation.substr(0, operation.find('.'));
  const std::vector<Component*> all = Scenes::FindAll<Component>();
  // Takes the first match. IsA also accepts a component whose class derives from the named type.
  const auto found = std::ranges::find_if(
      all, [&](const Component* component) { return component->IsRunning() && component->Type().IsA(type); });
  if (found == all.end()) return Concat("no ", type, " is running here; open its screen first");
  // The values are collected first and then read into the component in one step. The cast to void*
  // yields the address of the complete object rather than that of its Component part.
  Json::Node values = Json::Node::Object();
  for (const auto& [name, text] : FieldsOf(fields)) {
    if (name.empty()) return "the fields must read like userId=57 addScoreForUser=5";
    // Lists and records are parsed as JSON. Other values stay text, so "57" is passed on as a
    // string.
    const bool isWhole = text.starts_with('{') || text.starts_with('[');
    values.Append(name, isWhole ? Json::Parse(text) : Json::Node(text));
    if (isWhole && !Json::Error().empty()) return Concat(name, ": ", Json::Error());
  }
  (*found)->Type().Read(dynamic_cast<void*>(*found), values, reading);
  if (!reading.Problems().empty()) return reading.Problems().front();
  calls.front().Call({});
  return {};
}
