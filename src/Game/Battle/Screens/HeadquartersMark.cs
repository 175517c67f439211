namespace Ironvale.Game.UI;

/// <summary>Floats over the headquarters until the battle begins: many buildings look as important.</summary>
public sealed class HeadquartersMark : Behaviour
{
    /// <summary>Metres above the roof.</summary>
    private const float HEIGHT = .5f;

    [Authored] private Core.UI.UIWorldAnchor m_Anchor = null!;

    public void Mark(Unit headquarters)
    {
        WorldUIManager.Get()?.Add(Transform);
        m_Anchor.WorldOffset = new Vector3(0, headquarters.GetExtents().Y + HEIGHT, 0);
        m_Anchor.Anchor(headquarters.GetRootTransform(), Vector3.Zero);
    }

    protected override void EachFrame()
    {
        if (BattleTimer.IsBattleStarted())
            World.Destroy(Object);
    }
}
