#pragma once

#include "adventure/scene/advActionList.h"

// The list for whoever makes sounds: it tells which file each action would play and whether that is there, on
// the screen and in "location sounds.txt".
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
