#include "engine/cloud/Deed.h"

#include <algorithm>

namespace {

using Kinds = std::map<std::string, DeedKind::Function, std::less<>>;

Kinds& AllKinds() {
  static Kinds kinds;
  return kinds;
}

}  // namespace

DeedKind::DeedKind(const char* name, Function function) : name(name) { AllKinds().emplace(name, function); }

DeedKind::Function DeedKind::Find(std::string_view name) {
  const auto found = AllKinds().find(name);
  return found == AllKinds().end() ? nullptr : found->second;
}

std::vector<std::string> DeedKind::Names() {
  std::vector<std::string> names;
  for (const auto& [name, function] : AllKinds()) names.push_back(name);
  return names;
}

Deed::Outcome Deed::Do(const DeedCall& call, Source source) {
  Deed deed(call, std::move(source));
  DocumentCommit& commit = deed.outcome.commit;
  commit = {.serverTime = call.now, .sender = call.sender, .number = call.number, .isDeed = true};
  try {
    const DeedKind::Function function = DeedKind::Find(call.name);
    deed.Require(function != nullptr, "unknown");
    function(deed);
  } catch (const Refusal&) {
    commit.writes.clear();
    commit.isGivenUp = true;
  }
  return std::move(deed.outcome);
}

const FieldValue& Deed::operator[](std::string_view argument) const {
  static const FieldValue kNone;
  const auto given = call.arguments.find(argument);
  return given == call.arguments.end() ? kNone : given->second;
}

void Deed::Prefetch(const std::vector<std::string>& paths) {
  std::vector<std::string> unknown;
  for (const std::string& path : paths) {
    if (IsDocumentPath(path) && known.try_emplace(path, Document{.path = path}).second) unknown.push_back(path);
  }
  if (unknown.empty()) return;
  for (Document& document : source.at(unknown)) known[document.path] = document;
  for (const std::string& path : unknown) outcome.commit.expected[path] = known[path].version;
}

Document Deed::Get(const std::string& path) {
  Prefetch({path});
  const auto found = known.find(path);
  return found == known.end() ? Document{.path = path} : found->second;
}

// Reads the document first, even if the deed has not asked for it. The commit then expects the version that was read.
// Otherwise the stored result could differ from the one that the deed has seen.
void Deed::Write(DocumentWrite write) {
  Prefetch({write.path});
  const auto before = known.find(write.path);
  Require(before != known.end(), "unknown");
  std::optional<Document> after = write.ApplyTo(before->second, call.now);
  Require(after.has_value(), "gone");
  before->second = std::move(*after);
  outcome.commit.writes.push_back(std::move(write));
}

void Deed::Refuse(std::string_view why) {
  AddToAnswer("why", why);
  throw Refusal();
}
