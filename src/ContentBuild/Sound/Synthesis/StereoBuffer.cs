/*
 * Mixes mono sounds into two channels and then finishes the result in place. The arrays hold spare
 * capacity, at first one second, while Length counts the samples in use; whatever adds sound calls
 * Reach first. Fold sets the final length of a loop and Trim that of a one-shot sound, so they
 * come after all mixing.
 */
namespace Ironvale.ContentBuild.Sound;

/// <summary>A stereo sample buffer that grows as sounds are added.</summary>
internal sealed class StereoBuffer(int rate)
{
    private float[] m_Left = new float[rate];
    private float[] m_Right = new float[rate];

    public int Rate => rate;

    public int Length { get; private set; }

    /// <summary>
    /// A view of the current array. Growing may replace that array, so fetch the span again after
    /// adding sound.
    /// </summary>
    public Span<float> Left => m_Left.AsSpan(0, Length);

    public Span<float> Right => m_Right.AsSpan(0, Length);

    /// <summary>Grows the buffer to at least this length.</summary>
    public void Reach(int length)
    {
        if (length <= Length)
            return;

        if (length > m_Left.Length)
        {
            // Doubling keeps the number of copies low when many short sounds are added one after
            // another.
            Array.Resize(ref m_Left, Math.Max(length, 2 * m_Left.Length));
            Array.Resize(ref m_Right, m_Left.Length);
        }

        Length = length;
    }

    public void Add(int at, ReadOnlySpan<float> mono, float left, float right)
    {
        Reach(at + mono.Length);
        Span<float> toLeft = m_Left.AsSpan(at);
        Span<float> toRight = m_Right.AsSpan(at);
        for (int i = 0; i < mono.Length; i++)
        {
            toLeft[i] += mono[i] * left;
            toRight[i] += mono[i] * right;
        }
    }

    public void Add(StereoBuffer other, float share)
    {
        Reach(other.Length);
        for (int i = 0; i < other.Length; i++)
        {
            m_Left[i] += other.m_Left[i] * share;
            m_Right[i] += other.m_Right[i] * share;
        }
    }

    public void Scale(float factor)
    {
        for (int i = 0; i < Length; i++)
        {
            m_Left[i] *= factor;
            m_Right[i] *= factor;
        }
    }

    /// <summary>Removes subsonic content, which would only use up headroom.</summary>
    public void DropRumble()
    {
        const float DEEPEST = 28;
        // One filter per channel, since each carries state from sample to sample.
        Filter left = default, right = default;
        left.Tune(DEEPEST, 0.7f, rate);
        right.Tune(DEEPEST, 0.7f, rate);
        for (int i = 0; i < Length; i++)
        {
            m_Left[i] = left.High(m_Left[i]);
            m_Right[i] = right.High(m_Right[i]);
        }
    }

    /// <summary>Mixes the tail past the end into the beginning, for a seamless loop.</summary>
    public void Fold(int length)
    {
        Reach(length);
        // Long tails wrap more than once: with a length of 100, samples 150 and 250 both land on
        // 50. The length must be above 0.
        for (int i = length; i < Length; i++)
        {
            m_Left[i % length] += m_Left[i];
            m_Right[i % length] += m_Right[i];
        }

        Length = length;
    }

    /// <summary>Removes trailing silence and fades out the end.</summary>
    public void Trim(float silence)
    {
        int end = Length;
        while (end > 1 && Math.Abs(m_Left[end - 1]) < silence && Math.Abs(m_Right[end - 1]) < silence)
            end--;

        Length = end;
        // The fade lasts 10 ms, 480 samples at 48000 Hz, or the whole sound if that is shorter. It
        // is applied backwards from the end, so the last sample becomes exactly 0.
        int fade = Math.Min(end, rate / 100);
        for (int i = 0; i < fade; i++)
        {
            float share = (float)i / fade;
            m_Left[end - 1 - i] *= share;
            m_Right[end - 1 - i] *= share;
        }
    }
}
