"""From drawings and icons to atlases."""
