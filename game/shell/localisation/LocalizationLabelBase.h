#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "game/shell/localisation/I_LocalizationSub.h"
#include "game/shell/localisation/Placeholders.h"

class MyLocalizationManager;

// A label that shows the text of a key with [[parameters]], and changes with the language. A text without parameters
// doesn't need this component: just write "text": "@Term" in the template.
class LocalizationLabelBase : public Component, public I_LocalizationSub {
 public:
  static void Describe(Description<LocalizationLabelBase>& type);

  // These two change the label and refresh its text. Without `rpList`, the label keeps its parameters.
  void SetLocalizationTextKey(std::string_view key, std::optional<ReplacementList> rpList = {});
  void SetReplacementList(std::optional<ReplacementList> rpList);
  // Does nothing until the label's OnStart has run.
  void RefreshLabel();
  std::string GetLocalizedText();

  template <class O, class F>
  LocalizationLabelBase& AddOnTextRefreshed(const O& owner, F callback) {
    OnTextRefreshed.Add(owner, std::move(callback));
    return *this;
  }
  template <class F>
  void RemoveOnTextRefreshed(Owner owner, F method) {
    OnTextRefreshed.Remove(owner, method);
  }
  void ClearAllEvents() { OnTextRefreshed.Clear(); }

  void LanguageChanged(const ChangedLanguageSignal&) override { RefreshLabel(); }
  void Subscribe() override;
  void CancelSubscription() override;
  virtual std::string GetTextString() const = 0;
  virtual void SetTextString(std::string_view text) = 0;
  // Returns a name from "fonts" in content/theme.json.
  virtual std::string GetTextFont() const = 0;
  virtual void SetFont(std::string_view font) = 0;

  void OnStart() override;
  void OnDestroyed() override { CancelSubscription(); }

 protected:
  // Every refresh calls this until isInitialized is true. If the label has no key yet, the text that it shows becomes
  // the key.
  virtual void Initilized();
  virtual std::string PostProcessText(std::string text) { return text; }

  bool isInitialized = false;

 private:
  Ref<MyLocalizationManager> _localizationManager;
  // If true, the label shows its text as soon as the language is loaded, and doesn't wait until the manager is ready.
  bool usePartialTranslation = false;
  // If true, the label doesn't show the text, but only passes it to OnTextRefreshed.
  bool disableUpdateUILabel = false;
  std::string localizationKey;
  ReplacementList replacementList;
  bool waitingRefresh = false;
  bool _isSubscribed = false;
  bool _isStarted = false;
  Event<const std::string&> OnTextRefreshed;
};

// The functions of a label for a whole list of labels. The list contains pointers or Refs.
namespace LocalizationLabelExtensions {

template <class Labels>
void SetLocalizationTextKey(const Labels& labels, std::string_view key, const std::optional<ReplacementList>& rpList) {
  for (const auto& label : labels) label->SetLocalizationTextKey(key, rpList);
}

template <class Labels>
void SetReplacementList(const Labels& labels, const std::optional<ReplacementList>& rpList) {
  for (const auto& label : labels) label->SetReplacementList(rpList);
}

}  // namespace LocalizationLabelExtensions
