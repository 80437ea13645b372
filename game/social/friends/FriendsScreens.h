#pragma once

#include "engine/cloud/Deed.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/time/Routine.h"
#include "game/services/accounts/records/LBUserDetail.h"

// Functions that several screens about friends share.
namespace FriendsScreens {

inline constexpr char kFailed[] = "Something Went Wrong! Please Try Again Later!";

// Returns the toast's text for the answer to a change of friends or requests. `done` is the text for a success.
std::string ToastFor(const DeedAnswer& answer, const std::string& done);
// Waits until GameFriendsManager is initialised, and starts it if necessary. Shows `loader` meanwhile, but doesn't hide
// it afterwards.
Routine WaitForFriends(Ref<GameObject> loader);
void ShowAboutUser(const UserPtr& user);
// Opens the private chat with this player. Returns false if the player isn't a friend.
bool ShowChat(const std::string& userId);
// These two animate a small panel in and out. PopOut switches the panel off at the end.
void PopIn(GameObject& panel);
void PopOut(GameObject& panel);

// Returns the first inactive row, or creates one. The caller must activate it.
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
