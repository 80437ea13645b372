#include "game/shell/localisation/TermStore.h"

#include <algorithm>
#include <map>

#include "engine/app/ContentCheck.h"
#include "engine/files/ContentFiles.h"
#include "engine/objects/Fault.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Reading.h"

namespace {

PerApp<std::map<std::string, TermStore>> shared;

// If a template repeats a part, one text key stands for several: "day{i+1}" means "day1", "day2" and so on. Returns the
// first of them, which must exist.
std::string FirstOfRepeat(std::string_view key) {
  return Strings::Replace(Strings::Replace(key, "{i}", "0"), "{i+1}", "1");
}

constexpr std::string_view kFoldersWithLabels[] = {"/templates/", "/scenes/", "/collections/", "/settings/", "/clips/"};
// These fields contain text keys without "@". Some of these keys are plain English texts.
constexpr std::string_view kTermKeys[] = {"displayName", "spinnerName", "chestTitle", "ClaimDescription"};
// These fields contain the names of products in the app store. They look like text keys, but aren't.
constexpr std::string_view kProductKeys[] = {"id", "product", "IAP_ID_Android", "IAP_ID_IOS"};

// Whether a text without "@" is probably a text key. For example, "hunt.propeller" is one if other keys begin with
// "hunt.".
bool LooksLikeATerm(const Json::Node& content, const std::vector<TermStore::Term>& terms) {
  const std::string& text = content.Text();
  if (std::ranges::count(kTermKeys, content.Key()) > 0) return !text.empty();
  const size_t family = text.find('.') + 1;
  const auto belongs = [](char letter) { return std::isalnum(letter) || letter == '.' || letter == '_'; };
  if (family < 2 || family == text.size() || !std::ranges::all_of(text, belongs)) return false;
  return std::ranges::count(kProductKeys, content.Key()) == 0 &&
         std::ranges::any_of(terms, [&](const auto& term) { return term.key.starts_with(text.substr(0, family)); });
}

const ContentRule kLabelsHaveTheirTerms([](const Json::Node& file, Reading&) {
  const auto isIn = [&](std::string_view folder) { return file.File().find(folder) != std::string_view::npos; };
  if (std::ranges::any_of(kFoldersWithLabels, isIn)) {
    std::ranges::for_each(TermStore::Get().UnknownTermsIn(file), Fault::Report);
  }
});

}  // namespace

const TermStore& TermStore::Get(const std::string& languageCode) {
  if (const auto known = shared->find(languageCode); known != shared->end()) return known->second;
  const bool isEnglish = languageCode == kEnglish;
  if (!isEnglish) std::erase_if(*shared, [](const auto& entry) { return entry.first != kEnglish; });
  TermStore& store = (*shared)[languageCode];
  const std::string folder = isEnglish ? "terms" : Concat("languages/", languageCode, "/terms");
  for (const std::string& file : ContentFiles::List(folder, ".json")) store.Add(ContentFiles::ReadJson(file));
  return store;
}

void TermStore::Forget() { shared->clear(); }

void TermStore::Add(const Json::Node& file) {
  for (const Json::Node& entry : file) {
    if (indexByKey.emplace(entry.Key(), terms.size()).second) terms.push_back({entry.Key(), entry.Text()});
  }
}

const std::string* TermStore::Find(std::string_view key) const {
  const auto found = indexByKey.find(key);
  return found == indexByKey.end() ? nullptr : &terms[found->second].text;
}

std::vector<std::string> TermStore::UnknownTermsIn(const Json::Node& content) const {
  std::vector<std::string> unknown;
  const std::string& text = content.Text();
  const bool isLabel = text.size() > 1 && text[0] == '@' && text[1] != '@';
  const std::string key = FirstOfRepeat(text.substr(isLabel));
  const std::string* const found = Find(key);
  const auto report = [&](const std::string& why) {
    unknown.push_back(Concat(content.File(), ":", content.Line(), ": \"", text, "\" ", why));
  };
  if (!found && (isLabel || LooksLikeATerm(content, terms))) report(WhyUnknown(key));
  if (found && isLabel && found->find("{0") != found->npos) report("has places that only code can fill");
  for (const Json::Node& part : content) std::ranges::move(UnknownTermsIn(part), std::back_inserter(unknown));
  return unknown;
}

void TermStore::CheckTerm(const Json::Node& term, Reading& faults) const {
  if (!Find(term.Text())) faults.Complain(term, Concat("\"", term.Text(), "\" ", WhyUnknown(term.Text())));
}

std::string TermStore::WhyUnknown(std::string_view key) const {
  std::vector<std::string> known;
  for (const Term& term : terms) known.push_back(term.key);
  return Concat("is in no file of content/terms/", Strings::Suggestion(key, known));
}
