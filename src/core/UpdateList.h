#pragma once

#include "core/Singleton.h"

#include <vector>

class IUpdate;

// The objects that are updated in every frame, in the order in which they were added.
class UpdateList : public Singleton<UpdateList>
{
public:
    void Add(IUpdate* object);
    void Remove(IUpdate* object);

    // Calls PreUpdate of each object, including objects that are added during the call.
    void PreUpdate(float time);
    // Calls Update of each object, and deletes the objects that return false.
    void Update(float time);

private:
    // `running` is the number of calls of the object's Update that haven't returned yet. There can be
    // several, because a frame can run inside another frame. The object isn't deleted until all of them have
    // returned.
    struct Entry {
        IUpdate* object;
        int running = 0;
        bool finished = false;
    };

    // If an object is removed, its entry stays in the list with a null pointer. The outermost Update erases
    // these entries.
    std::vector<Entry> m_entries;
    int m_depth = 0;
};
