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
        // Empty for a font from the data cache.
        std::string path;
        // With its variants for other languages.
        std::unique_ptr<gfxFont> font;
    };

    FontTable();
    ~FontTable();

    // The fonts in this folder were drawn for a picture that is larger by the factor.
    void AddResolution(float factor, const std::string& path);
    // The folder of the fonts that suit this size of the picture; tells the renderer their factor.
    std::string GetFontPath(float factor);
    // Takes the fonts from the folder that suits the picture's present size. Their indexes stay, but texts have to
    // be laid out anew.
    void FitScreen();

    // The index of the font in this document; -1 when there is no such file. Of two with one name the first
    // stays.
    int AddFont(const std::string& name, const std::string& path);
    void AddFont(const std::string& name, std::unique_ptr<gfxFont> font);
    // -1 for an unknown name; null stands for the first font.
    int FindFont(const char* name) const;
    // As the current language has it; -1 stands for the first font.
    gfxFont* GetFont(int index);
    const std::vector<Entry>& GetAll() const { return m_fonts; }
    void ReleaseFonts();

private:
    struct Resolution {
        float factor;
        std::string path;
    };

    std::vector<Resolution> m_resolutions;
    std::string m_folder;
    std::vector<Entry> m_fonts;
    // By their folder. Texts that aren't in the scene now may still show their letters.
    std::map<std::string, std::vector<Entry>> m_otherFonts;
};
