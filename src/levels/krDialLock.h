#pragma once

#include "levels/krStepLock.h"

// A lock of dials, most of which turn only once the player has found its code. Each zone "zone_buttonN" turns
// the picture "bg_buttonN", and counts for the decimal place in its attribute "bit"; the panel's attribute
// "controlValue" is the code. Each lock says in a table what it is like, and then what opens with it.
class krDialLock : public krStepLock
{
public:
    // The two flags are values of the chapter.
    struct Lock {
        const char* panel;
        const char* codeFound;
        const char* unlocked;
        int firstPosition;
        int lastPosition;
        const char* sound;
        const char* hintZone;
        // What a dial shows between two positions; below 0 the old one.
        int turningPosition = -1;
        // The dials turn from the start, and the code counts however the player came to it.
        bool takesGuesses = false;
        const char* codeMissingText = "$ID_HINT_ADMISSIONS_DIALS_DIALS_CODE_OFF";
    };
    explicit krDialLock(const Lock& lock);

    // The first visit scrambles the dials.
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;

    void CreateActions() override;
    bool IsActionAvailable(const std::string& name) override;
    bool PlayActionVisual(const std::string& name, const advActionParams& params) override;
    bool ExecuteAction(const std::string& name, const advActionParams& params) override;
    bool ActivateZone(Model* zone, Model* item, int touch) override;
    // Whoever turns quickly may hit the next dial with the second press of a double click.
    ref_object& GetPressTaker(Model& zone) override;
    // Each timer is named after the zone of a dial that is coming to rest.
    void OnTimer(const std::string& name) override;

    virtual bool IsCodeFound() const;
    virtual void SetCodeFound();
    virtual bool IsUnlocked() const;
    virtual void SetUnlocked();

protected:
    // While it is false, nothing turns.
    virtual bool HasAllDials() const { return true; }
    virtual void ShowDialPosition(Model* dial, int position);
    // The two parts of the action that opens the lock; the second comes when it counts as unlocked.
    virtual void ShowOpening() {}
    virtual void OnOpened();

    bool CanBeSet() const override;
    std::optional<Step> FindNextStep() const override;

private:
    std::vector<Model*> GetDialZones() const;
    int GetPosition(const std::string& zone) const;
    void SetPosition(const std::string& zone, int position);
    void Scramble();
    // Their sum counts, however it comes about.
    bool IsCodeRight() const;
    // The position to which a hint leads this dial.
    int GetRightPosition(const Model* zone) const;
    // The leftmost dial that doesn't stand there yet; null when all do.
    Model* FindWrongDial() const;
    void ShowAllDials();
    void ShowDial(const Model* zone);
    Model* FindDial(const std::string& zone) const;
    // A hint has led it to its place. Whoever clicks twice, or on and on, would turn it past that, so it
    // stays until he pauses.
    void HoldDial(Model* zone);

    bool KnowsCode() const;

    const Lock m_lock;
    ref<Model> m_heldDial;
    float m_heldUntil = 0;
};
