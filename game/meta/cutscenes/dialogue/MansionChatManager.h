#pragma once

#include <memory>

#include "game/core/services/InjectedBaseManager.h"
#include "game/meta/cutscenes/dialogue/MansionChatWindow.h"

class MansionChatDataManager;
class Signals;

// Shows a dialogue speech by speech. MansionChatSignal tells its start and its end.
class MansionChatManager final : public InjectedBaseManager<MansionChatManager> {
 public:
  static void Describe(Description<MansionChatManager>& type);

  // One without speeches ends at once.
  void StartDialog(const MansionChat& dialog);
  // An unknown one shows nothing.
  void StartDialog(std::string_view id);

  bool CanInitialize() override;
  Routine InitializeManager() override;

 private:
  // With its speeches in their order.
  using SortedChat = std::shared_ptr<const MansionChat>;

  void ShowSpeechList(const SortedChat& dialog, size_t first, const Callback<>& end);
  void ShowSpeech(const Speech& speech, const MansionChat& dialog, Callback<> next, Callback<> end);

  Ref<MansionChatDataManager> _dialogDataManager;
  Ref<MansionChatWindow::Factory> _dialogFactory;
  Ref<Signals> _signalBus;
};
