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
    // Returns the same object for all dials: the lock. Otherwise, if the player clicked two dials quickly,
    // the second click could be ignored as part of a double click.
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
    // The lock calls ShowOpening when it opens. Then it saves that it is unlocked, and calls OnOpened.
    virtual void ShowOpening() {}
    virtual void OnOpened();

    bool CanBeSet() const override;
    std::optional<Step> FindNextStep() const override;

private:
    std::vector<Model*> GetDialZones() const;
    int GetPosition(const std::string& zone) const;
    void SetPosition(const std::string& zone, int position);
    void Scramble();
    // True if the dials show the code.
    bool IsCodeRight() const;
    // Returns the position in which the dial shows its digit of the code.
    int GetRightPosition(const Model* zone) const;
    // Returns the zone of the leftmost dial that isn't in its right position yet. Null if all dials are
    // right.
    Model* FindWrongDial() const;
    void ShowAllDials();
    void ShowDial(const Model* zone);
    Model* FindDial(const std::string& zone) const;
    // Makes the dial ignore clicks for one second. Each click starts this second again. Call this when a hint
    // has led the dial to its right position. Otherwise, a player who clicks quickly would turn the dial past
    // this position.
    void HoldDial(Model* zone);

    bool IsCodeKnown() const;

    const Lock m_lock;
    ref<Model> m_heldDial;
    float m_heldUntil = 0;
};
