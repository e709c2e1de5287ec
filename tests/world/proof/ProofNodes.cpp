#include "adventure/scene/HOStage.h"
#include "adventure/scene/advAdventure2.h"
#include "adventure/search/SceneObjects.h"
#include "adventure/travel/advGameManager.h"
#include "core/RunSettings.h"
#include "game/Cursors.h"
#include "game/GameCreator.h"
#include "input/Mouse.h"
#include "loading/FileBuffer.h"
#include "scene/NodeNames.h"
#include "scene/Stage.h"
#include "scene/sprites/SpriteText.h"
#include "shell/bar/krGamePlayMenu.h"
#include "text/gfxFont.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControl.h"
#include "world/proof/ProofReader.h"

#include <algorithm>
#include <regex>

using Element = Manuscript::Element;

namespace {
// The part of the screen that an open drawer doesn't cover. On a narrow screen, the drawer is always visible.
const math::rect PLAYING_FIELD(0, 0, 1280, 610);
// An exit must have a free square of this size above the drawer. Otherwise, players can't find the way out.
constexpr float LEAST_WAY = 36;
// Zones that only show a remark must be clickable in this part of the screen. It includes the area under an
// open drawer, but not the lower edge, where the pointer opens the drawer.
const math::rect FIELD_OF_REMARKS(0, 0, 1280, 688);

// Texts that the program puts into a panel: the panel, the control, and a regular expression for the keys of
// the texts.
constexpr std::tuple<const char*, const char*, const char*> SET_BY_PROGRAM[] = {
    {"AchievementNotification", "name", "ID_ACH_(?!.*_ABOUT).*"},
    {"Achievements", "Caption1", "ID_ACH_(?!.*_ABOUT).*"},
    {"Achievements", "Description1", "ID_ACH_.*_ABOUT"},
    {"AchievementWindow", "name", "ID_ACH_(?!.*_ABOUT).*"},
    {"AchievementWindow", "description", "ID_ACH_.*_ABOUT"},
    {"Admission_EMail1_Letter", "text", "ID_Email_Letter.*_Text|ID_Clue_Act3_1[14]_2|ID_Fact_Act3_.*_Text01"},
    {"Admission_EMail1_Mailbox", "from", "ID_Email_Letter.*_From"},
    {"Admission_EMail1_Mailbox", "subject", "ID_Email_Letter.*_Subject"},
    {"Admissions_CameraMG", "Caption", "ID_ANALYSING_DIFFERENCES|ID_(NO_)?MATCHES_FOUND"},
    {"Notification2_Figures", "Caption", "ID_Figure_.*"},
    {"Notification2_Figures", "text", "ID_Info_.*"},
    {"Options", "label_diff", "ID_CASUAL|ID_ADVANCED|ID_EXPERT"},
    {"PromptEnterName", "text", "ID_BONUS_CONTENT_NOT_AVAIBLE|ID_STORY_COMPLETE"},
    {"Question", "Text", "ID_Question_.*"},
    {"Sisters_GlassesCase", "instruction_bar", "ID_PUZZLE_SISTERS_DANCER_UNKNOWN|ID_PUZZLE_MOTHERS_MOSAIC"},
};

std::vector<std::string> ReadTextKeys()
{
    const FileBuffer file("data/%%/texts.txt");
    const std::u16string texts(reinterpret_cast<const char16_t*>(file.GetData()), file.GetSize() / 2);
    std::vector<std::string> keys;
    // The first character is the byte order mark.
    for (const std::string& line : Split(WideToUtf8(texts.substr(1)), '\n'))
        keys.push_back(line.substr(0, line.find(';')));
    return keys;
}

// A panel that was created from its description, but not opened. So no other code is notified.
struct BarePanel {
    explicit BarePanel(const std::string& name)
    {
        if (const auto description = PanelManager::Instance().FindDescription(name.c_str()))
            PanelManager::Instance().ApplyDescription(panel.Get(), description);
    }
    ~BarePanel() { panel->Release(); }

    ref<PaneObject> panel = PaneObject::Create(nullptr);
};

bool IsFind(const Model& node)
{
    const std::string& name = node.GetName();
    const char* const roles[] = {"label_",  "zone_", "item_", "Shape_", "Labels_",      "bg_",
                                 "shadow_", "drag_", "drug_", "_Parts", "ho_highlight", "highlight_over"};
    return !name.empty() && !PartSearch::IsPiece(node) &&
           std::ranges::none_of(roles, [&](const char* role) { return name.find(role) != name.npos; });
}

// True if there is a square with sides of this length in which every click reaches the node.
bool CanBeHit(Model& node, const GameLevel& level, const std::vector<Model*>& covers, float side = 0)
{
    constexpr float step = 3;
    const math::rect box = node.GetWorldRect();
    const math::rect& field = node.GetName().starts_with("zone_look_") ? FIELD_OF_REMARKS : PLAYING_FIELD;
    const auto isFree = [&](float left, float top) {
        for (float y = top; y <= top + side; y += 3 * step) {
            for (float x = left; x <= left + side; x += 3 * step) {
                const math::vector2 point(x, y);
                if (!node.HitTest(point) || level.IsPointInMenuZone(point) ||
                    std::ranges::any_of(
                        covers, [&](Model* cover) { return cover != &node && cover->HitTest(point); }))
                    return false;
            }
        }
        return true;
    };
    for (float y = std::max(box.top, field.top) + 1; y + side < std::min(box.bottom, field.bottom);
         y += step) {
        for (float x = std::max(box.left, field.left) + 1; x + side < std::min(box.right, field.right);
             x += step) {
            if (isFree(x, y))
                return true;
        }
    }
    return false;
}
} // namespace

// --- Texts ---

void ProofReader::CheckFit(const std::string& place, Model& control)
{
    if (!control.HasTextSprite())
        return;
    const std::u16string words = control.GetText();
    const std::string name = "the text \"" + WideToUtf8(words.substr(0, 40)) + "\" of " + control.GetName();
    const gfxFont* const font = control.GetTextSprite()->GetFont();
    std::u16string lacking;
    for (const char16_t letter : words) {
        if (letter >= ' ' && !font->FindLetter(letter) && lacking.find(letter) == lacking.npos)
            lacking += letter;
    }
    if (!lacking.empty())
        Note(place, name + " has letters that its font lacks: " + WideToUtf8(lacking));

    // Glyphs have a margin, and some reach below the line.
    constexpr float slack = 8;
    // The local rectangle also contains the model's zones. If the model has a box for its text, use this box.
    const MODEL_DESCRIPTOR* const model = control.GetDescriptor();
    const math::rect box = model && model->rect ? *model->rect : control.GetLocalRect();
    if (!(box.GetWidth() > 0) || control.GetAttributeInt("SeparatePages") > 0)
        return;
    const std::vector<math::rect>& glyphs = control.GetTextSprite()->GetGlyphs().rects;
    if (glyphs.empty())
        return;
    math::rect text = glyphs.front();
    for (const math::rect& glyph : glyphs)
        text.AddRect(glyph);
    const bool isOneLine =
        text.GetHeight() < 1.5f * std::ranges::max(glyphs, {}, &math::rect::GetHeight).GetHeight();
    if (text.GetWidth() > box.GetWidth() + slack ||
        (!isOneLine && text.GetHeight() > box.GetHeight() + slack))
        Note(place, name + FormatString(" takes %.0f x %.0f units, but has only %.0f x %.0f", text.GetWidth(),
                                        text.GetHeight(), box.GetWidth(), box.GetHeight()));
}

void ProofReader::CheckThatTextsFit()
{
    for (const Element* element : m_book->GetElements("Panel")) {
        const BarePanel bare(element->panel);
        for (Model* control : bare.panel->FindChildren<Model>("*"))
            CheckFit(element->GetPlace(), *control);
        NoteLogProblems(element->GetPlace());
    }

    const BarePanel remarks("AdvTutorial");
    const BarePanel lessons("Tutorial");
    Model* const remark = remarks.panel->FindChild<Model>("Text");
    Model* const lesson = lessons.panel->FindChild<Model>("text_tutorial");
    ASSERT_TRUE(remark && lesson);
    const auto checkVariants = [&](const std::string& place, Model& control, const std::string& key) {
        for (const char* variant : {"", "_0", "_1", "_2", "_3", "_TOUCH"}) {
            control.SetText(key + variant);
            if (PanelManager::Instance().HasText(key.substr(1) + variant))
                CheckFit(place, control);
        }
    };
    for (const Element& element : m_book->elements) {
        if (element["HintTextID"].starts_with("$ID_"))
            checkVariants(element.GetPlace(), *remark, element["HintTextID"]);
        else if (element.kind == "gsVal" && element["value"].starts_with("$ID_"))
            checkVariants(element.GetPlace(), *remark, element["value"]);
        else if (element.kind == "State" && !element["text"].empty())
            checkVariants(element.GetPlace(), *lesson, element.prefix + element["text"]);
    }
    for (const Manuscript::Quote& quote : m_book->quotes) {
        if (quote.text.starts_with("$ID_HINT_"))
            checkVariants(quote.file, *remark, quote.text);
    }

    const std::vector<std::string> texts = ReadTextKeys();
    for (const auto& [panel, name, pattern] : SET_BY_PROGRAM) {
        const std::regex keys(pattern);
        const BarePanel bare(panel);
        Model* const control = bare.panel->FindChild<Model>(name);
        ASSERT_TRUE(control) << panel << " has no " << name;
        for (const std::string& key : texts) {
            if (std::regex_match(key, keys)) {
                control->SetText("$" + key);
                CheckFit(panel, *control);
            }
        }
    }
}

// --- Levels ---

GameLevel* ProofReader::OpenAsNewPlayer(const std::string& level)
{
    advGameManager& manager = Game();
    const std::string chapter = GetChapterOf(level);
    const std::string location = GetLocationOf(level);
    const bool isPuzzle = IsPuzzle(location, chapter);

    // A close-up opens over a scene. Find the scene with the zone that leads to the close-up.
    std::string below;
    for (const Element* control : m_book->GetElements("PanelControl")) {
        const std::string& name = (*control)["name"];
        if (GetChapterOf(control->panel) == chapter && name == "zone_gomini_" + location)
            below = control->panel;
    }
    const auto isOpen = [&] {
        return CurrentLevel() && CurrentLevel()->GetLevelName() == location &&
               CurrentLevel()->GetChapter() == chapter;
    };
    if (!below.empty() && !OpenAsNewPlayer(below))
        return nullptr;
    if (location.find("_HO") != location.npos)
        SetHOStage(location, chapter, 1);

    // Films and titles of the previous place can prevent the game from opening the level for a while, so try
    // several times.
    for (int attempt = 0; attempt < 100 && !isOpen(); ++attempt) {
        manager.UnblockInput();
        if (isPuzzle)
            manager.StartMinigame(location, chapter, false, false, false);
        else if (below.empty())
            manager.StartAdventure(location, chapter, false, false);
        else
            manager.StartMiniAdventure(location, chapter, false);
        for (int frame = 0; frame < 30 && !isOpen(); ++frame)
            RunFrames(1, 0.1f);
    }
    RunFrames(15, 0.1f);
    return isOpen() ? CurrentLevel() : nullptr;
}

void ProofReader::CheckLevel(const std::string& name)
{
    const std::string place = m_book->levels.at(name) + ": " + name;
    GameLevel* const level = OpenAsNewPlayer(name);
    NoteLogProblems(place);
    if (!level || !level->GetGamePanel()) {
        Note(place, "the level doesn't open for a new player");
        return;
    }
    // A tutorial covers the zones, and may restrict the pointer to some areas.
    level->RemoveTutorials();
    CheckThatAllCanBeHit(*level, name);
    if (auto* scene = dynamic_cast<advAdventure2*>(level)) {
        CheckHints(*scene, place);
        CheckGlints(*scene, place);
        CheckWayBack(*scene, place);
    }
    if (name.find("_HO") != name.npos)
        CheckWords(*level, name);
    // Reset the stage that OpenAsNewPlayer has set, because it affects the levels that are checked later.
    SetHOStage(GetLocationOf(name), GetChapterOf(name), -1);
}

void ProofReader::CheckThatAllCanBeHit(GameLevel& level, const std::string& name)
{
    // The zones that always take a click. Any other zone lets clicks through while none of its actions can
    // run.
    std::set<std::string> alwaysTaken;
    for (const Element* action : m_book->GetElements("AdventureAction")) {
        if (action->panel == name && !action->functions.contains("condition") &&
            (*action)["bOnce"] != "true" && (*action)["ItemName"].empty())
            alwaysTaken.insert((*action)["ZoneName"]);
    }
    // Skip the toy rails: they are outside the screen until the player takes them from their pile.
    const auto hasPile = [&](const TransformNode& piece) {
        return level.GetGamePanel()->FindChild<Model>(("zone_" + piece.GetParent()->GetName()).c_str());
    };
    const auto check = [&](Model* node, const std::vector<Model*>& covers) {
        if (node && !CanBeHit(*node, level, covers) && !hasPile(*node))
            Note(m_book->levels.at(name) + ": " + name, node->GetName() + " can't be clicked at any point");
        else if (node && node->GetName().starts_with("zone_goto_") &&
                 !CanBeHit(*node, level, covers, LEAST_WAY))
            Note(m_book->levels.at(name) + ": " + name,
                 FormatString("%s is too small for an exit: it needs %.0f x %.0f free units",
                              node->GetName().c_str(), LEAST_WAY, LEAST_WAY));
    };

    std::vector<Model*> covers;
    for (const ref<Model>& zone : level.GetZones()) {
        check(zone.Get(), covers);
        if (zone && alwaysTaken.contains(zone->GetName()))
            covers.push_back(zone.Get());
    }
    for (const ref<TransformNode>& piece : level.GetDragableItems()) {
        if (piece && piece->IsVisible() && !dynamic_cast<advAdventure*>(&level) &&
            PanelControl::FindPane(piece.Get()) == level.GetGamePanel())
            check(piece->AsModel(), {});
    }
    if (name.find("_HO") == name.npos)
        return;
    // Each object must be clickable while all objects above it are still there. The player may be unable to
    // remove the upper objects first, because they aren't on the list yet.
    std::vector<Model*> finds = level.GetGamePanel()->FindChildren<Model>("*");
    std::erase_if(finds, [](const Model* node) { return !IsFind(*node); });
    for (Model* find : finds) {
        std::vector<Model*> above = finds;
        std::erase_if(
            above, [&](Model* other) { return other->GetSort(false, false) <= find->GetSort(false, false); });
        check(find, above);
    }
}

// Checks that each zone reacts to a click at the point where hints and highlights mark it.
void ProofReader::CheckHints(advAdventure2& scene, const std::string& place)
{
    const std::vector<ref<Model>> zones = scene.GetZones();
    for (const int touchScreen : {0, 1}) {
        GetRunSettings().touchScreen = touchScreen;
        for (const ref<Model>& zone : zones) {
            if (!zone || !scene.AnswersClick(zone.Get()))
                continue;
            const Model* there = FindAnswer(scene, scene.FindClickPoint(*zone.Get()));
            if (there != zone.Get())
                Note(place, FormatString("a hint marks %s at a point where %s reaches %s",
                                         zone->GetName().c_str(), touchScreen ? "a tap" : "a click",
                                         there ? there->GetName().c_str() : "no zone"));
        }
    }
    GetRunSettings().touchScreen = 0;
}

// Checks that a zone with nothing but a remark stops glinting once the player has read the remark.
void ProofReader::CheckGlints(advAdventure2& scene, const std::string& place)
{
    const auto findRemark = [&](Model* zone) -> advActionBase* {
        const auto answer = std::ranges::find_if(scene.GetZoneActions(), [&](advActionBase* action) {
            return action->Matches(zone, nullptr) && !advAdventure2::IsSilentRemark(*action) &&
                   action->CanExecute(advActionParams(&scene));
        });
        return answer != scene.GetZoneActions().end() && advAdventure2::IsRemark(**answer) ? *answer
                                                                                           : nullptr;
    };
    for (const advZoneHighlight& highlight : scene.GetHighlights()) {
        if (advActionBase* remark = findRemark(highlight.node.Get()))
            remark->MarkExecuted();
    }
    scene.UpdateHighlights();
    for (const advZoneHighlight& highlight : scene.GetHighlights()) {
        if (findRemark(highlight.node.Get()))
            Note(place, highlight.node->GetName() + " still glints after its only remark has been read");
    }
}

// Checks the exit that leads to the previous place. A click in a strip along the lower edge uses this exit,
// unless another zone takes the click. At least a quarter of the strip must lead back.
void ProofReader::CheckWayBack(advAdventure2& scene, const std::string& place)
{
    const auto& actions = scene.GetZoneActions();
    const auto back = std::ranges::find_if(actions, [&](advActionBase* action) {
        Model* zone = scene.FindObject(action->GetZoneName());
        return action->IsMove() && action->GetCursor() == CURSOR_DOWN && zone &&
               zone->GetWorldRect().bottom > 700 && action->CanExecute(advActionParams(&scene));
    });
    if (back == actions.end() || scene.IsSearchRunning())
        return;
    const auto check = [&](const char* drawer) {
        const float edge = scene.GetTopOfBar(false);
        int places = 0;
        int leadingBack = 0;
        for (float x = 220; x < 1070; x += 50) {
            for (const float above : {33.0f, 3.0f}) {
                const Model* there = FindAnswer(scene, {x, edge - above});
                ++places;
                leadingBack += there && there->GetName() == (*back)->GetZoneName();
                if (!there)
                    Note(place, FormatString("no zone reacts to a click just above the %s drawer at x = %.0f",
                                             drawer, x));
            }
        }
        if (4 * leadingBack < places)
            Note(place,
                 FormatString("less than a quarter of the strip above the %s drawer leads back", drawer));
    };
    check("closed");
    Game().ShowGamePlayMenu();
    // The scenes on a computer's screen have a bar without a drawer.
    if (!RunUntil([] { return Game().IsGamePlayMenuOpen(); }))
        return;
    Game().GetGamePlayMenu()->SetPinned(true);
    check("pinned");
    Game().GetGamePlayMenu()->SetPinned(false);
    MovePointer(640, 10);
    EXPECT_TRUE(RunUntil([] { return !Game().IsGamePlayMenuOpen(); }));
}

Model* ProofReader::FindAnswer(GameLevel& level, math::vector2 point)
{
    // If the pointer hovers over a zone, this zone takes the click. But the pointer can't hover on a touch
    // screen, over the objects of a search, or while a film or a dialog covers the level.
    Model* there = level.FindAnsweringZone(point);
    if (!there || !level.IsZoneVisible(there) || GetRunSettings().IsTouchScreen() || level.IsOutOfReach() ||
        level.IsUnderDialog())
        return there;
    PointAt(point);
    return level.GetHoverZone();
}

void ProofReader::CheckWords(GameLevel& level, const std::string& name)
{
    const std::string place = m_book->levels.at(name) + ": " + name;
    const BarePanel achievement("AchievementNotification");
    const math::rect notice = achievement.panel->FindChild<Model>("Back")->GetWorldRect();
    std::map<std::string, int> counts;
    for (Model* node : level.GetGamePanel()->FindChildren<Model>("*")) {
        if (!IsFind(*node))
            continue;
        ++counts[std::string(SceneObjects::GetWord(*node))];
        if (notice.Contains(node->GetWorldRect().GetCenter()))
            Note(place, "the notice of an achievement would cover " + node->GetName());
    }
    const std::vector<Model*> labels = Stage::Instance().GetRoot()->FindChildren<Model>("label_?");
    for (const auto& [word, count] : counts) {
        for (int left = 1; left <= count; ++left) {
            const std::string key = "ID_" + name + "_" + word + (left > 1 ? "_" + std::to_string(left) : "");
            CheckKey(place, key);
            if (!labels.empty() && PanelManager::Instance().HasText(key)) {
                labels.front()->SetText("$" + key);
                CheckFit(place, *labels.front());
            }
        }
    }
}
