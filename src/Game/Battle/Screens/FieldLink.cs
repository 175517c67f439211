namespace Ironvale.Game.UI;

/// <summary>A line that shoots from one sign over the field to another, and fades.</summary>
public sealed class FieldLink : Behaviour
{
    private const float SHOOT_SECONDS = .18f, FADE_SECONDS = .4f, SECONDS = 1.6f;

    /// <summary>From the foot of a sign to its middle, in canvas units.</summary>
    private static readonly Vector2 s_Middle = new(0, 28);

    private FieldMark? m_From, m_To;
    private float m_Time;

    [Authored] private Group m_Group = null!;

    /// <summary>After the signs have been placed.</summary>
    public override int Order => 301;

    public static void Show(Template template, FieldMark from, FieldMark to)
    {
        FieldLink link = World.Copy(template).Get<FieldLink>()!;
        WorldUIManager.Get()?.Add(link.Transform);
        link.Transform.SetFirst();
        (link.m_From, link.m_To) = (from, to);
        link.Place();
    }

    protected override void AfterFrame()
    {
        m_Time += Time.RealStep;
        if (m_Time < SECONDS && m_From.Exists() && m_To.Exists())
            Place();
        else
            World.Destroy(Object);
    }

    private void Place()
    {
        var line = (RectTransform)Transform;
        Vector2 start = ((RectTransform)m_From!.Transform).AnchoredPosition, way = ((RectTransform)m_To!.Transform).AnchoredPosition - start;
        line.AnchorMin = line.AnchorMax = Vector2.Zero;
        line.AnchoredPosition = start + s_Middle;
        line.SetSize(Axis.Horizontal, way.Length() * Maths.Clamp01(m_Time / SHOOT_SECONDS));
        line.LocalRotation = Maths.AngleAxis(MathF.Atan2(way.Y, way.X) * 180 / MathF.PI, Vector3.UnitZ);
        m_Group.Alpha = Maths.Clamp01((SECONDS - m_Time) / FADE_SECONDS);
    }
}
