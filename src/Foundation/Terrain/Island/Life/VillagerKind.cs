namespace Ironvale.Game.Island;

/// <summary>Describes a type of villager.</summary>
public sealed class VillagerKind
{
    public Template? m_Model;

    /// <summary>The animator state played while working.</summary>
    public string m_Task = "Work";

    /// <summary>Metres per second.</summary>
    public float m_Speed = .9f;
}
