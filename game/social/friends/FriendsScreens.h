#pragma once

#include "engine/cloud/Deed.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/time/Routine.h"
#include "game/services/accounts/records/LBUserDetail.h"

// What the friends' screens do alike.
namespace FriendsScreens {

inline constexpr char kFailed[] = "Something Went Wrong! Please Try Again Later!";

// The words for what has become of a change; `done` are those for a success.
std::string ToastFor(const DeedAnswer& answer, const std::string& done);
// Starts the manager and waits for it, behind the loader. Takes no time when it is initialised.
Routine WaitForFriends(Ref<GameObject> loader);
void ShowAboutUser(const UserPtr& user);
// False unless he is a friend.
bool ShowChat(const std::string& userId);
// The small panels' motions. The second hides the panel at its end.
void PopIn(GameObject& panel);
void PopOut(GameObject& panel);

// The first of the rows that is switched off, else a new one.
template <class Row>
Row& UnusedRow(std::vector<Ref<Row>>& rows, const Template& row, GameObject& parent) {
  for (const Ref<Row>& made : rows) {
    if (!made->Object().IsActive()) return *made;
  }
  rows.emplace_back(row.Spawn<Row>(&parent))->Object().SetActive(false);
  return *rows.back();
}

template <class Row>
void HideRows(const std::vector<Ref<Row>>& rows, size_t first = 0) {
  for (size_t i = first; i < rows.size(); ++i) rows[i]->Object().SetActive(false);
}

}  // namespace FriendsScreens
