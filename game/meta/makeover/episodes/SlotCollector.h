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

// The slots that the hands-on tasks switch.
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

// For authors: reads from the episodes' hands-on records which slots they leave on and off, and makes entries of the
// progress table from that. The driver's `slots N` prints them.
class SlotCollector final : public Component {
 public:
  using ProgressData = SpineSlotProgress::ProgressData;

  struct SlotEpisodesData {
    static void Describe(Description<SlotEpisodesData>& type);

    int EpisodeID = 0;
    TemplatePtr EpisodeTemplate;
  };

  static void Describe(Description<SlotCollector>& type);

  // False when it had to stop at an episode without a template.
  bool CollectData();
  // Only for tasks that have no entry yet.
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
