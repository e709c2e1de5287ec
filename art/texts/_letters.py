"""The letters that the game's fonts have."""
LETTERS = ([chr(code) for code in range(32, 127)]
           + list("¡§©«°·»¿ÀÁÂÄÆÇÈÉÊËÌÍÎÏÑÒÓÔÖÙÚÛÜßàáâäæçèéêëìíîïñòóôöùúûüÿŒœŸ–—‘’‚“”„•…\u00a0\u202f"))
