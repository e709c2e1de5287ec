"""What the game plays where the music shall stop."""
from foley import files, waves
from workshop import job

files.write_vorbis(job.out("music/silence.ogg"), waves.line(2, 0, 0), quality=0)
