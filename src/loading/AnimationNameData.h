#pragma once

#include "loading/IData.h"

#include <string>
#include <utility>

// The animations of a document that is read for this object take their name from it, if they have none.
class AnimationNameData : public IData
{
public:
    explicit AnimationNameData(std::string name) : m_name(std::move(name)) {}
    const std::string& GetName() const { return m_name; }

private:
    std::string m_name;
};
