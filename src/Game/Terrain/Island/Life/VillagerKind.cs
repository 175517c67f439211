namespace Ironvale.Game.Island;

/// <summary>Somebody who may live in a base.</summary>
public sealed class VillagerKind
{
    public Template? m_Model;

    /// <summary>The state of his animator that shows him at work.</summary>
    public string m_Task = "Work";

    /// <summary>Metres a second.</summary>
    public float m_Speed = .9f;
}
