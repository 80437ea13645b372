#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "game/shell/localisation/I_LocalizationSub.h"
#include "game/shell/localisation/Placeholders.h"

class MyLocalizationManager;

// A label that shows the text of a key, with [[parameters]], and follows the language. One without parameters needs
// no component: "text": "@Term" does the same.
class LocalizationLabelBase : public Component, public I_LocalizationSub {
 public:
  static void Describe(Description<LocalizationLabelBase>& type);

  // The two setters refresh the text. Without a list the parameters stay.
  void SetLocalizationTextKey(std::string_view key, std::optional<ReplacementList> rpList = {});
  void SetReplacementList(std::optional<ReplacementList> rpList);
  // Does nothing before the label has started.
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
  // A name of the theme's "fonts".
  virtual std::string GetTextFont() const = 0;
  virtual void SetFont(std::string_view font) = 0;

  void OnStart() override;
  void OnDestroyed() override { CancelSubscription(); }

 protected:
  // Runs before each refresh until it has set isInitialized. A label without a key takes its text as one.
  virtual void Initilized();
  virtual std::string PostProcessText(std::string text) { return text; }

  bool isInitialized = false;

 private:
  Ref<MyLocalizationManager> _localizationManager;
  // The label need not wait for the manager to be ready.
  bool usePartialTranslation = false;
  // The text only goes to OnTextRefreshed.
  bool disableUpdateUILabel = false;
  std::string localizationKey;
  ReplacementList replacementList;
  bool waitingRefresh = false;
  bool _isSubscribed = false;
  bool _isStarted = false;
  Event<const std::string&> OnTextRefreshed;
};

// The operations of a label, for a list of pointers or Refs to labels.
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
