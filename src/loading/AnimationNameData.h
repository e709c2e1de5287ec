#pragma once

#include "loading/IData.h"

#include <string>
#include <utility>

// Pass this object to Documents::Load as the parent, to give a name to the document's animations. Animations
// that already have a name in the document keep it.
class AnimationNameData : public IData
{
public:
    explicit AnimationNameData(std::string name) : m_name(std::move(name)) {}
    const std::string& GetName() const { return m_name; }

private:
    std::string m_name;
};
