#pragma once

#include "core/math/vector2.h"

#include <memory>
#include <optional>
#include <string>

// When a transition (see advTransition) happens, and which effect hides it.
struct TransitionParams {
    enum Style {
        NoFade = 0,
        // Fades to black and back.
        ThroughFader = 1,
        CrossFade = 2,
        // Shrinks the old scene towards zoomOrigin.
        ZoomOut = 3,
    };
    static TransitionParams Faded(float seconds) { return {.fadeTime = seconds, .fadeStyle = ThroughFader}; }

    // Seconds for the fade-out, and the same for the fade-in. ZoomOut only uses this value for the fade-in.
    float fadeTime = 0;
    // Seconds to wait before the transition begins.
    float delay = -1;
    int fadeStyle = NoFade;
    // If true, the current level's input is locked when the delay begins. The end of the delay doesn't unlock
    // it.
    bool bLockInput = true;
    std::optional<math::vector2> zoomOrigin = {};
};

// A requested transition to a level, a film or a panel. advGameManager::Dispatch carries it out.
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
        // Closes all other panels. If this flag isn't set, the film plays on top of them.
        MovieNewPanel = 2,
        MovieLoadingScreen = 4,
        // The film is shown outside the story (see advGameManager::ReplayMovie).
        MovieReplay = 8,
    };

    Kind kind = StartAdventure;
    // The name of the place, puzzle, film or panel.
    std::string name;
    std::string chapter = {};
    TransitionParams params = {};
    bool bBonusReplay = false;

    // For films only. `afterMovie` is the transition that follows the film. It is stored in the film's own
    // request, so that it can't follow another film.
    unsigned movieFlags = 0;
    std::shared_ptr<const advTransition> afterMovie = {};
};
