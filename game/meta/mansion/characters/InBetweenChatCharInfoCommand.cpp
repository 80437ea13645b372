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
  // A fast-forward shows no dialogue, so nothing would take the card away.
  if (CutsceneSkipController::IsSkipping() || !StoryFlowInetweenChat::Instance) return Complete();
  StoryFlowInetweenChat::Instance->SetBackdrop(Backdrop, Tint, Stays);
  StoryFlowInetweenChat::Instance->ShowCharInfoInBetweenChat(EpisodeNumber, IsOnlyBackgroundShow, Completion());
}
