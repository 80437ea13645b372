/*
 * Fills in one player's side of a duel. ShowDuel takes both users from the controller's record and
 * hands each to Show, which sets name and points and leaves the face to ShowFace. ShowNobody puts
 * the question mark there until the next Show or ShowFace swaps it out.
 */
#include "game/liveops/contests/duel/DuelSide.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/liveops/contests/duel/DavazuzevIvezaController.h"
#include "game/services/accounts/profile/ProfilePictureController.h"

REGISTER(DuelSide);

void DuelSide::Describe(Description<DuelSide>& type) {
  type.Field("Profile", &DuelSide::Profile)
      .Field("Nobody", &DuelSide::Nobody)
      .Field("Name", &DuelSide::Name)
      .Field("GoldenName", &DuelSide::GoldenName)
      .Field("Score", &DuelSide::Score);
}

float DuelSide::ShareOf(int current, int opponent) {
  constexpr float kMinShare = 0.3f;
  if (current + opponent < 1) return 0.5f;
  // With 3 points against 2 the share is 0.6. With 1 against 9 it would be 0.1, and is raised to
  // 0.3.
  return std::clamp(float(current) / float(current + opponent), kMinShare, 1 - kMinShare);
}

void DuelSide::ShowDuel(DuelSide& own, DuelSide& rival) {
  const std::optional<DavazuzevIvezaUsersClass>& duel = DavazuzevIvezaController::instance->davazuzevIvezaUsersClass;
  // Without a duel, both sides keep what they showed before.
  if (!duel) return;
  own.Show(duel->CurrentUser);
  rival.Show(duel->OpponentUser);
}

void DuelSide::Show(const IBotData& user, bool mayBeGolden) {
  const UserPtr record = user.ToUser();
  const bool isGolden = mayBeGolden && GoldenName && record->IsPurchasedCookPass;
  Name->Object().SetActive(!isGolden);
  if (GoldenName) GoldenName->Object().SetActive(isGolden);
  (isGolden ? GoldenName : Name)->SetPlain(record->DisplayName);
  Score->SetText(Concat(user.Gain()));
  ShowFace(user);
}

void DuelSide::ShowFace(const IBotData& user) {
  Profile->Object().SetActive(true);
  if (Nobody) Nobody->SetActive(false);
  Profile->SetData(user.ToUser());
}

void DuelSide::ShowNobody() {
  Profile->Object().SetActive(false);
  if (Nobody) Nobody->SetActive(true);
  Name->SetTerm("Opponent");
  Score->SetText("0");
}
