#pragma once

#include "scene/Model.h"

#include <list>
#include <optional>
#include <string>

class ParticleEmitter;
class advAdventure;

// How much a highlighted thing matters; the lowest is the most important.
enum HighlightPriority {
    HIGHLIGHT_STRONG = 1,
    HIGHLIGHT_MIDDLE = 2,
    HIGHLIGHT_WEAK = 3,
};

struct advZoneHighlight {
    ref<Model> node;
    // Of the particles.
    std::string effect;
    // They are born all over the node, and move with its parent.
    bool follow;
    int priority;

    bool active = false;
    float timeLeft = 0;
    // Kept from one glint to the next. The spot is a point of the node.
    ref<ParticleEmitter> emitter = {};
    std::optional<math::vector2> spot = {};
};

// The part of a scene that draws the eye: glints on the things that can be taken or used. While a
// tutorial waits for one of them, the others stay dark.
class ZoneHighlights
{
public:
    enum class Mode {
        // All of the best priority at once.
        Best = 0,
        // One of them at a time, chosen by chance.
        OneByOne = 1,
        All = 2,
    };

    explicit ZoneHighlights(advAdventure& scene) : m_scene(scene) {}
    ~ZoneHighlights();

    void SetMode(Mode mode) { m_mode = mode; }
    // Used: it was removed with remember, at this visit or an earlier one.
    void Add(Model* node, const std::string& effect, bool follow, int priority, bool skipIfUsed);
    void Remove(Model* node, bool remember);
    void Clear();
    // By priority, then by age.
    const std::list<advZoneHighlight>& Get() const { return m_highlights; }

    void Update(float time);
    void Enable(bool on);
    void Start(advZoneHighlight& highlight);
    void Stop(advZoneHighlight& highlight);

private:
    void StartTheBest();
    void Prepare(advZoneHighlight& highlight);
    void Emit(advZoneHighlight& highlight);

    advAdventure& m_scene;
    Mode m_mode = Mode::OneByOne;
    std::list<advZoneHighlight> m_highlights;
    // Some were added since the last update.
    bool m_unprepared = false;
    // The one that was started last, while it runs.
    advZoneHighlight* m_current = nullptr;
};
