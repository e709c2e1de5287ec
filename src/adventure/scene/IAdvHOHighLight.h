#pragma once

#include "core/ref.h"

// The glint over the entrance to a search. It is visible while the search is open.
class IAdvHOHighLight : public ref_object
{
public:
    // Returns whether the search is open. If `start` is set, also starts the glint of an open search.
    virtual bool IsActive(bool start) = 0;
    // Starts the glint if the search is open and the difficulty allows glints. Otherwise stops the glint.
    virtual void Refresh() = 0;
    virtual void Update(float time) = 0;

    virtual void Start() = 0;
    virtual void Stop(bool fade) = 0;
};
