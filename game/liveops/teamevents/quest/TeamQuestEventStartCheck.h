#pragma once

#include <vector>

#include "engine/time/Routine.h"
#include "game/liveops/framework/starters/EventsStarterController.h"
#include "game/liveops/framework/starters/MyEventsInitializer.h"

class Image;

namespace GameplayCollection {

struct Collection {
  static void Describe(Description<Collection>& type);

  EventGoalTarget goalTarget{};
  int amount = 0;
};

}  // namespace GameplayCollection

// The team quest's button in the main scene. It shows the player's current quest. After the event's end it stays while
// a reward waits.
class TeamQuestEventStartCheck final : public MyEventsInitializer {
 public:
  static constexpr char Weekly_Event_Finished_Message[] = "{0} has been finished, Please wait for next week!";
  static constexpr char Monthly_Event_Finished_Message[] = "{0} has been finished, Please wait for next month!";
  static inline Ref<TeamQuestEventStartCheck> instance;
  static void Describe(Description<TeamQuestEventStartCheck>& type);

  bool IsEventAvailable() const override;
  bool CanEnterAfterEnd() const override;
  void StartThisEvent() override;
  void InitEventUIButton() override;
  void UnlockedBtnClick() override;
  void DataLoadResult(bool isSuccess) override;
  void OnCurrentQuestDataUpdate();
  int TeamMemeberRequired() const { return m_teamMemberRequired; }

  void OnCreated() override;

  // Progress that is added to the player's quest each time the event is initialised.
  std::vector<GameplayCollection::Collection> lastGameplayCollection;

 private:
  Routine LoadAndOpen();
  Routine LoadMatesAndUpdate();
  void OnOffNotification();

  Ref<GameObject> face;
  Ref<GameObject> teamQuestExclaimation;
  // The picture of the current quest. Its parent is the plate behind it.
  Ref<Image> currentQuestImage;
  int m_teamMemberRequired = 5;
  Running routine;
};

// What the button needs to know about the team quest.
namespace TeamQuestEventConditions {

bool UnlockedAndActiveEventCondition();
bool CanShowEventAfterEventTime();
bool UnlockedEventCondition();
const char* GetEventNameKey();
void OnDbKeysSet();

}  // namespace TeamQuestEventConditions
