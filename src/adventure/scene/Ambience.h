#pragma once

#include <string>
#include <vector>

// A sound that plays now and then, such as a crow or a creak.
struct advAmbientSound {
    std::string name;
    float shortestDelay;
    float longestDelay;
    // If true, the sound plays only once.
    bool once;
    float volume;

    float timeLeft = -1;
    bool played = false;
};

// The sounds of a scene: loops that play while it is open, and ambient sounds. A negative volume means the
// sound's own volume.
class Ambience
{
public:
    void AddLoop(const std::string& name, float volume);
    // Stops the sound. If `keep` is true, the sound stays in the list, so that StopLoops also stops it if
    // other code has started it again.
    void StopLoop(const std::string& name, bool keep);
    void StopLoops();

    // Adds the sound, and removes any other sound of the same name.
    void AddAmbient(advAmbientSound sound);
    void RemoveAmbient(const std::string& name);
    const std::vector<advAmbientSound>& GetAmbient() const { return m_ambient; }
    void Update(float time);

private:
    std::vector<std::string> m_loops;
    std::vector<advAmbientSound> m_ambient;
};
