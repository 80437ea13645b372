#include "game/social/lives/MailCounter.h"

#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Text.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/social/community/TeamChatGenerator.h"

REGISTER(MailCounter);

void MailCounter::Describe(Description<MailCounter>& type) {
  type.Field("badge", &MailCounter::badge).Field("amount", &MailCounter::amount);
}

void MailCounter::OnCreated() {
  TeamChatGenerator::OnWaitingLivesChanged.Add(this, &MailCounter::ShowCount);
  ShowCount();
}

void MailCounter::ShowCount() {
  const int count = SPrefs::GetInt(DBKeys::InboxLivesKey);
  badge->SetActive(count > 0);
  amount->SetPlain(Concat(count));
}
