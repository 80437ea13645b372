#include "engine/cloud/AllowedQuery.h"

#include <algorithm>
#include <set>

#include "engine/objects/Fault.h"
#include "engine/objects/Strings.h"

namespace {

constexpr std::pair<Is, const char*> kTests[] = {
    {Is::Equal, "="}, {Is::Above, ">"}, {Is::Contains, "has"}, {Is::OneOf, "in"}};
constexpr size_t kMaxPlaces = 100;

std::string TermOf(const DocumentSelection::Filter& filter) {
  const auto* const test = std::ranges::find(kTests, filter.test, &std::pair<Is, const char*>::first);
  return Concat(filter.field, " ", test == std::end(kTests) ? "?" : test->second);
}

// Whether an index can find the filter's value. For any other filter, a database would have to look through all
// documents.
bool IsSimple(const DocumentSelection::Filter& filter) {
  if (filter.test == Is::OneOf) return filter.field == kDocumentId && filter.value.Items().size() <= kMaxPlaces;
  const bool isText =
      filter.value.GetKind() == FieldValue::Kind::Text && filter.value.Text().find('\0') == std::string::npos;
  return filter.value.IsNumber() || (isText && filter.test != Is::Above);
}

std::string TermOf(const DocumentSelection::Key& key) {
  return Concat(key.field, key.direction == Sorted::Up ? " up" : " down");
}

}  // namespace

std::optional<std::vector<std::string>> PathsOfIdQuery(const DocumentSelection& asked) {
  if (asked.filters.size() != 1 || !asked.order.empty()) return {};
  const auto& [field, test, ids] = asked.filters.front();
  if (field != kDocumentId || test != Is::OneOf || ids.Items().size() > kMaxPlaces) return {};
  // A set, because an id can be in the list twice, and returning a long document twice would be a waste.
  std::set<std::string> places;
  for (const FieldValue& id : ids.Items()) {
    const std::string place = Concat(asked.collection, "/", id.Text());
    // Skip ids that contain "/", because they would lead to another collection.
    if (id.Text().find('/') == std::string::npos && IsDocumentPath(place)) places.insert(place);
  }
  return std::vector(places.begin(), places.end());
}

AllowedQuery::AllowedQuery(const Json::Node& text) {
  constexpr std::string_view kFirst = " first";
  std::string written = text.Text();
  takesFirst = written.ends_with(kFirst);
  if (takesFirst) written.resize(written.size() - kFirst.size());
  const size_t space = written.rfind(' ');
  const size_t number = space == written.npos ? 0 : space + 1;
  most = size_t(std::max(Json::Node(written.substr(number)).Int(), 0));
  for (const std::string& term : Strings::Split(written.substr(0, number), ','))
    terms.emplace_back(Strings::Trim(term));
  std::erase(terms, "");
  if (most == 0) Fault::Report(Concat(text.File(), ":", text.Line(), ": \"", written, "\" has no limit"));
}

bool AllowedQuery::Is(const DocumentSelection& asked) const {
  std::vector<std::string> askedTerms;
  for (const DocumentSelection::Filter& filter : asked.filters) askedTerms.push_back(TermOf(filter));
  for (const DocumentSelection::Key& key : asked.order) askedTerms.push_back(TermOf(key));
  return most > 0 && terms == askedTerms && std::ranges::all_of(asked.filters, IsSimple);
}

bool AllowedQuery::HasOrder() const {
  return std::ranges::any_of(terms,
                             [](const std::string& term) { return term.ends_with(" up") || term.ends_with(" down"); });
}

DocumentSelection AllowedQuery::Limited(DocumentSelection asked) const {
  if (takesFirst) asked.order = {{std::string(kDocumentId), Sorted::Up}};
  if (asked.order.empty()) {
    asked.recentLimit = most;
  } else {
    asked.limit = std::min(asked.limit.value_or(most), most);
  }
  return asked;
}
