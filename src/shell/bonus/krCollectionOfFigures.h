#pragma once

#include "ui/CollectionOfItems.h"

class PanelControl;

// The figurines that are hidden in the scenes: each one found is announced, and counts for achievements.
class krCollectionOfFigures : public CollectionOfItems
{
public:
    static constexpr char NAME[] = "Figures";

    krCollectionOfFigures();
    // The game's own; null when it has none.
    static krCollectionOfFigures* Find();

    // The player's choice, in the options or on a notification. The global value stands for "no".
    static constexpr char NOT_WANTED[] = "DontShowNotificationFigures";
    static bool WantsNotifications();
    void ShowNotification(const std::string& item);
    void FillNotification(const std::string& item);
    static void CountAchievements();

    // The two callbacks "collection_figures".
    static void OnButton(PanelControl* control);
    static void OnNotificationDestroyed(PaneObject* panel);

protected:
    void OnItemAdded(const std::string& item) override;
    void OnItemInfoFilled(PaneObject* panel) override;

private:
    ref<PaneObject> m_notification;
};
