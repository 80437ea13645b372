#pragma once

#include "engine/objects/Strings.h"
#include "game/meta/cutscenes/dialogue/MansionChat.h"

// All dialogues.
class MansionChatCollection {
 public:
  static void Describe(Description<MansionChatCollection>& type);
  MansionChatCollection() = default;
  explicit MansionChatCollection(std::vector<MansionChat> dialogs) : Dialogs(std::move(dialogs)) { AfterLoad(); }
  void AfterLoad();

  // White space around an id does not count; of two with one id the later is found. None for an unknown one.
  const MansionChat* GetDialogById(std::string_view id) const;
  // For authors' tools: the first of each id stays.
  void RemoveDuplicateDialogues();

  std::vector<MansionChat> Dialogs;

 private:
  // Places in Dialogs.
  StringMap<size_t> CacheDictionary;
};
