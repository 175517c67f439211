/*
 * Keeps a count, writes it on the badge and hides the badge below 1. The number comes from Push,
 * or from the callback given to Initialize, which Request calls if there is one. Both ways end in
 * SetCounter, where a rise starts the bump that EachFrame plays out.
 */
using System.Globalization;

namespace Ironvale.Game.UI;

/// <summary>A counter on the corner of a button that shows how many items are waiting.</summary>
public sealed class BadgeNotification : Behaviour
{
    private const int MOST = 99;
    private const float BUMP_SIZE = 1.25f, BUMP_SECONDS = .24f;

    private Func<int>? m_RequestCount;
    private float m_Bump;
    private int m_Count;

    [Authored] public Image? Badge { get; private set; }
    [Authored] public Text? Counter { get; private set; }

    public int Count => m_Count;

    public void Initialize(Func<int> requestCount) => m_RequestCount = requestCount;

    /// <summary>Refreshes the count from its source.</summary>
    public void Request()
    {
        if (m_RequestCount != null)
            SetCounter(m_RequestCount());
    }

    public void Push(int count) => SetCounter(count);

    public void SetCounter(int count)
    {
        // Must come before m_Count is overwritten, as only a rise bumps.
        if (count > m_Count)
            m_Bump = 1;
        m_Count = Math.Max(count, 0);
        // With 120 waiting the text says 99, while Count returns 120.
        LocUtil.AssignText(Counter, count < 1 ? "" : Math.Min(count, MOST).ToString(CultureInfo.InvariantCulture));
        Badge!.Object.Active = count >= 1;
    }

    /// <summary>
    /// Brings text and badge into line with the count from the start.
    /// </summary>
    protected override void WhenCreated() => SetCounter(m_Count);

    protected override void EachFrame()
    {
        if (m_Bump <= 0)
            return;
        // Falls from 1 to 0 in .24 s; the sine is 0 at both ends and 1 halfway, so the scale goes
        // from 1 to 1.25 and back.
        m_Bump = MathF.Max(0, m_Bump - (Time.RealStep / BUMP_SECONDS));
        Badge!.Transform.LocalScale = new Vector3(1 + ((BUMP_SIZE - 1) * MathF.Sin(m_Bump * MathF.PI)));
    }
}
