#pragma once

#include "support/GameTest.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlButton.h"

// Runs the engine with a few models for the panels: "box" has 100 x 50 units, and "knob" 20 x 20.
class PanelTest : public GameTest
{
protected:
    void SetUp() override
    {
        Start();
        MovePointer(1200, 700);
        LoadXml(R"(<Models>
            <Model id="box"><Sprite w="100" h="50"/></Model>
            <Model id="knob"><Sprite w="20" h="20"/></Model>
        </Models>)");
    }

    // Opens a panel with this content, and waits 0.15 seconds. After that, a panel without a fade-in takes
    // input.
    PaneObject* Open(const std::string& name, const std::string& content, const std::string& attributes = {})
    {
        LoadXml("<Panels><Panel name=\"" + name + "\" " + attributes + ">" + content + "</Panel></Panels>");
        PaneObject* panel = PanelManager::Instance().AddPanel(name);
        RunSeconds(0.15f);
        return panel;
    }

    static bool IsOpen(const std::string& name) { return PanelManager::Instance().FindPanel(name.c_str()); }

    template <class Control>
    static Control* FindControl(const std::string& name)
    {
        return dynamic_cast<Control*>(Find(name));
    }
};
