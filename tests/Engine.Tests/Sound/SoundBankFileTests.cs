/*
 * Checks what the compression of sound banks does to samples. Pack writes them to a temporary file
 * as a bank with a single sound, opens that file and returns the samples read back, which the
 * tests compare with the originals. The random numbers have fixed seeds, so each run sees the same
 * samples.
 */
namespace Ironvale.Engine.Tests;

public sealed class SoundBankFileTests : IDisposable
{
    private readonly string m_File = Path.GetTempFileName();

    /// <summary>A tone over noise; the error may only grow with the noise, which hides it.</summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(0, 8, 1)]
    [InlineData(8000, 0, 1)]
    [InlineData(8000, 20, 2.5)]
    [InlineData(0, 8000, 60)]
    public void Packing_changes_less_than_can_be_heard(int tone, int noise, double limit)
    {
        var random = new Random(1);
        // The upper bound of Next is exclusive, so the added 1 makes the noise symmetric, and a
        // noise of 0 gives plain silence or a pure tone.
        short[] samples = [.. Enumerable.Range(0, 40000).Select(i => (short)(tone * MathF.Sin(i * .03f) + random.Next(-noise, noise + 1)))];
        short[] packed = Pack(samples, 1);
        // This is the root of the mean squared error, in units of a 16-bit sample. With a limit of
        // 0, silence must come back exactly.
        Assert.InRange(Math.Sqrt(samples.Zip(packed, static (before, after) => Math.Pow(before - after, 2)).Average()), 0, limit);
        // At most one byte per sample on average, half the size of the plain samples.
        Assert.InRange(new FileInfo(m_File).Length, 0, samples.Length * sizeof(short) / 2);
    }

    /// <summary>The coarse steps of a bang must not reach into the silence before it.</summary>
    [Fact]
    public void Silence_stays_silent_until_a_bang()
    {
        const int BANG = 6000, BEFORE = 256;
        var random = new Random(1);
        short[] samples = [.. Enumerable.Range(0, 9000).Select(i => (short)(i < BANG ? 0 : random.Next(-30000, 30000)))];
        // Exact zeros are required up to sample 5744; the last 256 before the bang may be touched
        // by it.
        Assert.All(Pack(samples, 1).Take(BANG - BEFORE), static sample => Assert.Equal(0, sample));
    }

    /// <summary>The loudest noise, in lengths around those of a part and its exact ends.</summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 16)]
    [InlineData(1, 17)]
    [InlineData(2, 20)]
    [InlineData(1, 16384)]
    [InlineData(2, 16385)]
    [InlineData(2, 40000)]
    public void A_loop_of_any_length_continues_exactly_as_before(int channels, int frames)
    {
        var random = new Random(1);
        short[] samples = [.. Enumerable.Range(0, frames * channels).Select(_ => (short)random.Next(short.MinValue, short.MaxValue + 1))];
        short[] packed = Pack(samples, channels);
        Assert.Equal(samples.Length, packed.Length);
        // The first and the last frame have to be exact, because a loop joins them and an error
        // there would be heard as a click on every round.
        Assert.Equal(samples[..channels], packed[..channels]);
        Assert.Equal(samples[^channels..], packed[^channels..]);
        Assert.All(samples.Zip(packed), static pair => Assert.InRange(Math.Abs(pair.First - pair.Second), 0, 1000));
    }

    public void Dispose() => File.Delete(m_File);

    private short[] Pack(short[] samples, int channels)
    {
        var variation = new SoundVariation { Clip = SoundClip.Of(samples, channels, 48000) };
        // The file must be closed before it is opened for reading, so that all of it is on the
        // disk.
        using (FileStream file = File.Create(m_File))
            SoundBankFile.Write(new SoundBank { Groups = [new SoundGroup { Name = "sound", Variations = [variation] }] }, file);
        return SoundBankFile.Open(m_File).Groups[0].Variations[0].Clip!.GetSamples();
    }
}
