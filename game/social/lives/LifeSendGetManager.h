#pragma once

#include <map>

#include "engine/objects/Template.h"
#include "game/social/community/PopupView.h"
#include "game/social/lives/WaitingLives.h"

class LivesData;
class Scroll;
class Text;

// The mailbox: a row for each life that a team mate, a friend or somebody in the global chat has sent. The sources keep
// their lives until one is accepted.
class LifeSendGetManager final : public PopupView {
 public:
  static inline Ref<LifeSendGetManager> THIS;

  static void Describe(Description<LifeSendGetManager>& type);

  void Show() override;
  void SetScroll();
  // Starts following the lives document, and adds the rows that are missing.
  void UpdateLives();
  void AddWaitingLives();
  void AddLivesInDictionary(int64_t time, const std::string& userId, const std::string& userName,
                            HeartHelpSourceChat heartHelpSourceChat);
  void UpdateLivesCountText(int count);
  void ShowEmptyState();
  // The row itself is left to its fade.
  void RemoveLifeRequest(const LifeKey& life);
  void DeleteCurrentUserLivesDoc();

  void OnCreated() override { THIS = this; }
  void OnEnabled() override { Show(); }
  void OnStart() override;

 private:
  GameObject& Rows() const;

  TemplatePtr mailTemplate;
  Ref<Scroll> scrollView;
  Ref<Text> TotalMailText;
  Ref<GameObject> EmptyMailText;
  Ref<Text> whyEmpty;
  std::map<LifeKey, Ref<LivesData>> LivesDocDictionary;
};
