#pragma once

#include <string>

class Model;
class advActionBase;
class advAdventure2;

// Plays a scene in place of the player: first the optional actions, then the next step of the story. Logs its
// steps.
class AutoPlayer
{
public:
    explicit AutoPlayer(advAdventure2& scene) : m_scene(scene) {}

    // Takes the next step, such as a click or the use of an item. If nothing has worked for half a minute,
    // calls the scene's OnAutoPlayDeadlock.
    void Step();
    // True if the zone's name contains "AIAction_". The player can't click such a zone. Automatic play runs
    // the action of the same name instead.
    static bool NamesAction(const std::string& zone) { return zone.find("AIAction_") != std::string::npos; }

private:
    struct Target {
        std::string zone;
        std::string item;
        bool operator==(const Target&) const = default;
    };

    // True if the scene is ready for the next step. Check this after running an action, which may have left
    // the scene or locked its input.
    bool IsFree() const;
    advActionBase* ChooseSideAction();
    // False if the step had no effect.
    bool Play(const Target& target, advActionBase* sideAction);
    void LogTask(const Target& target) const;
    Model* TakeItem(const std::string& name);
    void Idle();

    advAdventure2& m_scene;
    float m_idleTime = 0;
    // The target of the previous step if that step failed. If the next step has the same target, it isn't
    // logged again.
    Target m_failed;
};
