/*
 * Works out in memory which documents a selection returns, and checks that paths and field names
 * are well formed. Pick runs the other parts in a fixed order: it drops what Fits rejects, keeps
 * the most recently changed if there is a recentLimit, sorts with IsBefore and then cuts to the
 * limit. Cutting to the limit before sorting would keep arbitrary documents. A field must exist to
 * pass a filter or an order, so a document without it drops out even for Unequal.
 */
#include "engine/cloud/DocumentSelection.h"

#include <algorithm>

#include "engine/objects/Strings.h"

namespace {

bool HasField(const Document& document, std::string_view field) { return field == kDocumentId || document.Has(field); }

FieldValue FieldOf(const Document& document, std::string_view field) {
  return field == kDocumentId ? FieldValue(document.Id()) : document[field];
}

// Shorter ids come first, so that numbers are in order: "9" before "10".
std::weak_ordering Compare(const Document& a, const Document& b, const std::string& field) {
  if (field != kDocumentId) return FieldOf(a, field) <=> FieldOf(b, field);
  // Compares whole paths. In one collection they share everything before the id, so the longer
  // path is the one with the longer id.
  return std::pair(a.path.size(), a.path) <=> std::pair(b.path.size(), b.path);
}

bool Holds(const FieldValue& field, Is test, const FieldValue& value) {
  // Two numbers can be compared even if their kinds differ. Equal and Unequal do without this
  // check.
  const bool comparable = field.GetKind() == value.GetKind() || (field.IsNumber() && value.IsNumber());
  switch (test) {
    case Is::Equal: return field == value;
    case Is::Unequal: return field != value;
    case Is::Contains: return field.Contains(value);
    case Is::OneOf: return value.Contains(field);
    case Is::Above: return comparable && field > value;
    case Is::AtLeast: return comparable && field >= value;
    case Is::Below: return comparable && field < value;
    case Is::AtMost: return comparable && field <= value;
  }
  return false;
}

constexpr size_t kLongestName = 1000;

// Returns 0 for an invalid path.
size_t CountParts(std::string_view path) {
  // As a signed char, a byte of a non-ASCII letter could be negative and would pass for a control
  // character.
  if (path.size() > kLongestName || std::ranges::any_of(path, [](unsigned char c) { return c < ' '; })) return 0;
  const std::vector<std::string> parts = Strings::Split(path, '/');
  const auto isBad = [](const std::string& part) { return part.empty() || part == "." || part == ".."; };
  return std::ranges::any_of(parts, isBad) ? 0 : parts.size();
}

}  // namespace

DocumentSelection DocumentSelection::Of(const std::string& documentPath) {
  const Document named{.path = documentPath};
  return {.collection = named.Collection(), .id = named.Id()};
}

bool DocumentSelection::Fits(const Document& document) const {
  const auto passes = [&](const Filter& filter) {
    return HasField(document, filter.field) && Holds(FieldOf(document, filter.field), filter.test, filter.value);
  };
  return document.IsFound() && std::ranges::all_of(filters, passes) &&
         std::ranges::all_of(order, [&](const Key& key) { return HasField(document, key.field); });
}

bool DocumentSelection::IsBefore(const Document& a, const Document& b) const {
  for (const Key& key : order) {
    const std::weak_ordering relation = Compare(a, b, key.field);
    if (relation != 0) return key.direction == Sorted::Up ? relation < 0 : relation > 0;
  }
  // Documents that tie on all keys still get a fixed order.
  return a.path < b.path;
}

std::vector<Document> DocumentSelection::Pick(std::vector<Document> documents) const {
  std::erase_if(documents, [this](const Document& document) { return !Fits(document); });
  if (recentLimit && documents.size() > *recentLimit) {
    // Moves the highest versions to the front, but in no particular order. The sort below is still
    // needed.
    std::ranges::nth_element(documents, documents.begin() + ptrdiff_t(*recentLimit), std::greater(),
                             &Document::version);
    documents.resize(*recentLimit);
  }
  std::ranges::sort(documents, [this](const Document& a, const Document& b) { return IsBefore(a, b); });
  if (limit && documents.size() > *limit) documents.resize(*limit);
  return documents;
}

bool IsDocumentPath(std::string_view path) {
  const size_t parts = CountParts(path);
  return parts > 0 && parts % 2 == 0;
}

// An invalid path has 0 parts. As 0 is even, it fails here by itself, while IsDocumentPath has to
// exclude it.
bool IsCollectionPath(std::string_view path) { return CountParts(path) % 2 == 1; }

// The slash is allowed, so kDocumentId passes as a name too.
bool IsFieldName(std::string_view name) {
  return name.size() <= kLongestName && name.find_first_of("'\";\\") == name.npos &&
         std::ranges::none_of(name, [](unsigned char c) { return c < ' '; });
}
