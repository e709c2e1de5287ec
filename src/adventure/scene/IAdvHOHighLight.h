#pragma once

#include "core/ref.h"

// The glint over the entrance to a search. It is visible while the search is open.
class IAdvHOHighLight : public ref_object
{
public:
    // Returns true if the search is open. In that case, `start` also starts the glint.
    virtual bool IsActive(bool start) = 0;
    // Starts or stops the glint, depending on the search and the difficulty.
    virtual void Refresh() = 0;
    virtual void Update(float time) = 0;

    virtual void Start() = 0;
    virtual void Stop(bool fade) = 0;
};
