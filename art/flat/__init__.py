"""Tools that draw the interface: things of brass, wood and paper, and the documents that show them."""
