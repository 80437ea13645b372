#pragma once

#include "engine/draw/Sprite.h"
#include "game/core/services/InjectedBaseManager.h"
#include "game/meta/mansion/characters/MansionCharacterAbout.h"
#include "game/startup/delivery/bundles/IBundleRefreshable.h"

class Image;

// The cast: biographies, who is unlocked, and the pictures of speakers. "collections/CharacterPictures" tells which
// sprite each picture's name stands for.
class MansionCharacterAboutManager final : public InjectedBaseManager<MansionCharacterAboutManager>,
                                           public IBundleRefreshable {
 public:
  static inline Ref<MansionCharacterAboutManager> Instance;

  // "D-happy". A missing one is logged and gives the character's default picture, without a character the heroine's.
  static SpritePtr Portrait(std::string_view spriteName, const MansionCharacterAbout* characterInfo = nullptr);
  static std::vector<std::string> GetListOfUnlockedCharactersFromString(std::string_view SaveddataKey);

  // A stranger gives none.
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
  // Does not save.
  void ClearUnlockCharacter();
  void SaveDataUnlockedCharacters() const;
  void LoadCharactersUnlockData();

  // The image has its picture, and `callback` has run, when these return; without any picture neither happens.
  void SetCharacterDialogSprite(Image* image, std::string_view spriteName, Callback<> callback = {},
                                const MansionCharacterAbout* characterInfo = nullptr);
  void SetCharacterDialogBGSprite(Image* image, std::string_view spriteName, Callback<> callback = {});
  void SetBioSprite(Image* image, std::string_view characterTemplateName, Callback<> callback = {});
  // For a biography; the locked one unless this is an unlocked character of the story.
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
