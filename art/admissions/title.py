"""The title of the bonus chapter."""
from flat.document import Document
from flat.titles import act_title

doc = Document("admissions/made/act_bonus")
act_title(doc, "Main_Admissions_title", "The Night After", "Admissions", "Admissions_Title")
doc.write()
