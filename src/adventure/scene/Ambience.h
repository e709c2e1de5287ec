#pragma once

#include <string>
#include <vector>

// A sound that is heard now and then: a crow, a creak.
struct advAmbientSound {
    std::string name;
    float shortestDelay;
    float longestDelay;
    // The sound is played once, and is silent from then on.
    bool once;
    float volume;

    float timeLeft = -1;
    bool played = false;
};

// The part of a scene that is heard: loops that run while it is open, and ambient sounds. A negative volume
// is the sound's own.
class Ambience
{
public:
    void AddLoop(const std::string& name, float volume);
    // With `keep` the sound stays in the list, and is stopped once more with the others.
    void StopLoop(const std::string& name, bool keep);
    void StopLoops();

    // Replaces a sound of the same name.
    void AddAmbient(advAmbientSound sound);
    void RemoveAmbient(const std::string& name);
    const std::vector<advAmbientSound>& GetAmbient() const { return m_ambient; }
    void Update(float time);

private:
    std::vector<std::string> m_loops;
    std::vector<advAmbientSound> m_ambient;
};
