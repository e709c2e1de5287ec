#pragma once

#include <string>

// The functions of the player's system that the application uses.
class IPlatformApplication
{
public:
    virtual ~IPlatformApplication() = default;

    // Finds the player's folder, and opens the log. False if another instance is running.
    virtual bool PreInitialize() = 0;
    virtual bool Initialize() = 0;
    virtual void Run() = 0;
    virtual void Shutdown() = 0;
    virtual void OnFrame() = 0;
    // Runs one pass of the main loop: handles the window's events, and then runs a frame. False once the
    // program is quitting.
    virtual bool RunPass() = 0;

    // Opens a file or an address with the player's default program.
    virtual void ShellOpen(const std::string& target) = 0;
    // Opens the address in the file "link.txt".
    virtual void OpenLink();

    // Returns zeros if the size is unknown.
    virtual void GetDesktopSize(int& width, int& height) = 0;
    // Creates a cursor from the file data/cursors/ID.png. Returns its number for Window::SetCursor, or 0 if
    // the file is missing or damaged.
    virtual int LoadCursor(int id) = 0;
    virtual bool QueryFlag() = 0;
    virtual float QueryScale() = 0;
    // Returns the path of one of the player's folders, with a slash at the end. `kind` is 1 for documents, 2
    // for application data, 3 for music and 4 for pictures. For any other number, returns an empty path.
    virtual std::string SpecialFolder(int kind) = 0;
    virtual void SetWallpaper(const std::string& imagePath) = 0; // nothing calls it
    virtual bool DirectoryExists(const std::string& path) = 0;
    virtual bool CreateDirectory(const std::string& path) = 0;
    // Shows a message box. Kind 0 has the buttons OK and Cancel, and kind 1 has only OK. Returns 1 for OK, 2
    // for Cancel, and -1 if the kind is unknown.
    virtual int MessageBox(const std::string& caption, const std::string& text, int kind) = 0;
};
