namespace Ironvale.Game;

/// <summary>While one looks at the whole sea, enlarges the headquarters and what is to be attacked, and makes less of all else.</summary>
public sealed class MapMagnifier : Behaviour
{
    /// <summary>The zoom share from which on one sees the whole sea.</summary>
    private const float FAR = .6f;
    private const float SIZE = .86f, TARGET_SIZE = 1.3f, HEADQUARTERS_SIZE = 1.22f, SECONDS = .3f;

    private float m_Share;

    /// <summary>Rests between two changes, since shadows are drawn anew when buildings change.</summary>
    protected override void AfterFrame()
    {
        float goal = TopDownCameraManager.Get()?.ZoomShare > FAR ? 1 : 0;
        if (m_Share == goal || WorldMapManager.Get() is not { IsPostLoad: true } map)
            return;
        m_Share = Maths.MoveTowards(m_Share, goal, Time.Step / SECONDS);
        foreach (WorldArea area in map.GetAreas())
        {
            float size = area.Node.Item switch
            {
                WorldMapHQNode => HEADQUARTERS_SIZE,
                WorldMapCampNode { IsLocked: true } or WorldMapCampNode { Stars: > 0 } => SIZE,
                WorldMapBattleNode => TARGET_SIZE,
                _ => SIZE,
            };
            area.Node.Transform.LocalScale = new Vector3(float.Lerp(1, size, Maths.Smooth(0, 1, m_Share)));
        }
    }
}
