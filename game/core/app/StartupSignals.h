#pragma once

// Fired when a scene has loaded and may be seen. The start screen then offers the play button, and the loading curtain
// opens.
struct SceneReadySignal {};

// Fired when the main scene has finished its session start. From then on, popups may open by themselves.
struct MainSceneLoaderCompleteSignal {};

struct LoadingSceneAnimationFinishedSignal {};
