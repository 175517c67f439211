/*
 * Renders a layer's note into mono samples and adds them to a stereo buffer. Play steps through
 * the repeats, PlayOnce places each strike between left and right, and Render pulls samples from a
 * Source through a Shaper and applies the Envelope. Slow parameters are updated once per block.
 * Repeats, sources and drift share one random generator, so the order of draws affects the result.
 */
namespace Ironvale.ContentBuild.Sound;

/// <summary>Renders notes of one layer.</summary>
internal sealed class LayerPlayer(Layer layer, int rate, Random random)
{
    /// <summary>Samples between updates of the slowly changing parameters.</summary>
    private const int BLOCK = 32;
    private const float CENTS = 100;

    /// <param name="target">Receives the samples.</param>
    /// <param name="at">The start in seconds.</param>
    /// <param name="hz">The note's pitch.</param>
    /// <param name="length">Seconds that the note is held.</param>
    /// <param name="gain">Left and right.</param>
    public void Play(StereoBuffer target, float at, float hz, float length, Vector2 gain)
    {
        at += layer.At;
        float factor = Loudness.Factor(layer.Level);
        float bend = 1;
        for (int i = 0; i < (layer.Repeat?.Times ?? 1); i++)
        {
            PlayOnce(target, at, hz * bend, length, gain * factor);
            if (layer.Repeat is not { } repeat)
                return;

            at += repeat.Pause(i) * (1 + repeat.Loose * Spread());
            factor *= Loudness.Factor(repeat.Fade);
            // Worked out afresh from the index, so the random part doesn't add up over the repeats
            // as the pauses and the fade do; with Climb 2 the third strike is 4 semitones up, a
            // factor of 1.26.
            bend = Semitones((i + 1) * repeat.Climb + repeat.Spread * Spread());
        }
    }

    private float Spread() => 2 * random.NextSingle() - 1;

    private void PlayOnce(StereoBuffer target, float at, float hz, float length, Vector2 gain)
    {
        Vector2 sides = gain * Sides(layer.Pan);
        if (layer.Wide == 0)
        {
            target.Add((int)(at * rate), Render(hz, length), sides.X, sides.Y);
            return;
        }

        // Half the detune goes each way: 10 cents give 0.05 semitones up on the left and down on
        // the right. For noise, the two renders draw different numbers, which widens it.
        float half = Semitones(layer.Wide / 2 / CENTS);
        target.Add((int)(at * rate), Render(hz * half, length), sides.X, sides.Y * 0.25f);
        target.Add((int)(at * rate), Render(hz / half, length), sides.X * 0.25f, sides.Y);
    }

    /// <summary>The left and right gain for a position from -1 (left) to 1 (right).</summary>
    public static Vector2 Sides(float pan) => new(MathF.Sqrt(1 - pan), MathF.Sqrt(1 + pan));

    private float[] Render(float note, float length)
    {
        var envelope = new Envelope(layer, length);
        var shaper = new Shaper(layer, rate);
        var source = Source.Of(layer, PitchAt(0, note), rate, random);
        // Drift repeats after the held length, so the extra seam at the end of a steady layer
        // drifts just as its start does.
        float loop = layer.Steady ? length : 0;
        RandomDrift? wanderer = layer.Wander is { } wander ? new RandomDrift(wander[0], loop, random) : null;
        var samples = new float[(int)(envelope.Length * rate)];
        float gain = envelope.At(0);
        for (int start = 0; start < samples.Length; start += BLOCK)
        {
            float time = (float)start / rate;
            float drift = wanderer?.At(time) ?? 0;
            shaper.Move(time, time / envelope.Length, drift == 0 ? 1 : Semitones(drift * layer.Wander![1]));
            // Looks one block ahead, as the slope brings the gain there by the block's end and
            // avoids audible steps.
            float wanted = envelope.At(time + (float)BLOCK / rate) * (drift == 0 ? 1 : Loudness.Factor(drift * layer.Wander![2]));
            float slope = (wanted - gain) / BLOCK;
            // Cycles per sample: 441 Hz at a rate of 44100 is 0.01.
            float step = PitchAt(time, note) / rate;
            foreach (ref float sample in samples.AsSpan(start, Math.Min(BLOCK, samples.Length - start)))
                sample = shaper.Shape(source.Next(step)) * (gain += slope);
        }

        return samples;
    }

    private float PitchAt(float time, float note)
    {
        float hz = layer.Hz?.Hertz(time) ?? note;
        float semitones = layer.Bend?.At(time) ?? 0;
        // Vibrato swells in over the first quarter second.
        if (layer.Vibrato is { } vibrato)
            semitones += vibrato[1] * MathF.Sin(MathF.Tau * vibrato[0] * time) * Math.Min(1, time * 4);

        return hz * layer.Ratio * Semitones(semitones);
    }

    private static float Semitones(float count) => MathF.Pow(2, count / 12);
}
