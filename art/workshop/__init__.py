"""Runs the recipes, and holds the tools that all of them share: files, pictures and documents."""
