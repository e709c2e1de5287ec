"""The figurines, songs and wallpapers, the size of the diaries, and the films, searches and puzzles that can be
replayed in the bonus section."""

# Names of the figurines: three in act I, four in act II, five in act III, three in the bonus chapter.
FIGURINES = ["Mailman", "Grandfather", "YoungHeather", "YoungHolly", "Mother", "Grandmother", "Cook",
             "DarkDahlia", "Gardener", "Vicar", "Dressmaker", "Sexton", "DoctorCrane", "NightPorter", "Nurse"]

# The music of the bonus section. The player can save a copy of each piece: the file data/bonus_music/NAME.mp3.
SONGS = ["waltz", "wet_leaves", "two_of_everything", "the_house_on_the_hill", "graves_without_names",
         "the_night_porter", "come_and_count_us"]

# In the order of the story. The book that shows the wallpapers has no room for more.
WALLPAPERS = ["Road", "Garden", "House", "Avenue", "Nursery", "Hill", "Moonlight", "Warden", "Table", "Daybreak",
              "Cloister", "Lodge"]

# The chapters that have a diary. Each diary has up to 32 pages with clues, and up to 32 pages with the story.
DIARIES, DIARY_PAGES = ("Sisters", "Mothers", "Admissions"), 32

# The films on each page of their book: (film, the chapter whose data it needs, the second whose frame its card shows).
# If a page has more than four cards, all its cards are small.
FILMS = [
    [("Intro_Full_Part1", "Intro", 13), ("Intro_Stairs", "Intro", 9.5), ("Sisters_Thrill1", "Sisters", 6),
     ("Answering_maschine", "Sisters", 1.2), ("Sisters_Door", "Sisters", 7), ("Sisters_Thrill3", "Sisters", 6.8),
     ("Sisters_Alley", "Sisters", 1.2), ("Sisters_Thrill4", "Sisters", 3), ("Sisters_Bedroom", "Sisters", 8.5),
     ("Sisters_Basement", "Sisters", 8.8), ("Sisters_Mummy", "Sisters", 2.8), ("Sisters-Mothers", "Mothers", 8.8)],
    [("Mothers_Entrance", "Mothers", 1.2), ("Mothers_Livingroom_Run", "Mothers", 3.4),
     ("Mothers_Train_Run", "Mothers", 11), ("Mothers_Corridor_Run", "Mothers", 7), ("Mothers_Knife_Run", "Mothers", 6.6),
     ("Mothers_Treehouse_Run", "Mothers", 7), ("The_Note", "Mothers", 5)],
    [("TheEndTape", "Mothers", 6.4), ("The_End", "Mothers", 11)],
    [("Admissions_Security_Run", "Admissions", 13.5), ("Admissions_Projector_Run", "Admissions", 9),
     ("Admissions_Statue_Run", "Admissions", 8), ("Admissions_End_Run", "Admissions", 12.5)],
]

# The searches and puzzles on each page of their books, as CHAPTER_LEVEL.
SEARCHES = [
    ["Sisters_aquarium_HO", "Sisters_bathroom_HO", "Sisters_secretaire_HO"],
    ["Mothers_Girls_Closet_HO", "Mothers_Suitcase_HO", "Mothers_Tree_House_HO", "Mothers_Trunk_HO"],
    ["Mothers_Kings_HO", "Admissions_Reception_HO", "Admissions_Monitors_HO"],
]
PUZZLES = [
    ["Gate_mini_game", "Sisters_Fusebox", "Sisters_Hatching", "Sisters_GlassesCase"],
    ["Sisters_kitchen_puzzle", "Sisters_chest_puzzle", "Sisters_Gorgona", "Sisters_hairdryer"],
    ["Mothers_LockGame", "Mothers_Boxes", "Mothers_Junk"],
    ["Mothers_Pairs", "Mothers_Railroad", "Mothers_MusicBox"],
    ["Mothers_AtomicMemory", "Mothers_Painting", "Mothers_PaintingsOrder"],
    ["Mothers_Sculls", "Mothers_4Demons", "Mothers_Mosaic"],
    ["Admissions_RightCorridorLockMG", "Admissions_EBoxDiodes", "Admissions_SurveillanceGame", "Admissions_CameraMG"],
]
