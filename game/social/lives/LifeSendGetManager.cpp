#include "game/social/lives/LifeSendGetManager.h"

#include <algorithm>

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Text.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/social/community/PopupView.h"
#include "game/social/community/TeamChatGenerator.h"
#include "game/social/lives/AcceptedLives.h"
#include "game/social/lives/LifeReqSendGetFunctionality.h"
#include "game/social/lives/LivesData.h"
#include "game/social/lives/WaitingLives.h"

REGISTER(LifeSendGetManager);

void LifeSendGetManager::Describe(Description<LifeSendGetManager>& type) {
  using Self = LifeSendGetManager;
  type.Base<PopupView>()
      .Field("mailTemplate", &Self::mailTemplate)
      .Field("scrollView", &Self::scrollView)
      .Field("TotalMailText", &Self::TotalMailText)
      .Field("EmptyMailText", &Self::EmptyMailText)
      .Field("whyEmpty", &Self::whyEmpty)
      .Call("DeleteCurrentUserLivesDoc", &Self::DeleteCurrentUserLivesDoc);
}

void LifeSendGetManager::OnStart() {
  constexpr float kSecondRefresh = 0.5f;
  Tween::After(this, kSecondRefresh, &LifeSendGetManager::UpdateLives);
}

void LifeSendGetManager::Show() {
  PopupView::Show();
  UpdateLives();
  Tween::After(this, animationduration, &LifeSendGetManager::SetScroll);
}

void LifeSendGetManager::SetScroll() {
  if (IsInitilized) Tween::ScrollY(scrollView, 0, animationduration);
}

void LifeSendGetManager::UpdateLives() {
  if (!SPrefs::HasKey(DBKeys::Login_UserID)) return;
  WaitingLives::Follow();
  AddWaitingLives();
}

void LifeSendGetManager::AddWaitingLives() {
  // It isn't known yet which lives the player has accepted on other devices. Shows the stored number until then.
  if (!AcceptedLives::IsKnown()) {
    TotalMailText->SetPlain(Concat(SPrefs::GetInt(DBKeys::InboxLivesKey)));
    return ShowEmptyState();
  }
  // Removes the rows of lives that the player has accepted on another device.
  std::erase_if(LivesDocDictionary, [](const auto& entry) {
    const auto& [life, row] = entry;
    if (!AcceptedLives::Has(life)) return false;
    if (row) row->DestroyMsg();
    return true;
  });
  for (const auto& [life, name] : WaitingLives::All()) AddLivesInDictionary(life.time, life.sender, name, life.source);
  UpdateLivesCountText(int(LivesDocDictionary.size()));
}

void LifeSendGetManager::AddLivesInDictionary(int64_t time, const std::string& userId, const std::string& userName,
                                              HeartHelpSourceChat heartHelpSourceChat) {
  Ref<LivesData>& row = LivesDocDictionary[{heartHelpSourceChat, userId, time}];
  if (row) return row->UpdateMail();
  row = mailTemplate->Spawn<LivesData>(&Rows());
  row->SetMailNew(time, userId, userName, heartHelpSourceChat);
  UpdateLivesCountText(int(LivesDocDictionary.size()));
}

void LifeSendGetManager::UpdateLivesCountText(int count) {
  TotalMailText->SetPlain(Concat(count));
  ShowEmptyState();
  if (TeamChatGenerator::instance) TeamChatGenerator::instance->SetInboxLivesCount(count);
}

void LifeSendGetManager::ShowEmptyState() {
  whyEmpty->SetTerm(AcceptedLives::IsKnown() ? "mailbox.empty" : "cloud.away");
  EmptyMailText->SetActive(std::ranges::none_of(Rows().Children(), &GameObject::IsAlive));
}

void LifeSendGetManager::RemoveLifeRequest(const LifeKey& life) {
  if (LivesDocDictionary.erase(life) == 0) return;
  WaitingLives::RemoveFromSource(life);
  UpdateLivesCountText(int(LivesDocDictionary.size()));
}

void LifeSendGetManager::DeleteCurrentUserLivesDoc() {
  LifeReqSendGetFunctionality::DeleteLifeRequestOf(SPrefs::GetString(DBKeys::Login_UserID));
}

GameObject& LifeSendGetManager::Rows() const { return scrollView->Content()->Object(); }
