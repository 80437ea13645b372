#pragma once

#include "engine/objects/Event.h"
#include "game/core/services/InjectedBaseManager.h"
#include "game/meta/cutscenes/pages/Newspaper.h"

class DataManager;

// Holds the story's letters and newspapers. The two lists of pages that the player has received are not saved.
class NewspaperManager final : public InjectedBaseManager<NewspaperManager> {
 public:
  static constexpr char CollectionPath[] = "Newspapers";

  static void Describe(Description<NewspaperManager>& type);

  // Returns null if there is no page with this id.
  const NewspaperData* GetNewspaperData(int id) const;
  Newspaper CreateNewspaperFromData(const NewspaperData& data) const;
  void AddCutsceneNewspaperFromData(const NewspaperData& data);
  void AddNewspaperToMailbox(const Newspaper& newspaper);
  void RemoveNewspaper(const Newspaper& newspaper);
  SpritePtr GetSprite(std::string_view /*spriteName*/) const { return nullptr; }

  bool CanInitialize() override;
  Routine PreloadAssets() override;
  Routine InitializeManager() override;

  std::shared_ptr<::NewspaperCollection> NewspaperCollection = std::make_shared<::NewspaperCollection>();
  std::vector<Newspaper> MailboxNewspapers;
  std::vector<Newspaper> CutsceneNewspapers;
  Event<const Newspaper&> NewspaperArrived;

 private:
  Ref<DataManager> _dataManager;
};
