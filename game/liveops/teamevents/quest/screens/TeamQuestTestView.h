#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"

class InputField;

// The developers' buttons on the team quest's board, with a field for a number. They work only in development builds.
class TeamQuestTestView final : public Component {
 public:
  static void Describe(Description<TeamQuestTestView>& type);

  void Increase();
  void Clear();
  // These two take the number of a quest or a chest from the field, counted from 1.
  void Complete();
  void FillChest();
  // Plays the animation for the last step of progress, if the board hasn't shown it yet.
  void PlayStep();
  // These two show and hide the field and the buttons, which cover part of the board.
  void Show() { SetShown(true); }
  void Hide() { SetShown(false); }

 private:
  // Shows or hides only the children. This object must stay active, so that Show() still works.
  void SetShown(bool shown);
  int Number() const;
  void Refresh();

  Ref<InputField> input;
};
