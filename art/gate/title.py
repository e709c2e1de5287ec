"""The title of the first act."""
from flat.document import Document
from flat.titles import act_title

doc = Document("gate/made/title")
act_title(doc, "Main_Chapter start", "Act One", "The Sisters", "Gate_Title")
doc.write()
