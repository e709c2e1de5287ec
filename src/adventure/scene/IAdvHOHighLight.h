#pragma once

#include "core/ref.h"

// The glint over the entrance to an open search: sparkles that draw the player's attention.
class IAdvHOHighLight : public ref_object
{
public:
    // True if the search is open. If `start` is true, also starts the glint of an open search.
    virtual bool IsActive(bool start) = 0;
    // Starts the glint if the search is open and the difficulty allows glints. Otherwise stops the glint.
    virtual void Refresh() = 0;
    virtual void Update(float time) = 0;

    virtual void Start() = 0;
    virtual void Stop(bool fade) = 0;
};
