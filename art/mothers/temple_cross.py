"""The animation of a quarter turn of the cross on the temple's doors, made from its picture on the puzzle's board."""
from flat.document import Document, flip_book
from flat.plates import document_of, model_picture

FRAMES, SECONDS = 6, 0.2

board, model = document_of("Mothers_CrossMG"), "Mothers_CrossMG_cross_up"
cross, sort = model_picture(board, model), int(board.find(f".//Model[@id='{model}']/Sprite").get("sort"))

doc = Document("mothers/made/cross")
doc.model("CrossRotation", flip_book([cross.turned(90 * (frame + 0.5) / FRAMES) for frame in range(FRAMES)],
                                     round(FRAMES / SECONDS), sort))
doc.write()
