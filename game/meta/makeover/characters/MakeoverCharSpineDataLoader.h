#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "game/meta/makeover/episodes/CharacterSelectedSkinDataModel.h"

class MakeoverEpisodeController;
class SpineTextureChange;
struct ChoicesOfTask;

// Dresses a guest according to a saved choice.
class MakeoverCharSpineDataLoader final : public Component {
 public:
  static void Describe(Description<MakeoverCharSpineDataLoader>& type);

  // Shows the chosen options on the guest in the episode. Also records which slots are shown or hidden, because the
  // cloud save holds only the choice.
  void LoadDataOfGivenMainObject(const CharacterSelectedSkinDataModel* DataModel, const ChoicesOfTask& Task);
  // Dresses the copy of a guest that a dialogue shows. Changes only pictures and tints. Does nothing if the task
  // belongs to another guest.
  void LoadDataOfGivenMainObjectTOChatSpine(const CharacterSelectedSkinDataModel* DataModel, const ChoicesOfTask& Task,
                                            SpineTextureChange* spineTextureChange, int spineId);
  // For authors: logs the slots of the choice that was applied last, as if it belonged to the task `TestMainTaskID`.
  void PrintDataOf() const;

  void OnCreated() override;

 private:
  bool Remember(const CharacterSelectedSkinDataModel* DataModel);
  void Paint(SpineTextureChange& character, const ChoicesOfTask& Task, bool expectsPictures) const;

  std::optional<CharacterSelectedSkinDataModel> CurrentDataModel;
  Ref<MakeoverEpisodeController> EpisodeController;
  int TestMainTaskID = 0;
};
