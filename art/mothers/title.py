"""The title of the second act."""
from flat.document import Document
from flat.titles import act_title

doc = Document("mothers/made/act_two")
act_title(doc, "Main_Chapter2 start", "Act Two", "The Mothers", "Mothers_Title")
doc.write()
