#pragma once

#include "adventure/actions/advActionParams.h"
#include "game/Cursors.h"

#include <string>

// One thing to do in a scene: use a zone, use an item on it, take an item, go somewhere. It shows its visual
// part, waits for that if need be, runs its logic part, and is marked as executed in the player's profile.
class advActionBase : public Action
{
public:
    enum class Type { Zone, Auto, Init, Event };
    // What GetKind gives.
    enum Kind { KIND_PLAIN = 0, KIND_CLOSE_UP = 1, KIND_MINIGAME = 2 };
    // What GetImportanceOverride gives.
    enum Importance { IMPORTANCE_OWN = 0, IMPORTANT = 1, NOT_IMPORTANT = 2 };
    // Which difficulties let its zone glint: Casual all but ways, Advanced only the steps marked for it.
    enum HighlightClass { HIGHLIGHT_PLAIN = 1, HIGHLIGHT_ADVANCED = 2, HIGHLIGHT_NAVIGATION = 3 };

    ~advActionBase() override;

    // --- What it is ---

    const std::string& GetZoneName() const { return m_zoneName; }
    // What must be in the hand; empty for nothing.
    const std::string& GetItemName() const { return m_itemName; }
    Type GetActionType() const { return m_type; }

    // A way to another place, a close-up or a puzzle.
    virtual bool IsMove() const { return m_move; }
    bool IsZoom() const { return m_zoom; }
    virtual int GetKind() const;
    // Where the zone's name says that it leads; empty when it says nothing.
    virtual std::string GetTarget() const;

    // --- What a scene sets ---

    // Once for each scene that takes the action into its lists.
    virtual void AttachToLevel(advAdventure2*) {}

    // An action without a zone runs again whenever the scene comes back to the top.
    void SetAutoRun(bool autoRun) { m_autoRun = autoRun; }
    bool IsAutoRun() const { return m_autoRun; }
    // The action's companion shows the same cursor.
    virtual void SetCursor(int cursor);
    int GetCursor() const { return m_cursor; }
    // 0 gives the action its own highlight class back.
    void SetKindOverride(int highlightClass) { m_givenHighlightClass = highlightClass; }
    int GetHighlightClass() const
    {
        return m_givenHighlightClass != 0 ? m_givenHighlightClass : m_highlightClass;
    }
    // The priority of its zone's highlight; -1 leaves that to the scene.
    void SetHighlightLevel(int level) { m_highlightLevel = level; }
    int GetHighlightLevel() const { return m_highlightLevel; }

    // --- Whether hints lead to it ---

    // Important until the action has been executed.
    void SetImportantFlag(bool important) { m_important = important; }
    // Important for good.
    void SetImportant(bool important) { m_important = m_alwaysImportant = important; }
    virtual int GetImportanceOverride(const ActionParams& params) = 0;
    bool IsImportant(const ActionParams& params);

    // --- Running ---

    // The item is null for an empty hand.
    virtual bool Matches(const Model* zone, const Model* item) const;
    bool CanExecute(const ActionParams& params) override;
    // The result of the logic part; false when it waits. The scene, and with it the action, may be gone
    // after.
    bool Do(const ActionParams& params) override;
    void Resume() override;
    // Gives up the wait with its locks; the logic part won't run.
    virtual void Stop();
    // For a scene that closes: an action of the registry may wait in another scene than the one that asks.
    void StopIfWaitingIn(const advAdventure2* level);

    // Both in the profile's current scope.
    virtual void MarkExecuted();
    virtual bool IsExecuted() const;

protected:
    advActionBase(std::string name, std::string zoneName, std::string itemName = {});

    virtual bool Execute(const ActionParams& params);
    // Shows what the action does. It may leave the action waiting for something.
    virtual bool RunVisual(const ActionParams& params) = 0;
    virtual bool RunLogic(const ActionParams& params) = 0;

    // Hands the scene the action that answers a click without the item.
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
    // Conditions ask for it in every frame.
    std::string m_executedKey;
    ref<advActionBase> m_companion;
    int m_givenHighlightClass = 0;
    int m_highlightLevel = -1;

    // The scope of the action's scene, from the start of a run.
    std::string m_scope;
    std::unique_ptr<Wait> m_wait;
};
