#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/liveops/achievements/AchievementData.h"

class AchievementPopup;
class PopupManager;
struct RewardableItemCollection;

// Keeps the records of the achievements while the main scene is loaded. Opens and closes the list.
class AchievementPopupController final : public Component {
 public:
  static constexpr char AlreadyAchievedStringsKey[] = "AlreadyAchievedStringsKey";
  static constexpr char IsFirstTimeOpenAchievementPopup[] = "IsFirstTimeOpenAchievementPopup";

  static inline Ref<AchievementPopupController> instance;

  static void Describe(Description<AchievementPopupController>& type);
  static bool IsUnlocked();
  // True until the player has opened the list from an announcement and closed it again.
  static bool IsFirstTimeUnlocked();

  void Initlized();
  // Copies the counters into the records, stores them, and updates the list and the marks. If the store holds other
  // records, for example after a sign-in, loads those first.
  void UpdateScoreData();
  void SaveData();
  void ClearData();
  // Claims the next tier of this type and resets its counter, but doesn't pay. Returns false if the tier isn't reached.
  bool StoreClaim(AchievementType type);
  // Notes in Payouts that the prizes of all reached tiers are claimed, without paying them; see LiveEvent::noteReached.
  static void NoteReached();
  bool IsAllAchieved() const;
  void ResetIfAllAchievementsFinished();

  bool HasClaimAvailable() const;
  // Returns true if the player has reached a tier that is not announced yet, and prepares the announcement for it.
  bool HasNewAchievementAvailable();
  void CheckForAhivementComplete();

  // Returns an empty achievement if the game no longer has this type.
  const AchievemtCellData& GetAchievemtCellData(AchievementType type) const;
  const AchievemtCellData& GetAchievemtCellData(int index) const {
    return achievementData->achievemtCellDatas.at(index);
  }
  std::string GetDescription(AchievementType type, int targetAmuont) const;
  static std::string GetMulti(std::string text) { return text; }
  // Returns null if the type has no record. Don't keep the pointer: UpdateScoreData may load the records again.
  AchivementProgressData* RecordOf(AchievementType type);

  // Whether this tier needs no announcement any more: the player has seen one, or has seen the tier in the list.
  static bool HasAlreadyAdded(std::string_view header, int claimNo);
  // Stores that this tier needs no announcement any more. Does nothing for a test.
  void AddAchievedString(std::string_view headerstring, std::string_view ClaimNo, bool isTesting);
  // The first one remembers a tier that the list shows as claimable. The second one stores that these tiers need no
  // announcement any more.
  void AddClaimNotificanString(std::string_view header, int claimNo);
  void SaveAllRemaingNotification();

  // Opens the list. If every tier is claimed, the achievements start over, but not if a callback is given.
  void OpenPopup(Callback<> OncloseAction = {});
  // Opens the list from an announcement. The callback runs when the list closes.
  void InitialPanelOpenCall(Callback<> closeCallback);
  void PanelCloseCallback();
  // The list calls these two when it opens and when it closes. Some buttons open it by its name, without this class.
  void OnListOpened(AchievementPopup& list);
  void OnListHidden();
  void ClosePopup();
  void SetNotificantion();

  void OnCreated() override;
  void OnStart() override;

  AchievementProgressClass achievementProgressClass;
  std::shared_ptr<RewardableItemCollection> rewardSpriteDataSO;
  std::string lastAddedString;
  // The tier that HasNewAchievementAvailable has found: its achievement's text key, and the index of its record.
  std::string ClaimHeader;
  int ClaimAchievementIndex = 0;

 private:
  void NoteClaim(const AchivementProgressData& record, int tier, const std::string& start) const;
  void LoadRecords();
  void SetNewsFeed();
  void Tst_AddProgress();

  std::shared_ptr<AchievementData> achievementData;
  Ref<PopupManager> m_popupManager;
  Ref<AchievementPopup> achievementPopup;
  Callback<> panelCloseCall;
  static inline bool isAutoOpen = false;
  std::vector<std::string> ClaimNotificanList;
  // The text of the records as last loaded or saved here. If the store holds another text, for example after a sign-in,
  // the records are loaded again.
  std::string knownText;
  bool _isInitialized = false;
  AchievementType Tst_Achievement{};
  int Tst_Progress = 0;
};
