#pragma once

#include "core/math/vector2.h"

#include <memory>
#include <optional>
#include <string>

// When a change of scene happens, and what hides it.
struct TransitionParams {
    enum Style {
        NoFade = 0,
        // To black and back.
        ThroughFader = 1,
        CrossFade = 2,
        // The old scene shrinks towards zoomOrigin.
        ZoomOut = 3,
    };
    static TransitionParams Faded(float seconds) { return {.fadeTime = seconds, .fadeStyle = ThroughFader}; }

    // Seconds for each half of the fade.
    float fadeTime = 0;
    // Seconds to wait before anything happens.
    float delay = -1;
    int fadeStyle = NoFade;
    // The current level takes no input during that wait.
    bool bLockInput = true;
    std::optional<math::vector2> zoomOrigin = {};
};

// One change of scene that was asked for, on its way to advGameManager::Dispatch.
struct advTransition {
    enum Kind {
        StartAdventure,
        StartMiniAdventure,
        StartMinigame,
        StartMinigameZoom,
        StartMovie,
        NewPanel,
        AddPanel,
    };
    enum MovieFlags : unsigned {
        MovieShowSkip = 1,
        // All other panels close; without it the film plays over them.
        MovieNewPanel = 2,
        MovieLoadingScreen = 4,
        // Shown outside the story: a skip isn't held against the player.
        MovieReplay = 8,
    };

    Kind kind = StartAdventure;
    // Of the location, puzzle, film or panel.
    std::string name;
    std::string chapter = {};
    TransitionParams params = {};
    bool bBonusReplay = false;

    // For a film. What follows it travels with it, so that it can never strike after another one.
    unsigned movieFlags = 0;
    std::shared_ptr<const advTransition> afterMovie = {};
};
