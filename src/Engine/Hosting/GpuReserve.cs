namespace Ironvale.Engine;

/// <summary>Finds out from what frames cost the GPU whether it can also supersample the world, and whether it keeps up once it does.</summary>
public sealed class GpuReserve
{
    private const int FRAMES = 600;

    /// <summary>
    /// Milliseconds that the GPU may need for the world's frame before supersampling, and with it. Four times the pixels take at most four times
    /// as long; the rest of a sixtieth of a second is for shadows, interface and hitches.
    /// </summary>
    private const double LIGHT = 2.5, HEAVY = 11;

    /// <summary>The share of light or heavy frames that decides.</summary>
    private const double MOST = .9, MANY = .25;

    private int m_Frames, m_Counted;
    private bool m_HasFailed;

    /// <param name="isAmple">What was found at an earlier start.</param>
    /// <param name="hasFailed">It had seemed ample, but was not.</param>
    public GpuReserve(bool isAmple, bool hasFailed) => (IsAmple, m_HasFailed) = (isAmple, hasFailed);

    public bool IsAmple { get; private set; }

    /// <param name="gpu">Seconds that the GPU needed to draw the world; 0 if unknown.</param>
    /// <returns>Whether <see cref="IsAmple"/> has changed.</returns>
    public bool Add(double gpu)
    {
        if (gpu <= 0 || m_HasFailed)
            return false;
        m_Counted += (IsAmple ? gpu * 1000 > HEAVY : gpu * 1000 < LIGHT) ? 1 : 0;
        if (++m_Frames < FRAMES)
            return false;
        bool isOther = m_Counted > FRAMES * (IsAmple ? MANY : MOST);
        m_Frames = m_Counted = 0;
        if (!isOther)
            return false;

        // It isn't tried again soon, or the picture would keep changing.
        m_HasFailed = IsAmple;
        IsAmple = !IsAmple;
        return true;
    }
}
