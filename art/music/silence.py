"""A silent piece, which the game plays to stop other music."""
from foley import files, waves
from workshop import job

files.write_vorbis(job.out("music/silence.ogg"), waves.line(2, 0, 0), quality=0)
