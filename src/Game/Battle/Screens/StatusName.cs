namespace Ironvale.Game.UI;

/// <summary>Names a status above its sign, the first time that it is seen in a battle.</summary>
public sealed class StatusName : Behaviour
{
    private const float SECONDS = 1.4f, FADE_SECONDS = .3f;

    /// <summary>Metres on the screen between the sign and the word.</summary>
    private const float LIFT = 1;

    /// <summary>How close to a figure the word of a building may be; see <see cref="FigureSpace"/>.</summary>
    private const float CLOSE = .15f;

    private float m_Seconds = SECONDS;
    private Unit? m_Unit;
    private FXOverheadBehaviour m_Sign = null!;

    [Authored] private Group m_Group = null!;
    [Authored] private Text m_Text = null!;
    [Authored] private Core.UI.UIWorldAnchor m_Anchor = null!;

    public static void ShowOnce(Template? template, string key, Unit unit)
    {
        if (key.Length == 0 || !template.Exists() || Host.Options.Headless || WorldUIManager.Get() is not { } layer
            || UnitManager.Get()?.Memory.NamedStatuses is not { } named || named.Contains(key)
            || unit.Get<FXOverheadBehaviour>() is not { } sign || !IsInSight(unit, unit.GetRootPosition() + sign.Offset))
        {
            return;
        }

        named.Add(key);
        StatusName name = World.Copy(template).Get<StatusName>()!;
        layer.Add(name.Transform);
        name.m_Unit = unit;
        name.m_Sign = sign;
        name.m_Text.Value = LocUtil.Localize(key);
        name.m_Anchor.Anchor(unit.GetRootTransform(), Vector3.Zero);
        name.EachFrame();
    }

    protected override void EachFrame()
    {
        m_Seconds -= Time.RealStep;
        m_Group.Alpha = Maths.Clamp01(m_Seconds / FADE_SECONDS);
        if (m_Seconds <= 0 || !m_Unit.Exists() || m_Unit.GetHealth().IsDead())
            World.Destroy(Object);
        else
            m_Anchor.WorldOffset = m_Sign.Offset;
    }

    /// <summary>On a building, the word must not cover those who fight there; the sign alone is enough then.</summary>
    private static bool IsInSight(Unit unit, Vector3 sign)
    {
        if (Camera.Main is not { } camera || BraskUtil.IsBuilding(unit) && FigureSpace.At(sign + camera.Transform.Up * LIFT) > CLOSE)
            return false;
        Vector3 place = camera.ToScreen(sign);
        return new Rect(0, 0, camera.PixelSize.X, camera.PixelSize.Y).Contains(new Vector2(place.X, place.Y))
            && !BarCover.FindPanels().Any(panel => panel.Contains(new Vector2(place.X, place.Y)));
    }
}
