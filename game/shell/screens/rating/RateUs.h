#pragma once

#include <vector>

#include "game/shell/popups/GamePopup.h"

class Button;
struct Sprite;

// Asks the player for one to five stars. With four or five stars the app store opens. With fewer, the popup offers to
// write to us.
class RateUs final : public GamePopup {
 public:
  static constexpr int kNoStar = -1;

  // Each won level sets this to true. It is reset when the game has considered asking for a rating.
  static inline bool IsLevelCompleted = false;
  static void Describe(Description<RateUs>& type);
  // Begins the pause in which the popup doesn't open by itself.
  static void SaveTimeToPref();

  void OnCreated() override;

  // Deletes the stored end of the pause if the pause is over.
  void SetTimeForOpenRateUs();
  // Shows the five stars. Those that the player confirmed last time are filled, and can't be pressed.
  void ResetPanels();
  void SetRateUsStar(int index);
  void OpenRateUseForSelectedStar();
  void OpenRateUsLink();
  void OpenDiscord();
  void ClosePanel();
  void ResetKeysForTest();

 private:
  static int m_startSelected();
  static void Setm_startSelected(int index);
  void FillStars();

  Ref<GameObject> m_4to5StarPanel;
  Ref<GameObject> m_3orLessStarPanel;
  std::vector<Ref<Button>> m_allStars;
  std::shared_ptr<const Sprite> m_Star;
  std::shared_ptr<const Sprite> m_blankStar;
  Ref<Button> RateUsBtn;
  int currentStar = kNoStar;
};
