#pragma once

#include <string>
#include <vector>

// The looping sounds of the scenes, by name. One that the old scene and the new one share plays on through
// the travel between them.
class SceneSounds
{
public:
    struct Record {
        std::string name;
        int sound;
        int useCount;
    };

    // The playing instance. A sound that plays already isn't started again.
    int Add(const std::string& name, float volume);
    const Record* Find(const std::string& name) const;
    // False for a name that doesn't play.
    bool Stop(const std::string& name);

    // From here on Stop only counts, until PruneSounds stops what nobody has asked for again.
    void BeginChange() { m_changing = true; }
    void PruneSounds();

private:
    std::vector<Record> m_records;
    bool m_changing = false;
};
