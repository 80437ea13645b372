#pragma once

#include <gtest/gtest.h>

#include "game/shell/popups/PopupManager.h"
#include "tests/driver/Player.h"

// Runs `body` on the main screen, as soon as the player can press something there.
inline void AtTheHud(const PlayOptions& options, const std::function<void(Game&)>& body) {
  Play(options, [&](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(2);
    PopupManager::Instance->Hide(PopupManager::Instance->FindOpen("NotificationAllowPopup"));
    game.Advance(0.5);
    body(game);
  });
}
