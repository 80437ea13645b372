#include "game/shell/localisation/MyLocalizationManager.h"

#include "engine/draw/text/Markup.h"
#include "engine/draw/text/SanitizePlayerText.h"
#include "engine/files/Assets.h"
#include "engine/files/Preferences.h"
#include "engine/inject/Signals.h"
#include "engine/run/Device.h"
#include "engine/run/Region.h"
#include "engine/ui/Terms.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/DataManager.h"
#include "game/core/store/SPrefs.h"
#include "game/shell/localisation/TermParameters.h"
#include "game/shell/localisation/TermStore.h"
#include "game/shell/localisation/Translation.h"

REGISTER(MyLocalizationManager);

namespace {

constexpr char kDefaultCatName[] = "Cat";

}  // namespace

void MyLocalizationManager::Describe(Description<MyLocalizationManager>& type) {
  type.Inject(&MyLocalizationManager::_signalBus).Inject(&MyLocalizationManager::_dataManager);
}

const ::LanguageCollection& MyLocalizationManager::LanguageCollection() {
  static const ::LanguageCollection kMissing;
  const auto collection = Assets::Load<::LanguageCollection>(::LanguageCollection::kPath);
  return collection ? *collection : kMissing;
}

std::string MyLocalizationManager::GetActiveLanguageCode() {
  if (Preferences::Has(kLanguageKey)) return Preferences::GetText(kLanguageKey);
  const std::string code = GetApplicationLanguageCode();
  return LanguageCollection().HasLanguageSupport(code) ? code : DefaultLanguageCode;
}

std::string MyLocalizationManager::GetApplicationLanguageCode() {
  // Some devices only show by their region which script they use. For example, "zh" in "TW" means traditional
  // characters.
  const Device& device = Device::Current();
  const std::string tag = Strings::Replace(Strings::Lower(Concat(device.language, "-", device.region, "-")), "_", "-");
  std::string code = DefaultLanguageCode;
  size_t longest = 0;
  for (const LanguageData& language : LanguageCollection().LanguageList) {
    for (const std::string& start : language.Devices) {
      if (start.size() <= longest || !tag.starts_with(Concat(start, "-"))) continue;
      longest = start.size();
      code = language.LanguageCode;
    }
  }
  return code;
}

void MyLocalizationManager::SetActiveLanguage(std::string_view code) {
  _activeLanguage = code;
  Preferences::SetText(kLanguageKey, code);
}

void MyLocalizationManager::ChangeLanguage(std::string_view code) {
  if (Strings::Trim(code).empty() || code == _activeLanguage) return;
  Run(ChangeLanguageRoutine(std::string(code)));
}

std::vector<std::string> MyLocalizationManager::GetLanguageCodes() const {
  std::vector<std::string> codes;
  for (const LanguageData& language : GetLanguages()) codes.push_back(language.LanguageCode);
  return codes;
}

std::string MyLocalizationManager::GetLanguageName(std::string_view code) const {
  const LanguageData* const language = GetLanguage(code, false);
  return language ? language->Name : std::string();
}

const LanguageData* MyLocalizationManager::GetLanguage(std::string_view code, bool fallbackDefault) const {
  const StringMap<LanguageData>& languages = LanguageCollection().LanguageDictByCode;
  if (const auto found = languages.find(code); found != languages.end()) return &found->second;
  return fallbackDefault ? GetLanguage(DefaultLanguageCode, false) : nullptr;
}

std::string MyLocalizationManager::GetLocalizedString(std::string_view key, const ReplacementList& replacementList) {
  if (key.empty()) return {};
  std::string value = GetLocalizedValue(_activeLanguage, key, replacementList);
  if (value.empty()) value = GetLocalizedValue(DefaultLanguageCode, key, replacementList);
  return GetCatLocalizedString(Placeholders::Displayable(value.empty() ? key : value));
}

std::string MyLocalizationManager::GetLocalizedValue(std::string_view langCode, std::string_view key,
                                                     const ReplacementList& replacementList) {
  if (key.empty()) return {};
  const bool isEnglish = langCode == DefaultLanguageCode;
  const Translation* table = GetTranslation(langCode);
  if (!table) {
    DebugClass::DebugErrorMessage("TRANSLATION NULL : ", langCode, " : ", key);
    if (isEnglish && LoadPartialTranslation(DefaultLanguageCode)) table = GetTranslation(langCode);
    if (!table) return {};
  }
  std::string value = table->GetLocalizedString(key);
  // If the text is missing in this language, takes the English one, but leaves its placeholders. The last line fills
  // them with values in the wanted language.
  if (!isEnglish && (value == key || value.empty())) value = GetLocalizedValue(DefaultLanguageCode, key);
  return CheckLocalizationParameters(langCode, value, replacementList);
}

std::string MyLocalizationManager::CheckLocalizationParameters(std::string_view langCode, std::string_view text,
                                                               const ReplacementList& replacementList) {
  return Placeholders::Fill(text, replacementList,
                            [&](const std::string& value) { return GetLocalizedValue(langCode, value); });
}

std::string MyLocalizationManager::GetCatLocalizedString(std::string_view text) {
  if (text.find(DBKeys::CatPattern) == text.npos) return std::string(text);
  const std::string name = SPrefs::GetString(DBKeys::CatName, kDefaultCatName);
  return Strings::Replace(text, DBKeys::CatPattern, Markup::Literal(IsolateName(name)));
}

std::vector<std::string> MyLocalizationManager::GetLocalizationKeysWithPrefix(std::string_view prefix) const {
  const Translation* const table = GetTranslation(ActiveLanguage());
  return table ? table->GetKeysWithPrefix(prefix) : std::vector<std::string>();
}

const Translation* MyLocalizationManager::GetTranslation(std::string_view code) const {
  const LanguageData* const language = GetLanguage(code, true);
  if (!language) return nullptr;
  const auto found = _translationDict.find(language->LanguageCode);
  return found == _translationDict.end() ? nullptr : found->second.get();
}

bool MyLocalizationManager::IsTranslationLoadedForLanguage(std::string_view code, bool includePartial) const {
  const Translation* const table = LanguageCollection().HasLanguageSupport(code) ? GetTranslation(code) : nullptr;
  return table && (includePartial || !table->IsPartialTranslation);
}

bool MyLocalizationManager::LoadPartialTranslation(const std::string& code) {
  if (_translationDict.contains(code)) return true;
  const std::shared_ptr<Translation> table = GetLanguages().empty() ? nullptr : Translation::Load(code);
  if (!table) return false;
  table->IsPartialTranslation = true;
  _translationDict[code] = table;
  return true;
}

void MyLocalizationManager::LoadTranslation(const std::string& code) {
  if (const std::shared_ptr<Translation> table = Translation::Load(code)) _translationDict[code] = table;
}

bool MyLocalizationManager::LoadAllPartialTranslations() {
  bool anyLoaded = false;
  for (const LanguageData& language : GetLanguages()) anyLoaded |= LoadPartialTranslation(language.LanguageCode);
  return anyLoaded;
}

void MyLocalizationManager::AddDelegate(I_Subscriber* subscriber) {
  if (auto* const listener = dynamic_cast<I_LocalizationSub*>(subscriber))
    _signalBus->Subscribe(listener, &I_LocalizationSub::LanguageChanged);
}

void MyLocalizationManager::RemoveDelegate(I_Subscriber* subscriber) {
  auto* const listener = dynamic_cast<I_LocalizationSub*>(subscriber);
  if (listener && _signalBus) _signalBus->Unsubscribe(listener, &I_LocalizationSub::LanguageChanged);
}

void MyLocalizationManager::OnCreated() {
  if (!Instance) Instance = this;
  const std::string code = GetActiveLanguageCode();
  havePartialSupport = LoadPartialTranslation(code);
  if (havePartialSupport) _activeLanguage = code;
  ShowLanguageInTerms();
  Terms::SetLookup(this, [this](std::string_view term) { return LookUpTerm(term); });
  Assets::OnFileChanged.Add(this, &MyLocalizationManager::OnContentChanged);
}

bool MyLocalizationManager::CanInitialize() { return _dataManager->IsReady(); }

Routine MyLocalizationManager::InitializeManager() {
  LoadData();
  SaveData(false);
  LoadTranslation(ActiveLanguage());
  ShowLanguageInTerms();
  co_await WaitForAssets();
  SetManagerReady();
}

void MyLocalizationManager::LoadData() { _activeLanguage = GetActiveLanguageCode(); }

void MyLocalizationManager::SaveData(bool) { Preferences::SetText(kLanguageKey, ActiveLanguage()); }

Routine MyLocalizationManager::ChangeLanguageRoutine(std::string code) {
  if (!IsTranslationLoadedForLanguage(code, false)) LoadTranslation(code);
  co_await WaitForAssets();
  SetActiveLanguage(code);
  ShowLanguageInTerms();
  _signalBus->Fire(ChangedLanguageSignal{ActiveLanguage()});
}

std::optional<Terms::Found> MyLocalizationManager::LookUpTerm(std::string_view term) const {
  for (const std::string& code : {Terms::Language(), std::string(DefaultLanguageCode)}) {
    const std::string* const text = TermStore::Get(code).Find(term);
    if (!text) continue;
    const LanguageData* const language = GetLanguage(code, true);
    return Terms::Found(TermParameters::Fill(GetCatLocalizedString(Placeholders::Displayable(*text))),
                        language ? language->Plurals : PluralRule::One);
  }
  return std::nullopt;
}

void MyLocalizationManager::ShowLanguageInTerms() const {
  const std::string code =
      LanguageCollection().HasLanguageSupport(_activeLanguage) ? _activeLanguage : DefaultLanguageCode;
  const LanguageData* const language = GetLanguage(code, false);
  Region::Change(language && code != GetApplicationLanguageCode() ? language->Region : "");
  if (code != Terms::Language()) Terms::SetLanguage(code);
}

void MyLocalizationManager::OnContentChanged(const std::string& file) {
  if (!file.starts_with("terms/") && !file.starts_with("languages/")) return;
  TermStore::Forget();
  _translationDict.clear();
  LoadTranslation(ActiveLanguage());
  Terms::Changed();
}
