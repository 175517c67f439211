/*
 * Plays 32-bit float samples through one Raylib stream. Open must have returned true before the
 * stream is used; then NeedsSamples tells when Feed can pass the next block, until Close releases
 * stream and device.
 */
using Raylib_cs;

namespace Ironvale.Engine;

/// <summary>The audio device as one continuous stereo stream.</summary>
internal sealed unsafe class RaylibSoundDevice : ISoundDevice
{
    private const int SAMPLE_BITS = 32;
    private const int CHANNELS = 2;

    private AudioStream m_Stream;

    public int BlockFrames => 1024;

    public bool NeedsSamples => Raylib.IsAudioStreamProcessed(m_Stream);

    public bool Open()
    {
        // This is tried again and again, and the game logs a missing device itself.
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (!Raylib.IsAudioDeviceReady())
            return false;

        // Must precede LoadAudioStream, which sizes the stream's buffers by it.
        Raylib.SetAudioStreamBufferSizeDefault(BlockFrames);
        m_Stream = Raylib.LoadAudioStream(Mixer.RATE, SAMPLE_BITS, CHANNELS);
        Raylib.PlayAudioStream(m_Stream);
        return true;
    }

    public void Close()
    {
        Raylib.UnloadAudioStream(m_Stream);
        Raylib.CloseAudioDevice();
    }

    /// <summary>
    /// Left and right samples alternate, and Raylib counts frames: 2048 floats are 1024 frames, one
    /// full block.
    /// </summary>
    public void Feed(ReadOnlySpan<float> stereo)
    {
        fixed (float* samples = stereo)
            Raylib.UpdateAudioStream(m_Stream, samples, stereo.Length / CHANNELS);
    }
}
