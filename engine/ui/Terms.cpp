#include "engine/ui/Terms.h"

#include "engine/draw/text/SanitizePlayerText.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "engine/run/Device.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"

namespace {

struct State : Tracked {
  Handle lookupOwner;
  Terms::Lookup lookup;
  std::string language = Device::Current().language;
};
PerApp<State> state;

std::optional<Terms::Found> LookUp(std::string_view term) {
  std::optional<Terms::Found> found;
  if (state->lookupOwner && state->lookup) Fault::Guard("Terms", "lookup", [&] { found = state->lookup(term); });
  return found;
}

// Turns "{0}" into "{0:n0}" for whole numbers, which sets the thousands apart, as in "1,200". Labels without a text key
// write numbers in the same way.
std::string WithGroups(std::string text, const std::vector<FormatValue>& arguments) {
  for (size_t i = 0; i < arguments.size(); ++i) {
    if (std::holds_alternative<int64_t>(arguments[i].value))
      text = Strings::Replace(text, Concat("{", i, "}"), Concat("{", i, ":n0}"));
  }
  return text;
}

}  // namespace

Event<> Terms::OnChanged;

void Terms::SetLookup(Owner owner, Lookup lookup) {
  state->lookupOwner = owner;
  state->lookup = std::move(lookup);
  Changed();
}

void Terms::SetLookup(Lookup lookup) { SetLookup(&*state, std::move(lookup)); }

void Terms::SetLanguage(std::string_view language) {
  if (state->language != language) Theme::Forget();
  state->language = language;
  Changed();
}

const std::string& Terms::Language() { return state->language; }

std::string Terms::Get(std::string_view term) { return Get(term, {}); }

std::string Terms::Get(std::string_view term, const std::vector<FormatValue>& arguments) {
  const Found found = LookUp(term).value_or(std::string(term));
  if (arguments.empty()) return found.text;
  std::vector<FormatValue> values = arguments;
  for (FormatValue& value : values) {
    if (auto* const text = std::get_if<std::string>(&value.value)) *text = IsolateName(std::move(*text));
  }
  return FormatList(WithGroups(Plurals::Choose(found.text, arguments, found.plurals), arguments), values,
                    NumberSigns::Local());
}

bool Terms::Has(std::string_view term) { return LookUp(term).has_value(); }

std::string Terms::Resolve(std::string_view text) {
  if (text.size() < 2 || text[0] != '@') return std::string(text);
  return text[1] == '@' ? std::string(text.substr(1)) : Get(text.substr(1));
}

void Terms::Changed() {
  for (Text* const text : Scenes::FindAll<Text>(true)) text->Refresh();
  OnChanged.Raise();
}
