/*
 * Runs the shared part of a popup that lists players: it loads the data, fills the rows and resets
 * the search field. Opening starts SetUsers, which waits for users, teams and friends before it
 * asks the derived class for its list through UpdateUsers. Fill keeps that list and draws entry by
 * entry through ShowRow, which reuses the rows of earlier lists.
 */
#include "game/social/friends/requests/PlayerListPopup.h"

#include "engine/ui/InputField.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/social/chat/screen/ChatChecks.h"
#include "game/social/friends/FriendsScreens.h"

REGISTER(PlayerListPopup);

void PlayerListPopup::Describe(Description<PlayerListPopup>& type) {
  type.Base<GamePopup>()
      .Field("userTemplate", &PlayerListPopup::userTemplate)
      .Field("scrollView", &PlayerListPopup::scrollView)
      .Field("inputField", &PlayerListPopup::inputField)
      .Field("Loader", &PlayerListPopup::Loader)
      .Field("NoRecordFound", &PlayerListPopup::NoRecordFound)
      .Field("SearchIcon", &PlayerListPopup::SearchIcon)
      .Field("ClearIcon", &PlayerListPopup::ClearIcon)
      .Call("ClosePopup", &PlayerListPopup::ClosePopup)
      .Call("Clear", &PlayerListPopup::Clear)
      .Call("OnTyped", &PlayerListPopup::OnTyped);
}

void PlayerListPopup::OpenPopup() {
  routine.Stop();
  EmptyField();
  routine = Run(SetUsers());
}

void PlayerListPopup::OnClose() {
  GamePopup::OnClose();
  routine.Stop();
  search.Stop();
  RequestAllusersIds.clear();
  // The icons aren't updated here. EmptyField sets them at the next opening.
  if (inputField) inputField->SetQuietly("");
}

Routine PlayerListPopup::SetUsers() {
  NoRecordFound->SetActive(false);
  if (!APIHandler::IsLoadedUsersAndTeams()) {
    Loader->SetActive(true);
    co_await APIHandler::THIS->LoadUntilThere();
  }
  co_await FriendsScreens::WaitForFriends(Loader);
  Loader->SetActive(false);
  UpdateUsers();
  scrollView->SetVertical(1);
}

void PlayerListPopup::Fill(std::vector<RequestUser> entries) {
  RequestAllusersIds = std::move(entries);
  // Entry i goes into row i. If three entries follow a list of five, rows 0 to 2 are filled again
  // and HideRows gets 3 as the number of rows in use.
  for (size_t i = 0; i < RequestAllusersIds.size(); ++i)
    ShowRow(i, AllUsers::GetUserDetail(RequestAllusersIds[i].ID), RequestAllusersIds[i].requestType);
  FriendsScreens::HideRows(UserList, RequestAllusersIds.size());
  NoRecordFound->SetActive(RequestAllusersIds.empty());
}

void PlayerListPopup::ShowRow(size_t place, const UserPtr& record, FriendRequestType type) {
  // `place` may be at most the number of rows. With four rows, 4 creates the fifth, but 5 would
  // index past the end.
  if (place == UserList.size())
    UserList.emplace_back(userTemplate->Spawn<FriendsRequest_LbUserDetails>(&scrollView->Content()->Object()));
  // Must come before SetData, which hides the row again for the types Accept and Reject. For a
  // null record SetData changes nothing, so the hidden row keeps its former player.
  UserList[place]->Object().SetActive(record != nullptr);
  UserList[place]->SetData(record, int(place), type);
}

bool PlayerListPopup::AcceptsSearch() {
  search.Stop();
  scrollView->SetVertical(1);
  if (ChatChecks::CleanAndCheck(*inputField)) return true;
  ResetUsers();
  return false;
}

void PlayerListPopup::Clear() {
  search.Stop();
  EmptyField();
  ResetUsers();
}

void PlayerListPopup::OnTyped(const std::string& text) {
  SearchIcon->SetActive(text.empty());
  ClearIcon->SetActive(!text.empty());
}

void PlayerListPopup::EmptyField() {
  inputField->SetQuietly("");
  OnTyped("");
}
