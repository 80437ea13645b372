#pragma once

#include <vector>

#include "game/shell/popups/GamePopup.h"

class Button;
struct Sprite;

// Five stars: four or five lead to the store's review, fewer to the feedback face.
class RateUs final : public GamePopup {
 public:
  static constexpr int kNoStar = -1;

  // Set by every won level.
  static inline bool IsLevelCompleted = false;
  static void Describe(Description<RateUs>& type);
  // Begins the pause between two offers.
  static void SaveTimeToPref();

  void OnCreated() override;

  // Ends a pause that has run out.
  void SetTimeForOpenRateUs();
  // The rating face, with the stars of the last confirmation filled and locked.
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
