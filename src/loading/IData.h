#pragma once

// Base class of loaders, and of the objects that can be passed to Documents::Load as the parent of a
// document.
class IData
{
public:
    virtual ~IData() = default;
};
