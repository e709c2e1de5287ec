#pragma once

#include "core/ref.h"

// A glint over the way into a hidden-object scene, for as long as there is something to search.
class IAdvHOHighLight : public ref_object
{
public:
    // Whether there is; it then starts, when asked to.
    virtual bool IsActive(bool start) = 0;
    // Starts or stops, as the search and the difficulty want it.
    virtual void Refresh() = 0;
    virtual void Update(float time) = 0;

    virtual void Start() = 0;
    virtual void Stop(bool fade) = 0;
};
