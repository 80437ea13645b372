/*
 * Keeps the rows of a ranking and uses them again for the next one. Row spawns rows on demand, and
 * KeepRows hides those that are left over from a longer ranking. Row doesn't activate a hidden
 * row, so whoever fills it must do that, as RankingRow::Show does. The viewport's size changes
 * together with the claim button.
 */
#include "game/liveops/common/RankingList.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Text.h"

REGISTER(RankingList);

void RankingList::Describe(Description<RankingList>& type) {
  using Self = RankingList;
  type.Field("userTemplate", &Self::userTemplate)
      .Field("scrollView", &Self::scrollView)
      .Field("NotGetingRewardStrip", &Self::NotGetingRewardStrip)
      .Field("ClaimButton", &Self::ClaimButton)
      .Field("CenterViewHolderShowSize", &Self::CenterViewHolderShowSize)
      .Field("CenterViewHolderHideSize", &Self::CenterViewHolderHideSize);
}

// Asking an empty list for row 4 spawns rows 0 to 4. The index must not be negative.
GameObject& RankingList::Row(int index) {
  while (int(UserList.size()) <= index) UserList.push_back(&userTemplate->Spawn(&scrollView->Content()->Object()));
  return *UserList[index];
}

void RankingList::KeepRows(int count) {
  // With five rows and a count of 3, rows 3 and 4 are hidden. They stay in UserList, where Row
  // finds them again.
  for (int index = count; index < int(UserList.size()); ++index) UserList[index]->SetActive(false);
}

void RankingList::SetNotGetingRewardStrip(int index) {
  NotGetingRewardStrip->SetActive(index >= 0);
  if (index >= 0) NotGetingRewardStrip->SetSibling(index);
}

void RankingList::ClaimButtonShow(std::string_view label) {
  scrollView->Viewport()->SetSize(CenterViewHolderShowSize);
  ClaimButton->SetActive(true);
  ClaimButton->GetFirstBelow<Text>()->SetTerm(label);
  // The list goes back to the top only when the button appears. ClaimButtonHide leaves the scroll
  // position alone.
  ScrollToTop();
}

void RankingList::ClaimButtonHide() {
  scrollView->Viewport()->SetSize(CenterViewHolderHideSize);
  ClaimButton->SetActive(false);
}

void RankingList::ScrollToTop(float seconds) { scrollView->ScrollTo({}, seconds); }
