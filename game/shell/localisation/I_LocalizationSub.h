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

// A Tracked that follows the language; see MyLocalizationManager::AddDelegate.
class I_LocalizationSub : public I_Subscriber {
 public:
  virtual void LanguageChanged(const ChangedLanguageSignal& signal) = 0;
};
