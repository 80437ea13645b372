#include "game/liveops/teamevents/quest/screens/EventTargetView.h"

#include "engine/json/Format.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/liveops/teamevents/quest/TeamQuestEvent.h"

REGISTER(SingleEventTargetView);
REGISTER(DoubleEventTargetView);
REGISTER(EventTargetView);
REGISTER(TeamQuestIconSetter);

void EventTargetCellView::SetEventTargetCellView(const std::vector<QuestTaskGoal>&) { Object().SetActive(true); }

void EventTargetCellView::ResetCellView() { Object().SetActive(false); }

void SingleEventTargetView::Describe(Description<SingleEventTargetView>& type) {
  type.Field("taskImage", &SingleEventTargetView::taskImage).Field("targetText", &SingleEventTargetView::targetText);
}

void SingleEventTargetView::SetEventTargetCellView(const std::vector<QuestTaskGoal>& eventTargets) {
  EventTargetCellView::SetEventTargetCellView(eventTargets);
  if (targetText) targetText->SetText(Format(EventTargetTextFormat, eventTargets[0].requiredAmount));
  taskImage->SetSprite(TeamQuestEvent::Instance->teamQuestData->QuestImage(eventTargets[0].taskTarget));
}

void DoubleEventTargetView::Describe(Description<DoubleEventTargetView>& type) {
  type.Field("taskImages", &DoubleEventTargetView::taskImages)
      .Field("targetTexts", &DoubleEventTargetView::targetTexts)
      .Field("singleText", &DoubleEventTargetView::singleText);
}

void DoubleEventTargetView::SetEventTargetCellView(const std::vector<QuestTaskGoal>& eventTargets) {
  EventTargetCellView::SetEventTargetCellView(eventTargets);
  const bool isOneAmount = singleText && eventTargets[0].requiredAmount == eventTargets[1].requiredAmount;
  if (singleText) singleText->Object().SetActive(isOneAmount);
  if (isOneAmount) singleText->SetText(Format(EventTargetTextFormat, eventTargets[0].requiredAmount));

  const TeamQuestData& data = *TeamQuestEvent::Instance->teamQuestData;
  taskImages.at(0)->SetSprite(data.QuestImage(eventTargets[0].taskTarget, eventTargets[1].taskTarget));
  for (size_t i = 0; i < eventTargets.size(); ++i)
    targetTexts.at(i)->SetText(isOneAmount ? "" : Format(EventTargetTextFormat, eventTargets[i].requiredAmount));
}

void EventTargetView::Describe(Description<EventTargetView>& type) {
  type.Field("eventTargetCellViews", &EventTargetView::eventTargetCellViews);
}

void EventTargetView::SetUI(const EventTargetData& eventTargetData) {
  for (const Ref<EventTargetCellView>& cell : eventTargetCellViews) cell->ResetCellView();
  for (const Ref<EventTargetCellView>& cell : eventTargetCellViews) {
    if (!cell->CanSetEventTarget(eventTargetData.taskGoals)) continue;
    return cell->SetEventTargetCellView(eventTargetData.taskGoals);
  }
}

void TeamQuestIconSetter::Describe(Description<TeamQuestIconSetter>& type) {
  type.Field("eventTargetView", &TeamQuestIconSetter::eventTargetView);
}

void TeamQuestIconSetter::OnEnabled() {
  TeamQuestEvent::onCurrentQuestDataChanged.AddWhileEnabled(this, &TeamQuestIconSetter::OnCheckForTeamQuestIcon);
  OnCheckForTeamQuestIcon();
}

void TeamQuestIconSetter::OnCheckForTeamQuestIcon() {
  const Ref<TeamQuestEvent> event = TeamQuestEvent::Instance;
  const TeamSingleQuestData* const quest = event && event->IsActiveAndRunning() ? event->GetActiveTask() : nullptr;
  eventTargetView->Object().SetActive(quest != nullptr);
  if (quest) eventTargetView->SetUI(TeamQuestUtilities::GetEventTargetData(*quest));
}
