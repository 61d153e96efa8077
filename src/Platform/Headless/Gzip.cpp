#include "Platform/Gzip.h"

#include <zlib.h>

#include <algorithm>

constexpr int kGzip = 16 + MAX_WBITS;

static Bytef* Bytes(const char* text) {
    return reinterpret_cast<Bytef*>(const_cast<char*>(text));
}

std::string Gzip::Pack(std::string_view bytes) {
    z_stream stream{};
    deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, kGzip, 8, Z_DEFAULT_STRATEGY);
    std::string packed(deflateBound(&stream, bytes.size()), '\0');
    stream.next_in = Bytes(bytes.data());
    stream.avail_in = static_cast<uInt>(bytes.size());
    stream.next_out = Bytes(packed.data());
    stream.avail_out = static_cast<uInt>(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}

std::optional<std::string> Gzip::Unpack(std::string_view packed, size_t most) {
    z_stream stream{};
    inflateInit2(&stream, kGzip);
    stream.next_in = Bytes(packed.data());
    stream.avail_in = static_cast<uInt>(packed.size());
    std::string bytes;
    int result = Z_OK;
    while (result == Z_OK && bytes.size() < most) {
        const size_t known = bytes.size();
        bytes.resize(std::min(most, std::max(known * 2, packed.size() * 8 + 64)));
        stream.next_out = Bytes(bytes.data()) + known;
        stream.avail_out = static_cast<uInt>(bytes.size() - known);
        result = inflate(&stream, Z_NO_FLUSH);
        bytes.resize(bytes.size() - stream.avail_out);
    }
    inflateEnd(&stream);
    if (result != Z_STREAM_END) return std::nullopt;
    return bytes;
}

void Gzip::PackAside(std::string bytes, std::function<void(std::string packed)> done) {
    done(Pack(bytes));
}
