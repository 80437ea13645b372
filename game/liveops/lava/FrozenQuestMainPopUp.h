#pragma once

#include "game/liveops/lava/FrozenQuestPopup.h"

class FrozenQuestMainPopUpAnimations;
class FrozenQuestPlayerUI;
class FrozenQuestTutorial;

// A stone on the lava. Its lists hold positions relative to the middle of its top.
class LevelCheckPointData final : public Component {
 public:
  static void Describe(Description<LevelCheckPointData>& type);

  Vec2 PlaceOf(int figure) const { return Middle() + playerPositions.at(figure); }
  Vec2 ThrowOutPlace(int index) const { return Middle() + throwOutPositions.at(index); }
  // Plays the stone's motion when a player lands on it.
  void Dip();

 private:
  Vec2 Middle() const;

  std::vector<Vec2> playerPositions;
  std::vector<Vec2> throwOutPositions;
};

// The lava quest's board. It shows the stored record, and then plays what the player has not seen yet: the climb, the
// win or the fall.
class FrozenQuestMainPopUp final : public FrozenQuestPopup {
 public:
  static constexpr char Event_Start_Message[] = "Beat {0} levels to complete the challenge!";
  static constexpr char Event_Run_Message[] = "Congratulations! You advanced to the next step!";
  static constexpr char Event_Win_Message[] = "Congratulations! You completed the challenge!";
  static constexpr char Event_Lose_Message[] = "You Lost! Better luck next time!";

  static void Describe(Description<FrozenQuestMainPopUp>& type);
  static void Open(bool isTutorial);

  void ShowPanel(bool isTutorial);
  void RefreshUI();
  void CheckForAnimation();
  void ShowWins(int wins);
  void ShowPlayers(int players);
  // For developers: adds a win and plays its climb.
  void AddTestWin();

  void OnCreated() override;
  void OnPopupOpen() override;
  void OnEscapePressed() override;
  void OnClose() override;

  Ref<Text> currentLevelsText;
  Ref<Text> currentPlayersText;
  // The stones, from the start to the top.
  std::vector<Ref<LevelCheckPointData>> levelCheckPointDatas;
  // The players' pins. The player's own pin comes first. The last three are those that fall into the lava at each step.
  std::vector<Ref<FrozenQuestPlayerUI>> frozenQuestPlayerUIs;

 private:
  void ShowUIMessage();
  void ShowResult();

  Ref<FrozenQuestMainPopUpAnimations> frozenQuestMainPopUpAnimations;
  Ref<FrozenQuestTutorial> frozenQuestTutorial;
  Ref<Text> mainMessageText;
};
