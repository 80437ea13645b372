#pragma once

#include <map>

#include "engine/objects/Template.h"
#include "game/social/community/PopupView.h"
#include "game/social/lives/WaitingLives.h"

class LivesData;
class Scroll;
class Text;

// The mailbox, a popup with a row for each life that a team mate, a friend or somebody in the global chat has sent. A
// life stays at its source until the player accepts it.
class LifeSendGetManager final : public PopupView {
 public:
  static inline Ref<LifeSendGetManager> THIS;

  static void Describe(Description<LifeSendGetManager>& type);

  void Show() override;
  void SetScroll();
  // Starts listening for lives, and adds the rows that are missing.
  void UpdateLives();
  void AddWaitingLives();
  void AddLivesInDictionary(int64_t time, const std::string& userId, const std::string& userName,
                            HeartHelpSourceChat heartHelpSourceChat);
  void UpdateLivesCountText(int count);
  void ShowEmptyState();
  // Removes an accepted life from its source, and from the number of waiting lives. Its row fades out by itself.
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
