#pragma once

#include <string>
#include <vector>

// The looping sounds of the scenes, by name. If the old scene and the new one use the same sound, that sound
// continues while the player travels between them.
class SceneSounds
{
public:
    struct Record {
        std::string name;
        int sound;
        int useCount;
    };

    // Starts the sound, unless it is already playing. Returns the number of the playing sound.
    int Add(const std::string& name, float volume);
    const Record* Find(const std::string& name) const;
    // False if no sound of this name is playing.
    bool Stop(const std::string& name);

    // After BeginChange, Stop only reduces a sound's use count. PruneSounds then stops the sounds that are no
    // longer used.
    void BeginChange() { m_changing = true; }
    void PruneSounds();

private:
    std::vector<Record> m_records;
    bool m_changing = false;
};
