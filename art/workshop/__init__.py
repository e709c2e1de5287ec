"""Runs the recipes, and contains the tools for files, pictures and documents that all recipes share."""
