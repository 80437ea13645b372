#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "game/meta/makeover/episodes/CharacterSelectedSkinDataModel.h"

class MakeoverEpisodeController;
class SpineTextureChange;
struct ChoicesOfTask;

// Dresses a guest in one saved choice.
class MakeoverCharSpineDataLoader final : public Component {
 public:
  static void Describe(Description<MakeoverCharSpineDataLoader>& type);

  // Besides pictures and tints it switches and records the option's slots: the choice is all that a cloud save brings.
  void LoadDataOfGivenMainObject(const CharacterSelectedSkinDataModel* DataModel, const ChoicesOfTask& Task);
  // For the guest's copy in a dialogue; nothing when the task is another guest's.
  void LoadDataOfGivenMainObjectTOChatSpine(const CharacterSelectedSkinDataModel* DataModel, const ChoicesOfTask& Task,
                                            SpineTextureChange* spineTextureChange, int spineId);
  // For authors: logs the slots of the choice applied last, read as one of the task TestMainTaskID.
  void PrintDataOf() const;

  void OnCreated() override;

 private:
  bool Remember(const CharacterSelectedSkinDataModel* DataModel);
  void Paint(SpineTextureChange& character, const ChoicesOfTask& Task, bool expectsPictures) const;

  std::optional<CharacterSelectedSkinDataModel> CurrentDataModel;
  Ref<MakeoverEpisodeController> EpisodeController;
  int TestMainTaskID = 0;
};
