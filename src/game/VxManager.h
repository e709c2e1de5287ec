#pragma once

#include "core/Log.h"
#include "core/Singleton.h"

// Stands in for the publisher's services, and only writes to the game's log.
class VxManager : public Singleton<VxManager>
{
public:
    virtual ~VxManager() = default;
    virtual void Notify(int) {} // nothing calls it

    void SetValue(int value) { m_value = value; }
    static void Log(const char* name, const char* text)
    {
        if (text)
            ::Log("[VxLog]: %s('%s')", name, text);
        else
            ::Log("[VxLog]: %s()", name);
    }

private:
    int m_value = 0;
};
