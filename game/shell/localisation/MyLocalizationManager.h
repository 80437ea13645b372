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

// Holds the player's language, and gives the text of a key in it: else the English one, else the key itself. The
// engine's Terms, and so every "@term" label, follow it.
class MyLocalizationManager final : public InjectedBaseManager<MyLocalizationManager> {
 public:
  static constexpr char DefaultLanguageCode[] = "en";
  static constexpr char kLanguageKey[] = "Language";
  static inline const ReplacementList EmptyList;
  static inline Ref<MyLocalizationManager> Instance;

  static void Describe(Description<MyLocalizationManager>& type);

  static const ::LanguageCollection& LanguageCollection();
  // The stored choice, else the device's language if it is offered, else English.
  static std::string GetActiveLanguageCode();
  // The offered language that fits the device's best, else English.
  static std::string GetApplicationLanguageCode();

  std::string ActiveLanguage() const { return _activeLanguage.empty() ? DefaultLanguageCode : _activeLanguage; }
  // Stores it, but tells nobody.
  void SetActiveLanguage(std::string_view code);
  // Stores it, refreshes all labels and fires ChangedLanguageSignal. A blank code and the active one are ignored.
  void ChangeLanguage(std::string_view code);
  // The chosen language's table was there at creation, so texts can be had before the manager is ready.
  bool HavePartialSupport() const { return havePartialSupport; }

  const std::vector<LanguageData>& GetLanguages() const { return LanguageCollection().LanguageList; }
  std::vector<std::string> GetLanguageCodes() const;
  std::string GetLanguageName(std::string_view code) const;
  const LanguageData* GetLanguage(std::string_view code, bool fallbackDefault) const;

  // Ready to be shown, with the pet's name filled in. The values of the list are looked up as keys too:
  //   GetLocalizedString("You need [[count]] [[item]]", {"count", "5", "item", "Coins"})
  std::string GetLocalizedString(std::string_view key, const ReplacementList& replacementList = EmptyList);
  // As it stands in the table, but for the parameters. Empty when that language's table is not loaded.
  std::string GetLocalizedValue(std::string_view langCode, std::string_view key,
                                const ReplacementList& replacementList = EmptyList);
  std::string CheckLocalizationParameters(std::string_view langCode, std::string_view text,
                                          const ReplacementList& replacementList);
  static std::string GetCatLocalizedString(std::string_view text);
  std::vector<std::string> GetLocalizationKeysWithPrefix(std::string_view prefix) const;

  // The English one for an unknown code; none until it is loaded.
  const Translation* GetTranslation(std::string_view code) const;
  bool IsTranslationLoadedForLanguage(std::string_view code, bool includePartial) const;
  bool LoadPartialTranslation(const std::string& code);
  void LoadTranslation(const std::string& code);
  bool LoadAllPartialTranslations();

  // Only an I_LocalizationSub is heard.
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
