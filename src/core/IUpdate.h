#pragma once

// An object that is updated in every frame. The constructor adds it to the UpdateList, unless `join` is
// false. The destructor removes it.
class IUpdate
{
public:
    IUpdate();
    explicit IUpdate(bool join);
    IUpdate(const IUpdate&) : IUpdate() {}
    IUpdate& operator=(const IUpdate&) { return *this; }

    // `time` is the length of the last frame in seconds. If Update returns false, the object is removed from
    // the list and deleted.
    virtual bool Update(float time) = 0;
    virtual ~IUpdate();
    // Called before the panels process the mouse input of the frame.
    virtual void PreUpdate(float) {}

    // Register adds the object to the list, unless it is already there. Unregister removes the object from
    // the list without deleting it.
    void Register();
    void Unregister();
};
