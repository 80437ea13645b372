#include "game/liveops/feed/LettersMark.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/social/inbox/InboxHandler.h"

REGISTER(LettersMark);

void LettersMark::Describe(Description<LettersMark>& type) { type.Field("mark", &LettersMark::mark); }

void LettersMark::OnCreated() {
  InboxHandler::onLettersChanged.Add(this, [this] { Show(); });
  Show();
}

void LettersMark::Show() const { mark->SetActive(InboxHandler::instance && InboxHandler::instance->HasNews()); }
