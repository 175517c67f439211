namespace Ironvale.Game.Developer;

/// <summary>Marks an invisible object and its extent in developer runs.</summary>
public sealed class DebugSelectable : Behaviour
{
    /// <summary>Half its length.</summary>
    public float m_Radius = .1f;

    /// <summary>Half its width; the radius, unless it is positive.</summary>
    public float m_Width = -1;

    protected override void EachFrame()
    {
        Vector3 centre = Transform.Position, ahead = Transform.Forward * m_Radius, side = Transform.Right * (m_Width > 0 ? m_Width : m_Radius);
        Core.DebugUtil.DrawBox(centre, Color.White, 1);
        Core.DebugUtil.DrawDiamond(centre, ahead + side, ahead - side, Color.White, 0);
    }
}
