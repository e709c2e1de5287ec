#pragma once

#include "levels/krStepLock.h"

// A lock with dials. By default, the dials only turn once the player has found the code, and the close-up
// closes when the lock opens. A click on the zone "zone_buttonN" turns the picture "bg_buttonN". The panel's
// attribute "controlValue" is the code. The zone's attribute "bit" says which digit of the code belongs to
// this dial: 0 for the last digit, 1 for the digit before it, and so on.
class krDialLock : public krStepLock
{
public:
    // `codeFound` and `unlocked` are the names of two values that the profile stores for the chapter.
    struct Lock {
        const char* panel;
        const char* codeFound;
        const char* unlocked;
        int firstPosition;
        int lastPosition;
        const char* sound;
        const char* hintZone;
        // The position that a dial shows while it turns. If below 0, the dial shows its old position.
        int turningPosition = -1;
        // If true, the dials can be turned from the start, so the player may guess the code.
        bool takesGuesses = false;
        const char* codeMissingText = "$ID_HINT_ADMISSIONS_DIALS_DIALS_CODE_OFF";
    };
    explicit krDialLock(const Lock& lock);

    // On the first visit, scrambles the dials.
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;

    void CreateActions() override;
    bool IsActionAvailable(const std::string& name) override;
    bool PlayActionVisual(const std::string& name, const advActionParams& params) override;
    bool ExecuteAction(const std::string& name, const advActionParams& params) override;
    bool ActivateZone(Model* zone, Model* item, int touch) override;
    // Returns the lock itself for all of its dials. If the player clicks two dials quickly, this may look
    // like a double click, but the second dial must turn, too.
    ref_object& GetPressTaker(Model& zone) override;
    // Each turning dial has a timer with the name of its zone. When the timer ends, the dial shows its new
    // position.
    void OnTimer(const std::string& name) override;

    virtual bool IsCodeFound() const;
    virtual void SetCodeFound();
    virtual bool IsUnlocked() const;
    virtual void SetUnlocked();

protected:
    // While this is false, no dial can be turned.
    virtual bool HasAllDials() const { return true; }
    virtual void ShowDialPosition(Model* dial, int position);
    // Called when the lock opens: first ShowOpening, and then OnOpened, when the lock already counts as
    // unlocked.
    virtual void ShowOpening() {}
    virtual void OnOpened();

    bool CanBeSet() const override;
    std::optional<Step> FindNextStep() const override;

private:
    std::vector<Model*> GetDialZones() const;
    int GetPosition(const std::string& zone) const;
    void SetPosition(const std::string& zone, int position);
    void Scramble();
    // Returns true if the positions of all dials add up to the code.
    bool IsCodeRight() const;
    // Returns the position to which a hint leads this dial.
    int GetRightPosition(const Model* zone) const;
    // Returns the zone of the leftmost dial that isn't in its right position yet. Null if all dials are
    // right.
    Model* FindWrongDial() const;
    void ShowAllDials();
    void ShowDial(const Model* zone);
    Model* FindDial(const std::string& zone) const;
    // Makes the dial ignore clicks until the player has paused. Call this when a hint has led the dial to its
    // right position: a player who clicks twice, or quickly, would turn the dial past this position.
    void HoldDial(Model* zone);

    bool IsCodeKnown() const;

    const Lock m_lock;
    ref<Model> m_heldDial;
    float m_heldUntil = 0;
};
