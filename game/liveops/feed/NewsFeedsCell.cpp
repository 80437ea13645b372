#include "game/liveops/feed/NewsFeedsCell.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/liveops/feed/InboxPanelController.h"
#include "game/liveops/feed/NewsFeedEventBtnState.h"
#include "game/liveops/feed/NewsFeedPopUp.h"
#include "game/liveops/feed/NewsFeedPopupController.h"
#include "game/liveops/framework/register/LiveEvents.h"

REGISTER(NewsFeedsCell);

void NewsFeedsCell::Describe(Description<NewsFeedsCell>& type) {
  using Self = NewsFeedsCell;
  type.Field("Icon", &Self::Icon)
      .Field("NameText", &Self::NameText)
      .Field("DescriptionText", &Self::DescriptionText)
      .Field("Button", &Self::Button)
      .Field("card", &Self::card)
      .Field("BtnText", &Self::BtnText)
      .Call("Click", &Self::Click);
}

void NewsFeedsCell::SetData(const NewsFeedCellData& celldata, NewsFeedCellState state) {
  const bool isClaim = state == NewsFeedCellState::Collect;
  cellState = state;
  Object().SetName(Concat(isClaim ? "collect " : "go ", EnumName(celldata.Name)));
  Icon->SetSprite(celldata.Icon);
  NameText->SetTerm(LiveEvents::NameOf(celldata.Name));
  DescriptionText->SetTerm(isClaim ? celldata.ClaimDescription : celldata.Description);
  BtnText->SetTerm(isClaim ? "Collect" : "Go");
  btnScript = NewsFeedPopupController::instance->GetBtnScript(celldata.Name);
  card->SetSprite(isClaim ? "ui/card-done" : "ui/card");
  Button->SetInteractable(true);
}

void NewsFeedsCell::Click() {
  NewsFeedPopUp* const inbox = Object().GetAbove<NewsFeedPopUp>();
  if (!inbox || inbox->IsClosing()) return;
  InboxPanelController::instance->CloseInboxPanel();
  if (!btnScript) return;
  if (cellState == NewsFeedCellState::Go) return btnScript->Go();
  Button->SetInteractable(false);
  Object().SetActive(false);
  btnScript->Collect();
}
