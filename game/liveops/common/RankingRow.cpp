/*
 * Fills a ranking row from a user record, and reacts to presses on it. Show stores the record
 * first, because the team, the face and the click handlers read it from there, and then sets each
 * part in turn. SetRank, SetScoreText and the theme methods can change single parts afterwards.
 * Some fields may be null, so that one component serves several layouts.
 */
#include "game/liveops/common/RankingRow.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/services/InternetChecker.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/profile/ProfilePictureController.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/shell/localisation/ThemeChanger.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/screen/ViewTeamButtonController.h"
#include "game/social/community/LBPopupManager.h"

REGISTER(RankingRow);

void RankingRow::Describe(Description<RankingRow>& type) {
  using Self = RankingRow;
  type.Field("rankText", &Self::rankText)
      .Field("highestRankBlock", &Self::highestRankBlock)
      .Field("rankSprites", &Self::rankSprites)
      .Field("User_name", &Self::User_name)
      .Field("Golden_User_name", &Self::Golden_User_name)
      .Field("profilePictureController", &Self::profilePictureController)
      .Field("TeamParent", &Self::TeamParent)
      .Field("Team_name", &Self::Team_name)
      .Field("Team_Icon", &Self::Team_Icon)
      .Field("ViewTeamBtn", &Self::ViewTeamBtn)
      .Field("Score", &Self::Score)
      .Field("ThemeChangeAr", &Self::ThemeChangeAr)
      .Call("OnClick", &Self::OnClick)
      .Call("AboutClick", &Self::AboutClick);
}

void RankingRow::OpenProfile(const std::string& userId) {
  // Without a network the player gets only this message, even if the profile is already loaded.
  if (InternetChecker::IsInternetOff()) return ToastMessageController::Show("Please Check Your Internet Connection!");
  if (const UserPtr known = AllUsers::GetUserDetail(userId)) LBPopupManager::GetOrCreate().OpenAboutProfilePopup(known);
}

void RankingRow::Show(UserPtr user, int index, int score, bool isMine) {
  // The parameter is empty after this move, so everything below must read `userdetail`.
  userdetail = std::move(user);
  Object().SetActive(true);
  // The golden name needs both the pass and a layout with a second name text. Otherwise the usual
  // text shows the name.
  const bool isGolden = userdetail->IsPurchasedCookPass && Golden_User_name;
  User_name->Object().SetActive(!isGolden);
  if (Golden_User_name) Golden_User_name->Object().SetActive(isGolden);
  (isGolden ? Golden_User_name : User_name)->SetPlain(userdetail->DisplayName);
  Score->SetText(KovrinExtensionsMethods::ToFormat(score));
  ShowTeam();
  // Index 0 becomes place 1, which gets the first medal if the row has medal sprites.
  SetRank(index + 1);
  SetCurrentMember(isMine);
  UpdateProfile();
}

void RankingRow::ShowTeam() {
  if (!TeamParent) return;
  // A team that AllTeams can't find is treated like no team.
  const TeamPtr team = userdetail->TeamID.empty() ? nullptr : AllTeams::GetTeamDetail(userdetail->TeamID);
  // The team's block and button are set before the return below, because a reused row may still
  // show the team of the player before.
  TeamParent->SetActive(team != nullptr);
  ViewTeamBtn->SetInteractable(team != nullptr);
  if (!team) return;
  Team_name->SetPlain(team->TeamName);
  Team_Icon->SetSprite(APIHandler::THIS->teamModuleScriptable->GetTeamIcon(team->TeamIcon));
}

void RankingRow::SetScoreText(std::string_view text) { Score->SetText(text); }

// If `mayHaveMedal` is false, even place 1 is shown as a number.
void RankingRow::SetRank(int rank, bool mayHaveMedal) {
  // With three sprites, places 1 to 3 get a medal, and places 0 and 4 don't. The check also keeps
  // the index `rank - 1` within the sprites.
  const bool hasMedal = mayHaveMedal && rank >= 1 && rank <= int(rankSprites.size());
  highestRankBlock->Object().SetActive(hasMedal);
  if (hasMedal) highestRankBlock->SetSprite(rankSprites[rank - 1]);
  // A layout without a number still gets its medal, because that is set above.
  if (!rankText) return;
  rankText->SetText(Concat(rank));
  // The medal takes the place of the number, so only one of them is visible.
  rankText->Object().SetActive(!hasMedal);
}

void RankingRow::ChangeTheme(int themeIndex) {
  for (const Ref<ThemeChanger>& changer : ThemeChangeAr) changer->SetTheme(themeIndex);
}

void RankingRow::UpdateProfile() {
  // This may be called before Show has given the row a record. A record without an ID has no
  // profile to look up.
  if (!userdetail || userdetail->ID.empty()) return;
  profilePictureController->SetData(userdetail);
  // A bot has no profile that a press could open.
  const bool isStranger = APIHandler::IsLoadedUsersAndTeams() && !AllUsers::GetUserDetail(userdetail->ID);
  // Until the users and teams are loaded, nobody counts as a stranger, so the face can be pressed.
  // Call UpdateProfile again after loading to disable it for bots.
  if (auto* const face = profilePictureController->Object().Get<Button>()) face->SetInteractable(!isStranger);
  // In a row with a team button, the row's own button is left as it is. In other rows it follows
  // the same rule as the face.
  auto* const wholeRow = ViewTeamBtn ? nullptr : Object().Get<Button>();
  if (wholeRow) wholeRow->SetInteractable(!isStranger);
}

void RankingRow::OnClick() {
  // ShowTeam hides TeamParent if it finds no team, so a press then has nothing to open.
  if (TeamParent && TeamParent->IsActive()) ViewTeamButtonController::Show(userdetail->TeamID, *TeamParent);
}

void RankingRow::AboutClick() {
  // There is no record until Show has run.
  if (userdetail) OpenProfile(userdetail->ID);
}
