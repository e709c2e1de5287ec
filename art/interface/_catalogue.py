"""What there is to collect and to see again. Engravings are named as Unicode names them."""

# Three in act I, four in act II, five in act III, three in the bonus chapter.
FIGURINES = ["Mailman", "Grandfather", "YoungHeather", "YoungHolly", "Mother", "Grandmother", "Cook",
             "DarkDahlia", "Gardener", "Vicar", "Dressmaker", "Sexton", "DoctorCrane", "NightPorter", "Nurse"]

# Names of music; each is also there as bonus_music/NAME.mp3.
SONGS = ["waltz", "wet_leaves", "two_of_everything", "the_house_on_the_hill", "graves_without_names",
         "the_night_porter", "come_and_count_us"]

# The chapters that have a diary, and the pages that each has room for: as many clues, and as many of the story.
DIARIES, DIARY_PAGES = ("Sisters", "Mothers", "Admissions"), 32

# For each page of the book of films: (film, the chapter that it needs loaded, engraving).
FILMS = [
    [("Intro_Full_Part1", "Intro", "umbrella"), ("Intro_Stairs", "Intro", "envelope"),
     ("Sisters_Thrill1", "Sisters", "footprints"), ("Answering_maschine", "Sisters", "black telephone"),
     ("Sisters_Door", "Sisters", "door"), ("Sisters_Thrill3", "Sisters", "eye"),
     ("Sisters_Alley", "Sisters", "deciduous tree"), ("Sisters_Thrill4", "Sisters", "bathtub"),
     ("Sisters_Bedroom", "Sisters", "bed"), ("Sisters_Basement", "Sisters", "spider web"),
     ("Sisters_Mummy", "Sisters", "dress"), ("Sisters-Mothers", "Mothers", "crescent moon")],
    [("Mothers_Entrance", "Mothers", "european castle"), ("Mothers_Livingroom_Run", "Mothers", "couch and lamp"),
     ("Mothers_Train_Run", "Mothers", "steam locomotive"), ("Mothers_Corridor_Run", "Mothers", "candle"),
     ("Mothers_Knife_Run", "Mothers", "dagger knife"), ("Mothers_Treehouse_Run", "Mothers", "owl"),
     ("The_Note", "Mothers", "scroll")],
    [("TheEndTape", "Mothers", "wilted flower"), ("The_End", "Mothers", "dove of peace")],
    [("Admissions_Security_Run", "Admissions", "electric torch"),
     ("Admissions_Projector_Run", "Admissions", "film projector"),
     ("Admissions_Statue_Run", "Admissions", "deer"), ("Admissions_End_Run", "Admissions", "house building")],
]

# For each page: {CHAPTER_LEVEL: engraving}.
SEARCHES = [
    {"Sisters_aquarium_HO": "fish", "Sisters_bathroom_HO": "bathtub",
     "Sisters_secretaire_HO": "lower left fountain pen"},
    {"Mothers_Girls_Closet_HO": "dress", "Mothers_Suitcase_HO": "briefcase", "Mothers_Tree_House_HO": "owl",
     "Mothers_Trunk_HO": "top hat"},
    {"Mothers_Kings_HO": "black chess king", "Admissions_Reception_HO": "bell", "Admissions_Monitors_HO": "television"},
]
PUZZLES = [
    {"Gate_mini_game": "postal horn", "Sisters_Fusebox": "electric light bulb", "Sisters_Hatching": "pencil",
     "Sisters_GlassesCase": "eyeglasses"},
    {"Sisters_kitchen_puzzle": "hot beverage", "Sisters_chest_puzzle": "old key", "Sisters_Gorgona": "snake",
     "Sisters_hairdryer": "electric plug"},
    {"Mothers_LockGame": "lock", "Mothers_Boxes": "package", "Mothers_Junk": "hammer"},
    {"Mothers_Pairs": "alembic", "Mothers_Railroad": "steam locomotive",
     "Mothers_MusicBox": "carousel horse"},
    {"Mothers_AtomicMemory": "playing card ace of spades", "Mothers_Painting": "artist palette",
     "Mothers_PaintingsOrder": "frame with picture"},
    {"Mothers_Sculls": "skull", "Mothers_4Demons": "bat", "Mothers_Mosaic": "rose"},
    {"Admissions_RightCorridorLockMG": "gear", "Admissions_EBoxDiodes": "high voltage sign",
     "Admissions_SurveillanceGame": "eye", "Admissions_CameraMG": "camera"},
]
