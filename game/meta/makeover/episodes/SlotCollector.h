#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Template.h"
#include "game/meta/makeover/episodes/MakeoverTaskProgressData.h"

class BaseInteractableTaskController;
class CharacterSpinePlayableController;
class EpisodeAllMainTaskHolder;
struct StoryQuestCollection;

// Which slots the hands-on tasks hide (`SlotToDecrease`) and show (`SlotToIncrease`).
struct SpineSlotProgress {
  struct ProgressData {
    int MainTaskID = 0;
    int EpisodeID = 0;
    int SpineID = 0;
    std::vector<std::string> SlotToDecrease;
    std::vector<std::string> SlotToIncrease;
  };

  std::vector<ProgressData> SlotProgressData;
};

// For authors: finds out which slots the hands-on tasks of an episode leave shown or hidden, and makes entries for the
// progress table. The driver prints these entries with `slots EPISODE`.
class SlotCollector final : public Component {
 public:
  using ProgressData = SpineSlotProgress::ProgressData;

  struct SlotEpisodesData {
    static void Describe(Description<SlotEpisodesData>& type);

    int EpisodeID = 0;
    TemplatePtr EpisodeTemplate;
  };

  static void Describe(Description<SlotCollector>& type);

  // Returns false if it had to stop because an episode has no template.
  bool CollectData();
  // Adds entries only for tasks that have none yet.
  void AddToMakeoverTaskProgressSO();

  SpineSlotProgress SOToPutDataAfterCollect;
  MakeoverTaskProgressDataSO MainDataSO;
  std::shared_ptr<StoryQuestCollection> Quests;
  std::vector<SlotEpisodesData> EpisodeData;
  std::vector<int> TargetEpisodesForOperation;
  bool IsClearPreviousRecordIfExist = false;

 private:
  std::vector<int> GetQuestsMainTaskData(int EpisodeID) const;
  TemplatePtr GetTargetTemplate(int EpisodeID) const;
  int GetSpineId(int mainTask) const;
  void ClearPreviouseDataOfMainTask(int ID);
  void CollectTask(int episode, int id);
  ProgressData& RecordOf(int episode, int id);
  std::vector<ProgressData> GetAllProgressDataOfEpisode(int EpisodeID) const;
  void AddNewData(const ProgressData& record);

  Ref<CharacterSpinePlayableController> SpineData;
  Ref<EpisodeAllMainTaskHolder> TaskHolder;
};
