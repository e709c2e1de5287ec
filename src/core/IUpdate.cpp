/*
 * Ties membership in the update list to the object's lifetime.
 */
#include "core/IUpdate.h"

#include "core/UpdateList.h"

IUpdate::IUpdate() : IUpdate(true) {}

IUpdate::IUpdate(bool join)
{
    if (join)
        Register();
}

IUpdate::~IUpdate()
{
    Unregister();
}

void IUpdate::Register()
{
    UpdateList::Instance().Add(this);
}

void IUpdate::Unregister()
{
    // An object may be destroyed after the list itself.
    if (UpdateList::IsAlive())
        UpdateList::Instance().Remove(this);
}
