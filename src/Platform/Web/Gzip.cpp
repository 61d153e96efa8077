// fflate packs, on the page or beside it. It does not compare what comes out with its sum: that is
// done here.
#include "Platform/Gzip.h"

#include <emscripten.h>

#include <array>
#include <cstdint>
#include <cstring>

#include "Platform/Web/Answers.h"

EM_JS(char*, page_pack, (const char* bytes, size_t length), {
    return Module.handOver(Module.gzip.gzipSync(HEAPU8.subarray(bytes, bytes + length)));
});
EM_JS(void, page_pack_aside, (int number, const char* bytes, size_t length), {
    const copy = HEAPU8.slice(bytes, bytes + length);
    Module.gzip.gzip(copy, {consume : true}, (error, packed) => Module.answer(number, error ? null : packed));
});
// The number of bytes that came out, or -1.
EM_JS(int, page_unpack, (const char* packed, size_t length, char* out, size_t size), {
    try {
        const bytes = HEAPU8.subarray(packed, packed + length);
        return Module.gzip.gunzipSync(bytes, {out : HEAPU8.subarray(out, out + size)}).length;
    } catch (error) {
        return -1;
    }
});

static uint32_t CheckSum(std::string_view bytes) {
    static const auto table = [] {
        std::array<uint32_t, 256> sums;
        for (uint32_t byte = 0; byte < sums.size(); ++byte) {
            sums[byte] = byte;
            for (int bit = 0; bit < 8; ++bit)
                sums[byte] = sums[byte] >> 1 ^ (sums[byte] & 1 ? 0xEDB88320u : 0);
        }
        return sums;
    }();
    uint32_t sum = ~0u;
    for (char byte : bytes)
        sum = sum >> 8 ^ table[(sum ^ static_cast<uint8_t>(byte)) & 0xFF];
    return ~sum;
}

std::string Gzip::Pack(std::string_view bytes) {
    return Answers::Take(page_pack(bytes.data(), bytes.size()));
}

std::optional<std::string> Gzip::Unpack(std::string_view packed, size_t most) {
    uint32_t end[2];  // the sum and the length of what was packed
    if (packed.size() < sizeof end) return std::nullopt;
    std::memcpy(end, packed.data() + packed.size() - sizeof end, sizeof end);
    const auto [sum, length] = end;
    if (length > most) return std::nullopt;
    std::string bytes(length, '\0');
    const int unpacked = page_unpack(packed.data(), packed.size(), bytes.data(), bytes.size());
    if (unpacked != static_cast<int>(length) || CheckSum(bytes) != sum) return std::nullopt;
    return bytes;
}

void Gzip::PackAside(std::string bytes, std::function<void(std::string packed)> done) {
    const int number = Answers::Expect(
        [done = std::move(done)](const auto& packed) { done(packed.value_or("")); });
    page_pack_aside(number, bytes.data(), bytes.size());
}
