#pragma once

#include <gtest/gtest.h>

#include "game/shell/popups/PopupManager.h"
#include "tests/driver/Player.h"

// Plays from the main scene, once the start of its session has let input through.
inline void AtTheHud(const PlayOptions& options, const std::function<void(Game&)>& body) {
  Play(options, [&](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(2);
    PopupManager::Instance->Hide(PopupManager::Instance->FindOpen("NotificationAllowPopup"));
    game.Advance(0.5);
    body(game);
  });
}
