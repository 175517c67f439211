namespace Ironvale.Game.UI;

/// <summary>A sign over a place of the battle, which fades after a moment.</summary>
public sealed class FieldMark : Behaviour
{
    private const float FADE_SECONDS = .4f;

    /// <summary>Metres above a head or a roof.</summary>
    private const float HEIGHT = .5f;

    [Authored] private float m_Seconds = 4;
    [Authored] private Group m_Group = null!;
    [Authored] private Image m_Picture = null!;
    [Authored] private Core.UI.UIWorldAnchor m_Anchor = null!;

    public static FieldMark ShowAt(Template template, Vector3 place, Sprite? picture)
    {
        FieldMark mark = Create(template);
        mark.m_Picture.Sprite = picture;
        mark.m_Anchor.Anchor(place);
        return mark;
    }

    public static FieldMark ShowOver(Template template, Unit unit)
    {
        FieldMark mark = Create(template);
        mark.m_Anchor.WorldOffset = new Vector3(0, unit.GetExtents().Y + HEIGHT, 0);
        mark.m_Anchor.Anchor(unit.GetRootTransform(), Vector3.Zero);
        FXOverheadBehaviour.Hide(unit.Object, mark.m_Seconds);
        return mark;
    }

    protected override void EachFrame()
    {
        m_Seconds -= Time.RealStep;
        m_Group.Alpha = Maths.Clamp01(m_Seconds / FADE_SECONDS);
        if (m_Seconds <= 0)
            World.Destroy(Object);
    }

    private static FieldMark Create(Template template)
    {
        FieldMark mark = World.Copy(template).Get<FieldMark>()!;
        WorldUIManager.Get()?.Add(mark.Transform);
        return mark;
    }
}
