namespace Ironvale.Game.UI;

/// <summary>
/// A star that has just been won. It bursts out of the building whose damage has won it, shows itself at the plate of the clock, where it hides
/// nobody, and flies to its slot in the score panel. That for the headquarters is larger, and appears over the blast that breaks them down.
/// </summary>
public sealed class StarFlight : Behaviour
{
    private const float SECONDS = .7f, POP_SECONDS = .24f;

    /// <summary>From the building to the clock.</summary>
    private const float RISE_SECONDS = .6f;

    /// <summary>Until the fireball over the headquarters has risen, before which the star would be lost.</summary>
    private const float BLAST_SECONDS = .8f;

    /// <summary>Its size at the building, as a fraction of that at the clock.</summary>
    private const float SIZE_AT_ORIGIN = .7f;

    /// <summary>A very slow frame slows it down instead of making it jump.</summary>
    private const float LONGEST_STEP = .05f;

    /// <summary>How far its way sags, as a fraction of its length.</summary>
    private const float SAG = .06f;

    private RectTransform? m_Slot;
    private Vector3 m_Origin;
    private float m_Time;

    /// <summary>Of its size when it arrives, to that at the clock.</summary>
    [Authored] private float m_Smallest = .5f;

    /// <summary>How long after its first appearance it leaves the clock.</summary>
    [Authored] private float m_Rest = .6f;

    /// <summary>The plate that it appears at.</summary>
    [Authored] private RectTransform m_Clock = null!;

    /// <summary>The headquarters' bar below it, which is wider. The star keeps off that too.</summary>
    [Authored] private RectTransform? m_Bar;

    /// <summary>The point of that plate, as fractions of its size, and how far from there it appears, in its own size.</summary>
    [Authored] private Vector2 m_Edge = new(1, .5f), m_Distance = new(.5f, 0);

    /// <summary>Says which star it is, until it flies. It begins in the middle of the star.</summary>
    [Authored] private RectTransform? m_Plate;
    [Authored] private Text? m_Caption;

    /// <summary>After the camera has moved.</summary>
    public override int Order => 300;

    private float Share => (m_Time - m_Rest) / SECONDS;

    /// <summary>For the star of the headquarters. Call it until the star has arrived.</summary>
    public bool HasReached(RectTransform slot)
    {
        if (m_Slot != null)
            return Share >= 1;
        if (HeadquartersFall.Find() is not { } fall)
            return true;
        if (fall.HasBlown)
            Begin(slot, fall.Transform.Position, BLAST_SECONDS);
        return false;
    }

    /// <summary>Call it until the star has arrived; it waits for the one before. The fall of the headquarters leaves no time for others.</summary>
    /// <param name="slot">Where it flies.</param>
    /// <param name="origin">The place of the building that has won it.</param>
    /// <param name="name">Of the star.</param>
    public bool HasReached(RectTransform slot, Vector3 origin, string name)
    {
        if (m_Slot == null && ObjectiveBehaviour.IsComplete(VictoryConditions.Objective.HQ))
            return true;
        if (m_Slot == null)
        {
            LocUtil.AssignText(m_Caption!, name);
            Begin(slot, origin);
        }

        if (m_Slot != slot || Share < 1)
            return false;
        m_Slot = null;
        return true;
    }

    protected override void AfterFrame()
    {
        if (m_Slot == null || Transform is not RectTransform { Parent: RectTransform panel } star)
            return;
        m_Time += MathF.Min(Time.RealStep, LONGEST_STEP);
        if (Share >= 1)
        {
            Object.Active = false;
            return;
        }

        Rect clock = m_Clock.ScreenRect;
        if (m_Bar?.Object.ActiveInTree == true)
            clock = clock with { Width = MathF.Max(clock.Right, m_Bar.ScreenRect.Right) - clock.X };
        Vector2 end = panel.ToLocal(m_Slot.ScreenRect.Center) ?? Vector2.Zero;
        Vector2 start = (panel.ToLocal(clock.Position + clock.Size * m_Edge) ?? end) + m_Distance * star.Size;
        float way = Maths.Smooth(0, 1, Maths.Clamp01(Share)), rise = Maths.Smooth(0, 1, Maths.Clamp01(m_Time / RISE_SECONDS));
        if (rise < 1 && Camera.Main?.ToScreen(m_Origin) is { } seen && panel.ToLocal(new Vector2(seen.X, seen.Y)) is { } origin)
            start = Vector2.Lerp(origin, start, rise);
        star.AnchorMin = star.AnchorMax = Vector2.Zero;
        float sag = Vector2.Distance(start, end) * SAG * 4 * way * (1 - way);
        star.AnchoredPosition = Vector2.Lerp(start, end, way) - Vector2.UnitY * sag - panel.Rect.Position;
        star.LocalScale = Vector3.One * (Maths.Lerp(SIZE_AT_ORIGIN, 1, rise) * Maths.Lerp(1, m_Smallest, way) * Pop(m_Time / POP_SECONDS));
        m_Plate?.Object.Active = rise >= 1 && way <= 0;
    }

    /// <summary>Swells a little over its size.</summary>
    private static float Pop(float share) => share >= 1 ? 1 : MathF.Sin(MathF.Max(share, 0) * 2.2f) / MathF.Sin(2.2f);

    private void Begin(RectTransform slot, Vector3 origin, float delay = 0)
    {
        m_Slot = slot;
        m_Origin = origin;
        m_Time = -delay;
        Object.Active = true;
    }
}
