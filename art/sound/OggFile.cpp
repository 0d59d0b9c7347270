/*
 * Compresses sound into an Ogg Vorbis file by way of libvorbis and libogg. The encoder writes the
 * headers when it is made, then takes the samples in chunks, then an empty chunk that ends the
 * stream, and is closed last. Inside, samples become blocks, blocks become packets, and packets
 * are gathered into pages, which are what reaches the file.
 */
#include "OggFile.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <fstream>
#include <stdexcept>

namespace sound {
namespace {

constexpr float kQuality = 0.4f;
// Samples per channel in one go, so that the library needn't buffer the whole sound at once.
constexpr std::size_t kChunk = 4096;

class Encoder {
 public:
    Encoder(const std::filesystem::path& path, int channels) : path_(path), file_(path, std::ios::binary) {
        vorbis_info_init(&info_);
        if (vorbis_encode_init_vbr(&info_, channels, static_cast<long>(kRate), kQuality) != 0)
            throw std::runtime_error("can't encode " + path.string());
        vorbis_comment_init(&comment_);
        vorbis_analysis_init(&state_, &info_);
        vorbis_block_init(&state_, &block_);
        // Always the same number, so that the same sound gives the same file.
        ogg_stream_init(&stream_, 1);

        ogg_packet packets[3];
        // A decoder needs these three, identification, comment and setup, in this order before any
        // sound.
        vorbis_analysis_headerout(&state_, &comment_, &packets[0], &packets[1], &packets[2]);
        for (ogg_packet& packet : packets) ogg_stream_packetin(&stream_, &packet);
        // The sound has to start on a page of its own.
        for (ogg_page page; ogg_stream_flush(&stream_, &page) != 0;) write(page);
    }

    ~Encoder() {
        // Taken down in reverse order: the block and the analysis state lean on `info_`, so it has
        // to go last.
        ogg_stream_clear(&stream_);
        vorbis_block_clear(&block_);
        vorbis_dsp_clear(&state_);
        vorbis_comment_clear(&comment_);
        vorbis_info_clear(&info_);
    }

    // The library's structs own memory through bare pointers, which a copy would free a second
    // time.
    Encoder(const Encoder&) = delete;
    Encoder& operator=(const Encoder&) = delete;

    /// No samples at all end the stream.
    void encode(const std::vector<Samples>& channels, std::size_t from, std::size_t count) {
        if (count > 0) {
            // The buffer belongs to the library, which learns only from vorbis_analysis_wrote how
            // much of it was filled.
            float** buffer = vorbis_analysis_buffer(&state_, static_cast<int>(count));
            for (std::size_t c = 0; c < channels.size(); ++c)
                std::copy_n(channels[c].begin() + static_cast<std::ptrdiff_t>(from), count, buffer[c]);
        }
        vorbis_analysis_wrote(&state_, static_cast<int>(count));
        // Blocks don't line up with chunks: one call may yield none or several, so this drains all
        // that are ready.
        while (vorbis_analysis_blockout(&state_, &block_) == 1) {
            vorbis_analysis(&block_, nullptr);
            vorbis_bitrate_addblock(&block_);
            for (ogg_packet packet; vorbis_bitrate_flushpacket(&state_, &packet) != 0;) {
                ogg_stream_packetin(&stream_, &packet);
                // Pages come out once they are full; the packet that ends the stream also pushes
                // out the last, partly filled one.
                for (ogg_page page; ogg_stream_pageout(&stream_, &page) != 0;) write(page);
            }
        }
    }

    void close() {
        // The stream remembers failures, so this one check after the last flush also catches a
        // file that couldn't be opened or written.
        file_.close();
        if (!file_) throw std::runtime_error("can't write " + path_.string());
    }

 private:
    void write(const ogg_page& page) {
        file_.write(reinterpret_cast<const char*>(page.header), page.header_len);
        file_.write(reinterpret_cast<const char*>(page.body), page.body_len);
    }

    std::filesystem::path path_;
    std::ofstream file_;
    vorbis_info info_{};
    vorbis_comment comment_{};
    vorbis_dsp_state state_{};
    vorbis_block block_{};
    ogg_stream_state stream_{};
};

}  // namespace

void writeOgg(const std::filesystem::path& path, const std::vector<Samples>& channels) {
    Encoder encoder(path, static_cast<int>(channels.size()));
    // There has to be at least one channel, and none may be shorter than the first.
    const std::size_t length = channels.front().size();
    for (std::size_t from = 0; from < length; from += kChunk)
        encoder.encode(channels, from, std::min(kChunk, length - from));
    encoder.encode(channels, length, 0);
    encoder.close();
}

}  // namespace sound
