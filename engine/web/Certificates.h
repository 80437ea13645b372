#pragma once

#include <curl/curl.h>

#include <cstdlib>

// If the environment variable SSL_CERT_FILE names a file, trusts the certificates in it instead of the system's. Other
// programs use the same variable.
inline void TrustNamedCertificates(CURL* easy) {
  if (const char* const file = std::getenv("SSL_CERT_FILE")) curl_easy_setopt(easy, CURLOPT_CAINFO, file);
}
