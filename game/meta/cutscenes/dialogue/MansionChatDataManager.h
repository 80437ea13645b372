/*
 * Holds the dialogue collection for the managers and commands that look up dialogues by id.
 */
#pragma once

#include "game/core/services/InjectedBaseManager.h"
#include "game/meta/cutscenes/dialogue/MansionChatCollection.h"

// Loads the dialogues, once for the whole process.
class MansionChatDataManager final : public InjectedBaseManager<MansionChatDataManager> {
 public:
  static constexpr char CollectionPath[] = "_sources/collections/DialoguesData/Dialogues";

  // PreloadAssets may put another collection in place of this one, so references and dialogue
  // pointers taken before it must not be kept.
  MansionChatCollection& GetCollection() const { return *Dialogs; }

  Routine PreloadAssets() override;
  Routine InitializeManager() override;

  // Never null.
  std::shared_ptr<MansionChatCollection> Dialogs = std::make_shared<MansionChatCollection>();
};
