#pragma once

#include <array>
#include <memory>
#include <vector>

#include "game/core/items/UnlimitedTypeEnum.h"
#include "game/shell/popups/GamePopup.h"

class LevelEnterBoosterItem;
class MyCandyLevelMaster;
class Template;
class Text;
enum class Match3BoosterType;
struct Sprite;

// The one door into a level: its goals, the boosters to take along, and the play button. It spends nothing.
class LevelEnterPopup final : public GamePopup {
 public:
  static void Describe(Description<LevelEnterPopup>& type);
  // Who has won every level reads instead that more are to come.
  static void OpenForNextLevel();

  // On the board of a level that was lost or left, it offers a retry, and closing it leads home.
  void Init(bool match3Mode);
  void PreSelectBoosters(std::vector<Match3BoosterType> boosters);
  void OnChangeLevel() { InitLevel(); }

  void PlayButtonClicked();
  void RetryButtonClicked();
  void CloseButtonClicked() { Close(); }
  void RefreshViewsAfterBuy();
  void OnUnlimitedTypeFinished(UnlimitedTypeEnum type);
  void ShowLevelDownloadBundle();
  // For developers.
  void TestUnlimited();

  void OnPopupOpen() override { InitLevel(); }
  void OnClose() override;

 private:
  // In the order in which they are handed to the level.
  std::array<LevelEnterBoosterItem*, 3> Toggles() const;
  void InitLevel();
  void ListenToBalances(bool listens);
  void InitBoosters();
  void ShowTitle();
  void ShowGoals();
  void ArrangeSurroundings();
  void ShowEventPanels();
  void PlayQuietMusic();
  void OfferLevelDownload();
  void StartLevel();
  void HandOverBoosters();

  Ref<MyCandyLevelMaster> _levelManager;
  Ref<GameObject> PlayButton;
  Ref<GameObject> RetryButton;
  Ref<Text> LevelText;
  Ref<Text> GoalCaptionText;
  Ref<Text> LevelText_Difficulty_Size;
  Ref<Text> LevelTextHard;
  Ref<Text> LevelTextSuperHard;
  Ref<GameObject> bonusLook;
  Ref<GameObject> solvedBy;
  Ref<GameObject> TargetPanel;
  std::shared_ptr<const Template> LevelTargetItemTemplate;
  Ref<LevelEnterBoosterItem> MultiColorBoosterItem;
  Ref<LevelEnterBoosterItem> bombRocketBoosterItem;
  Ref<LevelEnterBoosterItem> doublePropellerBoosterItem;
  Ref<GameObject> goalPart;
  // In place of the goals.
  Ref<GameObject> boosterRush;
  Ref<GameObject> OtherGameLinks;
  Ref<GameObject> myEventSidePanelManager;
  Ref<GameObject> offerRopePanelObject;
  Ref<GameObject> downloadButton;
  Ref<Image> hostess;
  std::shared_ptr<const Sprite> hostessAfterLoss;

  int level = 0;
  bool match3Mode = false;
  bool playButtonClicked = false;
  bool holdsHud = false;
  std::vector<Match3BoosterType> _preSelectedboosterTypes;
};
