#pragma once

#include "engine/draw/Sprite.h"
#include "game/core/services/InjectedBaseManager.h"
#include "game/meta/mansion/characters/MansionCharacterAbout.h"
#include "game/startup/delivery/bundles/IBundleRefreshable.h"

class Image;

// Knows the story's characters: their biographies, their pictures, and which of them are unlocked.
// "collections/CharacterPictures" tells which sprite belongs to which picture name.
class MansionCharacterAboutManager final : public InjectedBaseManager<MansionCharacterAboutManager>,
                                           public IBundleRefreshable {
 public:
  static inline Ref<MansionCharacterAboutManager> Instance;

  // Returns a speaker's picture by its name, for example "D-happy". If there is none, logs that and returns the
  // character's default picture, or Olivia's if `characterInfo` is null.
  static SpritePtr Portrait(std::string_view spriteName, const MansionCharacterAbout* characterInfo = nullptr);
  static std::vector<std::string> GetListOfUnlockedCharactersFromString(std::string_view SaveddataKey);

  // These two return null if there is no such character.
  const MansionCharacterAbout* GetCharacterById(std::string_view id) const;
  const MansionCharacterAbout* GetCharacterByTemplateName(std::string_view templateName) const;
  const std::vector<MansionCharacterAbout>& GetCharacters() const { return _characterCollection->Characters; }
  bool IslockableCharacter(std::string_view id) const;
  bool IsStoryCharacter(std::string_view CharacterID) const;

  bool IsUnlocked(std::string_view id) const;
  bool IsDogUnlocked() const { return IsUnlocked(kDog); }
  bool IsDuckUnlocked() const { return IsUnlocked(kDuck); }
  const std::vector<std::string>& GetUnLockedCharacters() const { return UnlockedCharacters; }
  void UnlockCharacrtersDataUpdate(const std::string& id);
  // Locks all characters. SaveData stores this later.
  void ClearUnlockCharacter();
  void SaveDataUnlockedCharacters() const;
  void LoadCharactersUnlockData();

  // These three set the image's picture and then call `callback`, both before they return. If there is no picture,
  // `callback` isn't called.
  void SetCharacterDialogSprite(Image* image, std::string_view spriteName, Callback<> callback = {},
                                const MansionCharacterAbout* characterInfo = nullptr);
  void SetCharacterDialogBGSprite(Image* image, std::string_view spriteName, Callback<> callback = {});
  void SetBioSprite(Image* image, std::string_view characterTemplateName, Callback<> callback = {});
  // Returns the picture for the character's biography. Characters who are locked, or who don't belong to the story, get
  // their "Locked" picture.
  SpritePtr GetSprite(const MansionCharacterAbout& info) const;

  void RefreshAndReloadAssetBundleDatas() override { LoadCharactersUnlockData(); }
  void OnRecordsReplaced() override { LoadCharactersUnlockData(); }
  Routine PreloadAssets() override;
  Routine InitializeManager() override;
  void OnCreated() override;
  void OnEnabled() override { LoadCharactersUnlockData(); }
  void SaveData(bool) override;

 private:
  static constexpr char kAlwaysUnlocked[] = "5";
  static constexpr char kDog[] = "68";
  static constexpr char kDuck[] = "50";
  static constexpr char kDefaultSpeaker[] = "olivia";
  static constexpr char kBioPrefix[] = "UI_friends_bg_bio";

  static void SetCharacterDialogSpriteInternal(Image* image, SpritePtr sprite, const Callback<>& callback);

  std::shared_ptr<CharacterAboutCollection> _characterCollection = std::make_shared<CharacterAboutCollection>();
  std::vector<std::string> UnlockedCharacters;
  bool isUnsaved = false;
};
