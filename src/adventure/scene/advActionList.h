#pragma once

#include "core/Signal.h"
#include "ui/CustomData.h"

#include <string>
#include <vector>

class Model;
class advActionBase;
class advAdventure2;

// A panel for developers: the actions of a scene, a row each and coloured by their state. A click runs one.
class advActionList : public CustomData
{
public:
    explicit advActionList(advAdventure2& scene);

    // From here on the panel owns the list. False, and the caller still does, without such a panel.
    virtual bool Open(const std::string& panelName);
    // Brings the rows up to date, and fits them onto the screen.
    virtual void Layout();

protected:
    // The action lives as long as the scene, the nodes as long as the panel.
    struct Row {
        advActionBase* action;
        Model* button;
        Model* label;
    };

    virtual void Fill();
    virtual void SetupRow(int index, const Row& row);

    ref<advAdventure2> m_scene;
    std::vector<Row> m_rows;

private:
    void OnButtonPressed(SignalArgument button);
    void RunRow(int index);

    SignalSlot m_buttonSlot;
};
