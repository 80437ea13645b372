// For builds with the leak checker. Graphics drivers keep some memory until the process ends, which is no leak of the
// game. The checker can only recognise that memory if the drivers stay loaded, so dlclose does nothing here.

#ifdef MANOR_SANITIZE

// NOLINTBEGIN(readability-identifier-naming, bugprone-reserved-identifier)
extern "C" int dlclose(void*) { return 0; }
extern "C" const char* __lsan_default_suppressions() { return "leak:_dri.so\nleak:libEGL\nleak:libglapi\n"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
// NOLINTEND(readability-identifier-naming, bugprone-reserved-identifier)

#endif
