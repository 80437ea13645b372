#pragma once

#include "engine/objects/Strings.h"
#include "game/meta/cutscenes/dialogue/MansionChat.h"

// All dialogues of the story.
class MansionChatCollection {
 public:
  static void Describe(Description<MansionChatCollection>& type);
  MansionChatCollection() = default;
  explicit MansionChatCollection(std::vector<MansionChat> dialogs) : Dialogs(std::move(dialogs)) { AfterLoad(); }
  void AfterLoad();

  // Returns null if there is no such dialogue. Ignores blanks around ids. If two dialogues have the same id, returns
  // the later one.
  const MansionChat* GetDialogById(std::string_view id) const;
  // For authoring tools. Of dialogues with the same id only the first one stays.
  void RemoveDuplicateDialogues();

  std::vector<MansionChat> Dialogs;

 private:
  // The index in Dialogs for each id.
  StringMap<size_t> CacheDictionary;
};
