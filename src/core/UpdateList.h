#pragma once

#include "core/Singleton.h"

#include <vector>

class IUpdate;

// The objects that take part in every frame, in the order in which they joined.
class UpdateList : public Singleton<UpdateList>
{
public:
    void Add(IUpdate* object);
    void Remove(IUpdate* object);

    // Objects that are added meanwhile are reached in the same pass.
    void PreUpdate(float time);
    // Deletes those whose Update gives false.
    void Update(float time);

private:
    // An object whose Update runs is never deleted under its own feet, even when a frame runs inside a frame.
    struct Entry {
        IUpdate* object;
        int running = 0;
        bool finished = false;
    };

    // A removed object leaves an empty entry, which the outermost walk over the list erases.
    std::vector<Entry> m_entries;
    int m_depth = 0;
};
