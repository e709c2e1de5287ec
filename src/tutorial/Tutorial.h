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

// One step of a tutorial: what it shows, and where the player can click.
struct TutorialState {
    std::string text; // key of a localised text; empty for no text
    math::vector2 position;
    std::vector<TutorialObject> objects;
    std::vector<math::rect> areas; // where the level takes clicks; empty for nowhere
    bool click = false;
    bool ok = false;
    bool skip = false;
    math::vector2 textOffset;
    std::string fadeIn;
    std::string fadeOut;
    std::string model;
};

// A cell of a tutorial's table: what one event does while the tutorial is in one row.
struct TutorialCell {
    int next = -1;  // the next row; -1 ignores the event, -2 ends the tutorial
    int state = -1; // the step to show; -1 ignores the event
    bool flag = false;
};

// Guides the player through a screen step by step. A table controls the order of the steps: it has a row for
// each position in the tutorial, and a column for each event. When an event occurs, the cell in the current
// row names the step to show and the next row. A derived class provides the panel that shows the steps.
class Tutorial : public IFileMapperObject
{
public:
    virtual ~Tutorial() = default;

    // --- Run ---

    // Starts the tutorial. Its steps place their models in `panel`.
    virtual void Activate(TransformNode* panel);
    virtual void Deactivate() {}
    virtual bool IsActive() const { return false; }
    void HandleEvent(int column);
    // Changes the node in which the next steps place their models. Models in the old node fade out now.
    void SetParentNode(TransformNode* node);

    // --- The panel that shows the steps ---

    // Returns the control that shows the texts, or null if there is none. Opens the panel if necessary, with
    // the transition fadeIn.
    virtual PanelControl* GetHintModel(int fadeIn) = 0;
    virtual void OnStepText(SpriteText*) {}
    virtual void ShowClickArea(int) {}
    virtual void HideClickArea() {}
    virtual void ShowOk(bool) {}
    virtual void ShowSkip(bool) {}
    virtual void OnFinished() {}
    // Fades out the panel that the tutorial's description names, even if other code opened it.
    virtual void PlayCloseAnimation(); // nothing calls it

    // --- Events ---

    virtual int GetEventColumn(const char*) { return 0; }
    virtual int GetEventCount() const = 0;
    virtual const char* GetEventName(int) const { return nullptr; }

    // --- Description ---

    std::vector<TutorialState>& GetStates() { return m_states; }
    // Creates an empty table, with a column for each event that has been registered so far.
    void CreateTable(int rows);
    int GetRowCount() const;
    // Null for a cell outside the table.
    TutorialCell* GetCell(int row, int column);
    void SetPanelName(const std::string& name) { m_panelName = name; }
    const std::string& GetPanelName() const { return m_panelName; }
    // Indices of the panel's transitions; -1 for none.
    void SetFades(int fadeIn, int fadeOut);

    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;

protected:
    // Removes the models and texts of the current step. If they have a fade-out, they fade out first.
    void ClearHints(const TransformNode* ownPanel);
    static void DisableMouse();
    static void EnableMouse();

    // The current row of the table. -1 once the tutorial has ended.
    int m_row = 0;
    int m_fadeIn = -1;
    int m_fadeOut = -1;

private:
    bool ShowStep(int index);
    void ShowText(PanelControl& control, const TutorialState& state);
    // Places a model of a step. `layer` is the layer of the tutorial's own panel. It lies in front of the
    // bar, because models may point at things in the bar.
    void PlaceObject(const TutorialObject& object, TransformNode* parent, int layer);

    std::vector<TutorialState> m_states;
    std::vector<TutorialCell> m_table;
    int m_columnCount = 0;
    std::string m_panelName;
    // The node in which the steps' models and input areas are placed. Null for the screen.
    ref<TransformNode> m_parent;
    // Unused, but part of the data cache's format.
    bool m_reserved[2] = {true, false};
};
