/*
 * Turns a record into JSON and back. Both directions go through ForEachEntry, so the names and
 * their order are written down once, and a new field has to be added only there.
 */
#include "game/devtools/runner/LevelStatusRecord.h"

#include "engine/objects/Strings.h"

namespace {

// Calls `visit` for each field and its name, in the order in which the file has them.
void ForEachEntry(auto& record, auto visit) {
  // These spellings are part of the file format. Changing one would make the field unreadable in
  // files that already exist. The number of names must match `kSlots`, because the index runs over
  // both arrays.
  constexpr const char* kOrdinals[] = {"First", "Second",  "Third",   "Fourth", "Fifth",
                                       "Sixth", "Seventh", "Eightth", "Nineth", "Tenth"};
  visit("LevelNo", record.LevelNo);
  visit("TotalMoves", record.TotalMoves);
  for (size_t slot = 0; slot < std::size(kOrdinals); ++slot) {
    visit(Concat(kOrdinals[slot], "RemainingMoves"), record.RemainingMoves[slot]);
  }
  for (size_t slot = 0; slot < std::size(kOrdinals); ++slot) {
    visit(Concat("TargetRemaining", slot + 1, "Try"), record.TargetRemaining[slot]);
  }
  visit("IsFailedEvenAfter3Chance", record.IsFailedEvenAfter3Chance);
  visit("ExtraChanceCount", record.ExtraChanceCount);
  visit("Result", record.Result);
}

}  // namespace

LevelStatusRecord LevelStatusRecord::FromJson(const Json::Node& node) {
  LevelStatusRecord record;
  ForEachEntry(record, [&](const std::string& name, Entry& entry) { entry = node[name].AsText(); });
  return record;
}

Json::Node LevelStatusRecord::ToJson() const {
  Json::Node node = Json::Node::Object();
  ForEachEntry(*this, [&](const std::string& name, const Entry& entry) {
    // A field that was not set still gets its name, with an empty node, so all records have the
    // same set of names.
    node.Set(name, entry ? Json::Node(*entry) : Json::Node());
  });
  return node;
}
