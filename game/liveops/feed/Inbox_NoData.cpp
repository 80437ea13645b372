#include "game/liveops/feed/Inbox_NoData.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/InternetChecker.h"

REGISTER(Inbox_NoData);

void Inbox_NoData::Describe(Description<Inbox_NoData>& type) {
  using Self = Inbox_NoData;
  type.Field("noDataTxt", &Self::noDataTxt)
      .Field("noInterNetMsg", &Self::noInterNetMsg)
      .Field("notloggedInMsg", &Self::notloggedInMsg)
      .Field("noDataMsg", &Self::noDataMsg)
      .Field("parent", &Self::parent);
}

void Inbox_NoData::CheckForEmptyCase(bool isLoaded) {
  const bool isEmpty = parent->ChildCount() == 0;
  noDataTxt->Object().SetActive(isEmpty);
  if (!isEmpty) return;
  if (InternetChecker::IsInternetOff()) return noDataTxt->SetTerm(noInterNetMsg);
  if (!isLoaded) return noDataTxt->SetTerm("cloud.away");
  noDataTxt->SetTerm(GameUtilities::IsLoggedIn() ? noDataMsg : notloggedInMsg);
}
