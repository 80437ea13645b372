#include "game/liveops/boosterevents/BoosterBox.h"

#include "engine/objects/Description.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/wallet/DataStoreManager.h"

REGISTER(BoosterBox);

void BoosterBox::Describe(Description<BoosterBox>& type) {
  type.Field("m_infoShow", &BoosterBox::m_infoShow)
      .Field("m_amount", &BoosterBox::m_amount)
      .Field("m_amount2", &BoosterBox::m_amount2);
}

void BoosterBox::Initialize(Match3BoosterType boosterType, const Callback<>& buttonCallback) {
  for (const Ref<Text>& count : {m_amount, m_amount2}) {
    if (count) count->SetText(Concat(DataStoreManager::GetAmount(boosterType)));
  }
  m_infoShow->OnClick.Clear();
  m_infoShow->OnClick.Add(this, buttonCallback);
}
