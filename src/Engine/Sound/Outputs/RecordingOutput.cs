/*
 * Pulls as many frames from the mixer as game time has passed and appends them to the file as
 * 16-bit stereo. The sample size is unknown until the end, so the constructor writes a header with
 * size 0 and Dispose overwrites it with the real one.
 */
using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>Records the mix to a WAV file.</summary>
internal sealed class RecordingOutput : ISoundOutput
{
    private const int BLOCK = 1024;

    private readonly Mixer m_Mixer;
    private readonly FileStream m_File;
    private readonly float[] m_Mixed = new float[2 * BLOCK];
    private readonly short[] m_Samples = new short[2 * BLOCK];
    /// <summary>
    /// Not readonly, because Take would then change a copy and lose the remainder.
    /// </summary>
    private FrameClock m_Clock;
    private int m_Size;

    public RecordingOutput(Mixer mixer, string path)
    {
        m_Mixer = mixer;
        m_File = File.Create(path);
        m_File.Write(WavFile.Header(0, 2, Mixer.RATE));
    }

    public void Advance(float seconds, bool away)
    {
        if (away)
            return;

        for (int frames = m_Clock.Take(seconds); frames > 0; frames -= BLOCK)
            Write(2 * Math.Min(frames, BLOCK));
    }

    public void Dispose()
    {
        m_File.Position = 0;
        m_File.Write(WavFile.Header(m_Size, 2, Mixer.RATE));
        m_File.Dispose();
    }

    private void Write(int count)
    {
        m_Mixer.Mix(m_Mixed.AsSpan(0, count));
        // The limiter keeps the mix within -1 and 1, so the scaled value fits a short.
        for (int i = 0; i < count; i++)
            m_Samples[i] = (short)MathF.Round(m_Mixed[i] * short.MaxValue);

        ReadOnlySpan<byte> bytes = MemoryMarshal.AsBytes(m_Samples.AsSpan(0, count));
        m_File.Write(bytes);
        m_Size += bytes.Length;
    }
}
