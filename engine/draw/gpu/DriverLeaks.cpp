// Graphics drivers keep some memory to the end of the process. Under the leak checker they stay loaded, so that
// what they keep can be told from leaks of ours.
#ifdef MANOR_SANITIZE

// NOLINTBEGIN(readability-identifier-naming, bugprone-reserved-identifier)
extern "C" int dlclose(void*) { return 0; }
extern "C" const char* __lsan_default_suppressions() { return "leak:_dri.so\nleak:libEGL\nleak:libglapi\n"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
// NOLINTEND(readability-identifier-naming, bugprone-reserved-identifier)

#endif
