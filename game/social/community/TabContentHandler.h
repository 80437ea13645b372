#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

// The base of a tab's content.
class TabContentHandler : public Component {
 public:
  static void Describe(Description<TabContentHandler>& type);

  virtual void ShowContent();
  virtual void CloseContent();
  bool isActive() const;

  Ref<GameObject> content;
};
