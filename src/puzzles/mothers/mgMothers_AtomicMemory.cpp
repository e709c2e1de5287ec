#include "game/CheatNames.h"
#include "minigames/PanelData.h"
#include "minigames/choosing/mgBlindSelectPairs.h"
#include "puzzles/FramedPuzzle.h"
#include "puzzles/mothers/MothersShared.h"
#include "puzzles/mothers/TimedSteps.h"
#include "scene/particles/ParticleEmitter.h"
#include "scene/particles/ParticleManager.h"
#include "scene/sprites/SpriteAnim.h"
#include "ui/CloseAndReset.h"
#include "ui/PanelManager.h"

#include <array>
#include <map>
#include <numeric>

namespace {
constexpr char HANDLE[] = "ruchka";
constexpr char CLUE[] = "clue_08";
constexpr char HINT_NO_HANDLE[] = "$ID_HINT_MOTHERS_ATOMIC_MEMORY_HANDLE";
constexpr char HINT_LID_OPEN[] = "$ID_HINT_MOTHERS_ATOMIC_MEMORY_LID";
constexpr char SOUND_START[] = "start_game";

constexpr std::array SUITS = {"bub", "pici", "chervi", "tref"};
constexpr int VALUES = 13;
constexpr std::size_t CARDS_OF_A_GROUP = 4;

const PuzzleTable TABLE = {
    .items = {{.name = "Mothers_Game_Handle",
               .added = {PuzzleFlag::Level, "ruchka_Added"},
               .mirror = {PuzzleFlag::Global, "mothers_ruchka_inserted"},
               .node = HANDLE,
               .sound = SOUND_START}},
    .missingItemText = HINT_NO_HANDLE,
    .itemsAtHandText = HINT_NO_HANDLE,
    .finished = {PuzzleFlag::Chapter, "mothers_atomic_memory_finished"},
    .returnTo = "Mother",
};

// Mother's card box. Its handle deals the cards face down. Two equal cards disappear once the player has
// turned up both. The win only opens the lid: the puzzle ends when the player takes the clue under it.
class mgMothers_AtomicMemory : public FramedPuzzle<mgBlindSelectPairs>
{
public:
    mgMothers_AtomicMemory() : FramedPuzzle(TABLE) {}

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        FramedPuzzle::Init(level, chapter, previousLevel, previousChapter);
        if (IsOver())
            return;
        if (IsBonusReplay()) {
            PlaySoundEffect(SOUND_START);
            StartDeal();
        } else if (m_items.AreAllIn()) {
            m_steps.Plan(1, [this] { StartDeal(); });
        }
    }

    void UpdateTimers(float time) override
    {
        UpdateFlips(time);
        UpdateGrip();
        for (Slot& slot : m_slots)
            slot.steps.Update(time);
        m_steps.Update(time);
        FramedPuzzle::UpdateTimers(time);
    }

    bool OnZoneClick(Model* zone, int touch) override
    {
        if (!NameContains(*zone, CLUE))
            return FramedPuzzle::OnZoneClick(zone, touch);
        TakeClue();
        return true;
    }

    void SaveState() override
    {
        if (!m_items.AreAllIn())
            return;
        for (int slot = 0; slot < GetSlotCount(); ++slot) {
            const Model* card = GetSlotItem(slot);
            const bool isGone = GetSlot(slot).matched || !IsInPlay(card);
            SaveValue(GetKey("Type", slot), card->GetAttributeInt("type"));
            SaveValue(GetKey("", slot), card->GetAttributeInt("card"));
            SaveValue(GetKey("Index", slot), card->GetAttributeInt("name_index"));
            SaveValue(GetKey("Data", slot), isGone ? 1 : 0);
            // The scene of Mother's room shows the card while this value is 1.
            SaveValue("item_" + std::to_string(slot), isGone ? 0 : 1);
        }
    }

    void OnWin() override
    {
        OpenLid();
        if (GameManager::Current()->IsCheatActive(CHEAT_AUTO_PLAY) || !RequireNode(CLUE))
            TakeClue();
        else
            ShowTutorialText(HINT_LID_OPEN);
    }

    // Skips the puzzle. If the lid is already open, only reminds the player of the clue.
    bool Skip() override
    {
        if (std::ranges::count(GetZones(), FindNode(CLUE), &ref<Model>::Get) == 0)
            return FramedPuzzle::Skip();
        ShowTutorialText(HINT_LID_OPEN);
        return false;
    }

protected:
    // --- Opening ---

    void Setup() override
    {
        ShowLid(false);
        m_grip = FindNode("AnimGrip");
        StopAndShow(m_grip, false);
        if (m_places.size() % 2 != 0)
            ReportMistake(GetGamePanel(), "has an odd number of place_*: one card has no partner");
        Cards().clear();
        m_restored = LoadCards();
        if (!m_restored)
            DealCards();
        FramedPuzzle::Setup();
    }

    void Deal() override
    {
        if (m_restored) {
            m_slotItems = Cards();
            m_slotPlaces = m_places;
        } else {
            FramedPuzzle::Deal();
        }
    }

    // Copies each card's tag, which CreateCard has set, to its place. The tag is 1 if the card is gone.
    void RestoreState() override
    {
        for (int slot = 0; slot < GetSlotCount(); ++slot)
            GetSlotPlace(slot)->SetTag(GetSlotItem(slot)->GetTag());
    }

    // Covers the slot until the cards are dealt. The slot still takes presses: if the handle is missing, a
    // text asks for it.
    void ShowSlot(int slot) override
    {
        Model* place = GetSlotPlace(slot);
        place->SetVisible(false);
        GetSlotItem(slot)->SetVisible(false);
        Model* cover = Model::Create(place->GetParent());
        cover->SetModelByName("rubashka1");
        cover->SetPosition(place->GetPosition());
        m_slots.push_back({cover, place->GetPosition()});
    }

    // If the puzzle was won or skipped on an earlier visit, wins it again: this opens the lid, so that the
    // player can still take the clue.
    void CheckWin() override
    {
        if (m_navigation.IsCompleted(GetLevelName(), GetChapter()))
            Win();
        else
            FramedPuzzle::CheckWin();
    }

    void OnItemInserted(const NeededItem&, Model*) override { StartDeal(); }

    // --- A turn ---

    void OnSlotClicked(int slot) override
    {
        if (!m_items.AreAllIn())
            ShowTutorialText(HINT_NO_HANDLE);
        else if (m_dealDone && !GetSlot(slot).matched)
            FramedPuzzle::OnSlotClicked(slot);
    }

    void Select(int slot) override
    {
        PlaySoundEffect("Mouse_Click");
        // Cancel the planned steps of this card. After a wrong pair, the card may still lie face up, or be
        // turning face down.
        GetSlot(slot).steps.DropAll();
        if (GetSlot(slot).faceUp)
            EndCardTurn(slot);
        else
            PlayCardTurn(slot, true);
        // Skip mgBlindSelectPairs::Select, whose fade would show the card before it has turned.
        mgSelectPairs::Select(slot);
    }

    void OnMismatch(int slot) override
    {
        GetSlot(slot).steps.Plan(1.2f, [this, slot] { PlayCardTurn(slot, false); });
    }

    // Removes the pair one second later, so that the player can see both cards. The next turn can begin at
    // once.
    void RemovePair() override
    {
        const int first = m_selection.Get()[0];
        const int second = m_selection.Get()[1];
        GetSlot(first).matched = true;
        GetSlot(second).matched = true;
        ClearSelection();
        m_steps.Plan(1, [this, first, second] { SparkleAway(first, second); });
    }

private:
    struct Card {
        int suit;
        int value;
        int group;
        bool gone = false;
    };
    struct Slot {
        // Shown before the deal, and again once the card is gone.
        Model* cover;
        math::vector2 position;
        // The planned steps of this card's animations. A click on the card cancels them.
        TimedSteps steps = {};
        ref<PaneObject> turn = {};
        // True from the moment when the card begins to turn face up, until it begins to turn back.
        bool faceUp = false;
        // True once the card's partner was found. A moment later, both cards disappear.
        bool matched = false;
    };
    // The flip of one slot during the deal. While `progress` goes from 0 to 1, the cover gets narrower. From
    // 1 to 2, the back of the card appears and gets wider.
    struct CardFlip {
        int slot;
        float delay;
        float progress = 0;
    };

    Slot& GetSlot(int slot) { return m_slots[static_cast<std::size_t>(slot)]; }

    // --- The cards ---

    static std::string GetKey(const char* what, int slot)
    {
        return FormatString("AtomicMemoryCard%s%d", what, slot);
    }

    // Creates the cards that the profile stores from an earlier visit. Returns false if no cards are stored,
    // or if the game couldn't be won with them.
    bool LoadCards()
    {
        std::vector<Card> cards;
        std::map<int, int> inPlay;
        for (int slot = 0; slot < std::ssize(m_places); ++slot) {
            const Card card = {LoadValue(GetKey("Type", slot)), LoadValue(GetKey("", slot)),
                               LoadValue(GetKey("Index", slot)), LoadValue(GetKey("Data", slot)) > 0};
            if (card.suit < 0 || card.suit >= std::ssize(SUITS) || card.value < 1 || card.value > VALUES)
                return false;
            cards.push_back(card);
            inPlay[card.group] += card.gone ? 0 : 1;
        }
        if (std::ranges::any_of(inPlay, [](const auto& group) { return group.second % 2 != 0; }))
            return false;
        for (const Card& card : cards)
            CreateCard(card);
        return true;
    }

    // Creates new cards in groups. All cards of a group are equal, and no two groups have the same card. The
    // suit changes with each group.
    void DealCards()
    {
        std::array<std::array<int, VALUES>, SUITS.size()> values;
        for (auto& ofSuit : values) {
            std::iota(ofSuit.begin(), ofSuit.end(), 1);
            Shuffle(ofSuit);
        }
        const std::size_t count = std::min(m_places.size(), SUITS.size() * VALUES * CARDS_OF_A_GROUP);
        for (std::size_t i = 0; i < count; ++i) {
            const std::size_t group = i / CARDS_OF_A_GROUP;
            const std::size_t suit = group % SUITS.size();
            CreateCard(
                {static_cast<int>(suit), values[suit][group / SUITS.size()], static_cast<int>(group) + 1});
        }
    }

    void CreateCard(const Card& card)
    {
        Model* node = Model::Create(GetGamePanel());
        node->SetName("item_" + std::to_string(card.group));
        node->SetAttributeInt("type", card.suit);
        node->SetAttributeInt("card", card.value);
        node->SetAttributeInt("name_index", card.group);
        node->SetTag(card.gone ? 1 : 0);
        ShowFace(*node, *node, 2);
        Cards().push_back(node);
    }

    // Returns the m_items of mgSelectPairs, which a member of FramedPuzzle with the same name hides.
    std::vector<Model*>& Cards() { return mgSelectPairs::m_items; }

    static void ShowFace(Model& picture, const Model& card, int sort)
    {
        const char* suit = SUITS[static_cast<std::size_t>(card.GetAttributeInt("type"))];
        picture.SetModelByName(FormatString("%s%d", suit, card.GetAttributeInt("card")));
        picture.SetSort(sort, true, false);
    }

    // --- The deal ---

    void StartDeal()
    {
        for (int slot = 0; slot < GetSlotCount(); ++slot) {
            if (IsInPlay(GetSlotPlace(slot)))
                m_flips.push_back({slot, 0.15f + 0.025f * static_cast<float>(slot)});
        }
        if (m_grip && !m_restored) {
            m_gripTurnsLeft = 2;
            m_grip->SetVisible(true);
            m_grip->PlaySpriteAnims(0, true);
        }
        StopAndShow(FindNode(HANDLE), m_gripTurnsLeft == 0);
    }

    void UpdateGrip()
    {
        if (m_gripTurnsLeft == 0)
            return;
        if (const auto* frames = dynamic_cast<SpriteAnim*>(m_grip->GetSprite(0));
            frames && frames->IsPlaying())
            return;
        if (--m_gripTurnsLeft > 0) {
            m_grip->PlaySpriteAnims(0, true);
        } else {
            StopAndShow(m_grip, false);
            StopAndShow(FindNode(HANDLE), true);
        }
    }

    void UpdateFlips(float time)
    {
        if (m_flips.empty())
            return;
        for (CardFlip& flip : m_flips)
            StepFlip(flip, time);
        std::erase_if(m_flips, [](const CardFlip& flip) { return flip.progress >= 2; });
        m_dealDone = m_flips.empty();
    }

    void StepFlip(CardFlip& flip, float time)
    {
        if (flip.delay > 0) {
            flip.delay -= time;
            if (flip.delay <= 0 && !SoundManager::Instance().IsPlaying(m_flipSound))
                m_flipSound = PlaySoundEffect("room_zone_box02_open");
            return;
        }
        constexpr float phasesPerSecond = 6;
        flip.progress = std::min(flip.progress + phasesPerSecond * time, 2.0f);
        const Slot& slot = GetSlot(flip.slot);
        const auto setWidth = [&slot](Model* node, float part) {
            node->SetScale({part, 1.0f});
            node->SetPosition(slot.position +
                              math::vector2(slot.cover->GetLocalRect().GetWidth() * (1 - part) / 2, 0.0f));
        };
        if (flip.progress <= 1) {
            setWidth(slot.cover, 1 - flip.progress);
            return;
        }
        slot.cover->SetVisible(false);
        setWidth(slot.cover, 1);
        Model* place = GetSlotPlace(flip.slot);
        place->SetVisible(true);
        place->SetSort(1, true, false);
        setWidth(place, flip.progress - 1);
    }

    // --- Turning and taking away ---

    // Turns the card face up or face down. While the animation plays, its panel replaces the card and the
    // place.
    void PlayCardTurn(int slot, bool up)
    {
        Model* place = GetSlotPlace(slot);
        Model* card = GetSlotItem(slot);
        card->SetVisible(false);
        CloseAndReset(GetSlot(slot).turn);
        // Tint the place before the panel is attached to it, because a colour also applies to the child
        // nodes.
        Tint(place, COLOR_CLEAR);
        PaneObject* panel = PanelManager::Instance().CreatePanel(up ? "Main_Mothers_atomicMemory_open"
                                                                    : "Main_Mothers_atomicMemory_close");
        if (panel) {
            panel->AttachTo(place);
            panel->SetPosition({0, 1});
            PutFaceInto(*panel, *card);
        }
        GetSlot(slot).turn = panel;
        GetSlot(slot).faceUp = up;
        GetSlot(slot).steps.Plan(up ? 0.8f : 0.55f, [this, slot] { EndCardTurn(slot); });
    }

    static void PutFaceInto(PaneObject& turn, const Model& card)
    {
        Model* pattern = turn.FindChild<Model>("2_cart.png");
        if (!pattern) {
            ReportMistake(&turn, "has no node 2_cart.png: cards turn over without showing their faces");
            return;
        }
        pattern->SetVisible(false);
        pattern->SetShowChilds(true);
        Model* face = Model::Create(pattern);
        ShowFace(*face, card, 299);
        const math::rect& box = pattern->GetLocalRect();
        face->SetPosition({-box.GetWidth() / 2, -box.GetHeight() / 2});
    }

    void EndCardTurn(int slot)
    {
        CloseAndReset(GetSlot(slot).turn);
        Tint(GetSlotPlace(slot), COLOR_PLAIN);
        GetSlotItem(slot)->SetVisible(GetSlot(slot).faceUp);
    }

    void SparkleAway(int first, int second)
    {
        for (const int slot : {first, second}) {
            const math::vector2 middle = GetBoxIn(GetSlotPlace(slot), GetGamePanel()).GetCenter();
            if (ParticleEmitter* sparks = ParticleManager::Instance().CreateEmitter(
                    GetGamePanel(), "Atomic_memory_two_kart", middle.x, middle.y))
                sparks->SetSort(1100, true, true);
            GetSlot(slot).cover->SetVisible(true);
        }
        PlaySoundEffect("E_Bag_ReturnSignAction");
        RemoveSlots(first, second);
    }

    // --- The end ---

    void ShowLid(bool open)
    {
        StopAndShow(FindNode("top_close"), !open);
        StopAndShow(FindNode("top_open"), open);
        StopAndShow(FindNode("top_open_shadow"), open);
    }

    void OpenLid()
    {
        m_flips.clear();
        m_steps.DropAll();
        for (int slot = 0; slot < GetSlotCount(); ++slot) {
            GetSlot(slot).steps.DropAll();
            EndCardTurn(slot);
            StopAndShow(GetSlot(slot).cover, false);
            for (Model* node : {GetSlotPlace(slot), GetSlotItem(slot)}) {
                StopAndShow(node, false);
                node->SetTag(1);
            }
        }
        ShowLid(true);
        if (!m_items.AreAllIn())
            StopAndShow(FindNode(HANDLE), false);
        m_navigation.ShowInstruction(false);
        AddZone(FindNode(CLUE));
        PlaySoundEffect("Sisters_Chest_Open");
    }

    void TakeClue()
    {
        HideTutorialText();
        if (Model* clue = FindNode(CLUE)) {
            RemoveZone(clue);
            clue->PlayAnimation("figureout");
        }
        PlaySoundEffect("Find_item_B1");
        SAFE_CODE_FOUND.Set(*this);
        Finish();
    }

    TimedSteps m_steps;
    std::vector<Slot> m_slots;
    // The cards were loaded from an earlier visit.
    bool m_restored = false;
    Model* m_grip = nullptr;
    int m_gripTurnsLeft = 0;
    std::vector<CardFlip> m_flips;
    int m_flipSound = -1;
    bool m_dealDone = false;
};

const RegisterLevel<mgMothers_AtomicMemory> registration("AtomicMemory", "Mothers");
} // namespace
