#pragma once

#include <memory>

#include "game/core/services/InjectedBaseManager.h"
#include "game/meta/cutscenes/dialogue/MansionChatWindow.h"

class MansionChatDataManager;
class Signals;

// Shows dialogues line by line. Fires MansionChatSignal at the start and at the end of a dialogue, and SpeechSignal for
// its lines.
class MansionChatManager final : public InjectedBaseManager<MansionChatManager> {
 public:
  static void Describe(Description<MansionChatManager>& type);

  // A dialogue without lines ends at once.
  void StartDialog(const MansionChat& dialog);
  // Does nothing if there is no dialogue with this id.
  void StartDialog(std::string_view id);

  bool CanInitialize() override;
  Routine InitializeManager() override;

 private:
  // A copy of the dialogue, with its lines sorted by `order`.
  using SortedChat = std::shared_ptr<const MansionChat>;

  void ShowSpeechList(const SortedChat& dialog, size_t first, const Callback<>& end);
  void ShowSpeech(const Speech& speech, const MansionChat& dialog, Callback<> next, Callback<> end);

  Ref<MansionChatDataManager> _dialogDataManager;
  Ref<MansionChatWindow::Factory> _dialogFactory;
  Ref<Signals> _signalBus;
};
