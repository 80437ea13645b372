#include "game/shell/localisation/TermStore.h"

#include <algorithm>
#include <optional>

#include "engine/app/ContentCheck.h"
#include "engine/files/ContentFiles.h"
#include "engine/objects/Fault.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Reading.h"

namespace {

PerApp<std::optional<TermStore>> shared;

constexpr std::pair<std::string_view, std::string_view> kBrackets[] = {
    {"[[", "]]"}, {"[CatName", "]"}, {"{", "}"}, {"<", ">"}};

std::string PlaceOf(const Json::Node& node) { return Concat(node.File(), ":", node.Line()); }

const std::string* TextIn(const TermStore::Term& term, const std::string& languageCode) {
  const std::string* const text = term.texts.Find(languageCode);
  return text && !text->empty() ? text : nullptr;
}

// "{0|move|moves}": which forms there are is the language's business.
bool IsChoiceOfForms(std::string_view mark) { return mark[0] == '{' && mark.find('|') != mark.npos; }

// The placeholders and tags of a text. Their order is the translator's business, and so are line breaks.
std::vector<std::string> MarksOf(std::string_view text) {
  std::vector<std::string> marks;
  for (const auto& [open, close] : kBrackets) {
    for (size_t at = text.find(open); at != text.npos; at = text.find(open, at + open.size())) {
      const size_t end = text.find(close, at);
      if (end != text.npos) marks.emplace_back(text.substr(at, end + close.size() - at));
    }
  }
  std::erase_if(marks, [](const std::string& mark) { return mark == "<br>" || IsChoiceOfForms(mark); });
  std::ranges::sort(marks);
  return marks;
}

// A term that is counted by a template's "repeat" stands for several; the first must be there.
std::string FirstOfRepeat(std::string_view key) {
  return Strings::Replace(Strings::Replace(key, "{i}", "0"), "{i+1}", "1");
}

constexpr std::string_view kFoldersWithLabels[] = {"/templates/", "/scenes/", "/collections/"};

const ContentRule kTermsAreComplete([](Reading&) {
  std::vector<std::string> codes;
  const Json::Node languages = ContentFiles::ReadJson("collections/Languages.json");
  for (const Json::Node& language : languages["LanguageList"]) codes.push_back(language["LanguageCode"].Text());
  std::ranges::for_each(TermStore::Get().Flaws(codes), Fault::Report);
});

const ContentRule kLabelsHaveTheirTerms([](const Json::Node& file, Reading&) {
  const auto isIn = [&](std::string_view folder) { return file.File().find(folder) != std::string_view::npos; };
  if (std::ranges::any_of(kFoldersWithLabels, isIn)) {
    std::ranges::for_each(TermStore::Get().UnknownTermsIn(file), Fault::Report);
  }
});

}  // namespace

const TermStore& TermStore::Get() {
  if (*shared) return **shared;
  TermStore& store = shared->emplace();
  for (const std::string& file : ContentFiles::List("terms", ".json")) store.Add(ContentFiles::ReadJson(file));
  return store;
}

void TermStore::Forget() { shared->reset(); }

void TermStore::Add(const Json::Node& file) {
  for (const Json::Node& entry : file) {
    Term term{entry.Key(), {}, PlaceOf(entry)};
    term.texts[kEnglish] = entry.Key();
    for (const Json::Node& text : entry) term.texts[text.Key()] = text.Text();
    const bool isNew = indexByKey.emplace(term.key, terms.size()).second;
    (isNew ? terms : repeats).push_back(std::move(term));
  }
}

const TermStore::Term* TermStore::Find(std::string_view key) const {
  const auto found = indexByKey.find(key);
  return found == indexByKey.end() ? nullptr : &terms[found->second];
}

const std::string* TermStore::TextOf(std::string_view key, const std::string& languageCode) const {
  const Term* const term = Find(key);
  return term ? TextIn(*term, languageCode) : nullptr;
}

std::vector<std::string> TermStore::Flaws(const std::vector<std::string>& languageCodes) const {
  std::vector<std::string> flaws;
  const auto report = [&](const Term& term, const auto&... what) {
    flaws.push_back(Concat(term.place, ": \"", term.key, "\" ", what...));
  };
  for (const Term& term : terms) {
    const std::vector<std::string> marks = MarksOf(*term.texts.Find(kEnglish));
    for (const std::string& code : languageCodes) {
      const std::string* const text = TextIn(term, code);
      if (!text) report(term, "lacks ", code);
      if (!text || MarksOf(*text) == marks) continue;
      report(term, "has other placeholders or tags in ", code, "; there must be ",
             marks.empty() ? "none" : Strings::Join(marks, " and "));
    }
  }
  for (const Term& repeat : repeats) {
    const Term& first = *Find(repeat.key);
    for (const auto& [code, text] : repeat.texts) {
      const std::string* const firstText = TextIn(first, code);
      if (!firstText || *firstText != text) report(repeat, "differs in ", code, " from ", first.place);
    }
  }
  return flaws;
}

std::vector<std::string> TermStore::UnknownTermsIn(const Json::Node& content) const {
  std::vector<std::string> unknown;
  const std::string& text = content.Text();
  if (text.size() > 1 && text[0] == '@' && text[1] != '@' && !Find(FirstOfRepeat(text.substr(1)))) {
    unknown.push_back(Concat(PlaceOf(content), ": \"", text, "\" ", WhyUnknown(text.substr(1))));
  }
  for (const Json::Node& part : content) std::ranges::move(UnknownTermsIn(part), std::back_inserter(unknown));
  return unknown;
}

void TermStore::Expect(const Json::Node& term, Reading& faults) const {
  if (!Find(term.Text())) faults.Complain(term, Concat("\"", term.Text(), "\" ", WhyUnknown(term.Text())));
}

std::string TermStore::WhyUnknown(std::string_view key) const {
  std::vector<std::string> known;
  for (const Term& term : terms) known.push_back(term.key);
  return Concat("is in no file of content/terms/", Strings::Suggestion(key, known));
}
