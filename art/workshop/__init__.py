"""The machinery: runs recipes, and turns a set into pictures and documents."""
