#pragma once

#include "game/liveops/framework/starters/MyEventsInitializer.h"

class PopupManager;
class Text;

// The base of a contest's start check. This component sits beside the contest's button on the main screen
// (events/button) and lets the player in. Players can enter while the contest runs or a prize waits, and the button
// stays visible for that long.
// `ResourcePath` is the template of a badge that shows the player's place. It may be empty.
class ContestStartCheck : public MyEventsInitializer {
 public:
  static void Describe(Description<ContestStartCheck>& type);

  void StartThisEvent() override;
  void UnlockedBtnClick() override;
  bool IsWorthEntering() const override { return HasPoints() || MyEventsInitializer::IsWorthEntering(); }
  // Updates the ranking, and the player's place on the badge.
  virtual void SetRankOnLevelScreen() {}
  // Updates the whole button. In some contests this also decides whether won levels count from now on.
  void UpdateButton();

  void OnCreated() override;
  // Updates the player's place when the game returns from the background. The bots have played on, and the player may
  // no longer lead.
  void OnPause(bool paused) override;

 protected:
  virtual void ShowMainPopup() = 0;
  // Whether the player has points in the running round, which may still win a prize. The button then stays visible even
  // if there is no level left to play.
  virtual bool HasPoints() const { return false; }

  bool IsRunning() const;
  void SayLocked() const;
  void SayFinished() const;
  // Shows this text on the badge while the contest runs. Hides the badge if the text is empty.
  void ShowRank(std::string_view text);

  Ref<PopupManager> m_popupManager;

 private:
  Ref<GameObject> face;
  Ref<GameObject> rankBadge;
  Ref<Text> RankText;
};
