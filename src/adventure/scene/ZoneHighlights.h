#pragma once

#include "scene/Model.h"

#include <list>
#include <optional>
#include <string>

class ParticleEmitter;
class advAdventure;

// The importance of a highlighted node. The lowest number is the most important.
enum HighlightPriority {
    HIGHLIGHT_STRONG = 1,
    HIGHLIGHT_MIDDLE = 2,
    HIGHLIGHT_WEAK = 3,
};

struct advZoneHighlight {
    ref<Model> node;
    // The name of the particle effect.
    std::string effect;
    // If true, the particles appear all over the node, and move with the node's parent. Otherwise, they
    // appear at `spot`.
    bool follow;
    int priority;

    bool active = false;
    float timeLeft = 0;
    // Created once and used for every glint. `spot` is the emitter's place in the node's coordinates.
    ref<ParticleEmitter> emitter = {};
    std::optional<math::vector2> spot = {};
};

// The highlights of a scene: glints that draw the player's attention to things to take or use. While a
// tutorial waits for one of these things, the others don't glint.
class ZoneHighlights
{
public:
    enum class Mode {
        // All highlights of the best priority at the same time.
        Best = 0,
        // One highlight of the best priority at a time.
        OneByOne = 1,
        All = 2,
    };

    explicit ZoneHighlights(advAdventure& scene) : m_scene(scene) {}
    ~ZoneHighlights();

    void SetMode(Mode mode) { m_mode = mode; }
    // Adds a highlight to the node. If `skipIfUsed` is true, does nothing for a node whose highlight was
    // removed with `remember`, on this visit or an earlier one.
    void Add(Model* node, const std::string& effect, bool follow, int priority, bool skipIfUsed);
    void Remove(Model* node, bool remember);
    void Clear();
    // Sorted by priority. Within a priority, the oldest comes first.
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
    // True if highlights were added since the last update.
    bool m_unprepared = false;
    // The highlight that was started most recently. If it is null, the next update chooses highlights and
    // starts them.
    advZoneHighlight* m_current = nullptr;
};
