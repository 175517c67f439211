namespace Ironvale.Game.UI;

/// <summary>
/// A star that has just been won, which shoots to its slot in the score panel. That for the headquarters comes from the wreck; the others first show
/// themselves near the middle of the window.
/// </summary>
public sealed class StarFlight : Behaviour
{
    private const float SECONDS = .9f, POP_SECONDS = .18f;

    /// <summary>A very slow frame slows it down instead of making it jump.</summary>
    private const float LONGEST_STEP = .05f;

    /// <summary>Turns on its way.</summary>
    private const float TURNS = 2;

    /// <summary>How far its way bends upwards, as a fraction of its length.</summary>
    private const float BEND = .1f;

    /// <summary>Where a star without a wreck begins, as fractions of the window.</summary>
    private static readonly Vector2 s_Start = new(.5f, .7f);

    private RectTransform? m_Slot;
    private Vector3? m_Wreck;
    private float m_Time;

    /// <summary>Factor of its size at the start.</summary>
    [Authored] private float m_Largest = 4.2f;

    /// <summary>How long it stays there.</summary>
    [Authored] private float m_Rest;

    /// <summary>Says which star it is, until it flies.</summary>
    [Authored] private Text? m_Caption;

    /// <summary>After the camera has moved.</summary>
    public override int Order => 300;

    private float Share => (m_Time - m_Rest) / SECONDS;

    /// <summary>Call it until the star has arrived; the flight starts when the blast has been seen.</summary>
    /// <param name="slot">A sibling of this object.</param>
    public bool HasReached(RectTransform slot)
    {
        if (m_Slot != null)
            return Share >= 1;
        if (HeadquartersFall.Find() is not { } fall)
            return true;
        if (fall.HasBlown)
            Begin(slot, fall.Transform.Position);
        return false;
    }

    /// <summary>Call it until the star has arrived; it waits for the one before.</summary>
    /// <param name="slot">Anywhere in the same panel.</param>
    /// <param name="name">Of the star.</param>
    public bool HasReached(RectTransform slot, string name)
    {
        if (m_Slot == null)
        {
            LocUtil.AssignText(m_Caption!, name);
            Begin(slot, null);
        }

        if (m_Slot != slot || Share < 1)
            return false;
        m_Slot = null;
        return true;
    }

    protected override void AfterFrame()
    {
        if (m_Slot == null || Camera.Main is not { } camera || Transform is not RectTransform { Parent: RectTransform panel } star)
            return;
        m_Time += MathF.Min(Time.RealStep, LONGEST_STEP);
        if (Share >= 1)
        {
            Object.Active = false;
            return;
        }

        Vector2 from = m_Wreck is { } wreck && camera.ToScreen(wreck) is var seen ? new Vector2(seen.X, seen.Y) : s_Start * new Vector2(Display.Width, Display.Height);
        Vector2 end = panel.ToLocal(m_Slot.ScreenRect.Center) ?? Vector2.Zero, start = panel.ToLocal(from) ?? end;
        float share = MathF.Max(Share, 0), way = share * share, left = 1 - way;
        star.AnchorMin = star.AnchorMax = Vector2.Zero;
        star.AnchoredPosition = Vector2.Lerp(start, end, way) + Vector2.UnitY * (Vector2.Distance(start, end) * BEND * 4 * way * left) - panel.Rect.Position;
        star.LocalScale = Vector3.One * ((1 + (m_Largest - 1) * left) * Maths.Clamp01(m_Time / POP_SECONDS));
        star.LocalRotation = Maths.AngleAxis(360 * TURNS * way, Vector3.UnitZ);
        m_Caption?.Object.Active = share <= 0;
    }

    private void Begin(RectTransform slot, Vector3? wreck)
    {
        m_Slot = slot;
        m_Wreck = wreck;
        m_Time = 0;
        Object.Active = true;
    }
}
