#pragma once

#include "core/Singleton.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

class gfxFont;

// Stores the fonts by name and index. They are read from documents or from a data cache. Each resolution of
// the screen can have its own folder of documents.
class FontTable : public Singleton<FontTable>
{
public:
    struct Entry {
        std::string name;
        // The file name without the folder. Empty for a font from a data cache.
        std::string fileName;
        // The font of the current folder, with its variants for other languages. Null if the folder doesn't
        // contain it.
        gfxFont* font = nullptr;
        // The fonts read so far, by folder. Don't delete the fonts of old folders: texts outside the scene
        // tree may still show their glyphs.
        std::map<std::string, std::unique_ptr<gfxFont>> read;
    };

    FontTable();
    ~FontTable();

    // Registers a folder of fonts that were drawn for a screen with this number of pixels per virtual unit.
    void AddResolution(float factor, const std::string& path);
    // Returns the folder of the fonts that suit this number of pixels per virtual unit. Also calls
    // Gfx::SetFontResolution for these fonts.
    std::string GetFontPath(float factor);
    // Switches to the fonts that suit the current size of the screen. Their indices don't change, but texts
    // must be laid out again.
    void SelectFontsForScreen();

    // Reads this file from the folder for the current size of the screen, and returns the font's index. -1 if
    // there is no such file. If the name exists already, returns the index of the existing font.
    int AddFont(const std::string& name, const std::string& fileName);
    void AddFont(const std::string& name, std::unique_ptr<gfxFont> font);
    // -1 for an unknown name. Null stands for the first font.
    int FindFont(const char* name) const;
    // Returns the font's variant for the current language. The index -1 stands for the first font. If the
    // current folder doesn't contain the font, returns another font.
    gfxFont* GetFont(int index);
    const std::vector<Entry>& GetAll() const { return m_fonts; }
    void ReleaseFonts();

private:
    struct Resolution {
        float factor;
        std::string path;
    };

    std::string GetPath(const std::string& fileName) const;
    void ReadFont(Entry& entry) const;

    std::vector<Resolution> m_resolutions;
    // The folder of the current fonts.
    std::string m_folder;
    std::vector<Entry> m_fonts;
};
