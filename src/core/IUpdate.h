#pragma once

// An object that takes part in every frame. Constructed, it joins the UpdateList; it leaves the list when it
// dies.
class IUpdate
{
public:
    IUpdate();
    explicit IUpdate(bool join);
    IUpdate(const IUpdate&) : IUpdate() {}
    IUpdate& operator=(const IUpdate&) { return *this; }

    // Seconds since the last frame. False: the object is taken from the list and deleted.
    virtual bool Update(float time) = 0;
    virtual ~IUpdate();
    // Comes before the panels see the input of the frame.
    virtual void PreUpdate(float) {}

    // Back into the list, or out of it, while the object lives.
    void Register();
    void Unregister();
};
