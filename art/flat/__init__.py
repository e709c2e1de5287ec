"""The kit of flat things: brass, wood and paper lit from a height map, and the documents that show them."""
