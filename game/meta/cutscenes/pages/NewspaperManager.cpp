/*
 * Loads the collection of story pages, finds pages by id, and keeps the received pages in two
 * lists in memory, one for the mailbox and one for cutscenes. PreloadAssets swaps in the loaded
 * collection. Until then a lookup searches an empty one and returns null.
 */
#include "game/meta/cutscenes/pages/NewspaperManager.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "game/core/store/DataManager.h"
#include "game/meta/cutscenes/pages/NewspaperFactory.h"

REGISTER(NewspaperManager);
CHECK_CONTENT("collections/Newspapers", NewspaperCollection);

void NewspaperManager::Describe(Description<NewspaperManager>& type) { type.Inject(&NewspaperManager::_dataManager); }

// The pointer leads into the vector of the current collection, so don't keep it longer than that
// collection.
const NewspaperData* NewspaperManager::GetNewspaperData(int id) const {
  const auto found = std::ranges::find(NewspaperCollection->Newspapers, id, &NewspaperData::Id);
  return found == NewspaperCollection->Newspapers.end() ? nullptr : &*found;
}

Newspaper NewspaperManager::CreateNewspaperFromData(const NewspaperData& data) const {
  return NewspaperFactory::Create(data);
}

void NewspaperManager::AddCutsceneNewspaperFromData(const NewspaperData& data) {
  CutsceneNewspapers.push_back(CreateNewspaperFromData(data));
}

void NewspaperManager::AddNewspaperToMailbox(const Newspaper& newspaper) {
  MailboxNewspapers.push_back(newspaper);
  Save();
  // Raised last, so that listeners already find the page in the mailbox.
  NewspaperArrived.Raise(newspaper);
}

void NewspaperManager::RemoveNewspaper(const Newspaper& newspaper) {
  // A Newspaper has no id, so its title and creation time identify it. If two pages match, only
  // the first is removed.
  const auto found = std::ranges::find_if(MailboxNewspapers, [&](const Newspaper& kept) {
    return kept.Title == newspaper.Title && kept.CreationTime == newspaper.CreationTime;
  });
  if (found != MailboxNewspapers.end()) MailboxNewspapers.erase(found);
  Save();
}

bool NewspaperManager::CanInitialize() { return _dataManager->IsReady(); }

Routine NewspaperManager::PreloadAssets() {
  // If the load fails, the collection from before stays, so lookups still have one to search.
  if (auto loaded = Assets::Load<::NewspaperCollection>(Concat("_sources/collections/", CollectionPath)))
    NewspaperCollection = std::move(loaded);
  return WaitForAssets();
}

Routine NewspaperManager::InitializeManager() {
  SetManagerReady();
  co_return;
}
