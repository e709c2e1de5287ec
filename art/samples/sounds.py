"""All ready-made sounds to choose from: a sound file for each, and a sheet of spectrograms for each group."""
from foley import airs, files, library, sheet, stock
from workshop import job

shelves = {shelf: {name: library.take(name, name) for name in names} for shelf, names in stock.SHELVES.items()}
shelves["airs"] = {name: library.loop(name, name) for name in airs.LOOPS}
for shelf, sounds in shelves.items():
    job.say(f"{shelf}: {' '.join(sounds)}")
    sheet.draw(sounds, job.BUILD / job.NAME / f"{shelf}.jpg", columns=4 if shelf == "airs" else 7)
    for name, sound in sounds.items():
        files.write_vorbis(job.out(f"{name}.ogg"), sound)
