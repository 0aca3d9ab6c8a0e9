/*
 * Downloads an address with libcurl on a worker and puts the outcome into a response. Get hands
 * Fetch to the workers; Fetch has the address checked by Refusal, sets up the request and lets
 * Perform drive it, while Receive gathers the body and publishes progress. The coroutine and the
 * worker share an atomic flag, through which a dropped task stops the transfer.
 */
#include "toolkit/spare/http.h"

#include <curl/curl.h>
#include <fmt/core.h>

#include <atomic>
#include <memory>
#include <mutex>

#include "base/task_runner.h"

namespace {

using Flag = std::shared_ptr<std::atomic<bool>>;

constexpr int kMilliseconds = 50;  // between two looks whether anybody still wants the file
constexpr long kRedirects = 5;
constexpr long kConnectSeconds = 10;

struct Download {
  CURL* request = nullptr;
  HttpProgress* progress = nullptr;  // null: nobody wants to know
  HttpResponse response;
  size_t limit = 0;
  bool isTooLong = false;
};

void TellProgress(const Download& download) {
  curl_off_t length = 0;
  curl_easy_getinfo(download.request, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
  download.progress->loadedBytes = download.response.body.size();
  // libcurl reports -1 while the length is unknown; totalBytes then keeps its 0.
  if (length > 0) download.progress->totalBytes = length;
}

size_t Receive(const char* data, size_t size, size_t count, void* target) {
  auto& download = *static_cast<Download*>(target);
  const size_t bytes = size * count;
  // The subtraction cannot wrap, since the body never grows beyond the limit, whereas a sum could
  // overflow. With a limit of 99999 and 90000 bytes stored, 9999 more fit and a piece of 10000 is
  // refused.
  if (bytes > download.limit - download.response.body.size()) {
    download.isTooLong = true;
    // Fewer bytes than were offered make libcurl end the transfer with a write error; isTooLong
    // keeps the real reason for Fetch.
    return 0;
  }
  download.response.body.append(data, bytes);
  if (download.progress) TellProgress(download);
  return bytes;
}

bool IsThisMachine(const std::string& host) {
  return host == "127.0.0.1" || host == "localhost" || host == "[::1]";
}

// Null when the address may be used.
const char* Refusal(const std::string& url, bool& isLocal) {
  const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parsed(curl_url(), curl_url_cleanup);
  // libcurl allocates the text, so it is copied and released with curl_free. A part that the
  // address lacks comes back empty.
  const auto part = [&](CURLUPart which) {
    char* text = nullptr;
    if (curl_url_get(parsed.get(), which, &text, 0) != CURLUE_OK) return std::string();
    std::string result = text;
    curl_free(text);
    return result;
  };
  if (curl_url_set(parsed.get(), CURLUPART_URL, url.c_str(), 0) != CURLUE_OK) {
    return "not an address";
  }
  // The parsed host is compared, not the start of the text: what stands before an @ is user
  // information and must not pass for the host.
  isLocal = IsThisMachine(part(CURLUPART_HOST));
  const std::string scheme = part(CURLUPART_SCHEME);
  if (scheme == "https" || (scheme == "http" && isLocal)) return nullptr;
  return "only https is allowed";
}

// Runs until it is over or nobody wants it any more.
CURLcode Perform(CURL* request, const std::atomic<bool>& isUnwanted) {
  const std::unique_ptr<CURLM, decltype(&curl_multi_cleanup)> multi(curl_multi_init(),
                                                                    curl_multi_cleanup);
  curl_multi_add_handle(multi.get(), request);
  // Stands when the loop ends early, because then no message about a finished transfer replaces
  // it.
  CURLcode result = CURLE_ABORTED_BY_CALLBACK;
  for (int running = 1; running && !isUnwanted;) {
    if (curl_multi_perform(multi.get(), &running) != CURLM_OK) break;
    // Returns on traffic or after 50 ms at the latest, so a raised flag is noticed soon even when
    // the server is silent.
    if (running) curl_multi_poll(multi.get(), nullptr, 0, kMilliseconds, nullptr);
  }
  int left = 0;
  while (const CURLMsg* message = curl_multi_info_read(multi.get(), &left)) {
    if (message->msg == CURLMSG_DONE) result = message->data.result;
  }
  // The request must leave the multi handle before either of them is cleaned up.
  curl_multi_remove_handle(multi.get(), request);
  return result;
}

HttpResponse Fetch(const std::string& url, const HttpLimits& limits, HttpProgress* progress,
                   const std::atomic<bool>& isUnwanted) {
  static std::once_flag isPrepared;
  // The global setup must be done before other libcurl calls; workers that arrive meanwhile wait
  // here.
  std::call_once(isPrepared, [] { curl_global_init(CURL_GLOBAL_DEFAULT); });

  Download download;
  download.limit = limits.bytes;
  HttpResponse& response = download.response;
  bool isLocal = false;
  if (const char* refusal = Refusal(url, isLocal)) {
    response.error = refusal;
    return response;
  }
  const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> request(curl_easy_init(),
                                                                    curl_easy_cleanup);
  download.request = request.get();
  download.progress = progress;
  // curl_easy_setopt is variadic and converts nothing, so each value must already have the type
  // its option expects, such as 1L instead of 1.
  const auto set = [&](CURLoption option, auto value) {
    curl_easy_setopt(request.get(), option, value);
  };
  set(CURLOPT_URL, url.c_str());
  set(CURLOPT_PROTOCOLS_STR, isLocal ? "https,http" : "https");
  set(CURLOPT_REDIR_PROTOCOLS_STR, "https");
  set(CURLOPT_FOLLOWLOCATION, 1L);
  set(CURLOPT_MAXREDIRS, kRedirects);
  set(CURLOPT_NOSIGNAL, 1L);
  set(CURLOPT_ACCEPT_ENCODING, "");
  set(CURLOPT_CONNECTTIMEOUT, kConnectSeconds);
  set(CURLOPT_TIMEOUT_MS, static_cast<long>(limits.seconds * 1000));
  set(CURLOPT_WRITEFUNCTION, &Receive);
  set(CURLOPT_WRITEDATA, static_cast<void*>(&download));
  if (isLocal) set(CURLOPT_PROXY, "");

  const CURLcode result = Perform(request.get(), isUnwanted);
  curl_easy_getinfo(request.get(), CURLINFO_RESPONSE_CODE, &response.status);
  // Asked first, because the result would only speak of a failed write. The status counts last, as
  // it can be 200 although the transfer broke off.
  if (download.isTooLong) {
    response.error = fmt::format("longer than {} bytes", limits.bytes);
  } else if (result != CURLE_OK) {
    response.error = curl_easy_strerror(result);
  } else if (response.status < 200 || response.status > 299) {
    response.error = fmt::format("the server answered {}", response.status);
  }
  // Drops half a file or the text of an error page, so a body is there only for a success.
  if (!response.IsSuccess()) response.body.clear();
  return response;
}

// Lives in the task: when that is dropped, the worker learns of it.
struct Wanted {
  Flag isUnwanted = std::make_shared<std::atomic<bool>>(false);
  Wanted() = default;
  // A copy would raise the shared flag when destroyed and stop a download that is still wanted.
  Wanted(const Wanted&) = delete;
  ~Wanted() { *isUnwanted = true; }
};

}  // namespace

Task<HttpResponse> Http::Get(std::string url, HttpLimits limits,
                             std::shared_ptr<HttpProgress> progress) const {
  const Wanted wanted;
  // The closure holds copies of all it uses, so the worker can go on after the coroutine and its
  // locals are gone.
  auto fetched = workers_.Run(
      [=, flag = wanted.isUnwanted] { return Fetch(url, limits, progress.get(), *flag); });
  co_return co_await std::move(fetched);
}
