#include "core/IUpdate.h"

#include "app/Application.h"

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
    if (Application* application = Application::Current())
        application->AddUpdate(this);
}

void IUpdate::Unregister()
{
    if (Application* application = Application::Current())
        application->RemoveUpdate(this);
}
