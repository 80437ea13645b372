#include "engine/cloud/KnownQuery.h"

#include <algorithm>

#include "engine/objects/Fault.h"
#include "engine/objects/Strings.h"

namespace {

constexpr std::pair<Is, const char*> kTests[] = {{Is::Equal, "="}, {Is::Above, ">"}, {Is::Contains, "has"}};

std::string TermOf(const DocumentSelection::Filter& filter) {
  const auto* const test = std::ranges::find(kTests, filter.test, &std::pair<Is, const char*>::first);
  return Concat(filter.field, " ", test == std::end(kTests) ? "?" : test->second);
}

// A database would have to look through all documents for any other, as no index holds it.
bool IsSimple(const DocumentSelection::Filter& filter) {
  const bool isText =
      filter.value.GetKind() == FieldValue::Kind::Text && filter.value.Text().find('\0') == std::string::npos;
  return filter.value.IsNumber() || (isText && filter.test != Is::Above);
}

std::string TermOf(const DocumentSelection::Key& key) {
  return Concat(key.field, key.direction == Sorted::Up ? " up" : " down");
}

}  // namespace

KnownQuery::KnownQuery(const Json::Node& text) {
  const std::string& written = text.Text();
  const size_t space = written.rfind(' ');
  const size_t number = space == written.npos ? 0 : space + 1;
  most = size_t(std::max(Json::Node(written.substr(number)).Int(), 0));
  for (const std::string& term : Strings::Split(written.substr(0, number), ','))
    terms.emplace_back(Strings::Trim(term));
  std::erase(terms, "");
  if (most == 0) Fault::Report(Concat(text.File(), ":", text.Line(), ": \"", written, "\" has no limit"));
}

bool KnownQuery::Is(const DocumentSelection& asked) const {
  std::vector<std::string> askedTerms;
  for (const DocumentSelection::Filter& filter : asked.filters) askedTerms.push_back(TermOf(filter));
  for (const DocumentSelection::Key& key : asked.order) askedTerms.push_back(TermOf(key));
  return most > 0 && terms == askedTerms && std::ranges::all_of(asked.filters, IsSimple);
}

DocumentSelection KnownQuery::Limited(DocumentSelection asked) const {
  if (asked.order.empty()) {
    asked.newest = most;
  } else {
    asked.limit = std::min(asked.limit.value_or(most), most);
  }
  return asked;
}
