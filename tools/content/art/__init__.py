"""Turns drawings and icons into atlases."""
