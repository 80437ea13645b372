#include "game/social/community/TabContentHandler.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"

REGISTER(TabContentHandler);

void TabContentHandler::Describe(Description<TabContentHandler>& type) {
  type.Field("content", &TabContentHandler::content)
      .Call("ShowContent", &TabContentHandler::ShowContent)
      .Call("CloseContent", &TabContentHandler::CloseContent);
}

void TabContentHandler::ShowContent() { content->SetActive(true); }

void TabContentHandler::CloseContent() { content->SetActive(false); }

bool TabContentHandler::isActive() const { return content->IsActiveInTree(); }
