namespace Ironvale.Game.UI;

/// <summary>The star for the headquarters, which shoots from the wreck to its slot in the score panel.</summary>
public sealed class StarFlight : Behaviour
{
    private const float SECONDS = .9f;

    /// <summary>A very slow frame slows it down instead of making it jump.</summary>
    private const float LONGEST_STEP = .05f;

    /// <summary>Factor of its size at the wreck, and turns on its way.</summary>
    private const float LARGEST = 3.2f, TURNS = 2;

    /// <summary>How far its way bends upwards, as a fraction of its length.</summary>
    private const float BEND = .1f;

    private RectTransform? m_Slot;
    private Vector3 m_Wreck;
    private float m_Share;

    /// <summary>After the camera has moved.</summary>
    public override int Order => 300;

    /// <summary>Call it until the star has arrived; the flight starts when the blast has been seen.</summary>
    /// <param name="slot">A sibling of this object.</param>
    public bool HasReached(RectTransform slot)
    {
        if (m_Slot != null)
            return m_Share >= 1;
        if (HeadquartersFall.Find() is not { } fall)
            return true;
        if (fall.HasBlown)
            Begin(slot, fall.Transform.Position);
        return false;
    }

    protected override void AfterFrame()
    {
        if (m_Slot == null || Camera.Main is not { } camera || Transform is not RectTransform { Parent: RectTransform panel } star)
            return;
        m_Share += MathF.Min(Time.RealStep, LONGEST_STEP) / SECONDS;
        if (m_Share >= 1)
        {
            Object.Active = false;
            return;
        }

        Vector3 seen = camera.ToScreen(m_Wreck), slot = m_Slot.LocalPosition;
        Vector2 end = new(slot.X, slot.Y), start = panel.ToLocal(new Vector2(seen.X, seen.Y)) ?? end;
        float way = m_Share * m_Share, left = 1 - way;
        star.AnchorMin = star.AnchorMax = Vector2.Zero;
        star.AnchoredPosition = Vector2.Lerp(start, end, way) + Vector2.UnitY * (Vector2.Distance(start, end) * BEND * 4 * way * left) - panel.Rect.Position;
        star.LocalScale = Vector3.One * ((1 + (LARGEST - 1) * left) * Maths.Clamp01(m_Share * 5));
        star.LocalRotation = Maths.AngleAxis(360 * TURNS * way, Vector3.UnitZ);
    }

    private void Begin(RectTransform slot, Vector3 wreck)
    {
        m_Slot = slot;
        m_Wreck = wreck;
        Object.Active = true;
    }
}
