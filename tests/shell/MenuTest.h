#pragma once

#include "shell/krApplication.h"
#include "support/ShellTest.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlCheckBox.h"

// Clicks through the real menus of the game.
class MenuTest : public ShellTest
{
protected:
    static int Get(const std::string& value) { return Profile::Instance().GetGlobalInt(value); }
    static void Set(const std::string& value, int number) { Profile::Instance().SetGlobalInt(value, number); }

    void OpenMenuAnew()
    {
        krApplication::Instance().ShowMainMenu();
        WaitForPanel("MainMenu");
    }

    // Simulates the end and the next start of the program: saves the players' files, reads them again, and
    // opens the main menu.
    void Restart()
    {
        krApplication::Instance().OnQuit();
        PanelManager::Instance().CloseAllPanels(false);
        Profile::Instance().DiscardPending();
        Profile::Instance().ReleaseLocks();
        krApplication::Instance().InitializeProfile();
        OpenMenuAnew();
    }

    void EnterName(const std::u16string& name)
    {
        WaitForPanel("GameMode");
        RunSeconds(1.5f);
        Type(name);
        PressKey(13);
    }

    // Opens the options, and waits until they have their full size.
    void OpenOptions(const std::string& from = "MainMenu")
    {
        ClickButton(from, "button_options");
        RunSeconds(1);
    }

    // Closes the panel with the Escape key.
    void Dismiss(const std::string& panel)
    {
        WaitForPanel(panel);
        PressKey(27);
        EXPECT_FALSE(FindPanel(panel)) << panel;
        RunSeconds(0.5f);
    }

    template <class T = PanelControl>
    static T& Control(const std::string& panel, const std::string& name)
    {
        const PaneObject* open = FindPanel(panel);
        T* control = open ? open->FindChild<T>(name.c_str()) : nullptr;
        if (!control)
            throw std::runtime_error("No " + name + " in " + panel);
        return *control;
    }
    static bool IsChecked(const std::string& panel, const std::string& name)
    {
        return Control<PanelControlCheckBox>(panel, name).IsChecked();
    }
    // True if the player can see and press the button.
    static bool IsOffered(const std::string& panel, const std::string& name)
    {
        PanelControl& control = Control(panel, name);
        return control.IsVisible() && control.IsEnabled() && control.GetWorldPosition().x < 1280;
    }
};
