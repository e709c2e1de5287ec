#pragma once

#include <string>

class Model;
class advActionBase;
class advAdventure2;

// The part of a scene that plays in the player's place: first all that doesn't matter, then the next step of
// the story. What it does stands in the log.
class AutoPlayer
{
public:
    explicit AutoPlayer(advAdventure2& scene) : m_scene(scene) {}

    // One click or one use of an item. After half a minute without any, the scene hears of the deadlock.
    void Step();
    // A zone's name with "AIAction_" is that of an action, which is run without a click.
    static bool NamesAction(const std::string& zone) { return zone.find("AIAction_") != std::string::npos; }

private:
    struct Target {
        std::string zone;
        std::string item;
        bool operator==(const Target&) const = default;
    };

    // What has just run may have left the scene, or made it wait.
    bool IsFree() const;
    advActionBase* ChooseSideAction();
    // False when nothing came of it.
    bool Play(const Target& target, advActionBase* sideAction);
    void LogTask(const Target& target) const;
    Model* TakeItem(const std::string& name);
    void Idle();

    advAdventure2& m_scene;
    float m_idleTime = 0;
    // The target of the last step, when that failed: it is tried again, but not logged again.
    Target m_failed;
};
