#pragma once

#include "ui/CollectionOfItems.h"

class PanelControl;

// The figurines that are hidden in the scenes. When the player finds one, it counts towards achievements, and
// a notification can appear. The player can turn off these notifications.
class krCollectionOfFigures : public CollectionOfItems
{
public:
    static constexpr char NAME[] = "Figures";

    krCollectionOfFigures();
    // Returns the game's collection of figurines. Null if there is none.
    static krCollectionOfFigures* Find();

    // The name of a global value in the player's profile. It is above 0 if the player wants no notifications,
    // which they can choose in the options or on a notification.
    static constexpr char NOTIFICATIONS_OFF[] = "DontShowNotificationFigures";
    static bool AreNotificationsOn();
    void ShowNotification(const std::string& item);
    void FillNotification(const std::string& item);
    static void CountAchievements();

    // Panels call both functions by the name "collection_figures".
    static void OnButton(PanelControl* control);
    static void OnNotificationDestroyed(PaneObject* panel);

protected:
    void OnItemAdded(const std::string& item) override;
    void OnItemInfoFilled(PaneObject* panel) override;

private:
    ref<PaneObject> m_notification;
};
