#pragma once

// Base class of loaders, and of the objects that can be the parent of a document.
class IData
{
public:
    virtual ~IData() = default;
};
