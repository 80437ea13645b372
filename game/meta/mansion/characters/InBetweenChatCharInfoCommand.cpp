#include "game/meta/mansion/characters/InBetweenChatCharInfoCommand.h"

#include "engine/objects/Description.h"
#include "game/meta/cutscenes/engine/CutsceneSkipController.h"
#include "game/meta/mansion/characters/StoryFlowInetweenChat.h"

REGISTER(InBetweenChatCharInfoCommand);

void InBetweenChatCharInfoCommand::ProcessCommandData() {
  EpisodeNumber = commandData.GetIntParam("EpisodeNumber");
  IsOnlyBackgroundShow = commandData.GetOptionalIntParam("IsOnlyBackgroundShow", 0) != 0;
  Backdrop = commandData.GetOptionalParam("Backdrop", "backdrop/garden-blurred");
  Tint = Color::Parse(commandData.GetOptionalParam("Tint", "")).value_or(Color());
  Stays = commandData.GetOptionalBoolParam("Stays", false);
}

void InBetweenChatCharInfoCommand::Execute() {
  // Don't show the card while the cutscene is being skipped. It disappears only at the end of a dialogue, and none is
  // shown then.
  if (CutsceneSkipController::IsSkipping() || !StoryFlowInetweenChat::Instance) return Complete();
  StoryFlowInetweenChat::Instance->SetBackdrop(Backdrop, Tint, Stays);
  StoryFlowInetweenChat::Instance->ShowCharInfoInBetweenChat(EpisodeNumber, IsOnlyBackgroundShow, Completion());
}
