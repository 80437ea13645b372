#include "game/social/teams/TeamRows.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/List.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/social/teams/JoinTeam_LBTeamDetail.h"

void TeamRows::Describe(Description<TeamRows>& type) {
  type.Field("_recyclableScrollRect", &TeamRows::_recyclableScrollRect)
      .Field("NoRecordFoundText", &TeamRows::NoRecordFoundText);
}

void TeamRows::SetCell(GameObject& cell, int index) {
  cell.Get<JoinTeam_LBTeamDetail>()->SetData(_contactList[index], index);
}

void TeamRows::SortList() {
  std::ranges::stable_sort(_contactList, AllTeams::IsAhead);
  Recount();
}

void TeamRows::Recount() {
  _dataLength = GetItemCount();
  NoRecordFoundText->SetActive(_contactList.empty());
}

void TeamRows::Reload(bool keepPlace) {
  if (std::exchange(isSource, true)) return _recyclableScrollRect->Reload(keepPlace ? List::KeepPlace : List::ToStart);
  _recyclableScrollRect->SetSource({.count = [this] { return GetItemCount(); },
                                    .fill = [this](GameObject& cell, int index) { SetCell(cell, index); }});
}
