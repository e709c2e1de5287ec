#pragma once

#include "core/math/rect.h"
#include "core/ref.h"
#include "loading/cache/IFileMapper.h"

#include <string>
#include <vector>

class PanelControl;
class SpriteText;
class TransformNode;

// A model that a step of a tutorial places on the screen.
struct TutorialObject {
    std::string name;
    math::vector2 position;
    float rotation = 0.0f; // radians
    std::string fadeIn;    // names of animations
    std::string fadeOut;
    float delayIn = 0.0f;
    float delayOut = 0.0f;
};

// One step: what is shown, and where the player may click meanwhile.
struct TutorialState {
    std::string text; // key of a localised text; empty: no text
    math::vector2 position;
    std::vector<TutorialObject> objects;
    std::vector<math::rect> areas; // none: no clicks at all
    bool click = false;
    bool ok = false;
    bool skip = false;
    math::vector2 textOffset;
    std::string fadeIn;
    std::string fadeOut;
    std::string model;
};

// What an event does in a row of the table.
struct TutorialCell {
    int next = -1;  // the next row; -1 ignores the event, -2 ends the tutorial
    int state = -1; // the step to show; -1 ignores the event
    bool flag = false;
};

// Leads the player through a screen step by step. A table says which event (column) leads from which row to
// which step; the derived class knows the panel on which the steps are shown.
class Tutorial : public IFileMapperObject
{
public:
    virtual ~Tutorial() = default;

    // --- Run ---

    // Steps place their models below this node.
    virtual void Activate(TransformNode* panel);
    virtual void Deactivate() {}
    virtual bool IsActive() const { return false; }
    void HandleEvent(int column);
    // The next steps place their models below this node; those below the old one leave now.
    void SetParentNode(TransformNode* node);

    // --- What the steps need of the tutorial's panel ---

    // The control that shows the texts, null when there is none.
    virtual PanelControl* GetHintModel(int fadeIn) = 0;
    virtual void OnStepText(SpriteText*) {}
    virtual void ShowClickArea(int) {}
    virtual void HideClickArea() {}
    virtual void ShowOk(bool) {}
    virtual void ShowSkip(bool) {}
    virtual void OnFinished() {}
    // Closes the panel that the tutorial names, whoever opened it.
    virtual void PlayCloseAnimation(); // nothing calls it

    // --- Events ---

    virtual int GetEventColumn(const char*) { return 0; }
    virtual int GetEventCount() const = 0;
    virtual const char* GetEventName(int) const { return nullptr; }

    // --- Description ---

    std::vector<TutorialState>& GetStates() { return m_states; }
    // An empty table of so many rows, with a column for each event known by now.
    void CreateTable(int rows);
    int GetRowCount() const;
    // Null outside the table.
    TutorialCell* GetCell(int row, int column);
    void SetPanelName(const std::string& name) { m_panelName = name; }
    const std::string& GetPanelName() const { return m_panelName; }
    // Numbers of the panel's transitions; -1: none.
    void SetFades(int fadeIn, int fadeOut);

    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;

protected:
    // Sends the models and texts of the shown step away, with their fade-outs.
    void ClearHints(const TransformNode* ownPanel);
    static void DisableMouse();
    static void EnableMouse();

    // -1 when the tutorial isn't running, or has come to its end.
    int m_row = 0;
    int m_fadeIn = -1;
    int m_fadeOut = -1;

private:
    bool ShowStep(int index);
    void ShowText(PanelControl& control, const TutorialState& state);
    // The layer is that of the tutorial's own panel: above the bar, at which objects may point, and below
    // what opens over both.
    void PlaceObject(const TutorialObject& object, TransformNode* parent, int layer);

    std::vector<TutorialState> m_states;
    std::vector<TutorialCell> m_table;
    int m_columnCount = 0;
    std::string m_panelName;
    // Where the tutorial runs.
    ref<TransformNode> m_parent;
    // Kept for the data cache; nobody reads them.
    bool m_reserved[2] = {true, false};
};
