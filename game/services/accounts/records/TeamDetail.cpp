/*
 * Converts a team's record to and from the fields of its cloud document, and into a line of text.
 * One table pairs each key with a member, and the constructor, ToDictionary and ToString all loop
 * over it, so a field added to the table takes part in all three.
 */
#include "game/services/accounts/records/TeamDetail.h"

#include "engine/objects/Strings.h"
#include "game/services/accounts/records/RecordFields.h"

namespace {

// The order matters at the end: ToString cuts off the last two entries, so a new field belongs
// above LastUpdateTime.
constexpr RecordField<TeamDetail> kTeamFields[] = {
    {TeamDetail::TeamID_Path, &TeamDetail::TeamID},
    {TeamDetail::Leader_Path, &TeamDetail::Leader},
    {TeamDetail::TeamName_Path, &TeamDetail::TeamName},
    {TeamDetail::TeamDESC_Path, &TeamDetail::TeamDESC},
    {TeamDetail::Member_Path, &TeamDetail::Member},
    {TeamDetail::Country_Path, &TeamDetail::Country},
    {TeamDetail::TeamIcon_Path, &TeamDetail::TeamIcon},
    {TeamDetail::TeamType_Path, &TeamDetail::TeamType},
    {TeamDetail::TeamScore_Path, &TeamDetail::TeamScore},
    {TeamDetail::RequiredLevel_Path, &TeamDetail::RequiredLevel},
    {TeamDetail::Help_Path, &TeamDetail::Help},
    {TeamDetail::TeamRequest_Path, &TeamDetail::TeamRequest},
    {TeamDetail::TeamUserIDs_Path, &TeamDetail::TeamUserIDs},
    {TeamDetail::TrmScore_Path, &TeamDetail::TrmScore},
    {TeamDetail::CoLeader_Path, &TeamDetail::CoLeader},
    {TeamDetail::LastUpdateTime_Path, &TeamDetail::LastUpdateTime},
    {TeamDetail::FormerUserIDs_Path, &TeamDetail::FormerUserIDs},
};

}  // namespace

// Country and TeamType start empty here instead of with the defaults of their declarations, so a
// document without these keys, or with null in them, leaves them empty.
TeamDetail::TeamDetail(const Fields& document, std::string teamId) : TeamID(std::move(teamId)), Country(), TeamType() {
  for (const RecordField<TeamDetail>& field : kTeamFields) {
    const auto entry = document.find(field.key);
    if (entry == document.end() || entry->second.IsNull()) continue;
    field.Read(*this, entry->second);
    // A key that is present but yields no text does get the default: an empty stored country is
    // read as "India".
    if (entry->first == Country_Path && Country.empty()) Country = kUsualCountry;
    if (entry->first == TeamType_Path && TeamType.empty()) TeamType = kUsualType;
  }
}

Fields TeamDetail::ToDictionary() const {
  Fields fields;
  for (const RecordField<TeamDetail>& field : kTeamFields) fields[field.key] = field.Write(*this);
  // Documents have this field only once a member has left the team.
  if (FormerUserIDs.empty()) fields.erase(FormerUserIDs_Path);
  return fields;
}

std::string TeamDetail::ToString() const {
  std::vector<std::string> parts;
  for (const RecordField<TeamDetail>& field : kTeamFields)
    parts.push_back(Concat(field.key, ": ", field.Write(*this).Text()));
  // Leaves out LastUpdateTime and FormerUserIDs.
  parts.resize(parts.size() - 2);
  return Strings::Join(parts, ", ");
}
