#pragma once

#include "adventure/actions/advActionParams.h"
#include "game/Cursors.h"

#include <string>

// Something that can be done in a scene, such as clicking a zone, using an item on it, taking an item, or
// going to another place.
//
// An action first runs its visual part, which may start effects, and waits for them if necessary. Then it
// runs its logic part, and is marked as executed in the player's profile.
class advActionBase : public Action
{
public:
    enum class Type { Zone, Auto, Init, Event };
    // The results of GetKind.
    enum Kind { KIND_PLAIN = 0, KIND_CLOSE_UP = 1, KIND_MINIGAME = 2 };
    // The results of GetImportanceOverride. IMPORTANCE_OWN means that the action's own flags decide.
    enum Importance { IMPORTANCE_OWN = 0, IMPORTANT = 1, NOT_IMPORTANT = 2 };
    // Decides at which difficulties the action's zone can be highlighted: HIGHLIGHT_PLAIN only at Casual,
    // HIGHLIGHT_ADVANCED at Casual and Advanced, HIGHLIGHT_NAVIGATION never. At Expert, no zone is
    // highlighted.
    enum HighlightClass { HIGHLIGHT_PLAIN = 1, HIGHLIGHT_ADVANCED = 2, HIGHLIGHT_NAVIGATION = 3 };

    ~advActionBase() override;

    // --- Properties ---

    const std::string& GetZoneName() const { return m_zoneName; }
    // The item that the player must use on the zone. Empty if none is needed.
    const std::string& GetItemName() const { return m_itemName; }
    Type GetActionType() const { return m_type; }

    // True if the document marks the action as an exit to another place, a close-up or a puzzle.
    virtual bool IsMove() const { return m_move; }
    bool IsZoom() const { return m_zoom; }
    virtual int GetKind() const;
    // Returns the place that the zone's name contains: "Hall" for "zone_goto_Hall". Empty if the name
    // contains none.
    virtual std::string GetTarget() const;

    // --- Settings that a scene can change ---

    // Called once for each scene that uses the action. An override can add a companion to the scene (see
    // AddCompanion).
    virtual void AttachToLevel(advAdventure2*) {}

    // For actions without a zone, which can run when the scene opens. If true, the action can also run each
    // time the player returns to the scene from a close-up.
    void SetAutoRun(bool autoRun) { m_autoRun = autoRun; }
    bool IsAutoRun() const { return m_autoRun; }
    // Also sets the cursor of the action's companion (see AddCompanion).
    virtual void SetCursor(int cursor);
    int GetCursor() const { return m_cursor; }
    // Replaces the action's own highlight class. 0 restores it.
    void SetKindOverride(int highlightClass) { m_highlightClassOverride = highlightClass; }
    int GetHighlightClass() const
    {
        return m_highlightClassOverride != 0 ? m_highlightClassOverride : m_highlightClass;
    }
    // The priority of the zone's highlight. Usually, only zones with the lowest number in the scene are
    // highlighted. -1 lets the scene calculate the priority.
    void SetHighlightLevel(int level) { m_highlightLevel = level; }
    int GetHighlightLevel() const { return m_highlightLevel; }

    // --- Importance: hints lead to important actions ---

    // If true, the action is important until it has been executed.
    void SetImportantFlag(bool important) { m_important = important; }
    // If true, the action is important even after it has been executed.
    void SetImportant(bool important) { m_important = m_alwaysImportant = important; }
    virtual int GetImportanceOverride(const ActionParams& params) = 0;
    bool IsImportant(const ActionParams& params);

    // --- Running ---

    // True if the action handles this item on this zone. `item` is null if the player holds none.
    virtual bool Matches(const Model* zone, const Model* item) const;
    bool CanExecute(const ActionParams& params) override;
    // Runs the action, and returns the result of its logic part. False if the logic part has to wait.
    // Afterwards, the scene may be closed.
    bool Do(const ActionParams& params) override;
    void Resume() override;
    // Cancels the action if it is waiting: its logic part won't run. Releases the action's locks on the input
    // and the profile.
    virtual void Stop();
    // Stops the action if it waits in this scene. When a scene closes, call this instead of Stop. A scene
    // that was created only for a query uses the same actions as the scene on the screen, and must not stop
    // them.
    void StopIfWaitingIn(const advAdventure2* level);

    // MarkExecuted and IsExecuted use the profile's current scope, which must be that of the action's scene.
    virtual void MarkExecuted();
    virtual bool IsExecuted() const;

protected:
    advActionBase(std::string name, std::string zoneName, std::string itemName = {});

    virtual bool Execute(const ActionParams& params);
    // Shows what the action does. An override can call SetWaiting to delay the logic part until Resume is
    // called.
    virtual bool RunVisual(const ActionParams& params) = 0;
    virtual bool RunLogic(const ActionParams& params) = 0;

    // Adds a companion to the scene: a second action, which handles clicks on the same zone without the item.
    void AddCompanion(advAdventure2& level, std::unique_ptr<advActionBase> companion);

    Type m_type = Type::Zone;
    bool m_important = true;
    bool m_alwaysImportant = false;
    bool m_move = false;
    bool m_zoom = false;
    bool m_once = true;
    bool m_autoRun = false;
    int m_cursor = CURSOR_USE;
    int m_highlightClass = HIGHLIGHT_PLAIN;

private:
    struct Wait;

    void LogStart(const ActionParams& params);
    bool Complete(const ActionParams& params);

    std::string m_zoneName;
    std::string m_itemName;
    // The name of the profile value that marks the action as executed. Stored here instead of being built for
    // each query, because conditions read the value very often.
    std::string m_executedKey;
    ref<advActionBase> m_companion;
    int m_highlightClassOverride = 0;
    int m_highlightLevel = -1;

    // The profile scope of the action's scene, set when a run starts.
    std::string m_scope;
    std::unique_ptr<Wait> m_wait;
};
