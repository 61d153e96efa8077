#include "Platform/Picture.h"

#include <gtest/gtest.h>

#include "Platform/Gzip.h"

namespace {

template <size_t size>
std::string Bytes(const char (&text)[size]) {
    return std::string(text, size - 1);
}

// Two points: red, and a blue that shines through.
const std::string kPng = Bytes(
    "\x89\x50\x4e\x47\x0d\x0a\x1a\x0a\x00\x00\x00\x0d\x49\x48\x44\x52\x00\x00\x00\x02\x00\x00"
    "\x00\x01\x08\x06\x00\x00\x00\xf4\x22\x7f\x8a\x00\x00\x00\x11\x49\x44\x41\x54\x78\xda\x63"
    "\xf8\xcf\xc0\xf0\x9f\xa1\xe1\xbf\x03\x00\x10\xba\x03\xbe\x3a\x79\xbf\xbe\x00\x00\x00\x00"
    "\x49\x45\x4e\x44\xae\x42\x60\x82");
// Eight by eight points of one grey.
const std::string kJpeg = Bytes(
    "\xff\xd8\xff\xdb\x00\x43\x00\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40"
    "\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40"
    "\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40\x40"
    "\x40\x40\x40\x40\x40\xff\xc0\x00\x0b\x08\x00\x08\x00\x08\x01\x01\x11\x00\xff\xc4\x00\x14"
    "\x00\x01\x00\x00\x00\x00\x00\x00\x00\x00\x00\x00\x00\x00\x00\x00\x00\x04\xff\xc4\x00\x14"
    "\x10\x01\x00\x00\x00\x00\x00\x00\x00\x00\x00\x00\x00\x00\x00\x00\x00\x00\xff\xda\x00\x08"
    "\x01\x01\x00\x00\x3f\x00\x4b\xff\xd9");

}  // namespace

TEST(Picture, ReadsWhatPlayersBring) {
    const auto png = ReadPicture(kPng);
    ASSERT_TRUE(png);
    EXPECT_EQ(png->width, 2);
    EXPECT_EQ(png->rgba, (std::vector<uint8_t>{255, 0, 0, 255, 0, 128, 255, 64}));

    const auto jpeg = ReadPicture(kJpeg);
    ASSERT_TRUE(jpeg);
    EXPECT_EQ(jpeg->height, 8);
    EXPECT_EQ(jpeg->Point(7, 7)[0], 200);
    EXPECT_EQ(jpeg->Point(7, 7)[3], 255);
}

TEST(Picture, RefusesWhatIsNone) {
    EXPECT_FALSE(ReadPicture(""));
    EXPECT_FALSE(ReadPicture("{\"name\": \"a pack\"}"));
    EXPECT_FALSE(ReadPicture(kPng.substr(0, 40)));
    std::string huge = kPng;  // says that it is 65,538 points wide
    huge[17] = '\x01';
    EXPECT_FALSE(ReadPicture(huge));

    // One point, and sixty megabytes behind it in a small file.
    const std::string packed = Gzip::Pack(std::string(60 << 20, '\0'));
    const std::string data = "\x78\x9c" + packed.substr(10, packed.size() - 18) + "none";
    std::string length;
    for (int shift = 24; shift >= 0; shift -= 8)
        length += static_cast<char>(data.size() >> shift & 255);
    EXPECT_FALSE(ReadPicture(kPng.substr(0, 33) + length + "IDAT" + data + "sum " +
                             kPng.substr(kPng.size() - 12)));
}

// As the crest of his club it would end the game at each start.
TEST(Picture, ATableThatNoProgramWritesEndsNothing) {
    const size_t begin = kJpeg.find("\xff\xc4"), end = kJpeg.find("\xff\xc4", begin + 1);
    const auto withCodes = [&](uint8_t ofEightBits, uint8_t ofNineBits) {
        std::string table(17, '\0');
        table[8] = static_cast<char>(ofEightBits);
        table[9] = static_cast<char>(ofNineBits);
        table.append(size_t{ofEightBits} + ofNineBits, '\x7f');
        const size_t length = table.size() + 2;
        const std::string lastCode = Bytes("\x80\0\0\0\xff\xd9");
        return kJpeg.substr(0, begin + 2) + static_cast<char>(length >> 8) +
               static_cast<char>(length & 255) + table + kJpeg.substr(end, kJpeg.size() - 3 - end) +
               lastCode;
    };
    EXPECT_FALSE(ReadPicture(withCodes(1, 255)));
    EXPECT_FALSE(ReadPicture(withCodes(2, 255)));
    EXPECT_FALSE(CanReadPicture(withCodes(2, 255)));
    EXPECT_TRUE(CanReadPicture(kJpeg + withCodes(2, 255)));  // what phones put behind a picture
}

TEST(Picture, NoneIsDrawnForHours) {
    const size_t begin = kJpeg.find("\xff\xda"), end = kJpeg.size() - 2;
    const auto withScans = [&](int count) {
        std::string file = kJpeg.substr(0, begin);
        for (int i = 0; i < count; ++i)
            file += kJpeg.substr(begin, end - begin);
        return file + kJpeg.substr(end);
    };
    EXPECT_TRUE(ReadPicture(withScans(20)));
    EXPECT_FALSE(ReadPicture(withScans(1000)));
}

TEST(Picture, IsWrittenAsItIs) {
    Picture picture{3, 2, std::vector<uint8_t>(24)};
    for (size_t i = 0; i < picture.rgba.size(); ++i)
        picture.rgba[i] = static_cast<uint8_t>(i * 11);
    const auto read = ReadPicture(PngOf(picture));
    ASSERT_TRUE(read);
    EXPECT_EQ(read->rgba, picture.rgba);
    EXPECT_EQ(CssOf(picture).substr(0, 32), "url(\"data:image/png;base64,iVBOR");
}
