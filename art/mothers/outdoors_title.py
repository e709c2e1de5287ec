"""The title of the third act."""
from flat.document import Document
from flat.titles import act_title

doc = Document("mothers/made/act_three")
act_title(doc, "Main_Chapter3 start", "Act Three", "Those Left Out", "Mothers_Title_Three")
doc.write()
