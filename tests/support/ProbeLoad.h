#pragma once

#include "loading/IElementLoad.h"
#include "loading/NodeRegistrator.h"

// Reads attributes as every possible type, to test damaged documents.
class ProbeLoad : public ILoadable
{
public:
    // Replaces all registered loaders, because they need the whole game. Registers this class for the
    // elements <a> and <b>.
    static void TakeOver()
    {
        NodeRegistrator::Destroy();
        for (const char* const name : {"a", "b"})
            NodeRegistrator::Register(name, [] { return std::unique_ptr<ILoadable>(new ProbeLoad); });
    }

    void Load(ILoadable*, IElementLoad& element) override
    {
        element.GetBlend();
        element.GetFlags();
        element.GetColor();
        element.GetType();
        element.GetAlign();
        element.GetPoint();
        for (const int mask : {15, 240, 3840})
            element.GetParticleMode(mask);
        for (const char* const name : {"x", "y", "blend", "flag"}) {
            const Attribute attribute(name, element);
            m_text = attribute.GetText();
            m_sum += attribute.AsFloat();
            attribute.AsInt();
            attribute.AsBool();
            element.GetHex(name);
        }
    }

private:
    std::string m_text;
    float m_sum = 0;
};
