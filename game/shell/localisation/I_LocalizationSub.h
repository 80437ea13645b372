#pragma once

#include <string>

struct ChangedLanguageSignal {
  std::string ActiveLanguageCode;
};

class I_Subscriber {
 public:
  virtual ~I_Subscriber() = default;

  virtual void Subscribe() = 0;
  virtual void CancelSubscription() = 0;
};

// For objects that must do something when the language changes. Register them with MyLocalizationManager::AddDelegate.
// They must derive from Tracked.
class I_LocalizationSub : public I_Subscriber {
 public:
  virtual void LanguageChanged(const ChangedLanguageSignal& signal) = 0;
};
