#pragma once

#include "game/core/items/UnlimitedTypeEnum.h"
#include "game/core/services/InjectedBaseManager.h"
#include "game/core/time/I_TimeRegister.h"
#include "game/core/wallet/I_ExchangeController.h"

class DataManager;
class MyTimeManager;
class Signals;

struct UnlimitedTypeActivatedSignal {
  UnlimitedTypeEnum SubType{};
};

struct UnlimitedTypeExtendedSignal {
  UnlimitedTypeEnum SubType{};
};

struct UnlimitedTypeFinishedSignal {
  UnlimitedTypeEnum SubType{};
};

// Items that the player can use without limit for some time, such as lives or a booster. Each kind has one countdown in
// MyTimeManager. Its begin and end are also in the local store, so that it can go on if a wrong clock has ended it.
class UnlimitedTypeManager final : public InjectedBaseManager<UnlimitedTypeManager>, public I_TimeRegister {
 public:
  static constexpr char TimerKeyPrefix[] = "Unlimited";
  static constexpr char Seperator = '-';
  // The maximum for each kind except lives, which have no maximum.
  static constexpr int maxUnlimitedtimeLimitInMinutes = 100;
  static inline Ref<UnlimitedTypeManager> Instance;

  static void Describe(Description<UnlimitedTypeManager>& type);
  static std::string GetTimerKey(UnlimitedTypeEnum type);

  // Starts the countdown, or adds `seconds` to the one that is running. The sum is cut to the maximum, except for
  // lives.
  bool Activate(UnlimitedTypeEnum type, int seconds, int reasonId = 0, int reasonItemId = 0);
  // Ends the countdown. Fires UnlimitedTypeFinishedSignal even if none was running.
  bool End(UnlimitedTypeEnum type);
  bool IsActive(UnlimitedTypeEnum type) const;
  // Returns the seconds that are left, or 0 if the countdown isn't running.
  int GetRemainingTime(UnlimitedTypeEnum type) const;
  // Goes on with countdowns that a wrong clock has ended too early.
  void ResumeEndedTooEarly();
  // Restarts countdowns that began in the future, because the clock was ahead when they were started. Otherwise they
  // would run that much too long.
  void RestartFutureTimers();
  bool IsUnLimitedLifeRunning() const { return GetRemainingTime(UnlimitedTypeEnum::Life) != 0; }

  // These two are for developers. They use the fields `unlimitedTypeEnum` and `duration`.
  void ADDData() { Activate(unlimitedTypeEnum, duration); }
  void ResetData() { DeleteTimer(unlimitedTypeEnum); }

  void OnCreated() override { Instance = this; }
  bool CanInitialize() override;
  Routine InitializeManager() override;
  void OnRecordsReplaced() override;
  void onTimeFinish(const std::string& subscribeKey, int callTimes) override;

 private:
  void DeleteTimer(UnlimitedTypeEnum type);
  void ResumeTimers();
  void NoteTime(UnlimitedTypeEnum type);

  Ref<MyTimeManager> _timeManager;
  Ref<DataManager> _dataManager;
  Ref<Signals> _signalBus;
  UnlimitedTypeEnum unlimitedTypeEnum{};
  int duration = 0;
};

// Pays unlimited items that are part of an exchange. Its SubType is the UnlimitedTypeEnum, and its Value the seconds.
class UnlimitedTypeExchangeHandler final : public Tracked, public I_ExchangeController {
 public:
  static void Describe(Description<UnlimitedTypeExchangeHandler>& type);

  ExchangeTypeEnum Type() const override { return ExchangeTypeEnum::Unlimited; }
  bool IsReady() const override { return manager->IsReady(); }
  bool OnProcessExchange(const ExchangeDataBase& exchange, int reasonId, int reasonItemId) override;
  bool OnRollbackExchange(const ExchangeDataBase& exchange, int reasonId, int reasonItemId) override;
  MyExchangeResult CheckExchangeValidity(const ExchangeDataBase& exchange, int reasonId, int reasonItemId) override;

 private:
  Ref<UnlimitedTypeManager> manager;
};
