#pragma once

#include "engine/objects/Component.h"
#include "game/services/accounts/records/TeamDetail.h"

class List;

// The base of the lists that show teams to join.
class TeamRows : public Component {
 public:
  static void Describe(Description<TeamRows>& type);

  int GetItemCount() const { return int(_contactList.size()); }
  void SetCell(GameObject& cell, int index);
  // Puts the highest score first.
  void SortList();

  std::vector<TeamPtr> _contactList;
  int _dataLength = 0;

 protected:
  void Recount();
  void Reload(bool keepPlace = false);

  Ref<List> _recyclableScrollRect;
  Ref<GameObject> NoRecordFoundText;

 private:
  bool isSource = false;
};
