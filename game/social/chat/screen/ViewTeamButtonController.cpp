/*
 * Spawns a small button beside a team's badge or row, which unfolds, waits, folds up and is
 * destroyed. The controller allows one such button at a time and keeps the callback for its press.
 * The button itself carries the team, and opens that team's info through LBPopupManager.
 */
#include "game/social/chat/screen/ViewTeamButtonController.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/ui/Button.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/shell/popups/PopupManager.h"
#include "game/social/community/LBPopupManager.h"

REGISTER(ViewButtonScript);
REGISTER(ViewTeamButtonController);

namespace {

constexpr float kUnfoldSeconds = 0.25f;
constexpr float kStaySeconds = 1.5f;
constexpr float kFoldAfterPressSeconds = 0.3f;

}  // namespace

void ViewButtonScript::Describe(Description<ViewButtonScript>& type) {
  type.Call("OnClick", &ViewButtonScript::OnClick);
}

void ViewButtonScript::OnClick() {
  Tween::ScaleY(Object(), 0, kFoldAfterPressSeconds);
  Open(teamDetails);
}

void ViewButtonScript::Open(TeamPtr team) {
  if (!LBPopupManager::THIS) return;
  // An open profile popup is closed before the team's info is shown.
  if (GamePopup* const profile = PopupManager::Instance->FindOpen("NewAboutProfilePopup")) profile->Close();
  LBPopupManager::THIS->WhichPopupOn(SelectPopup::AboutJoinTeamPopup, false);
  LBPopupManager::THIS->SetDataAboutJoinTeamPopup(team);
}

void ViewTeamButtonController::Describe(Description<ViewTeamButtonController>& type) {
  type.Field("ViewButtonTemplate", &ViewTeamButtonController::ViewButtonTemplate);
}

void ViewTeamButtonController::Show(const std::string& teamId, GameObject& beside) {
  if (instance) instance->ViewTeamClick(AllTeams::GetTeamDetail(teamId), beside);
}

void ViewTeamButtonController::ViewTeamClick(TeamPtr teamDetail, GameObject& pos, Callback<> action) {
  // cloneView marks that a button is still there, so a further request is ignored instead of
  // placing a second one.
  if (!ViewButtonTemplate || cloneView || !teamDetail) return;
  const Ref<GameObject> button = &ViewButtonTemplate->Spawn(&pos);
  cloneView = button->Get<ViewButtonScript>();
  cloneView->teamDetails = std::move(teamDetail);
  actionToCallOnView = std::move(action);
  button->Get<Button>()->OnClick.Add(this, &ViewTeamButtonController::OnCloneViewClick);
  // Starts folded to height 0, from where the sequence unfolds it.
  button->SetLocalScale(Vec3{1, 0, 1});
  // Takes 0.25 + 1.5 + 0.25 = 2 seconds in all. The button is destroyed in OnKill rather than in a
  // last step, so that it also goes away if the sequence is ended early.
  Tween::Sequence(button)
      .Append(Tween::ScaleY(button, 1, kUnfoldSeconds))
      .Interval(kStaySeconds)
      .Append(Tween::ScaleY(button, 0, kUnfoldSeconds))
      .SetUnscaled()
      .OnKill(button, [button] { button->Destroy(); });
}
