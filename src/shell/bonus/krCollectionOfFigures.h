#pragma once

#include "ui/CollectionOfItems.h"

class PanelControl;

// The figurines that are hidden in the scenes. Each figurine that the player finds is announced, and counts
// for achievements.
class krCollectionOfFigures : public CollectionOfItems
{
public:
    static constexpr char NAME[] = "Figures";

    krCollectionOfFigures();
    // Returns the game's collection of figurines. Null if there is none.
    static krCollectionOfFigures* Find();

    // Global value that is above 0 if the player wants no notifications. They choose this in the options or
    // on a notification.
    static constexpr char NOTIFICATIONS_OFF[] = "DontShowNotificationFigures";
    static bool AreNotificationsOn();
    void ShowNotification(const std::string& item);
    void FillNotification(const std::string& item);
    static void CountAchievements();

    // The action and the panel callback "collection_figures".
    static void OnButton(PanelControl* control);
    static void OnNotificationDestroyed(PaneObject* panel);

protected:
    void OnItemAdded(const std::string& item) override;
    void OnItemInfoFilled(PaneObject* panel) override;

private:
    ref<PaneObject> m_notification;
};
