#pragma once

#include <string>

// What the application asks of the machine's desktop.
class IPlatformApplication
{
public:
    virtual ~IPlatformApplication() = default;

    // The player's folder and the log; false when another instance runs.
    virtual bool PreInitialize() = 0;
    virtual bool Initialize() = 0;
    virtual void Run() = 0;
    virtual void Shutdown() = 0;
    virtual void OnFrame() = 0;
    // One pass of the main loop: what the desktop has told the window, then a frame. False when the program
    // leaves.
    virtual bool RunPass() = 0;

    // Opens a file or address with the program that the player chose for it.
    virtual void ShellOpen(const std::string& target) = 0;
    // Opens the address in "link.txt".
    virtual void OpenLink();

    // Zeros when it isn't known.
    virtual void GetDesktopSize(int& width, int& height) = 0;
    // The cursors of the game have the numbers 110 to 130; 0 when there is none.
    virtual int LoadCursor(int id) = 0;
    virtual bool QueryFlag() = 0;
    virtual float QueryScale() = 0;
    // 1 documents, 2 application data, 3 music, 4 pictures, with a slash at the end; else empty.
    virtual std::string SpecialFolder(int kind) = 0;
    virtual void SetWallpaper(const std::string& imagePath) = 0; // nothing calls it
    virtual bool DirectoryExists(const std::string& path) = 0;
    virtual bool CreateDirectory(const std::string& path) = 0;
    // Kind 0 has OK and Cancel, kind 1 OK alone. 1 for OK, 2 for Cancel, -1 for any other kind.
    virtual int MessageBox(const std::string& caption, const std::string& text, int kind) = 0;
};
