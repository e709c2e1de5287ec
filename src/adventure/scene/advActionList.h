#pragma once

#include "core/Signal.h"
#include "ui/CustomData.h"

#include <string>
#include <vector>

class Model;
class advActionBase;
class advAdventure2;

// A panel for developers that lists the actions of a scene, except exits, remarks and items to pick up. The
// colours show their states. A click on a row runs its action.
class advActionList : public CustomData
{
public:
    explicit advActionList(advAdventure2& scene);

    // Opens the panel, which then owns this object. False if there is no such panel: the caller still owns
    // the object then.
    virtual bool Open(const std::string& panelName);
    // Updates the rows, and fits the list onto the screen.
    virtual void Layout();

protected:
    // `action` is valid until the scene is destroyed, `button` and `label` until the panel is destroyed.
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
