#include "game/liveops/boosterevents/BoosterRush.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/core/store/MyDB.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/liveops/boosterevents/BoosterRushAnimation.h"
#include "game/liveops/boosterevents/BoosterRushLevelEnter.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"

REGISTER(BoosterRush);

const LiveEvents::Row kBoosterRush(
    {.id = AllEvents::Booster_Rush,
     .claimReached = &LiveEvents::OwesNothing,
     .keyPrefixes = {BoosterRush::BoosterRushWinStreak, DBKeys::CurrentWinStreak, DBKeys::TotalTryToCompleteLevel},
     .standing = [](const EventEntries& stored) -> LiveEvent::Standing {
       return {{}, {stored.Number(BoosterRush::BoosterRushWinStreak), stored.Number(DBKeys::CurrentWinStreak)}};
     },
     .hasClaim =
         [] {
           const Ref<BoosterRush> rush = BoosterRush::Instance;
           if (!rush || !rush->BoosterRushIsUnlocked()) return false;
           return rush->BoosterRushCurrentLevel() > 0;
         }});

void BoosterRush::Describe(Description<BoosterRush>& type) { type.Inject(&BoosterRush::m_scoreManager); }

void BoosterRush::OnCreated() {
  Instance = this;
  BoosterRushPort::Provide(this);
  BridgeSignals::OnStreakGrown.Add(this, &BoosterRush::BoosterRushIncreaseScore);
  BridgeSignals::OnLevelLost.Add(this, &BoosterRush::ResetScore);
  BridgeSignals::OnDayChecked.Add(this, [] { OnBoosterRushChecked.Raise(); });
}

float BoosterRush::BoosterRushFillAmount(int boosterRushWinStreak) {
  return std::clamp(float(boosterRushWinStreak) / m_boosterRush_levelWinForThirdPrice, 0.f, 1.f);
}

std::string BoosterRush::BoosterRushAmount(int boosterRushWinStreak) {
  return Concat(std::clamp(boosterRushWinStreak, 0, m_boosterRush_levelWinForThirdPrice), "/",
                m_boosterRush_levelWinForThirdPrice);
}

bool BoosterRush::BoosterRushIsUnlocked() const {
  return m_scoreManager->GetLevel() >= m_boosterRushUnlockLevelNumber &&
         CheckEventActivateDeActivate::IsEventActive(EventName);
}

int BoosterRush::BoosterRushCurrentLevel() const {
  const int streak = MyDB::GetIntData(BoosterRushWinStreak);
  if (streak >= m_boosterRush_levelWinForThirdPrice) return 3;
  if (streak >= m_boosterRush_levelWinForSecondPrice) return 2;
  return streak >= m_boosterRush_levelWinForFirstPrice ? 1 : 0;
}

void BoosterRush::BoosterRushIncreaseScore() {
  if (!BoosterRushIsUnlocked()) return;
  const int streak = MyDB::GetIntData(BoosterRushWinStreak);
  isBoosterRushStepIncreased = streak < m_boosterRush_levelWinForThirdPrice;
  MyDB::SETDATA(BoosterRushWinStreak, streak + 1);
}

void BoosterRush::ResetScore() {
  Log::Info("|=>| Booster Rush Failed [Reset]");
  MyDB::SETDATA(BoosterRushWinStreak, 0);
  isBoosterRushStepIncreased = false;
}

void BoosterRush::InitBoosterRushPanel(GameObject& place) {
  if (BoosterRushLevelEnter* const panel = place.GetFirstBelow<BoosterRushLevelEnter>(true)) panel->Init();
}

void BoosterRush::PlayBoosterRushAnimation(Callback<> done) {
  const Ref<BoosterRushAnimation> drop = BoosterRushAnimation::Instance;
  if (!drop) return done();
  drop->Run(drop->PlayBoosterRushAnimation(std::move(done)));
}
