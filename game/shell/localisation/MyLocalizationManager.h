#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/Terms.h"
#include "game/core/services/InjectedBaseManager.h"
#include "game/shell/localisation/I_LocalizationSub.h"
#include "game/shell/localisation/LanguageCollection.h"
#include "game/shell/localisation/Placeholders.h"

class DataManager;
class Signals;
class Translation;

// Holds the player's language and returns the texts for keys. If the language lacks a text, returns the English one,
// and if that is missing too, the key itself. The engine's Terms use the same language, and so do all "@term" labels.
class MyLocalizationManager final : public InjectedBaseManager<MyLocalizationManager> {
 public:
  static constexpr char DefaultLanguageCode[] = "en";
  static constexpr char kLanguageKey[] = "Language";
  static inline const ReplacementList EmptyList;
  static inline Ref<MyLocalizationManager> Instance;

  static void Describe(Description<MyLocalizationManager>& type);

  static const ::LanguageCollection& LanguageCollection();
  // Returns the language that the player has chosen. Otherwise returns the device's language if the game has it, or
  // English.
  static std::string GetActiveLanguageCode();
  // Returns the game's language that fits the device's language best, or English if none fits.
  static std::string GetApplicationLanguageCode();

  std::string ActiveLanguage() const { return _activeLanguage.empty() ? DefaultLanguageCode : _activeLanguage; }
  // Stores the language, but doesn't refresh the labels.
  void SetActiveLanguage(std::string_view code);
  // Stores the language, refreshes all labels and fires ChangedLanguageSignal. Does nothing if `code` is blank or
  // already active.
  void ChangeLanguage(std::string_view code);
  // True if the player's language was loaded when this object was created. Then there are texts even before the manager
  // is ready.
  bool HavePartialSupport() const { return havePartialSupport; }

  const std::vector<LanguageData>& GetLanguages() const { return LanguageCollection().LanguageList; }
  std::vector<std::string> GetLanguageCodes() const;
  std::string GetLanguageName(std::string_view code) const;
  const LanguageData* GetLanguage(std::string_view code, bool fallbackDefault) const;

  // Returns a text that is ready to be shown, with the pet's name filled in. The parameters are translated too if they
  // are text keys:
  //   GetLocalizedString("You need [[count]] [[item]]", {"count", "5", "item", "Coins"})
  std::string GetLocalizedString(std::string_view key, const ReplacementList& replacementList = EmptyList);
  // Returns the text as it is in the language's file. Only the parameters are filled in. Returns an empty text if the
  // language isn't loaded.
  std::string GetLocalizedValue(std::string_view langCode, std::string_view key,
                                const ReplacementList& replacementList = EmptyList);
  std::string CheckLocalizationParameters(std::string_view langCode, std::string_view text,
                                          const ReplacementList& replacementList);
  static std::string GetCatLocalizedString(std::string_view text);
  std::vector<std::string> GetLocalizationKeysWithPrefix(std::string_view prefix) const;

  // Returns the English texts for an unknown code, and null if the language isn't loaded.
  const Translation* GetTranslation(std::string_view code) const;
  bool IsTranslationLoadedForLanguage(std::string_view code, bool includePartial) const;
  bool LoadPartialTranslation(const std::string& code);
  void LoadTranslation(const std::string& code);
  bool LoadAllPartialTranslations();

  // `subscriber` must be an I_LocalizationSub. Others are ignored.
  void AddDelegate(I_Subscriber* subscriber);
  void RemoveDelegate(I_Subscriber* subscriber);

  void OnCreated() override;
  bool CanInitialize() override;
  Routine InitializeManager() override;
  void LoadData() override;
  void SaveData(bool isImmediate) override;

 private:
  Routine ChangeLanguageRoutine(std::string code);
  std::optional<Terms::Found> LookUpTerm(std::string_view term) const;
  void ShowLanguageInTerms() const;
  void OnContentChanged(const std::string& file);

  Ref<Signals> _signalBus;
  Ref<DataManager> _dataManager;
  bool havePartialSupport = false;
  std::string _activeLanguage;
  StringMap<std::shared_ptr<Translation>> _translationDict;
};
