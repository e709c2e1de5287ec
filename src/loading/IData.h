#pragma once

// What travels through the loading of documents: loaders, and the object that a document is read for.
class IData
{
public:
    virtual ~IData() = default;
};
