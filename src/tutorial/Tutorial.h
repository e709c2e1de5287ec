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

// A cell of a tutorial's table. The table has a row for each position in the tutorial, and a column for each
// event. The cell defines what the event does at that position.
struct TutorialCell {
    int next = -1;  // the next row; -1 ignores the event, -2 means that no step follows
    int state = -1; // the step to show; -1 ignores the event
    bool flag = false;
};

// Guides the player through a screen step by step. A table controls the order of the steps: it has a row for
// each position in the tutorial, and a column for each event. When an event occurs, the cell of this event in
// the current row defines which step to show, and which row comes next. A derived class provides the panel
// that shows the steps.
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
    // Changes the node in which the next steps place their models. Removes the models from the old node.
    void SetParentNode(TransformNode* node);

    // --- The panel that shows the steps ---

    // Returns the control that shows the texts, or null if there is none. If the panel isn't open yet, opens
    // it with the transition at the index `fadeIn`.
    virtual PanelControl* GetHintModel(int fadeIn) = 0;
    virtual void OnStepText(SpriteText*) {}
    virtual void ShowClickArea(int) {}
    virtual void HideClickArea() {}
    virtual void ShowOk(bool) {}
    virtual void ShowSkip(bool) {}
    virtual void OnFinished() {}
    // Fades out the panel called GetPanelName(), even if other code opened it.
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
    // Sets the indices of the transitions with which the tutorial's own panel opens and closes. If `fadeIn`
    // is -1, the game selects the transition, as for other panels. If `fadeOut` is -1, the panel disappears
    // at once.
    void SetFades(int fadeIn, int fadeOut);

    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;

protected:
    // Removes the models and texts that a step has placed in m_parent or in `ownPanel`, the panel that shows
    // the texts. Each of the two may be null. Models and texts with a fade-out fade out first.
    void ClearHints(const TransformNode* ownPanel);
    static void DisableMouse();
    static void EnableMouse();

    // The current row of the table. -1 after the last step.
    int m_row = 0;
    int m_fadeIn = -1;
    int m_fadeOut = -1;

private:
    bool ShowStep(int index);
    void ShowText(PanelControl& control, const TutorialState& state);
    // Places a step's model in `parent`. `layer` is the layer of the tutorial's own panel. This layer is in
    // front of the bar, because models may point at things in the bar.
    void PlaceObject(const TutorialObject& object, TransformNode* parent, int layer);

    std::vector<TutorialState> m_states;
    std::vector<TutorialCell> m_table;
    int m_columnCount = 0;
    std::string m_panelName;
    // The steps' models and input areas are placed relative to this node. If it is null, they are placed
    // relative to the screen.
    ref<TransformNode> m_parent;
    // Stored in data caches, but not used.
    bool m_reserved[2] = {true, false};
};
