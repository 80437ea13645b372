#pragma once

#include <curl/curl.h>

#include <cstdlib>

// In place of the system's certificates those in the file that SSL_CERT_FILE names, as other programs have it.
inline void TrustNamedCertificates(CURL* easy) {
  if (const char* const file = std::getenv("SSL_CERT_FILE")) curl_easy_setopt(easy, CURLOPT_CAINFO, file);
}
