/*
 * Looks up characters, finds their pictures and keeps the saved list of unlocked ids. Pictures are
 * found in two steps: a name is built from a prefix and a character or mood, and a table turns
 * that name into a sprite path. The biographies come from a collection loaded in `PreloadAssets`;
 * until then an empty one stands in. The unlocked list lives in memory and is stored as JSON:
 * unlocking writes it at once, while clearing it only marks it for the next `SaveData`.
 */
#include "game/meta/mansion/characters/MansionCharacterAboutManager.h"

#include <algorithm>
#include <map>

#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "engine/ui/Image.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/meta/cutscenes/films/CharBioAndEpisodeImageProvider.h"
#include "game/startup/delivery/bundles/CacheAssetBundlesController.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

REGISTER(MansionCharacterAboutManager);

namespace {

using PictureTable = std::map<std::string, std::string>;
constexpr char kPictureTable[] = "collections/CharacterPictures";
CHECK_CONTENT(kPictureTable, PictureTable);

// Returns null if the table isn't there or doesn't contain the name, so callers have to expect a
// missing picture.
SpritePtr CharacterPicture(const std::string& name) {
  const auto table = Assets::Load<PictureTable>(kPictureTable);
  return table && table->contains(name) ? Assets::Load<Sprite>(table->at(name)) : nullptr;
}

// Logs `askedFor`, the short name the caller was given, and not the full name in the table. The
// fallback may be missing too, so the result can still be null.
SpritePtr CharacterPictureOr(const std::string& name, const std::string& fallback, std::string_view askedFor) {
  if (SpritePtr sprite = CharacterPicture(name)) return sprite;
  DebugClass::DebugErrorMessage("Its null....", askedFor);
  return CharacterPicture(fallback);
}

}  // namespace

SpritePtr MansionCharacterAboutManager::Portrait(std::string_view spriteName,
                                                 const MansionCharacterAbout* characterInfo) {
  const std::string character = characterInfo ? characterInfo->TemplateName : kDefaultSpeaker;
  // For "D-happy" and the template name "dan", this tries "dialog/D-happy_Image" and then
  // "dialog/danDefault_Image". The fallback depends on `characterInfo` alone, not on the speaker
  // that the sprite name suggests.
  return CharacterPictureOr(Concat("dialog/", spriteName, "_Image"), Concat("dialog/", character, "Default_Image"),
                            spriteName);
}

void MansionCharacterAboutManager::SetCharacterDialogSprite(Image* image, std::string_view spriteName,
                                                            Callback<> callback,
                                                            const MansionCharacterAbout* characterInfo) {
  SetCharacterDialogSpriteInternal(image, Portrait(spriteName, characterInfo), callback);
}

void MansionCharacterAboutManager::SetCharacterDialogBGSprite(Image* image, std::string_view spriteName,
                                                              Callback<> callback) {
  SetCharacterDialogSpriteInternal(image, CharacterPictureOr(Concat("bg/", spriteName), "bg/Default_Image", spriteName),
                                   callback);
}

// Unlike the two dialogue setters, this one has no fallback and logs nothing. If the picture is
// missing, the image isn't touched and keeps what it showed.
void MansionCharacterAboutManager::SetBioSprite(Image* image, std::string_view characterTemplateName,
                                                Callback<> callback) {
  if (SpritePtr sprite = CharacterPicture(Concat("bio/", kBioPrefix, characterTemplateName)))
    SetCharacterDialogSpriteInternal(image, std::move(sprite), callback);
}

void MansionCharacterAboutManager::SetCharacterDialogSpriteInternal(Image* image, SpritePtr sprite,
                                                                    const Callback<>& callback) {
  // Without an image there is nothing to set, and `callback` isn't called either.
  if (!image) return;
  if (!sprite) {
    // An image without a sprite would be a plain white box.
    if (!image->GetSprite()) image->SetSprite("ui/transparent");
    return;
  }
  image->SetSprite(std::move(sprite));
  callback();
}

SpritePtr MansionCharacterAboutManager::GetSprite(const MansionCharacterAbout& info) const {
  const bool isKnown = IsUnlocked(info.Id) && IsStoryCharacter(info.Id);
  // For the template name "dan" this gives "UI_friends_bg_biodan", or "UI_friends_bg_biodanLocked"
  // if the character isn't known.
  const std::string name = Concat(kBioPrefix, info.TemplateName, isKnown ? "" : "Locked");
  const auto& bundles = MyAssetBundleManager::instance;
  const auto& provider = CharBioAndEpisodeImageProvider::Instance;
  // A downloaded picture is preferred, but only for areas that can be downloaded. If the provider
  // doesn't have it, the lookup goes on to the table below, as it does for other areas.
  if (bundles && provider && bundles->IsDownloadableArea(info.UnlockedArea)) {
    if (SpritePtr downloaded = provider->GetCharacterBioSprite(name)) return downloaded;
  }
  return CharacterPicture(Concat("bio/", name));
}

// The pointer leads into the map's copy, whereas `GetCharacterByTemplateName` points into the
// vector. Compare characters by `Id`, not by address. Don't keep either pointer across
// `PreloadAssets`, which can replace the collection.
const MansionCharacterAbout* MansionCharacterAboutManager::GetCharacterById(std::string_view id) const {
  DebugClass::DebugErrorMessage(id);
  const auto found = _characterCollection->CharacterDic.find(id);
  return found == _characterCollection->CharacterDic.end() ? nullptr : &found->second;
}

const MansionCharacterAbout* MansionCharacterAboutManager::GetCharacterByTemplateName(
    std::string_view templateName) const {
  // If several characters share a template name, the first in the list is returned.
  const auto found = std::ranges::find(GetCharacters(), templateName, &MansionCharacterAbout::TemplateName);
  return found == GetCharacters().end() ? nullptr : &*found;
}

bool MansionCharacterAboutManager::IslockableCharacter(std::string_view id) const {
  const MansionCharacterAbout* const character = GetCharacterById(id);
  return character && character->IsUnlockable;
}

bool MansionCharacterAboutManager::IsStoryCharacter(std::string_view CharacterID) const {
  const MansionCharacterAbout* const character = GetCharacterById(CharacterID);
  return character && character->IsStoryCharacter;
}

// The id in `kAlwaysUnlocked` counts as unlocked even when the list doesn't contain it, for
// example after `ClearUnlockCharacter`. Code that reads `GetUnLockedCharacters` directly has to
// allow for that.
bool MansionCharacterAboutManager::IsUnlocked(std::string_view id) const {
  return id == kAlwaysUnlocked || std::ranges::find(UnlockedCharacters, id) != UnlockedCharacters.end();
}

void MansionCharacterAboutManager::UnlockCharacrtersDataUpdate(const std::string& id) {
  // Prevents duplicates and needless saves. It searches the list itself and doesn't ask
  // `IsUnlocked`, so the id that is always unlocked can still be added.
  if (std::ranges::find(UnlockedCharacters, id) != UnlockedCharacters.end()) return;
  DebugClass::DebugMessageWithColor(Concat("Character New Unlocked called with id :", id), "yellow");
  UnlockedCharacters.push_back(id);
  SaveDataUnlockedCharacters();
}

// `SaveddataKey` is the stored JSON text itself, not the key it is stored under. Text that can't
// be read as a list of strings gives an empty list.
std::vector<std::string> MansionCharacterAboutManager::GetListOfUnlockedCharactersFromString(
    std::string_view SaveddataKey) {
  return Json::Read<std::vector<std::string>>(SaveddataKey).value_or(std::vector<std::string>());
}

void MansionCharacterAboutManager::SaveDataUnlockedCharacters() const {
  MyDB::SETDATA(DBKeys::UnlockedCharacterString, Json::Write(UnlockedCharacters), GetTypeClass::StringType());
}

void MansionCharacterAboutManager::LoadCharactersUnlockData() {
  // Without a stored record, the list in memory stays as it is.
  if (!MyDB::HasKey(DBKeys::UnlockedCharacterString)) return;
  UnlockedCharacters = GetListOfUnlockedCharactersFromString(MyDB::GetStringData(DBKeys::UnlockedCharacterString));
}

void MansionCharacterAboutManager::ClearUnlockCharacter() {
  UnlockedCharacters.clear();
  isUnsaved = true;
}

// Saves only a list that was changed here. Otherwise an old list could overwrite one that has just arrived from the
// cloud save.
void MansionCharacterAboutManager::SaveData(bool) {
  // Reads and clears the flag in one step, so one change is written once, however many times
  // `SaveData` is called afterwards.
  if (std::exchange(isUnsaved, false)) SaveDataUnlockedCharacters();
}

void MansionCharacterAboutManager::OnCreated() {
  // The first instance stays; one created while it exists doesn't replace it.
  if (!Instance) Instance = this;
}

Routine MansionCharacterAboutManager::PreloadAssets() {
  // The collection is replaced only if the load succeeded. Otherwise the former one remains, so
  // the lookups have a collection to read in either case.
  if (auto loaded = Assets::Load<CharacterAboutCollection>(CharacterAboutCollection::kPath))
    _characterCollection = std::move(loaded);
  return WaitForAssets();
}

Routine MansionCharacterAboutManager::InitializeManager() {
  // The controller is optional: without it the manager skips the registration and still becomes
  // ready.
  if (const auto& cache = CacheAssetBundlesController::Instance) cache->AddInterfaceToList(this);
  SetManagerReady();
  co_return;
}
