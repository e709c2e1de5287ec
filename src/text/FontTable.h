#pragma once

#include "core/Singleton.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

class gfxFont;

// The fonts by name and index, from documents or from the data cache.
class FontTable : public Singleton<FontTable>
{
public:
    struct Entry {
        std::string name;
        // As its document names it, without the folder; empty for a font from the data cache.
        std::string fileName;
        // With its variants for other languages; null when the present folder has none.
        gfxFont* font = nullptr;
        // By their folder. Texts that aren't in the scene now may still show their letters.
        std::map<std::string, std::unique_ptr<gfxFont>> read;
    };

    FontTable();
    ~FontTable();

    // The fonts in this folder were drawn for a picture that is larger by the factor.
    void AddResolution(float factor, const std::string& path);
    // The folder of the fonts that suit this size of the picture; tells the renderer their factor.
    std::string GetFontPath(float factor);
    // Takes the fonts from the folder that suits the picture's present size. Their indexes stay, but texts
    // have to be laid out anew.
    void FitScreen();

    // The index of the font in this document of the folder that suits the picture; -1 when there is no such
    // file. Of two with one name the first stays.
    int AddFont(const std::string& name, const std::string& fileName);
    void AddFont(const std::string& name, std::unique_ptr<gfxFont> font);
    // -1 for an unknown name; null stands for the first font.
    int FindFont(const char* name) const;
    // As the current language has it; -1 stands for the first font, which also takes the place of one that
    // the present folder lacks.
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
    // Where the present fonts were read.
    std::string m_folder;
    std::vector<Entry> m_fonts;
};
