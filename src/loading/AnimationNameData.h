#pragma once

#include "loading/IData.h"

#include <string>
#include <utility>

// Pass this object as the parent of a document, to name the document's animations. Animations that already
// have a name in the document keep it.
class AnimationNameData : public IData
{
public:
    explicit AnimationNameData(std::string name) : m_name(std::move(name)) {}
    const std::string& GetName() const { return m_name; }

private:
    std::string m_name;
};
