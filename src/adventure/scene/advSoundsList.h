#pragma once

#include "adventure/scene/advActionList.h"

// A list for sound designers. It shows the name of each listed action's sound file, in green if the file
// exists and in red if not. It also writes the file names to "location sounds.txt".
class advSoundsList final : public advActionList
{
public:
    using advActionList::advActionList;

    bool Open(const std::string& panelName) override;
    void Layout() override;

private:
    void SetupRow(int index, const Row& row) override;

    std::string m_folder;
};
