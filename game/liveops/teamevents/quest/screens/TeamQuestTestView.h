#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"

class InputField;

// The developer's buttons on the team quest's screen. They work with the number in the field, and only in the editor.
class TeamQuestTestView final : public Component {
 public:
  static void Describe(Description<TeamQuestTestView>& type);

  void Increase();
  void Clear();
  // Complete and FillChest count from 1.
  void Complete();
  void FillChest();
  // Plays the last step of progress in full.
  void PlayStep();
  // The field and the buttons cover part of the screen.
  void Show() { SetShown(true); }
  void Hide() { SetShown(false); }

 private:
  // This object stays, so that it can still be told to show.
  void SetShown(bool shown);
  int Number() const;
  void Refresh();

  Ref<InputField> input;
};
