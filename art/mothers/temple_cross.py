"""A quarter turn of the cross on the temple's doors, from the picture that its board has of it."""
from xml.etree import ElementTree

from cinema.plates import picture
from flat.document import Document, flip_book
from workshop import job

FRAMES, SECONDS = 6, 0.2

board = ElementTree.parse(job.DATA / "mothers/made/temple_lock/Mothers_CrossMG.xml")
sprite = board.find(".//Model[@id='Mothers_CrossMG_cross_up']/Sprite")
left, top, width, height, dx, dy, sort = (int(sprite.get(name, 0))
                                          for name in ("tx", "ty", "w", "h", "dx", "dy", "sort"))
cross = picture(sprite.get("texture")).cut(left, top, width, height).moved(dx - left, dy - top)

doc = Document("mothers/made/cross")
doc.model("CrossRotation", flip_book([cross.turned(90 * (frame + 0.5) / FRAMES) for frame in range(FRAMES)],
                                     round(FRAMES / SECONDS), sort))
doc.write()
