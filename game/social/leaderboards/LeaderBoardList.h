#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Image;
class List;
class Text;

class ILeaderBoardRecyclableComponent {
 public:
  virtual ~ILeaderBoardRecyclableComponent() = default;
  // Fills a hidden list in advance.
  virtual void OnInitalizeData() = 0;
  virtual List* GetRecyclableScrollRect() const = 0;
};

// A row's place: a medal for the first three, else the number.
struct RankBlock {
  static void Describe(Description<RankBlock>& type);

  // A negative index stands for somebody below the end of the list.
  void Show(int index);

  int rank = 0;
  Ref<Text> rankText;
  Ref<GameObject> rankParent;
  Ref<Image> highestRankBlock;
};

// What the rankings of players and of teams share: the list, the cake on which its first three stand, and the player's
// own row below it while he cannot see himself there. It is filled whenever it is switched on.
class LeaderBoardList : public Component, public ILeaderBoardRecyclableComponent {
 public:
  // A longer list shows a live change when its rows are next filled.
  static constexpr int kMaxRowsReloaded = 14;

  static void Describe(Description<LeaderBoardList>& type);
  static std::string GetCurrentCountry();

  virtual int GetItemCount() const = 0;
  virtual void SetCell(GameObject& cell, int index) = 0;
  bool IsRewardAvaiable() const { return false; }

  // Switches the list on or off.
  void IsActive(bool isenable);
  virtual void InitData() = 0;
  virtual void OnActive(bool isInnerCall) = 0;
  virtual void OnDeActive(bool isInnerCall) = 0;
  // True when a live change must be ignored.
  bool CheckConditions() const;

  void OnInitalizeData() override;
  List* GetRecyclableScrollRect() const override;
  void OnEnabled() override { IsActive(true); }
  void OnDisabled() override { IsActive(false); }
  void OnLateUpdate() override { ShowOwnRowIfNeeded(); }

  int _dataLength = 0;
  bool IsLocal = false;
  bool isActive = false;
  bool isInitilized = false;

 protected:
  virtual void RegisterEvents() = 0;
  virtual void UnregisterEvents() = 0;
  // Answers his place in the list, -1 below its end; none when the player has nothing to show there.
  virtual std::optional<int> SetOwnCell(GameObject& cell) = 0;

  bool IsOfThisList(std::string_view country) const { return !IsLocal || country == GetCurrentCountry(); }
  static void MovePlayerToCurrentCountry();
  void Recount();
  void ShowFromStart();
  void ShowChange();

  Ref<List> _recyclableScrollRect;
  Ref<GameObject> NoRecordFoundText;

 private:
  void ShowPodiumAndOwnRow();
  // Nobody needs to see himself twice.
  void ShowOwnRowIfNeeded();
  bool IsInSight(int place) const;
  void DropOnPodium();
  // Without a network or a server the list is empty: it says why, and fills itself once they are there.
  Routine WaitForPlayersAndTeams();
  virtual void LoadingOff() {}

  Running waiting;
  Running loading;

  // The first place first.
  std::vector<Ref<GameObject>> podium;
  Ref<GameObject> ownRow;
  std::optional<int> ownPlace;
};
