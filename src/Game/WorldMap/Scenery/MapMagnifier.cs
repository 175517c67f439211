namespace Ironvale.Game;

/// <summary>Enlarges what stands on the areas while one looks at the whole sea, the headquarters most of all.</summary>
public sealed class MapMagnifier : Behaviour
{
    /// <summary>The zoom share from which on one sees the whole sea.</summary>
    private const float FAR = .6f;
    private const float SIZE = 1.1f, HEADQUARTERS_SIZE = 1.15f, SECONDS = .3f;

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
            float size = area.Node.Item is WorldMapHQNode ? HEADQUARTERS_SIZE : SIZE;
            area.Node.Transform.LocalScale = new Vector3(float.Lerp(1, size, Maths.Smooth(0, 1, m_Share)));
        }
    }
}
