/*
 * Finds dialogues through an index from trimmed id to position. AfterLoad builds that index, so it
 * must run again after any change to Dialogs.
 */
#include "game/meta/cutscenes/dialogue/MansionChatCollection.h"

#include <set>

#include "engine/files/Assets.h"

CHECK_CONTENT("collections/DialoguesData/", MansionChatCollection);

void MansionChatCollection::Describe(Description<MansionChatCollection>& type) {
  type.Field("Dialogs", &MansionChatCollection::Dialogs);
}

void MansionChatCollection::AfterLoad() {
  CacheDictionary.clear();
  // A later dialogue overwrites an earlier entry: with "intro" at 0 and " intro " at 4, the index
  // holds 4.
  for (size_t i = 0; i < Dialogs.size(); ++i) CacheDictionary[std::string(Strings::Trim(Dialogs[i].id))] = i;
}

const MansionChat* MansionChatCollection::GetDialogById(std::string_view id) const {
  const auto found = CacheDictionary.find(Strings::Trim(id));
  return found == CacheDictionary.end() ? nullptr : &Dialogs.at(found->second);
}

void MansionChatCollection::RemoveDuplicateDialogues() {
  std::set<std::string> ids;
  std::erase_if(Dialogs, [&](const MansionChat& dialog) { return !ids.insert(dialog.id).second; });
  // Erasing moves the remaining dialogues forward, so the old positions are no longer right.
  AfterLoad();
}
